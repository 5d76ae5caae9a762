namespace Korvessa;

/// <summary>
/// Is told what happens in a battle, and makes of it what the battle itself doesn't know: pay, saves, advice, the next page. A
/// battle that is fought for its own sake has only this one, who does nothing.
/// </summary>
public class Witness
{
    /// <summary>The class with this mark is called wherever it is part of the program.</summary>
    public const string Called = "witness";

    /// <summary>Before anything is loaded: whoever is to be led has to be there.</summary>
    public virtual IEnumerator<Wait> Begin(BattleController battle) { yield break; }

    /// <summary>Both sides are known and the recording has begun, but nobody has been set up yet.</summary>
    public virtual void SidesAreKnown(BattleController battle) { }

    /// <summary>Something is missing, and the battle can't begin. The log says what.</summary>
    public virtual void CalledOff(BattleController battle) { }

    /// <summary>Everybody stands where he begins, and can be seen.</summary>
    public virtual void Opened(BattleController battle) { }

    /// <summary>In a battle by script, what is said before it.</summary>
    public virtual IEnumerator<Wait> Introduce(BattleController battle) { yield break; }

    /// <summary>A side has resolved what one of its warriors does.</summary>
    public virtual void Resolved(BattleController battle, ActionData action) { }

    /// <summary>An action begins to be shown, whoever has resolved it.</summary>
    public virtual void Shown(BattleController battle, ActionData action) { }

    /// <summary>Something happened for which there is a piece of advice.</summary>
    public virtual void Advise(string hint) { }

    /// <summary>The battle is decided, while everybody still stands where he fought.</summary>
    public virtual void Decided(BattleController battle) { }

    /// <summary>The beaten are on the run, and the winner has not cheered yet.</summary>
    public virtual void Over(BattleController battle) { }

    /// <summary>The winner, if there is one, has cheered: now everybody gets what he has earned.</summary>
    public virtual void Won(BattleController battle, Player? winner) { }

    /// <summary>The battle has ended without a winner, and nothing of it counts.</summary>
    public virtual void Annulled(BattleController battle, string why) { }

    /// <summary>In a battle by script, what is said after it.</summary>
    public virtual IEnumerator<Wait> Conclude(BattleController battle) { yield break; }

    /// <summary>Everybody has seen the end.</summary>
    /// <param name="mode">What it was, for the next battle is none of that.</param>
    public virtual void Left(PlaybackMode mode, bool wasLesson) { }
}
