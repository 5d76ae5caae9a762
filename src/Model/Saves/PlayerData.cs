using System.Text.Json;
using System.Text.Json.Nodes;
using QN.Tech;
using QN.Util;

namespace Korvessa;

/// <summary>What the game remembers of the player, whatever the warband.</summary>
public class PlayerData
{
    public const int VERSION = 18;

    static readonly WorldSlot<FileMemory> memory = new(() => new FileMemory());

    public string id = "";
    /// <summary>The warband that is played, or -1.</summary>
    public int activeSlot = -1;
    /// <summary>0 until the record was created or saved.</summary>
    public int version;
    public bool showTutorial = true, showHints = true;
    public bool tutorialStarted;
    public List<string> tutorialProgress = [];
    public List<string> tutorialCompleted = [];
    public List<string> warbandTutorialCompleted = [];
    public List<string> hints = [];

    /// <summary>What outlives a single record: what the server has told of the account, and whether the file may be written.</summary>
    class FileMemory
    {
        internal int fateToDisplay, permissions;
        internal bool isUnreadable;
    }

    public static int fateToDisplay { get => memory.Value.fateToDisplay; set => memory.Value.fateToDisplay = value; }

    public static PlayerData Create() => new() { version = VERSION };

    public bool IsValid => version > 0;

    public static int Permissions { get => memory.Value.permissions; set => memory.Value.permissions = value; }

    public static bool IsAdmin() => (Permissions & 1) != 0;

    public static int GetFate() => fateToDisplay;

    public void CompleteTutorial(string tutorial) => AddOnce(tutorialCompleted, tutorial);

    public bool TutorialCompleted(string tutorial) => tutorialCompleted.Contains(tutorial);

    public bool HintSeen(string hint) => hints.Contains(hint);

    public void MarkHintSeen(string hint) => AddOnce(hints, hint);

    static void AddOnce(List<string> list, string value)
    {
        if (!list.Contains(value)) list.Add(value);
    }

    public static string GetFilePath() => FileSystem.persistentDataPath + "/playerData.dat";

    public void Serialize(JsonObject json)
    {
        json["id"] = id;
        json["activeSlot"] = activeSlot;
        json["version"] = version;
        json["showTutorial"] = showTutorial;
        json["showHints"] = showHints;
        json["tutorialStarted"] = tutorialStarted;
        foreach (var (name, list) in Lists()) json[name] = JsonUtil.SerializeList(list);
        json["fateToDisplay"] = fateToDisplay;
    }

    /// <exception cref="InvalidOperationException">A member is of another kind than expected.</exception>
    public void Deserialize(JsonObject json)
    {
        version = Value(json, "version", version);
        id = Value(json, "id", id);
        activeSlot = Value(json, "activeSlot", activeSlot);
        fateToDisplay = Value(json, "fateToDisplay", fateToDisplay);
        showTutorial = Value(json, "showTutorial", showTutorial);
        showHints = Value(json, "showHints", showHints);
        tutorialStarted = Value(json, "tutorialStarted", tutorialStarted);
        foreach (var (name, list) in Lists())
        {
            list.Clear();
            JsonUtil.DeserializeList(json[name] as JsonArray, list);
        }
    }

    IEnumerable<(string name, List<string> list)> Lists() =>
    [
        ("tutorialProgress", tutorialProgress), ("tutorialCompleted", tutorialCompleted),
        ("warbandTutorialCompleted", warbandTutorialCompleted), ("hints", hints),
    ];

    static T Value<T>(JsonObject json, string name, T otherwise) => json[name] is { } value ? value.GetValue<T>() : otherwise;

    /// <returns>Whether the record is on the disc now.</returns>
    public bool Save()
    {
        version = VERSION;
        if (memory.Value.isUnreadable)
        {
            Log.Error($"{GetFilePath()} could not be read, so nothing is written over it");
            return false;
        }
        var json = new JsonObject();
        Serialize(json);
        return DataFile.WriteText(GetFilePath(), json.ToJsonString());
    }

    /// <summary>Fills the record from its file. A damaged one is put aside.</summary>
    public FileState Load()
    {
        string path = GetFilePath();
        var state = DataFile.Read<JsonObject>(path, out var json);
        if (state == FileState.Fine && json != null)
        {
            try { Deserialize(json); }
            catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException)
            {
                Log.Error($"{path} is damaged: {error.Message}");
                state = FileState.Damaged;
            }
        }
        memory.Value.isUnreadable = state == FileState.Unreadable;
        if (state == FileState.Damaged) DataFile.SetAside(path);
        return state;
    }
}
