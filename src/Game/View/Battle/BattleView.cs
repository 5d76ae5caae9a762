using QN.Util;

namespace Korvessa;

/// <summary>
/// Shows a battle: one resolved action after another. It decides nothing, and tells the end of each action exactly
/// once, with and without a window.
/// </summary>
public sealed partial class BattleView : Component
{
    readonly Dictionary<string, Action> handlers = [];
    readonly Dictionary<string, DialogueTable> dialogCache = [];
    BattleController battleController = null!;
    Ruleset ruleset = null!;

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
        currentAction = data;
        Animating = true;
        if (handlers.TryGetValue(data.type, out var handler)) handler();
        else FinishAction();
    }

    public void FinishAction()
    {
        if (!Animating) return;
        Animating = false;
        finishedCallback?.Invoke();
    }

    void FinishAfter(float seconds) => Start(Finish(seconds));

    IEnumerator<Wait> Finish(float seconds)
    {
        yield return Wait.Seconds(seconds);
        FinishAction();
    }

    /// <summary>Goes on when a model has finished its movement; without a model there is nothing to wait for.</summary>
    void After(Character character, Action<AnimatedCharacter> movement, Action then)
    {
        if (character.GetAnimator() is not { } model)
        {
            Start(Later(then));
            return;
        }
        model.onFinished += then;
        movement(model);
    }

    static IEnumerator<Wait> Later(Action then)
    {
        yield return Wait.Frame;
        then();
    }

    static void Say(string key, params ReadOnlySpan<(string, object)> values) => MessageDisplay.Show(Localisation.GetString(key, values));

    void Name(string key) => Say(key, ("name", Actor.Name));

    static void Float(string key, Vector3 place) => InfoDisplay.ShowInfo(Localisation.GetString(key), place);
}
