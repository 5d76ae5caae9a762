namespace Korvessa;

/// <summary>
/// What the first place of the list of missions offers while there is a line to other players: the match of somebody who
/// waits, or else the player's own first mission, to be fought against whoever comes. The list asks it what to show.
/// </summary>
public sealed class LiveOffers : Component
{
    static readonly WorldSlot<List<GameSession>> notified = new(() => []);

    readonly List<GameSession> availableGames = [];

    /// <summary>The invitation that the player has taken up, until the list has it.</summary>
    public static GameSession? notifiedMission
    {
        get => notified.Value.FirstOrDefault();
        set
        {
            notified.Value.Clear();
            if (value != null) notified.Value.Add(value);
        }
    }

    /// <summary>Told when the first place shows something else.</summary>
    public Action? changed;

    /// <summary>The list of what the warband may fight; its first entry gives way to a live match.</summary>
    static List<MissionData> Missions => GameController.ActiveWarband.Missions;

    GameSession? First => availableGames.FirstOrDefault();

    /// <summary>The mission in the first place; null while there is none at all.</summary>
    public MissionData? Mission => First?.mission ?? Missions.FirstOrDefault();

    /// <summary>The id of the match that somebody has opened; empty for a mission of the player's own.</summary>
    public string Session => First?.sessionID ?? "";

    protected override void Created()
    {
        if (GameSocket.Instance is not { } socket) return;
        socket.OnOpen.Reach(this, Search);
        socket.OnClose.Reach(this, Close);
        socket.OnGameFound.Reach(this, GameFound);
        socket.OnGameFull.Reach(this, GameGone);
        socket.OnGameStopped.Reach(this, GameGone);
        socket.OnNoGames.Reach(this, NoGames);
        socket.OnServerFull.Reach(this, ServerFull);
        socket.OnGameJoined.Reach(this, GameJoined);
    }

    /// <summary>Shows the invitation that was taken up, or asks who waits for an opponent.</summary>
    public void Search()
    {
        if (!GameSocket.IsConnected) return;
        if (notifiedMission is { } chosen)
        {
            notifiedMission = null;
            availableGames.RemoveAll(game => game.sessionID == chosen.sessionID);
            availableGames.Insert(0, Live(chosen));
            changed?.Invoke();
        }
        else GameSocket.SendMsg(new ServerMessage("findgame"));
    }

    static GameSession Live(GameSession session)
    {
        session.mission.online = true;
        return session;
    }

    void GameFound(GameSession session)
    {
        if (availableGames.Exists(game => game.sessionID == session.sessionID)) return;
        availableGames.Add(Live(session));
        if (availableGames.Count == 1) changed?.Invoke();
    }

    void GameGone(GameSession session) => Drop(session.sessionID, looksOn: true);

    /// <summary>Whoever is in has it no more as an offer, and whoever isn't, neither.</summary>
    void GameJoined(GameResponse response) => Drop(response.sessionID, looksOn: !response.valid);

    /// <param name="looksOn">Whether the player still wants to fight somebody. If nobody waits, he may open a match himself.</param>
    void Drop(string session, bool looksOn)
    {
        bool wasShown = Session == session && session != "";
        availableGames.RemoveAll(game => game.sessionID == session);
        if (!wasShown) return;
        changed?.Invoke();
        if (looksOn && First == null) Search();
    }

    void Close()
    {
        availableGames.Clear();
        notifiedMission = null;
        SetOwn(online: false);
    }

    void NoGames() => SetOwn(online: true);

    void ServerFull() => SetOwn(online: false);

    void SetOwn(bool online)
    {
        if (GameController.GetActiveWarband() == null || GameController.InMatch() || Missions.Count == 0) return;
        Missions[0].online = online;
        changed?.Invoke();
    }
}
