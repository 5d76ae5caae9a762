using QN.Util;

namespace Korvessa;

/// <summary>
/// The game as a whole: who plays, with which warband, and whether a battle is on. Its static questions have an
/// answer before there is a controller too.
/// </summary>
public partial class GameController : Component
{
    public const int INVALID_INDEX = -1, MAX_WARBAND_SIZE = WarbandData.MaxWarriors;

    static readonly WorldSlot<GameController> instance = new();

    public bool initialised;
    public PlayerData? playerData;
    public bool inMatch;
    public WarbandData? activeWarband { get => PlayedWarband.CurrentOrNull; set => PlayedWarband.Set(value); }
    /// <summary>Draws whatever belongs to no battle, and some things that do.</summary>
    public GameRandom rand { get => CommonDice.Current; set => CommonDice.Current = value; }

    RunningTask? starting;
    bool toldOfFailedSave;

    public static GameController Instance => instance.ValueOrNull ?? Make();

    static GameController Make()
    {
        var made = instance.Value = World.Current.Add(new GameController());
        made.Host.KeepAcrossScenes();
        return made;
    }

    protected override void Destroyed()
    {
        StopListeningToApplication();
        FileSystem.Destroy();
    }

    static GameController? InstanceOrNull => instance.ValueOrNull;

    public static PlayerData? GetPlayerData() => InstanceOrNull?.playerData;

    public static PlayerData ActivePlayer => GetPlayerData() ?? throw new InvalidOperationException("nobody plays yet");

    public static WarbandData? GetActiveWarband() => PlayedWarband.CurrentOrNull;

    /// <summary>The same, where somebody is playing.</summary>
    public static WarbandData ActiveWarband => GetActiveWarband() ?? throw new InvalidOperationException("no warband is being played");

    public static bool HasFocus => World.Current.Part<Application>().HasFocus;

    public static bool InMatch() => InstanceOrNull?.inMatch == true;

    public static void MatchFinished()
    {
        if (InstanceOrNull is { } controller) controller.inMatch = false;
        GameSocket.UpdateState(ClientState.Idle);
    }

    /// <summary>The game's random source. Without a controller each call makes a new one, seeded by the clock.</summary>
    public static GameRandom GetRNG() => InstanceOrNull?.rand ?? new GameRandom();

    public static string GetItemPrefix(string item) => item.Split('_')[0];
}
