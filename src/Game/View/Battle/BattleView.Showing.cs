namespace Korvessa;

/// <summary>What actions and spells are shown with. Whatever takes time can be waited for.</summary>
public sealed partial class BattleView
{
    /// <summary>How long a movement lasts that no figure makes: what falls to the ground meanwhile lies there when it ends.</summary>
    const float UnseenSeconds = 0.5f;

    static readonly Vector3 chest = new(0, 2.5f, 0);

    /// <summary>Turns the camera to a place. Yield what it returns to go on when it has settled there.</summary>
    public Wait Focus(Vector3 place)
    {
        if (CameraScript.Current is not { } camera) return Wait.Frame;
        camera.SetTarget(place);
        return camera.Settled;
    }

    /// <summary>Frames what flies from one warrior to another, as the player's side sees it.</summary>
    public Wait FocusShot(Character shooter, Character victim)
    {
        if (CameraScript.Current is not { } camera) return Wait.Frame;
        var (from, to) = shooter.player.IsLocal ? (shooter, victim) : (victim, shooter);
        camera.FocusFire(from.Position, to.Position + chest);
        return camera.Settled;
    }

    /// <summary>Keeps the camera on a thing wherever it goes.</summary>
    public void Follow(SceneObject thing) => CameraScript.Current?.SetTarget(thing);

    /// <summary>Begins a movement, and lasts until the warrior's figure has finished it.</summary>
    public IEnumerator<Wait> Play(Character character, Action movement)
    {
        if (character.GetAnimator() is not { Host.IsActiveHere: true } figure)
        {
            movement();
            yield return Wait.Seconds(UnseenSeconds);
            yield break;
        }
        bool isOver = false;
        figure.onFinished += () => isOver = true;
        movement();
        yield return Wait.Until(() => isOver || !figure.Host.IsActiveHere);
    }

    /// <summary>Shows on all targets at once what the action did to them.</summary>
    /// <param name="missed">What stands over those whom it missed, in place of the usual words.</param>
    public void ShowOutcomes(string? missed = null)
    {
        foreach (var outcome in currentAction.targets) ShowOutcome(outcome, missed);
    }

    static void ShowOutcome(ActionTarget outcome, string? missed = null)
    {
        var victim = outcome.target;
        victim.UpdateMarker();
        if (outcome.attackResult == AttackResult.Stunned) BattleController.ShowHint("stun");
        if (missed != null && outcome.attackResult == AttackResult.Miss) InfoDisplay.ShowInfo(missed, victim.Position);
        else InfoDisplay.ShowAttackInfo(victim.player, outcome, victim.Position);
        if (outcome.attackResult == AttackResult.OutOfAction) victim.Die();
        else if (IsFelt(outcome)) victim.GetAnimator()?.SetTrigger("attacked 0");
    }

    static bool IsFelt(ActionTarget outcome) => outcome.attackResult is not (AttackResult.Miss or AttackResult.Resisted);

    /// <summary>Shows on the first target what the action did to it, until that has come to rest.</summary>
    public IEnumerator<Wait> DisplayAttackResult()
    {
        if (currentAction.type is not ("attack" or "range" or "spell" or "poison")) Log.Error("invalid action data!");
        var outcome = Outcome;
        Actor.UpdateMarker();
        if (outcome.critical) BattleController.ShowHint("critical");
        if (outcome.parried) BattleController.ShowHint("parry");
        if (IsFelt(outcome)) yield return Wait.For(Play(outcome.target, () => ShowOutcome(outcome)));
        else
        {
            ShowOutcome(outcome);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>A line among the battle's messages.</summary>
    public static void Say(string key, params ReadOnlySpan<(string, object)> values) => MessageDisplay.Show(Localisation.GetString(key, values));

    /// <summary>A line that names the actor.</summary>
    public void Tell(string key) => Say(key, ("name", Actor.Name));

    /// <summary>Words that rise from a place.</summary>
    public static void Float(string key, Vector3 place) => InfoDisplay.ShowInfo(Localisation.GetString(key), place);
}
