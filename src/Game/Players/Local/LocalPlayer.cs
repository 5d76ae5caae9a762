using QN.Util;

namespace Korvessa;

/// <summary>What the player is being offered.</summary>
public enum ActionState { None, Base, Shoot, Pouch, Magic }

/// <summary>The side of the person at this device: shows the active warrior, offers what it can do, and does what is chosen.</summary>
public sealed partial class LocalPlayer : Player
{
    MoveLine line = null!;
    CameraScript cam = null!;
    TargetInfo targetInfo = null!;
    PouchInfoPanel infoPanel = null!;
    CharacterDisplay characterDisplay = null!;
    RadialMenu radialMenu = null!;
    GamepadInputHandler cursor = null!;

    /// <summary>The offer, in the order in which it was put together, and the one before it.</summary>
    readonly List<RadialActions> actionList = [], oldActions = [];
    /// <summary>Whoever was aimed at last in this turn. The next offer starts from it.</summary>
    Character? lastTarget;
    /// <summary>A way was found since the last time that the player started afresh.</summary>
    bool hasPath;
    /// <summary>The number of the pouch or spell whose description is open, or -1. Pressed again, it is used.</summary>
    int described = -1;
    RunningTask? moveTimerRoutine;
    /// <summary>The turn is over, and only its end is still shown.</summary>
    bool isLeaving;
    int strangersHeard;

    public override bool IsPerson => true;

    public ActionState CurrentActionState { get; private set; }

    /// <summary>Whether a press or an answer still belongs to this turn.</summary>
    bool MayChoose => ActivePlayer && !isLeaving && CurrentActionState != ActionState.None;

    /// <summary>Whether the computer chooses for this warrior, whoever leads its side.</summary>
    public static bool AIControlled(Character character) => character.IsCreature || character.ApplyAbilities(Question.MindControlled, false);

    protected override void Created()
    {
        base.Created();
        Host.Tag = "Player";
        IsLocal = true;
        line = Find<MoveLine>("MoveLine");
        cam = Find<CameraScript>("MainCamera");
        targetInfo = Find<TargetInfo>("TargetInfo");
        infoPanel = Find<PouchInfoPanel>("PouchInfoPanel");
        characterDisplay = Find<CharacterDisplay>("CharacterDisplay");
        radialMenu = Find<RadialMenu>("RadialMenu");
        cursor = Host.Add(new GamepadInputHandler { player = this });
        EventManager.Subscribe("focus_character", FocusCharacter);
    }

    T Find<T>(string tag) where T : Component =>
        World.FindByTag(tag)?.Get<T>() ?? throw new InvalidOperationException($"the battle has no {tag} with a {typeof(T).Name}");

    protected override void Destroyed() => EventManager.Unsubscribe("focus_character", FocusCharacter);

    public void FocusCharacter(object[] args)
    {
        if (args is not [Character character, ..]) return;
        cam.SetTarget(character.Host);
        cursor.SetMarkerPosition(character.Position);
    }

    public override void StartGame()
    {
        base.StartGame();
        if (Leader != null) LookFrom(Leader.Position);
    }

    public override void AlignCamera()
    {
        if (spawn != null) LookFrom(spawn.Host.Position);
    }

    void LookFrom(Vector3 place)
    {
        cam.SetTarget(place);
        cam.SetAngle(spawn!.GetCameraFacing());
        cam.Settle();
    }

    /// <summary>The active warrior speaks in its own panel, the others in that of the side.</summary>
    public override void ShowMessage(Character character, string message, float duration)
    {
        if (character == ruleset.ActiveCharacter && !character.IsCreature) characterDisplay.ShowMessage(message, duration);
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
