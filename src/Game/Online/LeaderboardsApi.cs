namespace Korvessa;

/// <summary>How warbands compare with all others.</summary>
public static class LeaderboardsApi
{
    /// <summary>The boards that a warband stands on.</summary>
    public static void GetSubscriptions(int id, Action<ApiError?, LeaderboardSubscriptions> callback) =>
        Api.Instance.Get($"/board/subscriptions/{id}", Api.As(callback));

    /// <param name="id">The warband that the page is read for.</param>
    public static void GetLeaderboard(int board, int id, int offset, int count, ApiResponse callback) =>
        Api.Instance.Get($"/board/{board}?owner_id={id}&offset={offset}&limit={count}", (err, text) =>
        {
            err?.ReportError();
            callback(err, text);
        });
}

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
