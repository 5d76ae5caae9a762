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
    public static MatchRecord? CurrentRecord => recorder.Value.record;

    /// <summary>Whether recordings are kept as files.</summary>
    public static bool SaveMatches
    {
        get => recorder.Value.saves;
        set => recorder.Value.saves = value;
    }

    public static MatchRecord CreateNewRecord() =>
        recorder.Value.record = new MatchRecord { timestamp = World.Current.clock.Now.Ticks };

    public static void AddAction(ActionData action) => CurrentRecord?.events.Add(action);

    /// <summary>Keeps the recording as a file, if recordings are kept. A failure is told in the log and disturbs no battle.</summary>
    public static void SaveRecord()
    {
        if (!SaveMatches || CurrentRecord is not { } record) return;
        try { FileSystem.WriteFile(FileOf(record.timestamp), Json.Write(record, indented: true)); }
        catch (IOException error) { Log.Error($"the recording of this battle can't be saved: {error.Message}"); }
    }

    static string FileOf(long timestamp) => $"/match/{timestamp.ToString(CultureInfo.InvariantCulture)}.json";
}
