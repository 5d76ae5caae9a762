namespace Korvessa;

public sealed partial class BattleController
{
    /// <summary>Writes down who fights where, before anything has happened.</summary>
    void RecordInitialMatchData()
    {
        var (record, scenario) = (MatchRecorder.CreateNewRecord(), Scenario.Instance);
        var mission = scenario.GetMission();
        (record.seed, record.map, record.locationId) = (mission.seed, scenario.map, mission.locationId);
        (record.time, record.scenarioType, record.defender) = (mission.time, mission.scenarioType, mission.defender);
        record.warbands.AddRange(recorded);
        MatchRecorder.SaveRecord();
    }

    // As they stood when the sides were made: who sits a battle out must not shift the others, and blessings are used up later.
    readonly List<WarbandApiData> recorded = [];

    void Remember(WarbandData warband) => recorded.Add(warband.CopyToApiData());
}
