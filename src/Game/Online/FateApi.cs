using System.Globalization;

namespace Korvessa;

/// <summary>Fate belongs to the account, so only the server takes and gives it.</summary>
public static class FateApi
{
    /// <summary>Whether the player has to do with fate yet: without an account there is none, and what only fate pays for isn't offered.</summary>
    public static bool IsKnown => Client.Authenticated || PlayerData.GetFate() > 0;

    /// <param name="callback">Gets nothing if the fate was taken.</param>
    public static void SpendFate(int amount, Action<ApiError?> callback) =>
        Api.Instance.Post("/fate/spend", new SpendRequest { amount = amount }, Api.As<SpendResponse>((err, reply) =>
        {
            if (err == null) PlayerData.fateToDisplay = reply.total_fate_points;
            else if (err.code != ApiError.Refused) err.ReportError();
            callback(err);
        }));

    /// <summary>Makes the temple a gift from the warband that is being played. What it gives back is the player's at once.</summary>
    /// <param name="callback">Gets what that was, "fate", "gold", "item" or "blessing", and how much or which; or the error.</param>
    public static void DonateFate(bool free, Action<string, string, ApiError?> callback)
    {
        var warband = GameController.ActiveWarband;
        Api.Instance.Get($"/fate/donate?premium=0&free={(free ? 1 : 0)}", Api.As<DonateResponse>((err, reply) =>
        {
            if (err is { code: not ApiError.Refused }) err.ReportError();
            if (err == null) Take(reply, warband, free);
            callback(reply.result, reply.value, err);
        }));
    }

    /// <summary>Brings the next free gift nearer, once for each.</summary>
    public static void ReduceDonateCooldown(Action<ApiError?> callback) => Api.Instance.Get("/fate/donatecooldown", (err, _) =>
    {
        if (err is { code: not ApiError.Refused }) err.ReportError();
        AccountData.Account.canReduce = false;
        callback(err);
    });

    static void Take(DonateResponse reply, WarbandData warband, bool free)
    {
        if (free) AccountData.Account.canReduce = true;
        if (BlessingsApi.HasBlessing(Blessing.DonationCooldown)) warband.canDonate = false;
        var things = reply.value.Split(';', StringSplitOptions.RemoveEmptyEntries);
        switch (reply.result)
        {
            case "fate": PlayerData.fateToDisplay = reply.total_fate_points; break;
            case "gold": warband.gold += int.TryParse(reply.value, CultureInfo.InvariantCulture, out int gold) ? gold : 0; break;
            case "item": foreach (string item in things) warband.AddItem(item); break;
            case "blessing": warband.blessings.AddRange(things); break;
        }
    }
}
