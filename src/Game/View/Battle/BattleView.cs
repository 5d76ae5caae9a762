using QN.Util;

namespace Korvessa;

/// <summary>
/// Shows a battle: one resolved action after another. It decides nothing, and tells the end of each action exactly
/// once, with and without a window.
/// </summary>
public sealed partial class BattleView : Component
{
    /// <summary>No action takes that long: whoever waits for its end would wait for ever.</summary>
    const double MostSeconds = 90;

    /// <summary>How long a movement lasts that no figure makes: what falls to the ground meanwhile lies there when it ends.</summary>
    const float UnseenSeconds = 0.5f;

    readonly Dictionary<string, Action> handlers = [];
    readonly Dictionary<string, DialogueTable> dialogCache = [];
    BattleController battleController = null!;
    Ruleset ruleset = null!;
    double began;

    public Action? finishedCallback;

    /// <summary>The action that is shown, or was shown last.</summary>
    public ActionData? currentAction { get; private set; }

    public bool Animating { get; private set; }

    Character Actor => currentAction!.character!;

    ActionTarget Outcome => currentAction!.targets[0];

    CameraScript? Camera => CameraScript.Current;

    static bool IsReplay => BattleController.playbackMode != PlaybackMode.Normal;

    public void Init(BattleController controller)
    {
        battleController = controller;
        ruleset = controller.GetRuleset();
        handlers["move"] = AnimateMoveAction;
        handlers["attack"] = AnimateAttackAction;
        handlers["range"] = AnimateRangeAttackAction;
        handlers["recover"] = AnimateRecoverAction;
        handlers["poison"] = AnimatePoisonAction;
        handlers["reload"] = AnimateReloadAction;
        handlers["rout"] = AnimateRoutAction;
        handlers["flee"] = AnimateFleeAction;
        handlers["item"] = AnimateItemAction;
        handlers["spell"] = AnimateSpellAction;
        handlers["enemySpotted"] = AnimateEnemySpottedAction;
        handlers["stupid"] = AnimateStupidState;
        handlers["frenzy"] = AnimateFrenzyState;
        handlers["broken"] = AnimateBrokenState;
    }

    /// <summary>Shows one action. A kind that is not shown ends at once.</summary>
    public void AnimateAction(ActionData data)
    {
        (currentAction, Animating, began) = (data, true, World.clock.Time);
        if (handlers.TryGetValue(data.type, out var handler)) handler();
        else FinishAction();
    }

    public void FinishAction()
    {
        if (!Animating) return;
        Animating = false;
        finishedCallback?.Invoke();
    }

    protected override void Update()
    {
        if (!Animating || World.clock.Time - began < MostSeconds) return;
        Log.Error($"the action \"{currentAction!.type}\" of {Actor.Name} never came to its end");
        FinishAction();
    }

    /// <summary>What belongs to the action that is shown now, and does nothing once that has ended.</summary>
    Action OfThisAction(Action step)
    {
        var shown = currentAction;
        return () =>
        {
            if (Animating && currentAction == shown) step();
        };
    }

    /// <summary>Ends the action after so many seconds.</summary>
    public void DelayedFinish(float delay) => Later(Wait.Seconds(delay), FinishAction);

    void Later(Wait wait, Action then)
    {
        then = OfThisAction(then);
        Start(Pause());

        IEnumerator<Wait> Pause()
        {
            yield return wait;
            then();
        }
    }

    /// <summary>Begins a movement and goes on when the warrior's figure has finished it.</summary>
    void After(Character character, Action movement, Action then)
    {
        if (character.GetAnimator() is { Host.IsActiveHere: true } figure) figure.onFinished += OfThisAction(then);
        else Later(Wait.Seconds(UnseenSeconds), then);
        movement();
    }

    static void Say(string key, params ReadOnlySpan<(string, object)> values) => MessageDisplay.Show(Localisation.GetString(key, values));

    void Tell(string key) => Say(key, ("name", Actor.Name));

    static void Float(string key, Vector3 place) => InfoDisplay.ShowInfo(Localisation.GetString(key), place);
}
