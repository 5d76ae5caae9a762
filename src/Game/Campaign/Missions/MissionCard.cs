namespace Korvessa;

/// <summary>What is known of a mission before one sets out.</summary>
static class MissionCard
{
    /// <summary>The place, and for a campaign mission that it is one.</summary>
    internal static Words Title(MissionData mission) =>
        new(mission.campaign ? "t.campaign.mission.label" : "t.campaign.location.label", ("location", Localisation.GetString(NameOfPlace(mission))));

    internal static string NameOfPlace(MissionData mission) => $"t.location.name.{mission.locationId}";

    /// <summary>Lines with mark-up: what there is to win, and how the two sides compare.</summary>
    internal static IEnumerable<string> Lines(WarbandData warband, MissionData mission)
    {
        if (mission.online)
        {
            yield return Localisation.GetString("t.pvp.mission.desc.1");
            yield return Good("t.campaign.info.shard");
        }
        if (mission.campaign)
        {
            yield return Localisation.GetString("t.campaign.mission.desc.1");
            yield return Localisation.GetString("t.campaign.mission.desc.2", ("count", ShardReward.ForPlace(warband.currentMission)));
        }
        if (!mission.online) yield return MapInfo.AimOf(mission.scenarioType, defends: !mission.IsAttack);
        int shards = ShardReward.Potential(warband, mission);
        if (shards > 0) yield return Localisation.GetString("t.campaign.info.shards", ("count", shards));
        if (mission.opponent is not { Valid: true } opponent)
        {
            bool isTold = mission.online || mission.campaign || World.Current.Part<Interface>().IsTeaching; // elsewhere, or by the guide
            if (!isTold) yield return Localisation.GetString("t.campaign.info.unknown");
            yield break;
        }
        int rating = warband.GetVolatilePowerLevel(), bonus = Ruleset.GetXPBonus(rating, opponent.power) - 1;
        yield return Localisation.GetString("t.campaign.info.rating", ("warband", Foe.Faction(opponent.type)), ("power", opponent.power), ("own", rating));
        if (bonus >= 1) yield return Good("t.campaign.info.bonus", ("bonus", bonus));
        if (Ruleset.IsUnderDogInjury(rating, opponent.power)) yield return Good("t.campaign.info.underdog");
    }

    static string Good(string key, params (string, object)[] values) => $"<color=green>{Localisation.GetString(key, values)}</color>";

    /// <summary>Who waits there, or what the place is like if nobody is known to.</summary>
    internal static string Story(MissionData mission)
    {
        if (mission.opponent is { Valid: true } opponent) return GetMissionFlavourText(mission, opponent);
        return Localisation.GetString(mission.online ? "t.campaign.info.live" : $"t.location.description.{mission.locationId}");
    }

    static string GetMissionFlavourText(MissionData mission, WarbandApiData opponent)
    {
        mission.Story ??= Wordings.Next($"t.campaign.flavourtext.{mission.scenarioType}.{mission.time}".ToLowerInvariant());
        return Foe.Tell(mission.Story, mission, opponent.name, opponent.type, opponent.power);
    }
}
