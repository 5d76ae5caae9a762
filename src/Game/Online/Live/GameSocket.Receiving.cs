using System.Text.Json;

namespace Korvessa;

/// <summary>What comes in. Messages are handled in the order in which they arrived; what nobody listens to yet waits.</summary>
public sealed partial class GameSocket
{
    void Receive(SocketMessage message)
    {
        if (message.IsPing) return;
        (heardAt, retryAttempts) = (World.clock.RealTime, 0);
        outbox.ForgetIntroduction(); // the server answers nobody whom it doesn't know
        try
        {
            var read = Read(message.Data);
            (read as GameSession)?.mission.opponent?.Complete();
            if (read.type is not ("ack" or "action")) Log.Info($"from the server: {read.type} {read.sessionID}");
            incoming.Add(read);
        }
        catch (JsonException) { Log.Warning($"a message of {message.Data.Length} letters can't be read"); }
    }

    static ServerMessage Read(string text)
    {
        var message = Json.Read<ServerMessage>(text);
        return message.type switch
        {
            "remaining" => Json.Read<RemainingActions>(text),
            "gamestopped" or "gamefound" or "gamestart" or "gamefull" => Json.Read<GameSession>(text),
            "action" => Json.Read<ActionRequest>(text),
            "gamejoined" => Json.Read<GameResponse>(text),
            "matchpause" => Json.Read<MatchPause>(text),
            "matchrefused" => Json.Read<MatchRefusal>(text),
            "opponentaway" => Json.Read<OpponentAway>(text),
            _ => message,
        };
    }

    void HandleIncoming()
    {
        if (incoming.Count == 0) return;
        var messages = incoming;
        incoming = [];
        foreach (var message in messages)
        {
            if (message.messageId != "" && seen.Contains(message.messageId)) continue;
            bool isLate = ended.Contains(message.sessionID) && message is not GameResponse { valid: false };
            if (isLate && message.type is not ("ack" or "gamerejoined" or "gamestopped" or "gameaborted")) continue;
            if (!HandleSafely(message)) incoming.Add(message);
            else if (message.messageId != "") seen.Add(message.messageId);
        }
    }

    /// <summary>Whoever can't cope with one message must not lose the others.</summary>
    bool HandleSafely(ServerMessage message)
    {
        try { return Handle(message); }
        catch (Exception error)
        {
            Log.Error($"the message \"{message.type}\" was not understood: {error}");
            return true;
        }
    }

    /// <returns>False if it has to wait for somebody who listens.</returns>
    bool Handle(ServerMessage message)
    {
        if (!GameController.InMatch() && BrokenMatch.HearEnd(message))
        {
            Refuse(message.sessionID); // should it go on, nobody need wait
            return true;
        }
        switch (message)
        {
            case ActionRequest action:
                msgTimer = 0;
                return OnActionReceived.Tell(action);
            case OpponentAway away:
                if (away.sessionID == sessionID) absence = (away.seconds, World.clock.RealTime);
                return true;
            case MatchPause pause: return OnPause.Tell(pause);
            case MatchRefusal refusal:
                Log.Warning($"the server opens no such match: {refusal.reason}");
                OnRefusal.Tell("t.pvp.refused");
                return true;
            case GameResponse answer: return answer.valid && !Enter(answer.sessionID) || OnGameJoined.Tell(answer);
            case GameSession { type: "gamestart" } session: return Begin(session);
            case GameSession { type: "gamestopped" } session: return Stop(session);
            case GameSession { type: "gamefound" } session: return !IsPlayable(session.mission) || OnGameFound.Tell(session);
            case GameSession session: return OnGameFull.Tell(session);
        }
        switch (message.type)
        {
            case "ack":
                if (outbox.Acknowledge(message.sequence, message.messageId)) msgTimer = 0; // nobody could answer it before
                return true;
            case "gamecreated":
                if (Enter(message.sessionID)) OnGameCreated.Tell(message);
                return true;
            case "gameaborted":
                if (message.sessionID == sessionID && !OnGameAborted.Tell(message)) return false;
                Bury(message.sessionID);
                return true;
            case "gamerejoined" or "gamehistoryrequest":
                foreach (var deed in outbox.Repeat(message.sessionID == "" ? sessionID : message.sessionID, World.clock.RealTime)) Put(deed);
                return true;
            case "elsewhere" when message.sessionID != "":
                BrokenMatch.Forget(); // it goes on in another window
                return true;
            case "elsewhere":
                OnRefusal.Tell("t.pvp.elsewhere");
                return true;
            case "otherversion": return OnOtherVersion.Tell(message);
            case "nogames": return OnNoGames.Tell(message);
            case "serverfull": return OnServerFull.Tell(message);
            default: return true;
        }
    }

    /// <summary>The server has let the player into a match. He may have given up waiting for it, and fight elsewhere by now.</summary>
    /// <returns>Whether it is his.</returns>
    bool Enter(string session)
    {
        if (GameController.InMatch() && session != sessionID)
        {
            Refuse(session);
            return false;
        }
        sessionID = session;
        return true;
    }

    /// <summary>The word that came before may have been lost, so this alone leads into the battle too.</summary>
    bool Begin(GameSession session)
    {
        if (!Enter(session.sessionID)) return true;
        if (StartedGame == null) msgTimer = 0; // the server repeats it as long as one side hasn't begun, which is no sign of life
        started = session;
        session.mission.online = true;
        OnGameStarted.Tell(session);
        if (!GameController.InMatch()) AbortGame();
        return true;
    }

    void Refuse(string session)
    {
        ended.Add(session);
        Send(new ServerMessage("abortgame") { sessionID = session });
    }

    /// <summary>An offer is withdrawn, or the server knows this player's match no more.</summary>
    bool Stop(GameSession session)
    {
        if (session.sessionID != "" && session.sessionID == sessionID)
        {
            if (!OnMatchStopped.Tell(session)) return false;
            Bury(session.sessionID);
        }
        else outbox.Forget(session.sessionID);
        OnGameStopped.Tell(session);
        return true;
    }

    /// <summary>Whether this game knows the place and the people. A newer one may offer others.</summary>
    static bool IsPlayable(MissionData mission) => Scenario.GetLocationsForID(mission.locationId) != null && Enum.IsDefined(mission.scenarioType)
        && Enum.IsDefined(mission.time) && mission.defender is 0 or 1 && mission.opponent is { } opponent
        && WarbandTemplate.GetWarbandTypeFromString(opponent.type) != WarbandType.None && opponent.GetActiveCount() > 0;
}
