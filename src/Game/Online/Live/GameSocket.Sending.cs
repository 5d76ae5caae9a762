namespace Korvessa;

/// <summary>What goes out, and how nothing of a match is lost on the way.</summary>
public sealed partial class GameSocket
{
    const float SilenceToAskIn = 45, AskInterval = 5;

    public static void SendMsg(ServerMessage message) => Instance?.Send(message);

    void Send(ServerMessage message)
    {
        message.sequence = msgSequence++;
        outbox.Add(message, World.clock.RealTime);
        Put(message);
    }

    void Put(ServerMessage message)
    {
        // Only the kind goes to the log, for the rest may hold secrets.
        bool canSend = Connected && IsAvailable;
        string way = canSend ? "to the server" : "waits for the line";
        if (message.type != "action" || !canSend) Log.Info($"{way}: {message.type} {message.sequence} {message.sessionID}");
        if (canSend) ws.SendAsync(Json.Write(message));
    }

    /// <summary>Tells the opponent's game what was done here.</summary>
    /// <param name="order">The count of actions in this match.</param>
    /// <param name="group">The count of turns.</param>
    public static void SendAction(int order, int group, ActionData action) =>
        SendMsg(new ActionRequest { sessionID = SessionID, order = order, group = group, action = action });

    /// <summary>The battle is over. What the server doesn't know of it yet still reaches it.</summary>
    /// <param name="told">How many actions were sent in this match.</param>
    public static void SendEndGame(int told) => Instance?.Part(new EndOfMatch { told = told });

    /// <summary>Leaves a match, or the search for one.</summary>
    public static void AbortGame() => Instance?.Part(new ServerMessage("abortgame"));

    /// <summary>Asks the server to fight the match again, for the opponent's game tells what can't be. Whoever has lied has left.</summary>
    public static void Accuse() => SendMsg(new ServerMessage("accuse") { sessionID = SessionID });

    void Part(ServerMessage farewell)
    {
        string session = sessionID;
        LeaveSession();
        if (session == "") return;
        ended.Add(session);
        farewell.sessionID = session;
        Send(farewell);
    }

    void LeaveSession()
    {
        sessionID = "";
        ClearMsgTimer();
    }

    /// <summary>The match is over and nobody has to hear of it any more.</summary>
    void Bury(string session)
    {
        if (session == "") return;
        ended.Add(session);
        outbox.Forget(session);
        if (session == sessionID) LeaveSession();
    }

    /// <summary>Gives up a match whose line is lost, so that nothing of it comes back later.</summary>
    public static void ForgetGame() => Instance?.Bury(SessionID);

    void AskForAnswers()
    {
        switch (outbox.TakeOverdue(World.clock.RealTime))
        {
            case Identifier: ws.Close(ComeBack); break; // it never learnt who speaks, and hears nothing else
            case GameRequest request: Put(request); break; // under its old number, so that it counts once
            case { sessionID: not "" and var session }: AskAgain(session); break;
        }
    }

    /// <summary>Something of this match was lost: both sides send it once more.</summary>
    void AskAgain(string session)
    {
        askedAt = World.clock.RealTime;
        Send(new GameSession { type = "rejoingame", sessionID = session });
    }

    /// <summary>News of the opponent came that follows something that never did.</summary>
    public void AskForMissing()
    {
        if (Connected && World.clock.RealTime - askedAt >= AskInterval) AskAgain(sessionID);
    }

    /// <summary>Nobody waits any more for the answer to "creategame" or "joingame".</summary>
    public static void ForgetRequest() => Instance?.outbox.ForgetRequests();

    /// <summary>The opponent's turn begins.</summary>
    public void StartMsgTimer() => (msgTimer, msgTimerEnabled) = (0, true);

    public void ClearMsgTimer() => (msgTimer, msgTimerEnabled) = (0, false);

    void ListenForSilence()
    {
        if (!msgTimerEnabled || !Connected) return; // without a line nobody can be heard
        msgTimer += World.clock.RealFrameTime;
        if (msgTimer >= LiveLimits.SilenceSeconds)
        {
            Log.Warning($"nothing was heard of the opponent for {LiveLimits.SilenceSeconds} seconds");
            AbortGame();
            OnGameAborted.Tell(new ServerMessage("gameaborted"));
        }
        else if (msgTimer >= SilenceToAskIn) AskForMissing();
    }
}
