namespace Korvessa;

/// <summary>The warbands that the game server keeps, the player's own and all others.</summary>
public static class WarbandApi
{
    /// <summary>Another device plays the warband now.</summary>
    const long Conflict = 409;

    /// <summary>The warband has been deleted on the server, and stays so.</summary>
    internal const int Deleted = 404;

    /// <summary>
    /// The server has gone back to a backup that is older than the warband: it has lost it, or has given its number to somebody else.
    /// </summary>
    const long Lost = 410, Foreign = 403;

    /// <summary>What the player is told of a warband that exists only here from now on.</summary>
    static readonly Dictionary<long, string> refusals = new()
    {
        [ApiError.Refused] = "t.upload.refused", [Deleted] = "t.upload.deleted", [ApiError.Full] = "t.upload.full",
    };

    /// <summary>So many opponents a warband knows at a time.</summary>
    const int RivalCount = 10;

    /// <summary>A warband on its way up. One goes at a time, so that no older state of it arrives last.</summary>
    sealed class Upload
    {
        /// <summary>How the server was told of it first, until that was answered.</summary>
        internal WarbandRequest? first;
        internal WarbandData warband = new();
        internal bool isRunning, isOutdated;
    }

    /// <summary>The addresses of warbands that this device has taken over, while the server hasn't confirmed it.</summary>
    static readonly WorldSlot<HashSet<string>> claims = new(() => []);

    /// <summary>One for each place on the disc.</summary>
    static readonly WorldSlot<Dictionary<int, Upload>> uploads = new(() => []);

    /// <summary>What a warband counts for when it is compared: the weak count for less.</summary>
    public static int WarbandThresholding(int power) => Ratings.Threshold(power);

    /// <param name="callback">Gets the warbands of the player's account; none if there is no answer.</param>
    public static void GetWarbands(Action<ApiError?, List<WarbandSummary>> callback) => Api.Instance.Get("/warbands", Api.As<WarbandSummaries>((err, reply) =>
    {
        err?.ReportError();
        foreach (var warband in reply.warbands) warband.tick = Util.TryDateTimeFromString(warband.timestamp)?.Ticks ?? 0;
        callback(err, reply.warbands);
    }));

    /// <param name="callback">Gets one of the player's own warbands as the server has it; null if there is no answer.</param>
    public static RunningTask GetWarband(string uri, Action<ApiError?, WarbandData?> callback) => Api.Instance.Get(uri, Api.As<WarbandResponse>((err, reply) =>
    {
        err?.ReportError();
        callback(err, err == null ? Unpack(uri, reply) : null);
    }));

    /// <summary>Whether the server keeps the warband for this player no more. A proxy may use the same numbers.</summary>
    internal static bool IsGone(ApiError? error) => error is { IsByServer: true, code: Deleted or Lost or Foreign };

    static WarbandData Unpack(string uri, WarbandResponse reply)
    {
        var warband = new WarbandData { uri = uri, code = reply.code, owner = AccountData.Address, account = AccountData.Account.Key };
        warband.CopyFromApiData(reply.data);
        warband.sent = warband.saves;
        return warband;
    }

    /// <summary>Looks whether somebody has gone on with a warband elsewhere. As long as nobody answers it stays where it is.</summary>
    /// <param name="saves">How often the state was saved that the server has.</param>
    /// <param name="found">Gets that state if it isn't part of this one.</param>
    internal static IEnumerator<Wait> FindOther(WarbandData warband, long saves, Action<WarbandData> found)
    {
        if (saves == warband.sent) yield break;
        WarbandData? there = null;
        var (question, clock) = (GetWarband(warband.uri, (_, answer) => there = answer), World.Current.clock);
        double end = clock.RealTime + Client.Patience;
        yield return Wait.Until(() => question.IsDone || clock.RealTime > end);
        Api.Instance.Cancel(question);
        if (there?.IsPartOf(warband) == false) found(there);
        else if (there?.saves > warband.saves) SaveData.Note(warband.Slot, here => here.saves = there.saves + 1); // the oldest games didn't count
    }

