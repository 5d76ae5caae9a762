using System.Text.Json.Nodes;
using Korvessa;

namespace QN.Tech;

/// <summary>
/// What belongs to the installation rather than to a warband: language, levels, account. Readers bring their own
/// defaults. Changes stay in memory until <see cref="Save"/>.
/// </summary>
public class GameSettings
{
    /// <summary>Keys whose values the system keeps for us; they never stand in the file.</summary>
    static readonly string[] secretKeys = ["password", "token", "gamePassword"];

    static readonly WorldSlot<GameSettings> instance = new(() => new());

    readonly Dictionary<string, SettingsEntry> keyValues = [];

    /// <summary>The one store; made when first asked for. Before that, setters do nothing.</summary>
    public static GameSettings Instance => instance.Value;

    static Credentials Secrets => World.Current.credentials;

    public static string GetString(string key, string whenAbsent) => GetValue(key, whenAbsent);
    public static int GetInt(string key, int whenAbsent) => GetValue(key, whenAbsent);
    public static bool GetBoolean(string key, bool whenAbsent) => GetValue(key, whenAbsent);
    public static float GetFloat(string key, float whenAbsent) => GetValue(key, whenAbsent);

    public static void SetString(string key, string value) => SetValue(key, value);
    public static void SetInt(string key, int value) => SetValue(key, value);
    public static void SetBoolean(string key, bool value) => SetValue(key, value);
    public static void SetFloat(string key, float value) => SetValue(key, value);

    public static void DeleteKey(string key)
    {
        if (instance.ValueOrNull is not { } settings) return;
        if (secretKeys.Contains(key)) Secrets.Set(key, null);
        settings.keyValues.Remove(key);
    }

    static T GetValue<T>(string key, T whenAbsent)
    {
        if (instance.ValueOrNull is not { } settings) return whenAbsent;
        if (secretKeys.Contains(key)) return Secrets.Get(key) is T secret ? secret : whenAbsent;
        return settings.keyValues.GetValueOrDefault(key)?.value is T value ? value : whenAbsent;
    }

    static void SetValue(string key, object value)
    {
        if (instance.ValueOrNull is not { } settings) return;
        if (secretKeys.Contains(key)) Secrets.Set(key, (string)value);
        else settings.keyValues[key] = new SettingsEntry(value);
    }

    static string GetDataFile() => FileSystem.persistentDataPath + "/settings.dat";

    /// <summary>Reads the secrets that the system keeps; a task of the start waits for it.</summary>
    public static IEnumerator<Wait> LoadSecrets() => Secrets.Load(secretKeys);

    public void Save()
    {
        var json = new JsonObject();
        Serialize(json);
        DataFile.Write(GetDataFile(), json);
    }

    /// <summary>Reads the file, if there is one. One that can't be read is put aside, or the next save would replace it.</summary>
    public void Load()
    {
        var state = DataFile.Read<JsonObject>(GetDataFile(), out var json);
        if (state == FileState.Fine && json != null) Deserialize(json);
        else if (state != FileState.Missing) DataFile.SetAside(GetDataFile());
    }

    public void Serialize(JsonObject json)
    {
        foreach (var (key, entry) in keyValues)
            json[key] = new JsonObject { ["type"] = entry.type, ["value"] = entry.Text };
    }

    /// <summary>Replaces all entries. One that can't be read costs only itself.</summary>
    public void Deserialize(JsonObject json)
    {
        keyValues.Clear();
        foreach (var (key, member) in json)
        {
            try
            {
                if (member is not JsonObject) throw new FormatException("expected an object with \"type\" and \"value\"");
                var entry = new SettingsEntry($"{member["type"]}", $"{member["value"]}");
                if (secretKeys.Contains(key)) Secrets.Set(key, entry.value as string);
                else keyValues[key] = entry;
            }
            catch (Exception error) when (error is FormatException or OverflowException)
            {
                Log.Warning($"the setting \"{key}\" can't be read and is left out: {error.Message}");
            }
        }
    }
}
