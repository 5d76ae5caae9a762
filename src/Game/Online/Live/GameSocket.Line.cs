using QN.Platform;
using QN.Util;

namespace Korvessa;

/// <summary>How the line is laid, kept and laid again.</summary>
public sealed partial class GameSocket
{
    /// <summary>A line that either side has closed by this code isn't laid again: the player has left, or plays by another one.</summary>
    const ushort Leave = 4000;

    const ushort ComeBack = 4100;
    const float PingInterval = 5, RetryInterval = 5, AbsenceHolds = 7;

    void KeepLine()
    {
        string token = Api.GetToken();
        // Only the first message says who speaks, so another account needs another line.
        if (Connected && token != namedToken) ws.Close(ComeBack);
        if (retry && !reconnecting && token != "" && ws.ReadyState == WebSocketState.Closed) Start(Reconnect());
    }

    IEnumerator<Wait> Reconnect()
    {
        reconnecting = true;
        retryAttempts++;
        yield return Wait.RealSeconds(RetryInterval);
        yield return Wait.For(Connect(isBackground: retryAttempts > 1));
    }

    /// <summary>Lays the line, if the platform lets the game use the network.</summary>
    /// <param name="isBackground">Whether the player need not hear of it again.</param>
    IEnumerator<Wait> Connect(bool isBackground)
    {
        NetworkManager.IsSilentNetworking = isBackground;
        yield return Wait.For(NetworkManager.Refresh());
        var request = new NetworkUseRequest();
        yield return Wait.For(request.Submit());
        if (request.Accepted) yield return Wait.For(ws.ConnectAsync());
        else reconnecting = false;
    }

    void Opened()
    {
        reconnecting = false;
        // Without its database a server opens the line too, and closes it again without a word. That may pass, but not if it knows the player no more.
        if (World.clock.RealTime - heardAt < LiveLimits.SilenceSeconds) retryAttempts = 0;
        outbox.BeginAnew();
        Introduce();
        UpdateState(GameController.InMatch() ? ClientState.Busy : ClientState.Idle);
        if (GameController.InMatch() && sessionID != "") AskAgain(sessionID);
        if (!GameController.InMatch() && BrokenMatch.Session is not "" and var broken) AskAgain(broken);
        foreach (string session in outbox.Unfinished) AskAgain(session);
        OnOpen.Tell(this);
    }

    /// <summary>How many seconds the opponent has left to lay his line again; null while it stands.</summary>
    public float? OpponentsAbsence =>
        World.clock.RealTime - absence.toldAt is < AbsenceHolds and var passed ? Math.Max(0, absence.seconds - (float)passed) : null;

    void Introduce()
    {
        namedToken = Api.GetToken();
        var introduction = new Identifier
        {
            token = namedToken, version = CurrentBundleVersion.version, content = CurrentBundleVersion.content,
            rules = RulesVersion.Current, gamePassword = GamePassword, device = ownName,
            sessionID = GameController.InMatch() ? sessionID : "",
        };
        if (GameController.GetActiveWarband() is { } warband && warband.IsValid())
            (introduction.rating, introduction.power) = (warband.GetVolatileRating(), warband.GetVolatilePowerLevel());
        Send(introduction);
    }

    /// <summary>Whether the line will be laid again after it was closed. If not, the player is there by another one.</summary>
    public bool ComesBack => retry;

    void Closed(SocketClose close)
    {
        Log.Info($"the line to other players was closed with {close.Code} {close.Reason}");
        (reconnecting, retry) = (false, close.Code != Leave);
        OnClose.Tell(this);
    }

    /// <summary>Leaves for good.</summary>
    public static void Disconnect() => Instance?.Quit();

    void Quit()
    {
        StopAllTasks();
        BrokenMatch.Forget(); // whoever leaves knows it
        retry = false;
        ws.Close(Leave);
    }

    void Ping()
    {
        pingTime += World.clock.RealFrameTime;
        if (pingTime < PingInterval) return;
        pingTime = 0;
        ws.SendAsync(Json.Write(new ServerMessage("ping")));
    }

    void TellRating(object[] arguments)
    {
        if (Connected && arguments is [WarbandData warband, ..])
            Send(new RatingUpdate { rating = warband.GetVolatileRating(), power = warband.GetVolatilePowerLevel() });
    }

    /// <summary>
    /// Only who has the same word is offered as an opponent; without one it is everybody. A tournament's counts more than
    /// that of friends, which comes back after it.
    /// </summary>
    public static string GamePassword => GameController.GetActiveWarband()?.code is { Length: > 0 } code ? code
        : GameSettings.GetBoolean("privateMode", false) ? GameSettings.GetString("gamePassword", "") : "";

    /// <summary>Tells the server that the tournament or the friends may have changed.</summary>
    public static void UpdateGamePassword()
    {
        if (IsConnected) SendMsg(new UpdatePasswordRequest { gamePassword = GamePassword });
    }

    public static void UpdateState(ClientState state)
    {
        if (IsConnected) SendMsg(new StateUpdate { state = state });
    }
}