    /// <summary>Sends a warband up as it is now. One that the server doesn't know yet gets its address there.</summary>
    public static void UpdateWarband(WarbandData warband)
    {
        if (warband.IsOthers || IsStored(warband)) return;
        if (!uploads.Value.TryGetValue(warband.Slot, out var upload)) upload = uploads.Value[warband.Slot] = new();
        (upload.warband, upload.isOutdated) = (warband, true);
        if (!upload.isRunning) Send(upload);
    }

    /// <summary>
    /// Whether the server has said at the sign-in that it has just this state. From a device that has got another name the same again would
    /// seem to be somebody else's.
    /// </summary>
    static bool IsStored(WarbandData warband) => AccountData.WarbandDevices.Exists(known => (known.uri, known.saves) == (warband.uri, warband.saves));

    /// <summary>Whether the server has yet to say what becomes of a warband that was sent up.</summary>
    public static bool IsSending(WarbandData warband) => uploads.Value.GetValueOrDefault(warband.Slot) is { isRunning: true };

    /// <summary>Lets the server have the warband of this number as it lies here, whether it is played just now or not. Ends with the answer.</summary>
    internal static IEnumerator<Wait> Deliver(int id)
    {
        if (GameController.InMatch() || FindHere(id) is not { IsSent: false } warband) yield break; // in a battle nobody knows yet who will be left
        warband.Advance(); // the server may have heard of it without an answer, when this device had another name
        SaveData.SaveWarbandData(warband.Slot, warband);
        UpdateWarband(warband);
        yield return Wait.Until(() => !IsSending(warband));
    }

    static WarbandData? FindHere(int id)
    {
        if (GameController.GetActiveWarband() is { } active && active.GetId() == id) return active;
        return SaveData.Warbands.FirstOrDefault(warband => warband.GetId() == id);
    }

    /// <summary>Takes a warband over from the device that has played it until now.</summary>
    public static void ClaimWarband(WarbandData warband)
    {
        claims.Value.Add(warband.uri);
        Put(warband, power: 0, err => err?.ReportError());
    }

    static void Put(WarbandData warband, int power, Action<ApiError?> callback)
    {
        var request = Write(warband, power, force: claims.Value.Contains(warband.uri));
        Api.Instance.Put(warband.uri, request, (err, _) =>
        {
            if (err == null)
            {
                claims.Value.Remove(warband.uri);
                SaveData.Note(warband.Slot, here =>
                {
                    if (here.uri == warband.uri) here.sent = request.data.saves; // another may lie there by now
                });
            }
            callback(err);
        });
    }

    static void Send(Upload upload)
    {
        var warband = upload.warband;
        (upload.isRunning, upload.isOutdated) = (true, false);
        if (warband.uri != "")
        {
            Put(warband, warband.GetTotalPowerLevel(), err => End(upload, err));
            return;
        }
        // After a lost answer the same goes again, word for word, or the server would know two warbands.
        upload.isOutdated = upload.first != null;
        var request = upload.first ??= Write(warband, warband.GetTotalPowerLevel(), force: false);
        string account = AccountData.Account.Key; // the player may sign out before the answer
        Api.Instance.Post("/warbands", request, Api.As<WarbandResponse>((err, reply) =>
        {
            if (err?.code != ApiError.NoConnection) upload.first = null;
            if (err == null && reply.hash == request.hash) Name(upload, reply.uri, account, request.data.saves);
            else if (err == null) Log.Error("hash mismatch"); // the next save sends it again
            End(upload, err);
        }));
    }

    static bool IsWanted(Upload upload) => uploads.Value.GetValueOrDefault(upload.warband.Slot) == upload;

    /// <summary>The address belongs to the warband's own place, whatever is played by now.</summary>
    static void Name(Upload upload, string uri, string account, long sent)
    {
        if (!IsWanted(upload)) return;
        Change(upload, warband => (warband.uri, warband.account, warband.sent) = (uri, account, sent));
        AccountData.Account.total_warbands++;
    }

    static void Change(Upload upload, Action<WarbandData> change)
    {
        change(upload.warband);
        SaveData.Note(upload.warband.Slot, change); // it may have been loaded again
    }

    static void End(Upload upload, ApiError? err)
    {
        upload.isRunning = false;
        if (err == null) upload.warband.refusal = 0;
        else if (err.code == Conflict) GameController.Instance.LoseWarband(upload.warband);
        else if (!err.IsByServer || !TakeRefusal(upload, err.code)) err.ReportError();
        if (err == null && upload.isOutdated && upload.warband.uri != "" && IsWanted(upload)) Send(upload);
    }

