using QN.Util;

namespace Korvessa;

/// <summary>What the player is being offered.</summary>
public enum ActionState { None, Base, Shoot, Pouch, Magic }

/// <summary>
/// The side of the person at this device: offers what the active warrior can do, and does what is chosen. The
/// battle's panels read from it what they show; it knows none of them.
/// </summary>
[Kind("LocalPlayer")]
public sealed partial class LocalPlayer : Player
{
    CameraScript cam = null!;

    /// <summary>What joins the next offer.</summary>
    readonly List<RadialActions> offer = [];
    RadialButton? followUp;
    /// <summary>Whoever was aimed at last in this turn. The next offer starts from it.</summary>
    Character? lastTarget;
    /// <summary>A way was found since the last time that the player started afresh.</summary>
    bool hasPath;
    RunningTask? moveTimerRoutine;
    double moveTimerEnd;
    /// <summary>The turn is over, and only its end is still shown.</summary>
    bool isLeaving;
    /// <summary>Then it shoots with nothing that needs room, wherever it goes.</summary>
    bool beganInFight;
    int strangersHeard;

    /// <summary>Null while nobody at this device fights.</summary>
    public static LocalPlayer? CurrentOrNull => BattleController.CurrentOrNull?.GetLocalPlayer() as LocalPlayer;

    public override bool IsPerson => true;

    public ActionState CurrentActionState { get; private set; }

    /// <summary>The active warrior. There is none between the side's turns, nor while a creature plays.</summary>
    public ShownWarrior? Shown { get; private set; }

    /// <summary>The ring of choices. It is another list only when it offers something else.</summary>
    public IReadOnlyList<RadialButton> Buttons { get; private set; } = [];

    /// <summary>What else the active warrior knows, but can't cast just now. Pressed, it says why.</summary>
    public IReadOnlyList<RadialButton> Resting { get; private set; } = [];

    /// <summary>Why a marksman who has only moved yet can't shoot the enemy whom he points at, or else any whom he sees; null if that isn't so.</summary>
    public Hindrance? AimHindrance { get; private set; }

    /// <summary>The choice that is being described. Pressed again, it is done.</summary>
    public RadialButton? Described { get; private set; }

    public TargetInfo? TargetInfo { get; private set; }

    public override Character? Picked => TargetInfo?.Target;

    public override bool Means(Character warrior) => base.Means(warrior) || Deed?.Spell?.Catches(warrior) == true;

    public override Character? Walker => CurrentActionState == ActionState.Base ? Shown?.Character : null;

    /// <summary>Where the active warrior would go.</summary>
    public MoveLine? Line { get; private set; }

    /// <summary>Among whom a marksman may choose, the nearest first. With only one target there is nothing to choose.</summary>
    public IReadOnlyList<Character> Targets =>
        CurrentActionState == ActionState.Shoot && !BattleController.tutorialBattle && RangedOpponents.Count > 1 ? RangedOpponents : [];

    /// <summary>How long the player may still think, if somebody else is waiting.</summary>
    public float? SecondsLeft => moveTimerRoutine == null ? null : (float)(moveTimerEnd - World.clock.RealTime);

    /// <summary>Whom the player could do something to, if he came near.</summary>
    internal IEnumerable<Character> FoesInSight => opponents.Where(foe => foe.StandsInSight);

    /// <summary>Whom the player looked at last. From there a gamepad's cursor sets out.</summary>
    public Character? LookedAt { get; private set; }

    /// <summary>Whether a press or an answer still belongs to this turn.</summary>
    bool MayChoose => ActivePlayer && !isLeaving && CurrentActionState != ActionState.None;

    /// <summary>Whether the computer chooses for this warrior, whoever leads its side.</summary>
    public static bool AIControlled(Character character) => character.IsCreature || character.ApplyAbilities(Question.MindControlled, false);

    protected override void Created()
    {
        base.Created();
        Host.Tag = "Player";
        IsLocal = true;
        cam = CameraScript.Current ?? throw new InvalidOperationException("a player's battle needs a camera, and there is none");
        Host.Add(new GamepadInputHandler { player = this });
        EventManager.Subscribe("focus_character", FocusCharacter);
    }

    protected override void Destroyed() => EventManager.Unsubscribe("focus_character", FocusCharacter);

    public void FocusCharacter(object[] args)
    {
        if (args is not [Character character, ..]) return;
        cam.SetTarget(character.Host);
        LookedAt = character;
    }

    public override void StartGame()
    {
        base.StartGame();
        if (Leader == null || spawn == null) return;
        if (BattleController.tutorialBattle) cam.LookOverSmallTable(Leader.Position, spawn.GetCameraFacing());
        else
        {
            bool pointsByKeys = World.Part<Input>().IsSteered;
            cam.LookAlongStreet(Leader.Position, spawn.GetCameraFacing(), isStraight: pointsByKeys);
        }
        cam.Settle();
    }

    /// <summary>Somebody elsewhere thinks, perhaps for long: meanwhile one sees one's own people.</summary>
    internal void LookHome()
    {
        if (Leader != null) cam.SetTarget(Leader.Host);
    }

    /// <summary>The active warrior speaks in its own panel, the others in that of the side.</summary>
    public override void ShowMessage(Character character, string message, float duration)
    {
        if (Shown?.Character == character) Shown.Say(message, duration);
        else base.ShowMessage(character, message, duration);
    }

    /// <summary>Every third time that something moves unseen, whoever is nearest wonders aloud.</summary>
    public override void SetLastKnownPosition(Vector3 position)
    {
        if (++strangersHeard < 3) return;
        strangersHeard = 0;
        if (FindClosestCharacterToPosition(position, out _) is { } listener) battleController.AnimateHint(listener);
    }
}
