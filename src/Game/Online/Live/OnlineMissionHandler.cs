using QN.Util;

namespace Korvessa;

/// <summary>
/// Starts a live match from a page: opens one, or takes up an offer, and waits for the server's word. It leads into the
/// battle by itself; if it fails, it tells the player why and raises "pvp_start_error".
/// </summary>
public sealed class OnlineMissionHandler : Component
{
    /// <summary>How long the server may take to answer, and to take in a warband, in seconds.</summary>
    const float Patience = 30, WarbandPatience = 15;

    /// <summary>Told when there will be no battle, after the player.</summary>
    public Action? failed;

    readonly HashSet<string> stoppedGames = [];
    string sessionID = "";
    MissionData? mission;
    RunningTask? patience;

    /// <summary>A request is waiting for its answer.</summary>
    public bool Waiting { get; private set; }

    protected override void Created()
    {
        if (GameSocket.Instance is not { } socket) return;
        socket.OnGameCreated.Reach(this, GameCreated);
        socket.OnGameJoined.Reach(this, GameJoined);
        socket.OnGameStarted.Reach(this, GameStarted);
        socket.OnGameStopped.Reach(this, GameStopped);
        socket.OnServerFull.Reach(this, ServerFull);
        socket.OnPause.Reach(this, Paused);
        socket.OnRefusal.Reach(this, Refused);
    }

    protected override void Destroyed()
    {
        if (Waiting) StopWaiting();
    }

    /// <summary>Takes up an offer.</summary>
    /// <param name="session">The offer's own id.</param>
    public void JoinGame(WarbandData warband, MissionData offered, string session)
    {
        (sessionID, mission) = (session, offered);
        Start(Ask("joingame", warband, () => new MissionData { opponent = Setout(warband) }));
    }

    /// <summary>Opens a match in which the player defends, and waits for an attacker.</summary>
    public void CreateGame(WarbandData warband, MissionData chosen)
    {
        (sessionID, mission) = ("", chosen);
        chosen.scenarioType = Scenario.Instance.PickScenarioType(true, out chosen.time);
        (chosen.online, chosen.defender) = (true, 0);
        Start(Ask("creategame", warband, () =>
        {
            var offer = chosen.Copy();
            offer.opponent = Setout(warband);
            offer.opponent.power = warband.GetVolatilePowerLevel();
            return offer;
        }));
    }

    /// <summary>The warband as it sets out.</summary>
    static WarbandApiData Setout(WarbandData warband)
    {
        var data = warband.CopyToApiData();
        data.LeaveChests();
        return data;
    }

    IEnumerator<Wait> Ask(string what, WarbandData warband, Func<MissionData> with)
    {
        Waiting = true;
        patience?.Stop();
        if (warband.uri == "" && Client.Authenticated) yield return Wait.For(Introduce(warband));
        if (!Waiting) yield break;
        GameSocket.SendMsg(new GameRequest
        {
            type = what, sessionID = sessionID, mission = with(), rating = warband.GetVolatileRating(), power = warband.GetVolatilePowerLevel(),
        });
        patience = Start(GiveUpLater());
        if (stoppedGames.Contains(sessionID)) DisplayError("t.pvp.gameended");
    }

    /// <summary>A warband that the server doesn't know yet can win nothing there, and who beats it neither.</summary>
    IEnumerator<Wait> Introduce(WarbandData warband)
    {
        Herald.Current.BeginWaiting("t.pvp.sendfirst");
        WarbandApi.UpdateWarband(warband);
        double end = World.clock.RealTime + WarbandPatience;
        yield return Wait.Until(() => !WarbandApi.IsSending(warband) || !Waiting || World.clock.RealTime >= end); // it may be refused
        if (Waiting) Herald.Current.BeginWaiting();
    }

    IEnumerator<Wait> GiveUpLater()
    {
        yield return Wait.RealSeconds(Patience);
        DisplayError("t.pvp.timeout");
    }

    void GameCreated(ServerMessage message) => LoadMission("GameCreated");

    void GameJoined(GameResponse response)
    {
        if (response.valid) LoadMission("GameJoined");
        else if (Waiting) DisplayError("t.pvp.gameinprogress");
    }

    /// <summary>The answer was lost, but the match is on.</summary>
    void GameStarted(GameSession session)
    {
        if (!Waiting || GameController.InMatch()) return;
        mission = session.mission;
        LoadMission("GameStarted");
    }

    void GameStopped(GameSession session)
    {
        stoppedGames.Add(session.sessionID);
        if (Waiting && session.sessionID == sessionID) DisplayError("t.pvp.gameended");
    }

    void ServerFull()
    {
        if (Waiting) DisplayError("t.pvp.serverfull");
    }

    void Paused(MatchPause pause)
    {
        if (Waiting) DisplayError(new("t.pvp.pause", ("time", $"{pause.seconds / 60}:{pause.seconds % 60:00}")));
    }

    void Refused(string why)
    {
        if (Waiting) DisplayError(why);
    }

    void LoadMission(string how)
    {
        if (mission == null || GameController.InMatch()) return;
        StopWaiting();
        mission.online = true; // if the line was cut meanwhile, the list offers it as any other
        Scenario.Create(mission);
        GameController.Instance.LoadGame();
        Metrics.CustomEvent("pvpSequence", ("sequenceState", how));
    }

    void StopWaiting()
    {
        GameSocket.ForgetRequest();
        patience?.Stop();
        Waiting = false;
        Herald.Current.EndWaiting();
    }

    void DisplayError(Words text)
    {
        StopWaiting();
        Herald.Current.MatchFailed(text);
        EventManager.Trigger("pvp_start_error");
        failed?.Invoke();
    }
}
