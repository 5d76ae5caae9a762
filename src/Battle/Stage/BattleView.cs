namespace Korvessa;

/// <summary>
/// Shows a battle: one resolved action after another. It decides nothing. Each action is one task: when that has ended,
/// so has the action.
/// </summary>
public sealed partial class BattleView : Component
{
    readonly Dictionary<string, DialogueTable> dialogCache = [];
    /// <summary>Who was told to lie on the ground, and can't be knocked down once more.</summary>
    readonly HashSet<Character> fallen = [];
    BattleController battleController => field ??= Need<BattleController>();
    Ruleset ruleset => battleController.GetRuleset();
    bool hasWarnedOfRout;
    /// <summary>What was shown before, which may explain what is shown now.</summary>
    ActionData? previous;

    public Action? finishedCallback;

    /// <summary>The action that is shown, or was shown last.</summary>
    public ActionData currentAction => CurrentActionOrNull ?? throw new InvalidOperationException("this battle has shown no action yet");

    public ActionData? CurrentActionOrNull { get; private set; }

    public bool Animating { get; private set; }

    /// <summary>Who does what is shown.</summary>
    public Character Actor => currentAction.character;

    /// <summary>What it does to the first, and mostly only, target.</summary>
    public ActionTarget Outcome => currentAction.targets[0];

    static bool IsReplay => BattleController.playbackMode != PlaybackMode.Normal;

    /// <summary>Listens to the rules of its battle, now that they are there.</summary>
    public void Init()
    {
        ruleset.newRoundCallback += NewRound;
        ruleset.newTurnCallback += NewTurn;
    }

    /// <summary>Shows one action, and tells its end once. A kind that is not shown ends at once.</summary>
    public void AnimateAction(ActionData data)
    {
        (previous, CurrentActionOrNull, Animating) = (CurrentActionOrNull, data, true);
        Start(ShowToItsEnd());
    }

    IEnumerator<Wait> ShowToItsEnd()
    {
        // The actor's own task: if it fails, or the actor is gone, the battle goes on.
        if (Animate(currentAction.type) is { } act) yield return Wait.For(Actor.Start(act));
        Animating = false;
        finishedCallback?.Invoke();
    }

    IEnumerator<Wait>? Animate(string type) => type switch
    {
        "move" => AnimateMoveAction(),
        "attack" => AnimateAttackAction(),
        "range" => AnimateRangeAttackAction(),
        "recover" => AnimateRecoverAction(),
        "poison" => AnimatePoisonAction(),
        "reload" => AnimateReloadAction(),
        "rout" => AnimateRoutAction(),
        "flee" => AnimateFleeAction(),
        "item" => AnimateItemAction(),
        "spell" => AnimateSpellAction(),
        "enemySpotted" => AnimateEnemySpottedAction(),
        "stupid" => AnimateStupidState(),
        "frenzy" => AnimateFrenzyState(),
        "broken" => AnimateBrokenState(),
        _ => null,
    };
}
