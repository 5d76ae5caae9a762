using QN.Tech;

namespace Korvessa;

/// <summary>The three places for warbands on the disc.</summary>
public static class SaveData
{
    public const int MAX_SAVE_SLOTS = 3, VERSION = 19;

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

    /// <returns>Whether the warband is on the disc now.</returns>
    public static bool SaveWarbandData(int slot, WarbandData warband) =>
        IsSlot(slot) && DataFile.Write(GetWarbandFilePath(slot), warband);

    /// <summary>Whether the place is empty or holds a warband that can be read.</summary>
    public static bool ValidateSaveSlot(int slot) => Read(slot, out _) is FileState.Missing or FileState.Fine;

    public static FileState Read(int slot, out WarbandData? warband)
    {
        warband = null;
        return IsSlot(slot) ? DataFile.Read(GetWarbandFilePath(slot), out warband) : FileState.Missing;
    }

    /// <summary>The warband as it was saved; <see cref="PrepareWarbandData"/> makes it fit to play.</summary>
    public static WarbandData? LoadWarbandData(int slot)
    {
        if (Read(slot, out var warband) != FileState.Fine || warband == null) return null;
        warband.Complete();
        warband.name = StringHelper.CleanName(warband.name);
        return warband;
    }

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
