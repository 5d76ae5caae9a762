namespace Korvessa;

/// <summary>What travels between two players and the server that brings them together. Sent under these names.</summary>
public class ServerMessage
{
    public string type = "";
    /// <summary>The sender's own count, by which the server says that a message has arrived.</summary>
    public int sequence;
    public string clientID = "";
    /// <summary>The live match that it belongs to, if any.</summary>
    public string sessionID = "";
    /// <summary>Given by the server. What has an id that was seen before is a repetition.</summary>
    public string messageId = "";

    public ServerMessage() { }

    public ServerMessage(string type) => this.type = type;
}

/// <summary>What games and server agree on, so that no match ends for one side alone.</summary>
public static class LiveLimits
{
    /// <summary>So many seconds of silence in the opponent's turn end a match.</summary>
    public const float SilenceSeconds = 120;
}

public enum ClientState { Idle, Busy }

/// <summary>The first message on each connection: who speaks, and in which match he is.</summary>
public class Identifier() : ServerMessage("init")
{
    public string token = "", version = "";
    public int rating, power;
    public string gamePassword = "";
    /// <summary>Two games with other items or rules would end a battle differently, so they never meet.</summary>
    public int content;
    /// <summary>The <see cref="RulesVersion"/> of the game. The first ones didn't say it, and meet each other.</summary>
    public string rules = "";
    /// <summary>
    /// A name that the game has given itself for as long as it is open. By it the server knows a new line of the same game from one of another
    /// device or window. The first games didn't say it.
    /// </summary>
    public string device = "";
}

public class RatingUpdate() : ServerMessage("updaterating")
{
    public int rating, power;
}

public class StateUpdate() : ServerMessage("updatestate")
{
    public ClientState state;
}

public class UpdatePasswordRequest() : ServerMessage("updatepassword")
{
    public string gamePassword = "";
}

/// <summary>Asks for a match: "creategame" opens one, "joingame" takes up an offer.</summary>
public class GameRequest : ServerMessage
{
    public MissionData mission = new();
    public int rating, power;
}

public class GameResponse : ServerMessage
{
    /// <summary>Whether the player is in.</summary>
    public bool valid;
}

/// <summary>A match as its receiver sees it: the opponent is always the other.</summary>
public class GameSession : ServerMessage
{
    public MissionData mission = new();
}

/// <summary>The opponent's line is cut. It is told again and again until he is back, or has lost the match by it.</summary>
public class OpponentAway() : ServerMessage("opponentaway")
{
    /// <summary>How long he may still stay away.</summary>
    public int seconds;
}

/// <summary>Whoever has left too many matches can't play the next one yet.</summary>
public class MatchPause() : ServerMessage("matchpause")
{
    public int seconds;
}

/// <summary>The server opens no match for such a mission.</summary>
public class MatchRefusal() : ServerMessage("matchrefused")
{
    /// <summary>For the log. No game that is as it was made ever asks for one.</summary>
    public string reason = "";
}

public class ActionRequest() : ServerMessage("action")
{
    /// <summary>The sender's count of actions in this match.</summary>
    public int order;
    /// <summary>The sender's count of turns; a turn is shown when it is complete.</summary>
    public int group;
    public ActionData action = new();
}

/// <summary>The battle is over in the sender's game.</summary>
public class EndOfMatch() : ServerMessage("endgame")
{
    /// <summary>How many actions he has told, so that the server knows whether some got lost. The first games didn't say it.</summary>
    public int told;
}

public class RemainingActions() : ServerMessage("remaining")
{
    public List<string> remainingActions = [];
}
