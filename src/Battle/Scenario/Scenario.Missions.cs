namespace Korvessa;

/// <summary>Which missions a warband is offered.</summary>
public sealed partial class Scenario
{
    const int CommonWeight = 30;

    // One location may lie in every offer; then a warband gets a second mission there rather than wait for ever.
    const int MostDraws = 200;

    /// <summary>The stage of the campaign that suits a warband's power.</summary>
    public static int GetClosestLocation(WarbandData warband)
    {
        int power = warband.GetVolatilePowerLevel();
        return 1 + (instance.ValueOrNull?.data?.locations.Where(location => location.ratingRequired <= power)
            .Select(location => location.unlockOrder).DefaultIfEmpty(0).Max() ?? 0);
    }

    MapLocation PickScenarioLocation(WarbandData warband)
    {
        if (warband.currentMission < 0) warband.currentMission = GetClosestLocation(warband);
        if (data == null) return new MapLocation();
        var open = data.locations.FindAll(location => location.active && location.unlockOrder < warband.currentMission);
        if (open.Count == 0) open = data.locations.FindAll(location => location.active).Take(1).ToList();
        float sum = open.Sum(WeightOf);
        var table = (from location in open
                     let share = WeightOf(location) / sum * 100f
                     where share >= 1
                     select new ChanceEntry((int)MathF.Round(share), location)).ToArray();
        return table.Length == 0 ? open[0] : (MapLocation)rand.ChanceFromTable(table, 0);
    }

    static int WeightOf(MapLocation location) => location.ratingRequired > 1 ? location.ratingRequired : CommonWeight;

    public MissionData PickMission(WarbandData warband, int rating)
    {
        var location = PickScenarioLocation(warband);
        for (int draws = 1; draws < MostDraws && MissionExists(warband, location); draws++) location = PickScenarioLocation(warband);
        return MissionAt(location);
    }

    public MissionData PickCampaignMission(WarbandData warband, int stage) =>
        MissionAt(GetLocationsForUnlock(stage) ?? throw new ArgumentException($"no location is opened by stage {stage}"));

    MissionData MissionAt(MapLocation location)
    {
        var picked = new MissionData { locationId = location.id };
        picked.scenarioType = PickScenarioType(false, out picked.time);
        return picked;
    }

    public ScenarioType PickScenarioType(bool online, out ScenarioTime time)
    {
        time = ScenarioTime.Start;
        if (data == null) return ScenarioType.Skirmish;
        var pairs = online ? data.pvpScenarioTimes : data.scenarioTimes;
        var picked = (ScenarioTimeChance)rand.ChanceFromTable([.. pairs.Select(pair => new ChanceEntry(pair.timeChance, pair))], 0);
        time = picked.time;
        return picked.scenarioType;
    }

    /// <summary>Why no game would set up such a mission; empty if one can. Its map needs no word of its own: it is that of the place.</summary>
    public static string FaultOf(MissionData mission)
    {
        var fights = mission.online ? Instance.GetData().pvpScenarioTimes : Instance.GetData().scenarioTimes;
        if (GetLocationsForID(mission.locationId) is not { active: true }) return $"nobody fights at location {mission.locationId}";
        if (!fights.Exists(fight => fight.scenarioType == mission.scenarioType && fight.time == mission.time))
            return $"no {mission.scenarioType} is met at its {mission.time}";
        // Whoever opens a live match defends in it.
        return mission.defender == 0 || mission.defender == 1 && !mission.online ? "" : $"side {mission.defender} can't be the defender";
    }

    public bool MissionExists(WarbandData warband, MapLocation location) =>
        !location.active || warband.Missions.Exists(offer => offer.locationId == location.id);
}
