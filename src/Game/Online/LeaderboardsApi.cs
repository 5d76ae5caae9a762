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
