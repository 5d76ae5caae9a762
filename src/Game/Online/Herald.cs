namespace Korvessa;

/// <summary>
/// Is told what comes of everything that goes on with the server and with other players, and lets the player know. Nothing else
/// here knows a page. A game that nobody looks at has only this one, who says nothing.
/// </summary>
public class Herald
{
    /// <summary>The class with this mark is called wherever it is part of the program.</summary>
    public const string Called = "herald";

    static readonly WorldSlot<Herald> current = new(() => Kinds.Make<Herald>(Called) ?? new Herald());

    public static Herald Current => current.Value;

    /// <summary>The player can do nothing until the server has answered.</summary>
    /// <param name="why">If it may take longer than usual.</param>
    public virtual void BeginWaiting(Words? why = null) { }

    public virtual void EndWaiting() { }

    /// <summary>What is remembered opens no account. That ends in a sign-in, or offline.</summary>
    public virtual void AskWhoPlays() { }

    /// <summary>The player wants no account.</summary>
    /// <param name="reconsidered">If he does after all.</param>
    public virtual void WarnOfNoAccount(Action reconsidered, Action confirmed) => confirmed();

    /// <summary>The chat program through which the game was got has ended, and nothing else knows who plays.</summary>
    public virtual void LostChat(Action quit) { }

    public virtual void BlessingsEnded(IEnumerable<string> names) { }

    /// <summary>The temple takes a gift without gold again.</summary>
    public virtual void GiftIsFree() { }

    /// <summary>The warband may meet others than before.</summary>
    public virtual void FoundRivals(WarbandData warband) { }

    /// <summary>The server has other rules than this game, and can't tell whether a victory was one.</summary>
    public virtual void VictoriesDontCount() { }

    /// <summary>The server doesn't keep this warband, so it exists only here.</summary>
    /// <param name="why">Which text says it.</param>
    public virtual void UploadRefused(string warband, string why) { }

    /// <summary>The warband's tournament is there no more, or goes on without it.</summary>
    public virtual void TournamentIsOver(string code) { }

    /// <summary>From now on others can be met.</summary>
    public virtual void LineIsLaid() { }

    public virtual void MatchFailed(Words why) { }

    /// <summary>The opponent has left the match that is being fought.</summary>
    /// <param name="hasLied">He would have stayed, but his game broke the rules.</param>
    public virtual void OpponentLeft(bool hasLied, Action seen) => seen();

    /// <summary>The game was closed in the middle of a match, which has ended without it.</summary>
    public virtual void BrokenMatchEnded(string opponent, bool isWon) { }
}
