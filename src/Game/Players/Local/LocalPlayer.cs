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
    readonly ThinkingTime time;
    /// <summary>Whoever was aimed at last in this turn. The next offer starts from it.</summary>
    Character? lastTarget;
    /// <summary>The turn is over, and only its end is still shown.</summary>
    bool isLeaving;
    /// <summary>The side's last turn was over because nothing was left to do in it.</summary>
    bool hasEndedByItself;
    int strangersHeard;

    /// <summary>Null while nobody at this device fights.</summary>
    public static LocalPlayer? CurrentOrNull => BattleController.CurrentOrNull?.GetLocalPlayer() as LocalPlayer;

    public LocalPlayer() => (time, Prospects) = (new(this), new(this));

    public override bool IsPerson => true;

    /// <summary>Whom or where to, by which way and with what: all that the player has in mind just now.</summary>
    public Choice Choice { get; private set; } = new();

    /// <summary>Where keys and gamepad point.</summary>
    public GamepadInputHandler Cursor { get; private set; } = null!;

    /// <summary>What the active warrior can do to whom.</summary>
    public Prospects Prospects { get; }

    public ActionState CurrentActionState { get; private set; }

    /// <summary>The active warrior. There is none between the side's turns, nor while a creature plays.</summary>
    public ShownWarrior? Shown { get; private set; }

    /// <summary>The ring of choices. It is another list only when it offers something else.</summary>
    public IReadOnlyList<RadialButton> Buttons { get; private set; } = [];

    /// <summary>What else the active warrior knows, but can't cast just now. Pressed, it says why.</summary>
    public IReadOnlyList<RadialButton> Resting { get; private set; } = [];

    public override bool Means(Character warrior) => warrior == Choice.Whom || Choice.Deed?.Spell?.Catches(warrior) == true;

    public override bool MayStrike(Character warrior) =>
        CurrentActionState == ActionState.Base && MayChoose && warrior.player != this && warrior.IsSeen && Prospects.CanStrike(warrior);

    public override Character? Walker => CurrentActionState == ActionState.Base ? Shown?.Character : null;

    /// <summary>Whom a marksman may shoot at, the nearest first. A lesson has chosen for him.</summary>
    public IReadOnlyList<Character> Targets => CurrentActionState != ActionState.Shoot || Choice.Whom is not { } aimed ? []
        : BattleController.tutorialBattle ? [aimed] : RangedOpponents;

    /// <summary>Whether the player has seen whose turn it is. Until then his presses are meant for whoever played before.</summary>
    public bool HasNoticed => Shown is not { IsNoticed: false };

    /// <summary>How long the player may still think, if somebody else is waiting.</summary>
    public float? SecondsLeft => time.SecondsLeft;

    /// <summary>Then the active warrior shoots with nothing that needs room, wherever it goes.</summary>
    internal bool BeganInFight { get; private set; }

    /// <summary>Whether a press or an answer still belongs to this turn.</summary>
    bool MayChoose => ActivePlayer && !isLeaving && CurrentActionState != ActionState.None;

    protected override void Created()
    {
        base.Created();
        Host.Tag = "Player";
        IsLocal = true;
        cam = CameraScript.Current ?? throw new InvalidOperationException("a player's battle needs a camera, and there is none");
        Cursor = Host.Add(new GamepadInputHandler { player = this });
    }

    public override void StartGame()
    {
        base.StartGame();
        if (Leader == null || spawn == null) return;
        if (BattleController.tutorialBattle) cam.LookOverSmallTable(Leader.Position, spawn.GetCameraFacing());
        else
        {
            bool pointsByKeys = World.Part<Input>().IsSteered;
            cam.LookAlongStreet([.. characters.Select(warrior => warrior.Position)], spawn.GetCameraFacing(), isStraight: pointsByKeys);
        }
        cam.Settle();
    }

    /// <summary>Somebody elsewhere thinks, perhaps for long: meanwhile one sees one's leader, and whoever is with him.</summary>
    internal void LookHome()
    {
        const float Together = 14;
        if (Leader is { } leader) cam.LookOver([.. characters.Where(warrior => !warrior.isOutOfAction())
            .Select(warrior => warrior.Position).Where(place => Vector3.Distance(place, leader.Position) < Together)]);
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
