using System.Text.Json;
using System.Text.Json.Nodes;
using QN.Tech;

namespace Korvessa;

/// <summary>Carries over the saves of the first versions, which were plain JSON.</summary>
public static class DataMigration
{
    static readonly string[] kept = ["playerData", "match", "warband0", "warband1", "warband2"], dropped = ["pool0", "pool1", "pool2"];

    /// <summary>Comes before anybody reads a save.</summary>
    public static void Migrate()
    {
        foreach (string file in kept) Each(file, "carried over", MigrateFile);
        foreach (string file in dropped) Each(file, "deleted", DeleteFile);
        foreach (var warband in SaveData.Warbands) NameOwner(warband);
    }

    /// <summary>Older games knew only who had signed in last. All warbands in their places were his.</summary>
    static void NameOwner(WarbandData warband)
    {
        string owner = GameSettings.GetString("owner", GameSettings.GetString("email", "")).Trim().ToLowerInvariant();
        if (owner == "" || warband is not { uri: not "", owner: "" }) return;
        warband.owner = owner;
        if (warband.account == "") warband.account = GameSettings.GetString("account", "");
        SaveData.SaveWarbandData(warband.Slot, warband);
    }

    static void Each(string file, string what, Action<string> act)
    {
        string path = $"{FileSystem.persistentDataPath}/{file}.json";
        DataFile.Try(what, path, () => act(path));
    }

    /// <summary>Puts the old save in the place of a newer one, which is kept under another name.</summary>
    public static void MigrateFile(string path)
    {
        if (!path.Contains(".json") || !FileSystem.FileExists(path) || FileSystem.ReadFile(path) is not { } text) return;
        if (!IsRecord(text))
        {
            Log.Error($"{path} is damaged and was set aside");
            FileSystem.SetAside(path);
            return;
        }
        Log.Info("old data found, migrating: " + path);
        string place = path[..^".json".Length] + ".dat";
        string? newer = FileSystem.FileExists(place) ? FileSystem.SetAside(place) : null;
        try
        {
            FileSystem.WriteFile(place, CompressedString.Encode(text));
            FileSystem.DeleteFile(path);
        }
        catch when (newer != null)
        {
            FileSystem.MoveFile(newer, place); // or an old save that can't be deleted would replace each newer one, start by start
            throw;
        }
    }

    static bool IsRecord(string text)
    {
        try
        {
            Json.Read<JsonObject>(text);
            return true;
        }
        catch (JsonException) { return false; }
    }

    public static void DeleteFile(string path)
    {
        if (!FileSystem.FileExists(path)) return;
        Log.Info("old data found, deleting: " + path);
        FileSystem.DeleteFile(path);
    }
}
