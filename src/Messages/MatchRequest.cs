namespace Korvessa;

/// <summary>Tells the server how a battle against another player's warband went.</summary>
public class MatchRequest
{
    public int id;
    /// <summary>When it began on the player's own clock, in ticks; it tells his reports apart.</summary>
    public long timestamp;
    public bool online;
    /// <summary>The other player was lost, and the computer fought on for him.</summary>
    public bool switched;
    public int player_warband_id, opponent_warband_id;
    public MatchData data = new();
    public string code = "";
}

public class MatchData
{
    /// <summary>1 if the player won, 0 if not, -1 until the battle has ended.</summary>
    public int result = -1;
    public int shards;
    public MatchRecord record = new();
}

public class MatchResponse
{
    public string uri = "";
    /// <summary>The player has won by other rules than the server's, and so for himself alone.</summary>
    public bool hasOtherRules;
}
