namespace Korvessa;

/// <summary>
/// The battles that a warband may choose from. The offer is topped up, never replaced, until one of them is fought. The
/// campaign's own mission is there once, and comes last.
/// </summary>
public static class MissionOffer
{
    public const int MISSION_COUNT = 2, ATTACK_MISSION_COUNT = 1;

    const int TriesForNewPlace = 8;

    /// <param name="inTutorial">Nobody is attacked yet.</param>
    public static void GenerateMissions(WarbandData warband, bool inTutorial = false)
    {
        CampaignStage.Begin(warband);
        var offer = warband.Missions;
        var campaign = offer.Find(mission => IsTheNext(warband, mission));
        offer.RemoveAll(mission => mission.campaign);
        for (int i = offer.Count(mission => !mission.IsAttack); i < MISSION_COUNT; i++) offer.Add(Pick(warband));
        if (!inTutorial) AddAttacks(warband);
        if (campaign != null) offer.Add(campaign);
        foreach (var rival in warband.Pool.Concat(offer.Select(mission => mission.opponent).OfType<WarbandApiData>())) Rivals.Name(rival);
    }

    static bool IsTheNext(WarbandData warband, MissionData mission) =>
        mission.campaign && mission.locationId == CampaignStage.NextPlace(warband)?.id;

    static void AddAttacks(WarbandData warband)
    {
        if (warband.Pool.Count == 0) return;
        List<WarbandApiData> opponents = [.. warband.Pool];
        RandomUtil.ShuffleList(GameController.GetRNG(), opponents);
        int limit = warband.currentMission < CampaignStage.Won ? ATTACK_MISSION_COUNT : ATTACK_MISSION_COUNT + 1;
        for (int i = warband.Missions.Count(mission => mission.IsAttack); i < limit; i++)
        {
            var attack = Pick(warband);
            (attack.defender, attack.opponent) = (1, opponents[0]);
            if (opponents.Count > 1) opponents.RemoveAt(0);
            warband.Missions.Add(attack);
        }
    }

    /// <summary>Chance gets several tries to find a place where the warband has never fought.</summary>
    static MissionData Pick(WarbandData warband)
    {
        MissionData mission;
        int tries = 0;
        do mission = Scenario.Instance.PickMission(warband, warband.GetTotalPowerLevel());
        while (warband.visited.Contains(mission.locationId) && ++tries < TriesForNewPlace);
        Log.Info($"picked mission :{Scenario.Instance.GetMapLocation(mission.locationId)?.name} {mission.scenarioType}({mission.time})");
        return mission;
    }

    /// <summary>Asks who holds the campaign's next place, and puts the mission there on offer.</summary>
    /// <param name="found">
    /// Called on a later frame with the mission, even if an earlier question has brought it; never if it is there already, or none is left.
    /// </param>
    public static void RequestCampaignWarband(WarbandData warband, Action<MissionData> found)
    {
        if (CampaignStage.NextPlace(warband) is not { } place || Offered() != null) return;
        var mission = Scenario.Instance.PickCampaignMission(warband, warband.currentMission); // a battle may have the dice when the answer comes
        (mission.campaign, mission.defender) = (true, 1);
        WarbandApi.FetchWarbandByRating(place, warband, opponent =>
        {
            if (CampaignStage.NextPlace(warband) != place) return;
            mission.opponent = opponent;
            if (opponent != null && Offered() == null) warband.Missions.Add(mission);
            if (Offered() is { } offered) found(offered);
        });

        MissionData? Offered() => warband.Missions.Find(mission => mission.campaign);
    }

    /// <summary>Binds the next battle to a mission. Call <see cref="GameController.LoadGame"/> next.</summary>
    public static void Choose(WarbandData warband, MissionData mission)
    {
        mission.seed = GameRandom.GetSeedFromTime();
        if (mission.custom) warband.canPickMission = false;
        Scenario.Create(mission);
    }
}
