namespace Korvessa;

/// <summary>The warbands that the game server keeps, the player's own and all others.</summary>
public static class WarbandApi
{
    /// <summary>What a warband counts for when it is compared: the weak count for less.</summary>
    public static int WarbandThresholding(int power) => power >= 100 ? power : (int)(0.6f * power);

    /// <param name="callback">Gets the warbands of the player's account; none if there is no answer.</param>
    public static void GetWarbands(Action<List<WarbandSummary>> callback) => Api.Instance.Get("/warbands", Api.As<WarbandSummaries>((err, reply) =>
    {
        err?.ReportError();
        foreach (var warband in reply.warbands) warband.tick = Util.TryDateTimeFromString(warband.timestamp)?.Ticks ?? 0;
        callback(reply.warbands);
    }));

    public static void GetWarband(WarbandSummary summary, Action<ApiError?, WarbandResponse> callback) =>
        Api.Instance.Get(summary.uri, Api.As<WarbandResponse>((err, reply) =>
        {
            err?.ReportError();
            callback(err, reply);
        }));

    public static void DeleteWarband(string uri, Action<ApiError?> callback) => Api.Instance.Delete(uri, (err, _) => callback(err));
}

/// <summary>One warband as the server gives it out.</summary>
public class WarbandResponse
{
    public string uri = "";
    public int rating, power;
    public WarbandApiData data = new();
    public string hash = "", code = "";
}
