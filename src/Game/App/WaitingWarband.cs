namespace Korvessa;

/// <summary>A warband that can come into a free place: either the server has it, or it was put aside on this computer.</summary>
/// <param name="IsApart">Whether the server has another state of one that was put aside, so that both can be played on.</param>
public sealed record WaitingWarband(WarbandSummary? Stored, AsideWarband? Aside = null, bool IsApart = false)
{
    /// <summary>Finds all of them, what the server got last first. What is part of another is left out, so that each state is there once.</summary>
    /// <param name="found">Gets also why the server tells of none, if it can't.</param>
    public static IEnumerator<Wait> Find(Action<ApiError?, List<WaitingWarband>> found)
    {
        var lyingHere = AsideWarband.Find();
        var answers = new Dictionary<AsideWarband, (ApiError? error, WarbandData? there)>();
        (ApiError? trouble, List<WarbandSummary>? stored) = (null, null);
        List<WaitingWarband> aside = [];
        // All is asked at once, for it takes half a minute to notice that a server has fallen silent.
        WarbandApi.GetWarbands((error, answer) => (trouble, stored) = (error, answer));
        var questions = lyingHere.FindAll(here => here is { IsOwn: true, Warband.uri: not "" })
            .ConvertAll(here => WarbandApi.GetWarband(here.Warband.uri, (error, there) => answers[here] = (error, there)));
        foreach (var question in questions) yield return Wait.For(question);
        while (stored == null) yield return Wait.Frame;
        foreach (var here in lyingHere)
        {
            var (error, there) = answers.GetValueOrDefault(here);
            bool isDeleted = error is { code: WarbandApi.Deleted, IsByServer: true } && here.Warband.IsSent;
            if (isDeleted) here.OfferNoMore();
            if (isDeleted || there != null && here.Warband.IsPartOf(there)) continue;
            bool isNewer = there?.IsPartOf(here.Warband) == true;
            if (isNewer) stored.RemoveAll(summary => summary.uri == here.Warband.uri);
            aside.Add(new(null, here, IsApart: there != null ? !isNewer : WarbandApi.IsGone(error)));
        }
        var inPlaces = SaveData.Warbands.Select(warband => warband.uri).ToHashSet();
        var elsewhere = stored.Where(summary => !inPlaces.Contains(summary.uri)).OrderByDescending(summary => summary.tick);
        found(trouble, [.. elsewhere.Select(summary => new WaitingWarband(summary)), .. aside]);
    }

    /// <summary>Puts the warband into a free place.</summary>
    /// <param name="done">Gets what has kept it from that, or null.</param>
    public void Take(int slot, Action<Words?> done)
    {
        if (Stored != null) WarbandApi.GetWarband(Stored.uri, (err, warband) => done(warband != null ? Keep(slot, warband) : OnlineText.Of(err!)));
        else if (Aside!.TakeBack(slot, IsApart))
        {
            if (Client.Authenticated && !Aside.Warband.IsSent) WarbandApi.UpdateWarband(Aside.Warband); // its player may go on elsewhere next
            done(null);
        }
        else done(SaveData.WarbandDataExists(slot) ? "t.download.failed" : "t.dialog.save.folder"); // another window may have filled the place
    }

    /// <summary>
    /// Only a warband that can be read again from the disc is claimed for this device. Otherwise the server keeps it as it was, and the place
    /// stays free.
    /// </summary>
    /// <returns>What has kept it from the disc, or null.</returns>
    static Words? Keep(int slot, WarbandData warband)
    {
        if (SaveData.WarbandDataExists(slot) || !IsWhole(warband)) return "t.download.failed";
        warband.TakeOver();
        warband.takers = AsideWarband.TakersOf(warband);
        warband.SetTemplate(WarbandTemplate.Instance.GetWarbandTemplate(warband.type));
        if (!SaveData.SaveWarbandData(slot, warband) || SaveData.LoadWarbandData(slot)?.uri != warband.uri)
        {
            if (SaveData.WarbandDataExists(slot)) SaveData.DeleteWarbandData(slot);
            return "t.dialog.save.folder";
        }
        AsideWarband.ClearPartsOf(warband);
        WarbandApi.ClaimWarband(warband);
        return null;
    }

    static bool IsWhole(WarbandData warband) =>
        WarbandTemplate.GetWarbandTypeFromString(warband.type) != WarbandType.None && warband.name != "" && warband.characters.Count > 0;
}
