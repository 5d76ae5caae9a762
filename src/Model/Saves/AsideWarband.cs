using QN.Tech;

namespace Korvessa;

/// <summary>A warband that was put aside while it held something that no server had taken yet.</summary>
public sealed record AsideWarband(string Path, WarbandData Warband)
{
    /// <summary>So many are looked at in each place: who plays on two devices by turns leaves one behind each time.</summary>
    const int Newest = 10;

    /// <summary>Those that the player who is signed in may have back, and the last first.</summary>
    public static List<AsideWarband> Find() =>
    [
        .. Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).SelectMany(slot => DataFile.PutAside(SaveData.GetWarbandFilePath(slot)).Take(Newest))
            .Select(Read).OfType<AsideWarband>().Where(aside => aside.Warband is { Valid: true, IsSent: false } && aside.IsOwn)
            .OrderByDescending(aside => aside.Warband.saves),
    ];

    static AsideWarband? Read(string path) =>
        DataFile.Read<WarbandData>(path, out var warband) == FileState.Fine && warband != null ? new(path, warband) : null;

    bool IsOwn => Warband.account == "" || !AccountData.IsKnown || Warband.account == AccountData.Account.Key;

    /// <summary>Whether nobody has gone on with it, as when somebody else has only signed in here meanwhile.</summary>
    bool IsNewest => Warband.account == AccountData.Account.Key
        && AccountData.WarbandDevices.Exists(known => known.uri == Warband.uri && !known.IsNewerThan(Warband))
        && !Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).Any(slot => SaveData.GetWarbandURI(slot) == Warband.uri);

    /// <summary>Puts it into a free place. If it was continued elsewhere that one stays as it is, and this is a warband of its own from now on.</summary>
    /// <returns>Whether it lies there now.</returns>
    public bool TakeBack(int slot)
    {
        if (SaveData.WarbandDataExists(slot)) return false;
        Warband.Complete();
        if (!IsNewest)
        {
            (Warband.uri, Warband.account, Warband.code, Warband.refusal) = ("", "", "", 0);
            Warband.homes.Clear();
        }
        if (!SaveData.SaveWarbandData(slot, Warband)) return false;
        DataFile.Delete(Path);
        return true;
    }
}
