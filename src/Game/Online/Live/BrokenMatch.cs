using QN.Tech;

namespace Korvessa;

/// <summary>The live match that is being fought, on the disc: whoever comes back after a crash learns how it ended.</summary>
static class BrokenMatch
{
    const string SessionKey = "liveMatch", OpponentKey = "liveOpponent";

    /// <summary>Its id; empty if the last one came to its end here.</summary>
    internal static string Session => GameSettings.GetString(SessionKey, "");

    internal static void Remember(string session, string opponent)
    {
        GameSettings.SetString(SessionKey, session);
        GameSettings.SetString(OpponentKey, opponent);
        GameSettings.Instance.Save();
    }

    internal static void Forget()
    {
        if (Session == "") return;
        GameSettings.DeleteKey(SessionKey);
        GameSettings.DeleteKey(OpponentKey);
        GameSettings.Instance.Save();
    }

    /// <summary>Tells the player what the server says of it. Whoever was away so long has lost, unless the other left before him.</summary>
    /// <returns>Whether the message was about it.</returns>
    internal static bool HearEnd(ServerMessage message)
    {
        if (message.sessionID == "" || message.sessionID != Session || message.type is not ("gameaborted" or "gamestopped" or "gamerejoined")) return false;
        string opponent = GameSettings.GetString(OpponentKey, "");
        Forget();
        Herald.Current.BrokenMatchEnded(opponent, isWon: message.type == "gameaborted");
        return true;
    }
}
