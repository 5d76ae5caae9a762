namespace Korvessa;

/// <summary>Fate belongs to the account, so only the server takes and gives it.</summary>
public static class FateApi
{
    /// <param name="callback">Gets nothing if the fate was taken.</param>
    public static void SpendFate(int amount, Action<ApiError?> callback) =>
        Api.Instance.Post("/fate/spend", new SpendRequest { amount = amount }, Api.As<SpendResponse>((err, reply) =>
        {
            if (err == null) PlayerData.fateToDisplay = reply.total_fate_points;
            else if (err.code != ApiError.Refused) err.ReportError();
            callback(err);
        }));
}

public class SpendRequest
{
    public int amount;
}

public class SpendResponse
{
    public int total_fate_points;
}
