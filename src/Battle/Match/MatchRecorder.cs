using System.Globalization;
using QN.Tech;

namespace Korvessa;

/// <summary>All that is needed to see a battle again. Saved under these names.</summary>
public class MatchRecord
{
    /// <summary>When it began, in ticks; also the name of its file.</summary>
    public long timestamp;
    public int seed;
    public List<WarbandApiData> warbands = [];
    public string map = "";
    public int locationId;
    public ScenarioTime time;
    public ScenarioType scenarioType;
    public int defender;
    public List<ActionData> events = [];
    /// <summary>The <see cref="RulesVersion"/> by which it was fought; whoever only watches need not have the same. Old recordings don't say it.</summary>
    public string rules = "";

    /// <summary>In a live match, which side has told each event; nobody is believed what he says of the other's warriors. Not saved.</summary>
    public IReadOnlyList<int>? Tellers { get; set; }

    /// <param name="mayBeEmpty">Whether it may end before anybody has done anything.</param>
    /// <returns>Why no battle can be made of this recording, or null if one can.</returns>
    public string? FindFault(bool mayBeEmpty = false)
    {
        if (warbands.Count < 2) return $"it has {warbands.Count} warbands";
        if (events.Count == 0 && !mayBeEmpty) return "nothing happens in it";
        if (warbands.Find(warband => WarbandTemplate.GetWarbandTypeFromString(warband.type) == WarbandType.None) is { } unknown)
            return $"there is no faction \"{unknown.type}\"";
        if ((uint)defender >= warbands.Count) return $"no side has the number {defender}";
        if (Scenario.GetLocationsForID(locationId) == null) return $"there is no location {locationId}";
        return Kinds.Find<BattleScene>(map) == null ? $"there is no map \"{map}\"" : null;
    }

    public MissionData GetMission() => new()
    {
        locationId = locationId, time = time, scenarioType = scenarioType, defender = defender, seed = seed,
    };
}

/// <summary>Writes battles down while they are fought.</summary>
public static class MatchRecorder
{
    sealed class Recorder
    {
        public MatchRecord? record;
        public bool saves;
    }

    static readonly WorldSlot<Recorder> recorder = new(() => new());

    /// <summary>The recording of this battle, or of the last one.</summary>
    public static MatchRecord CurrentRecord => CurrentRecordOrNull ?? throw new InvalidOperationException("no battle was recorded");

    public static MatchRecord? CurrentRecordOrNull => recorder.Value.record;

    /// <summary>Whether recordings are kept as files.</summary>
    public static bool SaveMatches
    {
        get => recorder.Value.saves;
        set => recorder.Value.saves = value;
    }

    public static MatchRecord CreateNewRecord() =>
        recorder.Value.record = new MatchRecord { timestamp = World.Current.clock.Now.Ticks };

    public static void RecordNothing() => recorder.Value.record = null;

    public static void AddAction(ActionData action) => CurrentRecordOrNull?.events.Add(action);

    /// <summary>
    /// Keeps the recording as a file, if recordings are kept and there is something to see. A failure is told in the log and
    /// disturbs no battle.
    /// </summary>
    public static void SaveRecord()
    {
        if (!SaveMatches || CurrentRecordOrNull is not { events.Count: > 0 } record) return;
        if (DataFile.MakeFolder(Folder)) DataFile.WriteText(FileOf(record.timestamp), Json.Write(record, indented: true));
    }

    public static MatchRecord LoadRecord(long timestamp) => LoadRecord(FileOf(timestamp));

    /// <returns>An empty recording if there is none, or if it can't be read.</returns>
    public static MatchRecord LoadRecord(string path)
    {
        DataFile.Read<MatchRecord>(path, out var record);
        return record ?? new MatchRecord();
    }

    /// <summary>When the recorded battles were fought, the newest first. Whether a recording can be read shows when it is played.</summary>
    public static List<long> GetTimestamps()
    {
        var found = new List<long>();
        foreach (string path in DataFile.List(Folder))
            if (long.TryParse(Path.GetFileNameWithoutExtension(path), NumberStyles.None, CultureInfo.InvariantCulture, out long timestamp)
                && timestamp <= DateTime.MaxValue.Ticks && path.EndsWith(".json", StringComparison.Ordinal)) found.Add(timestamp);
        found.Sort((one, other) => other.CompareTo(one));
        return found;
    }

    /// <returns>Whether it is gone.</returns>
    public static bool DeleteRecord(long timestamp) => DataFile.Delete(FileOf(timestamp));

    static string Folder => FileSystem.persistentDataPath + "/match";

    static string FileOf(long timestamp) => $"{Folder}/{timestamp.ToString(CultureInfo.InvariantCulture)}.json";
}
