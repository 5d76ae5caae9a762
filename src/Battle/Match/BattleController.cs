using QN.Tech;
using QN.Util;

namespace Korvessa;

public enum GameState { None, Init, Intro, Playing, GameOver, Abort }

/// <summary>Who plays: people, the computer against itself, or a recording.</summary>
public enum PlaybackMode { Normal, Simulation, Historic, Comparison, Proof }

/// <summary>
/// Runs a battle from its first frame to its last. Sides decide, the rules resolve, the view shows: here they meet, and
/// every action passes through one queue.
/// </summary>
public sealed partial class BattleController : Component
{
    sealed class Settings
    {
        public PlaybackMode playbackMode;
        public MatchRecord? matchRecord;
        public bool tutorialBattle;
    }

    static readonly WorldSlot<Settings> settings = new(() => new());
    static readonly WorldSlot<BattleController> current = new();
    static readonly WorldSlot<Queue<WarbandData>> prepared = new(() => []);

    // These outlive the scene: a battle is told what it is before it loads.
    public static PlaybackMode playbackMode
    {
        get => settings.Value.playbackMode;
        set => settings.Value.playbackMode = value;
    }

    /// <summary>The recording that a Historic battle plays, or a Proof compares.</summary>
    public static MatchRecord? matchRecord
    {
        get => settings.Value.matchRecord;
        set => settings.Value.matchRecord = value;
    }

    public static bool tutorialBattle
    {
        get => settings.Value.tutorialBattle;
        set => settings.Value.tutorialBattle = value;
    }

    /// <summary>Has the next battle that loads be this recorded one.</summary>
    public static void BindReplay(MatchRecord record)
    {
        (playbackMode, matchRecord) = (PlaybackMode.Historic, record);
        Scenario.Create(record.GetMission());
        Scenario.Instance.map = record.map;
    }

    /// <summary>The battle in progress.</summary>
    public static BattleController Current => CurrentOrNull ?? throw new InvalidOperationException("no battle is being fought");

    public static BattleController? CurrentOrNull => current.ValueOrNull is { IsGone: false } controller ? controller : null;

    readonly Witness witness = Kinds.Make<Witness>(Witness.Called) ?? new Witness();
    readonly GameRandom rand = new();
    readonly List<Player> players = [];
    readonly Dictionary<string, Template> characterTemplates = [];
    readonly Queue<ActionData> actions = new();
    // As they stood when the sides were made: who sits a battle out must not shift the others, and blessings are used up later.
    readonly List<WarbandApiData> recorded = [];
    Player? _localPlayer;
    BattleView view => field ??= Need<BattleView>();
    Ruleset ruleset => field ??= Need<Ruleset>();
    InjuryResolver injuryResolver => field ??= Need<InjuryResolver>();
    Map map => field ??= Map.Current;
    GameState state;
    RunningTask? intro;
    DateTime startTime;
    string opponentSeal = "";

    /// <summary>The first enemy of this battle was seen.</summary>
    public bool enemySpotted;

    public bool AICanMove = true, AICanAttack = true, AICanShoot = true;
    public int numAIOpponents = 1;
    /// <summary>Whether recorded warbands of other players may come.</summary>
    public bool usePool = true;
    /// <summary>How many warriors a made-up opponent has; below zero chance decides.</summary>
    public int AIWarbandSize = -1;

    /// <summary>The computer's warband.</summary>
    public WarbandData? aiWarband;
    /// <summary>The name that its player gave the other warband; empty if nobody did.</summary>
    public string opponentName = "";
    /// <summary>The other warband's id on the server, or -1.</summary>
    public int opponentID = -1;
    public int enemyRating;

    /// <summary>Told when the battle is decided, while everybody still stands where he fought.</summary>
    public Action? decided;

    int comparisonIndex;

    protected override void Created()
    {
        current.Value = this;
        if (ApplicationEventManager.Instance is { } application) application.pauseEvent += KeepRecording;
    }

    protected override void Destroyed()
    {
        if (ApplicationEventManager.Instance is { } application) application.pauseEvent -= KeepRecording;
    }

    /// <summary>Who puts the game away may never come back to it.</summary>
    static void KeepRecording(bool isPaused)
    {
        if (isPaused) MatchRecorder.SaveRecord();
    }

    protected override void Started() => Start(Begin());

    public Ruleset GetRuleset() => ruleset;
    public Map GetMap() => map;
    public List<Player> GetPlayers() => players;
    public GameRandom GetRNG() => rand;
    public GameState GetState() => state;

    public Player? GetLocalPlayer() => _localPlayer ??= World.FindByTag("Player")?.Get<Player>();

    public Player GetPlayer(int index) => players[index];

    public int GetPlayerTeam(Player player) => players.IndexOf(player);

    public Character? GetCharacter(int player, int warrior) =>
        player == -1 || warrior == -1 ? null : players[player].characters[warrior];

    public Character? GetCharacter(int index) => ruleset.GetCharacter(index);

    public Template GetCharacterTemplate(string key) => characterTemplates[key];

    public CharacterDialog? GetCharacterHUD(Player player) => view.GetCharacterHUD(player.Team);

    public void BroadcastPositionToPlayers(Character character, Vector3 position)
    {
        foreach (var player in players)
            if (player != character.player) player.SetLastKnownPosition(position);
    }

    public void AnimateHint(Character character) => view.AnimateHint(character);

    public static void ShowHint(string hint)
    {
        if (!tutorialBattle) CurrentOrNull?.witness.Advise(hint);
    }

    public void PickupCollected(Pickup pickup, Character character)
    {
        bool local = character.player == GetLocalPlayer();
        if (local)
        {
            view.PickupCollected(pickup, character);
            ShowHint("pickup");
        }
        else if (pickup.ItemCount("quellite") > 0) MessageDisplay.Tell("t.battle.tale.found", ("name", character)); // one sees that less is left
        if (pickup.type != "treasure") return;
        MessageDisplay.Tell("t.battle.msg.treasure", ("name", character));
        if (local) return;
        view.FocusTreasure(character);
        foreach (var home in Scenario.Instance.GetObjectives(character.player)) home.SetVisible(true); // there one has to stop him
    }

    /// <summary>Tells the log where each stream stands: two games in which they differ no longer fight the same battle.</summary>
    public void PrintSeeds()
    {
        Log.Info("RNG SEEDS");
        Print("GameController", CommonDice.Current);
        Print("BattleController", rand);
        Print("Ruleset", ruleset.GetRNG());
        Print("Scenario", Scenario.Instance.GetRNG());
        Print("InjuryResolver", injuryResolver.GetRNG());
        Print("AnimatedCharacter", AnimatedCharacter.GetRNG());

        static void Print(string owner, GameRandom stream) => Log.Info($"{owner} Seed: {stream.Seed} Calls: {stream.CallCount}");
    }

    /// <summary>Sets the six streams of a battle, all from the mission's one number.</summary>
    public void SetSeeds(int seed)
    {
        CommonDice.Current.Seed = seed;
        rand.Seed = seed + 1;
        ruleset.GetRNG().Seed = seed + 2;
        Scenario.Instance.GetRNG().Seed = seed + 3;
        injuryResolver.GetRNG().Seed = seed + 4;
        AnimatedCharacter.GetRNG().Seed = seed + 5;
    }
}
