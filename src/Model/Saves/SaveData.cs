using QN.Tech;

namespace Korvessa;

/// <summary>The three places for warbands on the disc.</summary>
public static class SaveData
{
    public const int MAX_SAVE_SLOTS = 3, VERSION = 19;

    /// <summary>
    /// What lies in these places belongs to another player, or was played on elsewhere, and the disc doesn't let it be put aside. So it stays
    /// there, but can't be played.
    /// </summary>
    static readonly WorldSlot<HashSet<int>> withheld = new(() => []);

    static bool IsSlot(int slot) => slot is >= 0 and < MAX_SAVE_SLOTS;

    public static string GetWarbandFilePath(int slot) => $"{FileSystem.persistentDataPath}/warband{slot}.dat";

    /// <summary>Whether the place is taken. One that can't be looked at is, or a warband could be lost.</summary>
    public static bool WarbandDataExists(int slot)
    {
        try { return FileSystem.FileExists(GetWarbandFilePath(slot)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"slot {slot} can't be looked at: {error.Message}");
            return true;
        }
    }

    public static bool CheckSavesExists() => Enumerable.Range(0, MAX_SAVE_SLOTS).Any(WarbandDataExists);

    /// <returns>Whether the warband is on the disc now. Nothing is written over what another game has left there.</returns>
    public static bool SaveWarbandData(int slot, WarbandData warband)
    {
        string text = Json.Write(warband);
        if (!IsSlot(slot) || IsOvertaken(slot, warband) || !DataFile.WriteText(GetWarbandFilePath(slot), text)) return false;
        (warband.kept, warband.Slot) = (text, slot);
        withheld.Value.Remove(slot);
        return true;
    }

    /// <summary>Whether another state lies there than this game has last read or written. The game may be open in two windows.</summary>
    public static bool IsOvertaken(int slot, WarbandData warband) =>
        DataFile.ReadText(GetWarbandFilePath(slot), out string text) == FileState.Fine && text != warband.kept
        && Json.TryRead<WarbandData>(text) is { } there && Json.Write(there) != warband.kept; // an older game writes the same otherwise

    /// <summary>Whether the player has done anything with it since it was last read or written.</summary>
    public static bool HasChanged(WarbandData warband) => Json.Write(warband) != warband.kept;

    /// <summary>
    /// Notes what a server says of the warband in a place, in the game and on the disc. What else its player is doing just now is saved when he
    /// has done it.
    /// </summary>
    public static void Note(int slot, Action<WarbandData> note)
    {
        var (there, played) = (LoadWarbandData(slot), PlayedWarband.CurrentOrNull);
        if (played?.Slot != slot) played = null;
        if (played != null) note(played);
        if (there == null || played != null && played.kept != there.kept) return;
        note(there);
        if (SaveWarbandData(slot, there)) played?.kept = there.kept;
    }

    /// <summary>Another player signs in, to whom it may belong.</summary>
    public static void WithholdNothing() => withheld.Value.Clear();

    /// <summary>The place belongs to somebody else now. What lies there can be taken back.</summary>
    /// <returns>Whether the place is free now.</returns>
    public static bool PutAside(int slot)
    {
        bool isFree = DataFile.SetAside(GetWarbandFilePath(slot)) || !WarbandDataExists(slot); // another window may have been quicker
        if (isFree) withheld.Value.Remove(slot);
        else withheld.Value.Add(slot);
        return isFree;
    }

    /// <summary>Tries once more to put aside what couldn't be.</summary>
    /// <returns>The warband that the disc still doesn't let go, or null.</returns>
    public static WarbandData? PutAsideAgain(int slot) =>
        withheld.Value.Contains(slot) && !PutAside(slot) && Read(slot, out var warband) == FileState.Fine ? warband : null;

    /// <summary>Leaves the place as it is, and keeps this one aside. What it was before is written over there, but nothing else is.</summary>
    /// <returns>Whether it is on the disc now.</returns>
    public static bool PutBeside(int slot, WarbandData warband)
    {
        string path = $"{GetWarbandFilePath(slot)}{Storage.Aside}{warband.evenings.LastOrDefault().mark}";
        bool isFree = DataFile.Read<WarbandData>(path, out var there) == FileState.Missing || there != null && new AsideWarband(path, there).IsIn(warband);
        return (isFree || DataFile.SetAside(path)) && DataFile.Write(path, warband);
    }

    /// <summary>Whether the place is empty or holds a warband that can be read.</summary>
    public static bool ValidateSaveSlot(int slot) => Read(slot, out _) is FileState.Missing or FileState.Fine;

    public static FileState Read(int slot, out WarbandData? warband)
    {
        warband = null;
        return IsSlot(slot) ? DataFile.Read(GetWarbandFilePath(slot), out warband) : FileState.Missing;
    }

    /// <summary>The warband as it was saved, if it may be played here; <see cref="PrepareWarbandData"/> makes it fit for that.</summary>
    public static WarbandData? LoadWarbandData(int slot)
    {
        if (withheld.Value.Contains(slot) || Read(slot, out var warband) != FileState.Fine || warband == null) return null;
        (warband.kept, warband.Slot) = (Json.Write(warband), slot);
        if (AccountData.IsKnown && !warband.IsOthers) warband.GoTo(AccountData.Account.Key); // the disc may have refused to note it
        warband.Complete();
        warband.name = StringHelper.CleanName(warband.name);
        return warband;
    }

    /// <summary>All that lie in their places and can be read.</summary>
    public static IEnumerable<WarbandData> Warbands => Enumerable.Range(0, MAX_SAVE_SLOTS).Select(LoadWarbandData).OfType<WarbandData>();

    public static string GetWarbandURI(int slot) => Read(slot, out var warband) == FileState.Fine ? warband?.uri ?? "" : "";

    /// <returns>Whether nothing lies there any more.</returns>
    public static bool DeleteWarbandData(int slot) => DataFile.Delete(GetWarbandFilePath(slot));

    /// <summary>Makes a warband that was loaded fit to play with today's content.</summary>
    /// <param name="random">The game's stream, which starts anew from the warband's seed.</param>
    public static void PrepareWarbandData(int slot, WarbandData warband, GameRandom random)
    {
        SaveRepair.Repair(warband, random);
        HirePool.GenerateCharacters(warband, random);
        warband.LoadPool(slot);
    }

    public static int GetVersionInt() =>
        int.TryParse(CurrentBundleVersion.version.Replace(".", ""), out int version) ? version : 0;
}
