namespace Korvessa.Server;

/// <summary>Messages to games, as they travel.</summary>
static class Frames
{
    internal static byte[] Of(ServerMessage message) => Json.WriteBytes(message);

    internal static byte[] Notice(string type, string session) => Of(new ServerMessage(type) { sessionID = session });

    internal static byte[] Session(string type, string session, MissionData? mission = null, string id = "") =>
        Of(new GameSession { type = type, sessionID = session, mission = mission ?? new(), messageId = id });

    /// <summary>A match as one side sees it: the opponent is the other, and who defends is counted from its own side.</summary>
    internal static MissionData SeenBy(int side, MissionData ofCreator, WarbandApiData opponent)
    {
        var seen = ofCreator.Copy();
        (seen.online, seen.opponent) = (true, opponent);
        if (side == 1) seen.defender = 1 - seen.defender;
        return seen;
    }
}
