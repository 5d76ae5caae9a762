namespace Korvessa;

public enum CoverType { None, Low, Full }

/// <summary>How a warrior shows itself to the other side.</summary>
public enum HiddenState { None, Hint, Visible }

/// <summary>What hurt a warrior last.</summary>
public enum DamageType { None, Melee, Ranged, Spell }

public enum Actions { None, Move, Attack, RangeAttack }

public delegate void ReadyDelegate(SceneObject sender);

/// <summary>
/// A warrior in battle. Its numbers are never stored: each is worked out anew from the record, what it carries and
/// what its abilities say to it.
/// </summary>
public sealed partial class Character : Component, IFigured
{
    public const float MAX_ATTACK_RANGE = 2;

    public CharacterData data = new();
    public WarriorTemplateData template = new();
    /// <summary>For whom it fights now: whoever bewitches a warrior has its turns.</summary>
    public Player player = null!;
    /// <summary>On whose list it stands, whoever leads it. There its wounds, its fate and its rewards are written.</summary>
    public Player ownSide = null!;

    /// <summary>What it holds, and what of that is its own.</summary>
    readonly ItemData?[] slots = new ItemData?[4], ownItems = new ItemData?[4];
    /// <summary>What spells have put into its hands, or taken out of them. The last counts.</summary>
    readonly List<(object lender, ItemSlot slot, ItemData? item)> lentItems = [];
    /// <summary>The shots in its own weapon while it holds another.</summary>
    int ownAmmo;
    readonly ItemData?[] pouchSlots = new ItemData?[EquipmentData.POUCH_COUNT];
    readonly bool[] pouchState = new bool[EquipmentData.POUCH_COUNT];
    readonly List<string> tags = [];
    readonly List<SkillData> skills = [];
    readonly List<Ability> abilities = [];
    readonly Dictionary<string, bool> effects = [];
    int totalWeight;
    (int move, int run) moveReduction;

    /// <summary>The spells in the order of their numbers in action records.</summary>
    public readonly List<Spell> spells = [];

    /// <summary>Ids of abilities that are used up; the next action record carries them to replays.</summary>
    public readonly List<string> abilitiesToRemove = [];

    // This turn.
    readonly List<string> actionList = [], usedActions = [];
    public readonly List<Character> attackedOpponents = [];
    public MoveRate lastMoveRate;
    public int lastMoveDistance, shotsTaken;
    public bool attackedLastTurn, noisyAction, charging, fleeing, fearTestTaken;
    public int lastUsedItem = -1, lastUsedSpell = -1;
    public Actions lastAction;

    // This battle.
    readonly List<Character> combatants = [];
    readonly List<Pickup> collectedItems = [];
    /// <summary>Ids of what it ate, drank or lit.</summary>
    public readonly List<string> usedItems = [];
    public readonly List<ItemEffect> usedItemEffects = [];
    public readonly List<SceneObject> activeSpellEffects = [];
    public DamageType lastDamage;
    /// <summary>Set by a terror: it flees when its next turn starts.</summary>
    public bool shouldFlee;
    public int lastReflexTurn, lastAmbushTurn;
    public int kills, AdjustedKillsXP;
    /// <summary>The opponent of the exchange that is being resolved or shown.</summary>
    public Character? enemy;

    /// <summary>Whom its blow, shot or next action is meant for.</summary>
    public Character? Victim => Ruleset.CurrentOrNull?.Defender ?? player.Target;

    MentalState mentalState;
    readonly List<MentalState> lentStates = [];
    int hp;
    bool stunned, hidden;
    CoverType cover;
    bool hasVanished; // somebody else got up where it lay
    /// <summary>What became of the warrior when it went out of action.</summary>
    public BaseResult injuryResult { get; private set; }
    public HiddenState hiddenState = HiddenState.Visible;
    /// <summary>What its kind allows, before its abilities are asked.</summary>
    public bool canStun = true, canRecover = true;

    /// <summary>The weapon of the blow or shot that is being resolved.</summary>
    public ItemData? ActiveItem { get; set; }

    /// <summary>Shots left before it has to reload; below zero it never has to.</summary>
    public int Ammo { get; set; } = -1;

    /// <summary>How high its eyes are above its feet.</summary>
    public float eyeLine = 3;

    StatLine stat => field ??= Need<StatLine>();
    MoveController move => field ??= Need<MoveController>();
    WalkAgent agent => field ??= Need<WalkAgent>();
    CapsuleCollider? collider;
    AnimatedCharacter? anim;
    CharacterMarker? marker;
    AIBehaviour? behaviour;

    /// <summary>Told, with the warrior's object, when its agent was switched on or off.</summary>
    public ReadyDelegate? readyCallback;

    protected override void Created()
    {
        collider = Get<CapsuleCollider>();
        hp = stat.Wounds;
    }

    protected override void Destroyed()
    {
        foreach (var spell in spells) spell.OwnerGone();
    }

    public StatLine GetStatLine() => stat;

    public string Name => data.GetName();

    public bool HasTag(string tag) => tags.Contains(tag);

    public bool IsCreature => data.type == WarriorType.Creature;

    public Vector3 Position
    {
        get => Host.Position;
        set => Host.Position = value;
    }

    public Vector3 EyePoint => Host.Position + new Vector3(0, eyeLine, 0);

    public override string ToString() => Name;
}
