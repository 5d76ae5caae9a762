using QN.Platform;

namespace Korvessa;

/// <summary>
/// The line to other players, for live matches. It stands from the sign-in to the end of the program, comes back by itself
/// when it is cut, and loses nothing that was done in a match.
/// </summary>
public sealed partial class GameSocket : Component
{
    /// <summary>How many seconds a player waits for somebody to join his match.</summary>
    public const float MATCH_WAIT_TIME = 60;

    static readonly WorldSlot<GameSocket> instance = new();

    readonly Outbox outbox = new();
    readonly HashSet<string> seen = [], ended = [];
    List<ServerMessage> incoming = [];
    WebSocket ws = null!;
    readonly string ownName = Guid.NewGuid().ToString("N");
    string sessionID = "", namedToken = "";
    GameSession? started;
    bool retry, reconnecting, msgTimerEnabled;
    int retryAttempts, msgSequence;
    float msgTimer, pingTime;
    double askedAt, heardAt;
    /// <summary>How long the opponent may stay away, and when that was told. It is told every few seconds; when that stops, he is back.</summary>
    (int seconds, double toldAt) absence = (0, double.NegativeInfinity);

    /// <summary>The server has opened the match that was asked for, and looks for an opponent.</summary>
    public readonly Notice<ServerMessage> OnGameCreated = new();
    /// <summary>Both players are there.</summary>
    public readonly Notice<GameSession> OnGameStarted = new();
    public readonly Notice<ActionRequest> OnActionReceived = new();
    /// <summary>Somebody waits for an opponent.</summary>
    public readonly Notice<GameSession> OnGameFound = new();
    /// <summary>Somebody else was quicker.</summary>
    public readonly Notice<GameSession> OnGameFull = new();
    /// <summary>An offer was withdrawn.</summary>
    public readonly Notice<GameSession> OnGameStopped = new();
    public readonly Notice<GameResponse> OnGameJoined = new();
    /// <summary>The opponent has left the match.</summary>
    public readonly Notice<ServerMessage> OnGameAborted = new();
    /// <summary>The server has closed the match to this player.</summary>
    public readonly Notice<ServerMessage> OnMatchStopped = new();
    /// <summary>The player has left too many matches, and can't play the next one yet.</summary>
    public readonly Notice<MatchPause> OnPause = new();
    /// <summary>The server has no match for the player, and this text says why.</summary>
    public readonly Notice<string> OnRefusal = new();
    /// <summary>Somebody is here who would join the player's match, and has another version of the game.</summary>
    public readonly Notice<ServerMessage> OnOtherVersion = new();
    public readonly Notice<ServerMessage> OnNoGames = new(), OnServerFull = new();
    public readonly Notice<GameSocket> OnOpen = new(), OnClose = new();

    public static GameSocket? Instance => instance.ValueOrNull;

    public static bool IsConnected => Instance?.Connected == true;

    public bool Connected => ws.ReadyState == WebSocketState.Open;

    public static bool IsAvailable => NetworkManager.IsAvailable;

    /// <summary>The player's match, once the opponent is there.</summary>
    public GameSession? StartedGame => started?.sessionID == sessionID ? started : null;

    /// <summary>How often the line was laid in vain since it stood last.</summary>
    public static int RetryAttempts => Instance?.retryAttempts ?? 0;

    /// <summary>The live match that the player is in or has opened; empty without one.</summary>
    public static string SessionID => Instance?.sessionID ?? "";

    /// <summary>Lays the line, once, if there is a server that knows the player.</summary>
    public static void Begin()
    {
        if (Instance != null || ServerSettings.WebSocketUrl == "") return;
        World.Current.Add(new SceneObject("GameSocket") { new GameSocket() }).KeepAcrossScenes();
        Herald.Current.LineIsLaid();
    }

    protected override void Created()
    {
        instance.Value = this;
        ws = WebSocket.Create(ServerSettings.WebSocketUrl);
        ws.EmitOnPing = true;
        ws.trust = SecretLine.Trust(ServerSettings.Address?.Fingerprint ?? "");
        ws.OnOpen += Opened;
        ws.OnMessage += Receive;
        ws.OnError += text => Log.Info($"the line to other players: {text}");
        ws.OnClose += Closed;
        World.Part<Application>().Quit += Quit;
        QN.Util.EventManager.Subscribe("volatile_rating_changed", TellRating);
        Start(Connect(isBackground: false));
    }

    protected override void Destroyed()
    {
        World.Part<Application>().Quit -= Quit;
        QN.Util.EventManager.Unsubscribe("volatile_rating_changed", TellRating);
    }

    protected override void Update()
    {
        KeepLine();
        if (Connected)
        {
            if (CurrentBundleVersion.isDevelopers && World.Part<Input>().WentUp(Key.R)) ws.Close(ComeBack); // to see what players see then
            Ping();
            HandleIncoming();
            AskForAnswers();
        }
        ListenForSilence();
    }
}
