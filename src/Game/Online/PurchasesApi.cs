namespace Korvessa;

/// <summary>Buys what the temple offers.</summary>
public static class PurchasesApi
{
    public static void ValidatePurchase(PurchaseRequest purchase, Action<bool, ApiError?> callback) =>
        Api.Instance.Post("/purchases/validate", purchase, Api.As<SpendResponse>((err, reply) =>
        {
            if (err == null) PlayerData.fateToDisplay = reply.total_fate_points;
            else err.ReportError();
            callback(err == null, err);
        }));
}
