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
        record.rules = RulesVersion.Current;
        record.warbands.AddRange(recorded);
        // So that a server knows whom it was, and how badly the player's people are hurt.
        foreach (var opponent in record.warbands.Skip(1))
            (opponent.id, opponent.power, opponent.seal) = (opponentID, mission.opponent?.power ?? 0, opponentSeal);
    }

    void Remember(WarbandData warband) => recorded.Add(warband.CopyToApiData());
}
