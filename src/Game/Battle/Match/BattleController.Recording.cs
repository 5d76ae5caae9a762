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
        // So that a server knows whom it was, and how badly the player's people are hurt.
        foreach (var opponent in record.warbands.Skip(1)) (opponent.id, opponent.power) = (opponentID, mission.opponent?.power ?? 0);
        MatchRecorder.SaveRecord();
    }

    /// <summary>What the server will be told of this battle; null if it knows nothing of it.</summary>
    public MatchRequest? matchRequest;

    void BeginReport()
    {
        matchRequest = MatchesApi.RecordMatch(GameController.ActiveWarband.GetId(), opponentID);
        if (matchRequest == null) return;
        matchRequest.online = Scenario.Instance.GetMission().online;
        if (CurrentBundleVersion.channel != "prod" && MatchRecorder.CurrentRecord is { } record) matchRequest.data.record = record;
    }

    void EndReport(bool isWon, int shards)
    {
        if (matchRequest == null) return;
        (matchRequest.data.result, matchRequest.data.shards) = (isWon ? 1 : 0, shards);
        MatchesApi.UpdateMatch(matchRequest);
    }

    // As they stood when the sides were made: who sits a battle out must not shift the others, and blessings are used up later.
    readonly List<WarbandApiData> recorded = [];

    void Remember(WarbandData warband) => recorded.Add(warband.CopyToApiData());
}
