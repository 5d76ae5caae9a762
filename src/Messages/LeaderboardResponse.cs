namespace Korvessa;

public class LeaderboardSubscriptions
{
    public List<LeaderboardSubscription> subscriptions = [];
}

public class LeaderboardSubscription
{
    public int id;
    public string name = "";
    public int leaderboard;
}

/// <summary>One page of a board.</summary>
public class LeaderboardResponse
{
    /// <summary>The <see cref="type"/> of a tournament's board.</summary>
    public const int Tournament = 0;

    public string name = "";
    public int type = 1;
    /// <summary>What is compared.</summary>
    public string metric = "";
    /// <summary>The boards before and after it; 0 for none.</summary>
    public int parent_id, child_id;
    /// <summary>The warbands of each rank, from the first on. Equals share one.</summary>
    public Dictionary<string, List<LeaderboardRow>> leaderboard = [];
}

public class LeaderboardRow
{
    public int metric;
    public string name = "";
    /// <summary>Whether it is the warband for which the page was asked.</summary>
    public bool highlight;
}
