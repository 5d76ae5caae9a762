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

    /// <summary>Sends a warband up as it is now. One that the server doesn't know yet gets its address there.</summary>
    /// <param name="force">Takes it over from the device that has played it until now.</param>
    public static void UpdateWarband(WarbandData warband, int power, bool force)
    {
        var data = warband.CopyToApiData();
        data.version = SaveData.VERSION;
        var request = new WarbandRequest
        {
            rating = warband.GetRating(), power = power, hash = Api.GetHash(Json.Write(data)), device_token = GameSettings.GetString("device", ""),
            data = data, force = force, code = warband.code,
        };
        if (warband.uri != "") Api.Instance.Put(warband.uri, request, (err, _) => err?.ReportError());
        else Api.Instance.Post("/warbands", request, Api.As<WarbandResponse>((err, reply) =>
        {
            err?.ReportError();
            if (err == null) Name(warband, reply, request.hash);
        }));
    }

    static void Name(WarbandData warband, WarbandResponse reply, string sent)
    {
        if (reply.hash != sent)
        {
            Log.Error("hash mismatch"); // the next save sends it again
            return;
        }
        warband.uri = reply.uri;
        GameController.Instance.Save(pausing: true);
    }

    public static void DeleteWarband(string uri, Action<ApiError?> callback) => Api.Instance.Delete(uri, (err, _) => callback(err));
}

/// <summary>One warband as it is sent up. The hash holds for the text of its data.</summary>
public class WarbandRequest
{
    public int rating, power;
    public string hash = "", device_token = "";
    public WarbandApiData data = new();
    public bool force;
    public string code = "";
}

/// <summary>One warband as the server gives it out.</summary>
public class WarbandResponse
{
    public string uri = "";
    public int rating, power;
    public WarbandApiData data = new();
    public string hash = "", code = "";
}