    /// <returns>Whether it has been seen to. A battle is fought to its end first, and after that comes the next save.</returns>
    static bool TakeRefusal(Upload upload, long code)
    {
        if (!IsWanted(upload) || GameController.InMatch()) return false;
        if (code is Lost or Foreign && upload.warband.uri != "")
        {
            if (upload.warband.refusal == Deleted) return true;
            Change(upload, warband => warband.BecomeNewHere());
            Send(upload);
            return true;
        }
        if (!refusals.TryGetValue(code, out string? why)) return false;
        if (upload.warband.refusal == code) return true;
        Change(upload, warband => warband.refusal = (int)code);
        Herald.Current.UploadRefused(upload.warband.name, why);
        return true;
    }

    static WarbandRequest Write(WarbandData warband, int power, bool force)
    {
        var data = warband.CopyToApiData();
        (data.version, data.evenings) = (SaveData.VERSION, [.. warband.evenings]); // only its owner's devices need to know
        return new()
        {
            rating = warband.GetRating(), power = power, hash = Api.GetHash(Json.Write(data)), device_token = GameSettings.GetString("device", ""),
            data = data, force = force, code = warband.code,
        };
    }

    /// <summary>The warband of this place is gone, so no address may reach the next one there.</summary>
    internal static void Forget(int slot) => uploads.Value.Remove(slot);

    /// <summary>
    /// Finds warbands of other players, about as strong as this one, whom it may meet from now on. If nobody can be asked, or the
    /// server names none and the warband knows nobody yet, this machine founds them.
    /// </summary>
    public static void FetchWarbands(WarbandData warband)
    {
        int power = WarbandThresholding(warband.GetVolatilePowerLevel()), wanted = Matching.PowerFor(power, warband.WinRate);
        Find($"{Search(power)}&winRate={warband.WinRate}", Meet, unanswered: Found, refused: () =>
        {
            if (warband.Pool.Count == 0) Found();
        });

        void Found() => Rivals.Make(warband, wanted, RivalCount, Meet);

        void Meet(List<WarbandApiData> found)
        {
            warband.Pool.Clear();
            warband.Pool.AddRange(found);
            warband.SavePool();
            Herald.Current.FoundRivals(warband);
        }
    }

    /// <param name="player">The warband that wants the place.</param>
    /// <param name="callback">Gets one warband about as strong as the place asks, or null if there is none.</param>
    public static void FetchWarbandByRating(MapLocation place, WarbandData player, Action<WarbandApiData?> callback) =>
        Find(Search(place.ratingRequired) + "&limit=1", found => callback(found.FirstOrDefault()),
            unanswered: () => Rivals.MakeGuard(place, player, callback), refused: () => callback(null));

    static void Find(string search, Action<List<WarbandApiData>> found, Action unanswered, Action refused) =>
        Api.Instance.Get(search, Api.As<WarbandsResponse>((err, reply) =>
        {
            err?.ReportError();
            if (err == null) found([.. reply.warbands.Select(AsOpponent).OfType<WarbandApiData>()]);
            else if (err.IsUnanswered) unanswered();
            else refused();
        }));

    static string Search(int power) => $"/warbands/fetch?power={power}&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}";

    /// <summary>Another player's warband, rested and with what matters in a battle; null if this game can't play it.</summary>
    static WarbandApiData? AsOpponent(WarbandResponse found)
    {
        var data = found.data;
        if (data.version != SaveData.VERSION || WarbandTemplate.GetWarbandTypeFromString(data.type) == WarbandType.None) return null;
        data.Complete();
        (data.power, data.id, data.seal) = (found.power, Api.GetIDFromURI(found.uri), found.seal);
        data.characters.RemoveAll(warrior => warrior.dead);
        foreach (var warrior in data.characters) warrior.injury = 0;
        data.LeaveChests();
        data.visited = [];
        return data.GetActiveCount() > 0 ? data : null;
    }

    public static void DeleteWarband(string uri, Action<ApiError?> callback) => Api.Instance.Delete(uri, (err, _) =>
    {
        if (err == null) AccountData.Account.total_warbands--;
        callback(err);
    });
}
