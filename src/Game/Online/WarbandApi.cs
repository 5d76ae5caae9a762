namespace Korvessa;

/// <summary>The warbands that the game server keeps, the player's own and all others.</summary>
public static class WarbandApi
{
    /// <summary>Another device plays the warband now.</summary>
    const long Conflict = 409;

    /// <summary>The server gets to know a warband.</summary>
    sealed class FirstUpload(WarbandRequest request)
    {
        internal readonly WarbandRequest request = request;
        internal bool isRunning, isOutdated;
    }

    /// <summary>Those under way, each under its warband's place on the disc.</summary>
    static readonly WorldSlot<Dictionary<int, FirstUpload>> firstUploads = new(() => []);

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
        if (warband.uri == "") Found(warband, power);
        else Api.Instance.Put(warband.uri, Write(warband, power, force), (err, _) =>
        {
            if (err?.code == Conflict) GameController.Instance.LoseWarband(warband.uri);
            else err?.ReportError();
        });
    }

    static WarbandRequest Write(WarbandData warband, int power, bool force)
    {
        var data = warband.CopyToApiData();
        data.version = SaveData.VERSION;
        return new()
        {
            rating = warband.GetRating(), power = power, hash = Api.GetHash(Json.Write(data)), device_token = GameSettings.GetString("device", ""),
            data = data, force = force, code = warband.code,
        };
    }

    /// <summary>
    /// One at a time for each place on the disc, or two quick saves would make two warbands there. So would a new one after a lost
    /// answer: the old one is sent again, word for word.
    /// </summary>
    static void Found(WarbandData warband, int power)
    {
        var uploads = firstUploads.Value;
        if (!uploads.TryGetValue(warband.Slot, out var upload)) upload = uploads[warband.Slot] = new(Write(warband, power, force: false));
        else upload.isOutdated = true;
        if (!upload.isRunning) Send(warband.Slot, upload);
    }

    static void Send(int slot, FirstUpload upload)
    {
        upload.isRunning = true;
        Api.Instance.Post("/warbands", upload.request, Api.As<WarbandResponse>((err, reply) =>
        {
            upload.isRunning = false;
            if (firstUploads.Value.GetValueOrDefault(slot) != upload) return; // the warband is gone
            if (err?.code == ApiError.NoConnection) return; // the next save tries again
            firstUploads.Value.Remove(slot);
            err?.ReportError();
            if (err == null && reply.hash != upload.request.hash) Log.Error("hash mismatch");
            else if (err == null) Name(slot, reply.uri, upload.isOutdated);
        }));
    }

    static void Name(int slot, string uri, bool isOutdated)
    {
        var active = GameController.GetActiveWarband();
        var warband = active?.Slot == slot ? active : SaveData.LoadWarbandData(slot);
        if (warband == null) return;
        warband.uri = uri;
        SaveData.SaveWarbandData(slot, warband);
        if (isOutdated && warband == active) UpdateWarband(warband, warband.GetTotalPowerLevel(), force: false);
    }

    /// <summary>The warband of this place is gone, so no address may reach the next one there.</summary>
    internal static void Forget(int slot) => firstUploads.Value.Remove(slot);

    /// <summary>Finds warbands of other players, about as strong as this one, whom it may meet from now on.</summary>
    public static void FetchWarbands(WarbandData warband) =>
        Api.Instance.Get($"{Search(WarbandThresholding(warband.GetVolatilePowerLevel()))}&winRate={warband.WinRate}", Api.As<WarbandsResponse>((err, reply) =>
        {
            err?.ReportError();
            if (err != null) return;
            warband.Pool.Clear();
            warband.Pool.AddRange(reply.warbands.Select(AsOpponent).OfType<WarbandApiData>());
            warband.SavePool();
            warband.Missions.RemoveAll(mission => !mission.campaign);
        }));

    /// <param name="callback">Gets one warband about as strong as that, or null if there is none.</param>
    public static void FetchWarbandByRating(int power, Action<WarbandApiData?> callback) =>
        Api.Instance.Get(Search(power) + "&limit=1", Api.As<WarbandsResponse>((err, reply) =>
        {
            err?.ReportError();
            callback(reply.warbands.Select(AsOpponent).FirstOrDefault(opponent => opponent != null));
        }));

    static string Search(int power) => $"/warbands/fetch?power={power}&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}";

    /// <summary>Another player's warband, rested and with what matters in a battle; null if this game can't play it.</summary>
    static WarbandApiData? AsOpponent(WarbandResponse found)
    {
        var data = found.data;
        if (data.version != SaveData.VERSION || WarbandTemplate.GetWarbandTypeFromString(data.type) == WarbandType.None) return null;
        data.Complete();
        (data.power, data.id) = (found.power, Api.GetIDFromURI(found.uri));
        data.characters.RemoveAll(warrior => warrior.dead);
        foreach (var warrior in data.characters) warrior.injury = 0;
        (data.stash, data.themeStash, data.visited) = ([], [], []);
        return data.GetActiveCount() > 0 ? data : null;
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

public class WarbandsResponse
{
    public List<WarbandResponse> warbands = [];
}
