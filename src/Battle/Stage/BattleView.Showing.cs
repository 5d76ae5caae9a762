namespace Korvessa;

/// <summary>What actions and spells are shown with. Whatever takes time can be waited for.</summary>
public sealed partial class BattleView
{
    /// <summary>How long a movement lasts that no figure makes: what falls to the ground meanwhile lies there when it ends.</summary>
    const float UnseenSeconds = 0.5f;

    /// <summary>No time at all, not even a frame.</summary>
    static readonly Wait atOnce = Wait.Until(static () => true);

    static readonly Vector3 chest = new(0, 2.5f, 0);

    /// <summary>Turns the camera to a place. Yield what it returns to go on when it has settled there.</summary>
    public Wait Focus(Vector3 place)
    {
        if (CameraScript.Current is not { } camera) return Wait.Frame;
        camera.SetTarget(place);
        if (OthersAct) camera.ComeNearer();
        return camera.Settled;
    }

    /// <summary>The player has nothing to choose, and only looks on.</summary>
    bool OthersAct => Animating && (IsReplay || !Actor.player.IsLocal);

    /// <summary>
    /// Turns the camera to one who deals with another, and shows both. Of two whom the player doesn't both see it shows the one whom he
    /// does, or no deed of an enemy in the dark would leave him there.
    /// </summary>
    Wait FollowBoth(Character actor, Character other)
    {
        if (CameraScript.Current is not { } camera) return atOnce;
        if (actor == other || !actor.IsSeen || !other.IsSeen) return Follow(actor.IsSeen ? actor : other);
        camera.SetTarget(actor.Host, other.Position, isNearer: OthersAct);
        return camera.UntilSeen(actor.Host);
    }

    /// <summary>The same with a caster, until the camera has settled. Many spells are meant for nobody else, or for many.</summary>
    public Wait FocusCast()
    {
        FollowBoth(Actor, currentAction.targets is [{ target: var target }] ? target : Actor);
        return CameraScript.Current?.Settled ?? Wait.Frame;
    }

    /// <summary>Frames what flies from one warrior to another, as the player's side sees it.</summary>
    public Wait FocusShot(Character shooter, Character victim)
    {
        if (CameraScript.Current is not { } camera) return Wait.Frame;
        var (from, to) = shooter.player.IsLocal ? (shooter, victim) : (victim, shooter);
        if (shooter.IsSeen && victim.IsSeen) camera.FocusFire(from.Position, to.Position + chest, mayTurn: shooter.player.IsLocal);
        else FollowBoth(shooter, victim);
        return camera.Settled;
    }

    /// <summary>Keeps the camera on a thing wherever it goes. Yield what it returns to begin nothing before it can be seen.</summary>
    public Wait Follow(SceneObject thing)
    {
        if (CameraScript.Current is not { } camera) return atOnce;
        camera.SetTarget(thing);
        if (OthersAct) camera.ComeNearer();
        return camera.UntilSeen(thing);
    }

    /// <summary>The same with a warrior, unless the player doesn't know where he is.</summary>
    public Wait Follow(Character warrior) => warrior.IsSeen ? Follow(warrior.Host) : atOnce;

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

    /// <summary>Carries a warrior through the air in a straight line. Whatever happens on the way, it ends where it should.</summary>
    public IEnumerator<Wait> Glide(Character character, Vector3 end, float seconds)
    {
        var start = character.Position;
        try
        {
            for (float share = 0; share < 1; share += World.clock.FrameTime / seconds)
            {
                character.Position = start + (end - start) * share;
                yield return Wait.Frame;
            }
        }
        finally
        {
            character.Position = end;
            character.RefreshCoverState();
        }
    }

    /// <summary>Lets a thing fly in an arc from a warrior's hand, until it lands.</summary>
    /// <param name="model">As "bundle,asset".</param>
    public IEnumerator<Wait> Throw(string model, Vector3 from, Vector3 to)
    {
        const float Speed = 24, Height = 1.5f, Turns = 2;
        if (!Actor.IsSeen || model.Split(',') is not [var bundle, var asset]) yield break;
        var load = AssetLoader.LoadFromBundleAsync<Figure>(bundle, asset);
        yield return Wait.For(load);
        if (load.GetAsset<Figure>() is not { } figure) yield break;
        var thing = World.Add(new SceneObject(asset) { new FigureView { figure = figure } });
        float seconds = Vector3.Distance(from, to) / Speed;
        for (float share = 0; share < 1; share += World.clock.FrameTime / seconds)
        {
            thing.Position = from + (to - from) * share + new Vector3(0, Height * 4 * share * (1 - share), 0);
            thing.LocalRotation = Quaternion.CreateFromAxisAngle(thing.Right, MathF.Tau * Turns * share);
            yield return Wait.Frame;
        }
        thing.Destroy();
    }

    /// <summary>Shows on all targets at once what the action did to them.</summary>
    /// <param name="missed">The text over those whom it missed, in place of the usual one; "" for none.</param>
    public void ShowOutcomes(string? missed = null)
    {
        foreach (var outcome in currentAction.targets) ShowOutcome(outcome, missed);
    }

    void ShowOutcome(ActionTarget outcome, string? missed = null)
    {
        var victim = outcome.target;
        TellOutcome(outcome);
        victim.UpdateMarker();
        if (outcome.attackResult == AttackResult.Stunned) BattleController.ShowHint("stun");
        if (missed != null && outcome.attackResult == AttackResult.Miss)
        {
            if (missed != "") Float(missed, victim);
        }
        else if (victim.IsSeen) BattleFrame.CurrentOrNull?.ShowAttackInfo(outcome, victim.Position);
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

    /// <summary>A line among the battle's messages. What is done unseen is not told.</summary>
    public static void Say(string key, params (string, object)[] values) => Show(new(Localisation.GetString(key), values));

    public static void Show(BattleLine line)
    {
        if (line.IsSeen) MessageDisplay.Show(line);
    }

    /// <summary>A line that names the actor.</summary>
    public void Tell(string key) => Say(key, ("name", Actor));

    /// <summary>Words that rise from a warrior, unless the player doesn't know where he is.</summary>
    public static void Float(string key, Character above, params ReadOnlySpan<(string, object)> values)
    {
        if (above.IsSeen) Float(key, above.Position, values);
    }

    /// <summary>Words that rise from a place.</summary>
    public static void Float(string key, Vector3 place, params ReadOnlySpan<(string, object)> values) =>
        BattleFrame.CurrentOrNull?.ShowInfo(Localisation.GetString(key, values), place);
}
