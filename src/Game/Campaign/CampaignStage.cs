namespace Korvessa;

/// <summary>How far a warband has come into the city: each place that it wins opens the next one.</summary>
public static class CampaignStage
{
    /// <summary>After the last place: the city is won, and after that its end has been told too.</summary>
    public const int Won = 52, Told = 53;

    static readonly WorldSlot<HashSet<int>> missing = new(() => []);

    /// <summary>A new warband skips the places that are too easy for it.</summary>
    public static void Begin(WarbandData warband)
    {
        if (warband.currentMission < 0) warband.currentMission = Scenario.GetClosestLocation(warband);
    }

    /// <summary>The place that the campaign leads to now; null if all are won.</summary>
    public static MapLocation? NextPlace(WarbandData warband)
    {
        int stage = warband.currentMission;
        if (stage is < 0 or >= Won) return null;
        var place = Scenario.GetLocationsForUnlock(stage);
        if (place == null && missing.Value.Add(stage)) Log.Error($"no place belongs to stage {stage} of the campaign");
        return place;
    }

    public static bool IsLocked(WarbandData warband, MapLocation place) =>
        Ruleset.IsCampaignMissionLocked(warband.GetTotalPowerLevel(), place.ratingRequired);

    /// <summary>The least power that opens a place.</summary>
    public static int PowerToEnter(MapLocation place)
    {
        int power = place.ratingRequired;
        while (power > 0 && !Ruleset.IsCampaignMissionLocked(power - 1, place.ratingRequired)) power--;
        return power;
    }

    /// <summary>The winner of a campaign mission goes on to the next place. One that was won before changes nothing.</summary>
    public static void Advance(WarbandData warband, MissionData mission)
    {
        if (mission.campaign && NextPlace(warband)?.id == mission.locationId) warband.currentMission++;
    }
}
