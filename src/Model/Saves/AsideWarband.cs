using QN.Tech;

namespace Korvessa;

/// <summary>A warband that was put aside on this computer: somebody else has signed in, or it was played on elsewhere.</summary>
public sealed record AsideWarband(string Path, WarbandData Warband)
{
    /// <summary>Whether it becomes the warband of the player who is signed in, so that the file need not stay for another.</summary>
    public bool IsOwn => Warband.owner == "" ? Warband.account == "" || Warband.account == AccountData.Account.Key : !Warband.IsOthers;

    /// <summary>Whether it waits for the player, and not for another of this computer. A player without an address may be any of them.</summary>
    public bool IsForPlayer => AccountData.Address == "" || !Warband.IsOthers;

    /// <summary>
    /// All that the player may have, each state once, his own first and the newest before others. What is part of another that lies here is
    /// nothing to miss.
    /// </summary>
    public static List<AsideWarband> Find()
    {
        List<WarbandData> known = [.. SaveData.Warbands];
        List<AsideWarband> found = [];
        foreach (var aside in All().OrderByDescending(aside => aside.Warband.saves))
        {
            if (known.Exists(aside.IsIn)) continue;
            known.Add(aside.Warband);
            if (!aside.Warband.takers.Contains(AccountData.Address)) found.Add(aside);
        }
        return [.. found.OrderBy(aside => aside.Warband.IsOthers)];
    }

    static IEnumerable<AsideWarband> All()
    {
        foreach (string path in Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).SelectMany(slot => DataFile.PutAside(SaveData.GetWarbandFilePath(slot))))
        {
            if (DataFile.Read<WarbandData>(path, out var warband) != FileState.Fine || warband is not { Valid: true }) continue;
            var aside = new AsideWarband(path, warband);
            if (AccountData.IsKnown && aside.IsOwn) warband.GoTo(AccountData.Account.Key);
            yield return aside;
        }
    }

    /// <summary>Whether it is part of a warband of the same player. Another may have taken it and gone on with it.</summary>
    internal bool IsIn(WarbandData other) => (Warband.owner == "" || Warband.owner == other.owner) && Warband.IsPartOf(other);

    /// <summary>
    /// Puts it into a free place. Without a line it stays with its owner. A player who is signed in gets a copy of another's warband, and the
    /// file remembers that.
    /// </summary>
    /// <param name="isApart">Whether the server has another state, so that this one is a warband of its own from now on.</param>
    /// <returns>Whether it lies there now.</returns>
    public bool TakeBack(int slot, bool isApart)
    {
        if (SaveData.WarbandDataExists(slot)) return false;
        bool isCopy = AccountData.IsKnown && !IsOwn;
        bool isHere = Warband.uri != "" && SaveData.Warbands.Any(other => other.uri == Warband.uri);
        if (isCopy) Warband.BecomeCopy();
        else if (isApart || isHere) Warband.BecomeNew();
        Warband.Complete();
        if (!SaveData.SaveWarbandData(slot, Warband)) return false;
        if (isCopy) OfferNoMore();
        else DataFile.Delete(Path);
        ClearPartsOf(Warband);
        return true;
    }

    /// <summary>Whoever is known here doesn't find it again, but the file stays.</summary>
    public void OfferNoMore()
    {
        if (DataFile.Read<WarbandData>(Path, out var left) != FileState.Fine || left == null) return;
        left.takers.Add(AccountData.Address);
        DataFile.Write(Path, left);
    }

    /// <summary>Other players of this computer who have a copy of an older state, and aren't offered it again. The server doesn't know them.</summary>
    public static List<string> TakersOf(WarbandData warband) =>
        [.. All().Where(aside => aside.IsIn(warband)).SelectMany(aside => aside.Warband.takers).Distinct().Where(taker => taker != warband.owner)];

    /// <summary>A warband has come back into its place: what it holds need not lie here twice.</summary>
    public static void ClearPartsOf(WarbandData warband)
    {
        foreach (var aside in All().Where(aside => aside.IsIn(warband))) DataFile.Delete(aside.Path);
    }
}
