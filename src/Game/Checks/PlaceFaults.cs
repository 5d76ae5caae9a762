namespace Korvessa;

sealed class PlaceFaults(ContentCheck check)
{
    const int Stages = 52;

    internal void Find()
    {
        var scenario = check.Need<ScenarioData>("core", "scenariodata");
        const string place = "core/scenariodata";
        check.Unless(HasAllStages(location => location.id), place, $"the ids of its places are not 0 to {Stages - 1}");
        check.Unless(HasAllStages(location => location.unlockOrder), place, $"not each stage from 0 to {Stages - 1} opens one place");
        check.Unless(scenario.locations.Exists(location => location.ratingRequired == 0), place, "no place is open to a new warband");
        LookAtArrivals(scenario.arrivals, $"{place}: arrivals");
        foreach (var location in scenario.locations) Look(location, scenario, $"{place}: place {location.id}");
        foreach (var location in scenario.locations)
            check.Unless(check.Need<Battlefield>("maps", location.map).changes.Exists(change => change.locations.Contains(location.id)),
                $"maps/{location.map}", $"nothing is added at location {location.id}, so that it looks like others");
        var maps = scenario.locations.Select(location => location.map).Distinct().Select(map => check.Need<Battlefield>("maps", map)).ToArray();
        foreach (var (map, faults) in maps.AsParallel().AsOrdered().Select(map => (map, BattlefieldProof.Faults(map).ToArray())))
            foreach (string fault in faults) check.Fault($"maps/{map.AssetName}", fault);
        foreach (var table in scenario.pickupTables)
            foreach (var find in table.items.Where(find => find.type != "gold")) check.Item($"{place}: {table.name}", find.type);
        Look(scenario.scenarioTimes, $"{place}: scenarioTimes");
        foreach (var type in MissionSelectPanel.scenarios)
            check.Unless(scenario.scenarioTimes.Exists(time => time.scenarioType == type), $"{place}: scenarioTimes",
                $"nobody can choose a {type}, for it has no time");
        Look(scenario.pvpScenarioTimes, $"{place}: pvpScenarioTimes");

        var achievements = check.Need<GameAchievements>("core", "achievements");
        check.Unique("core/achievements", achievements.list.Select(achievement => achievement.id));
        foreach (var achievement in achievements.list)
            check.Unless(achievement.amount > 0, "core/achievements", $"\"{achievement.id}\" is complete before it has begun");
        foreach (var icon in check.Need<IconManifest>("icons/custom", "iconmanifest").entries)
            check.Icon("icons/custom/" + icon.AssetName, icon.location);
        check.Unless(check.Need<TeamColourData>("core", "colours").colours.Count >= 2, "core/colours", "a battle has two sides");

        bool HasAllStages(Func<MapLocation, int> number) =>
            scenario.locations.Select(number).Order().SequenceEqual(Enumerable.Range(0, Stages));
    }

    /// <summary>Whoever can be hired has to be met sooner or later.</summary>
    void LookAtArrivals(List<Arrival> arrivals, string place)
    {
        check.Unless(arrivals.Exists(arrival => arrival.stage == 0), place, "a new warband meets nobody");
        check.Unique(place, arrivals.SelectMany(arrival => arrival.kinds));
        foreach (var faction in check.factions)
        {
            var own = arrivals.FindAll(arrival => arrival.warband == faction.type);
            foreach (string kind in own.SelectMany(arrival => arrival.kinds).Where(kind => !Has(faction, kind)))
                check.Fault(place, $"\"{kind}\" doesn't belong to {faction.AssetName}");
            foreach (var kind in faction.templates.Where(kind => kind.canHire && !own.Exists(arrival => arrival.kinds.Contains(kind.id))))
                check.Fault(place, $"nobody ever meets a {kind.id} of {faction.AssetName}");
        }

        bool Has(WarbandTemplateData faction, string kind) => faction.GetWarriorTemplate(kind) != null
            || check.manifest.GetEntry(kind) is { slot: ItemSlot.Pet } beast && (beast.warbands & faction.type) != 0;
    }

    void Look(MapLocation location, ScenarioData scenario, string place)
    {
        check.Text(place, "t.location.name." + location.id);
        check.Text(place, "t.location.description." + location.id);
        check.Unless(location.chances.Length == 10, place, $"it has {location.chances.Length} chances for ten stages");
        foreach (var find in location.pickups)
        {
            check.Unless(Kinds.Find<Template>("battle/" + find.pickupType) != null, place, $"there is no find \"{find.pickupType}\"");
            check.Unless(find.goldMin <= find.goldMax, place, $"gold from {find.goldMin} to {find.goldMax} is upside down");
            foreach (string item in find.items) check.Item(place, item);
            foreach (string table in find.tables)
                check.Unless(scenario.pickupTables.Exists(known => known.name == table), place, $"there is no table \"{table}\"");
        }
    }

    void Look(List<ScenarioTimeChance> times, string place)
    {
        check.Unless(times.Exists(time => time.timeChance > 0), place, "nothing can be drawn from it");
        // The hunt counts pieces: there are none yet at its start, and none left at its end.
        foreach (var (type, time) in times.Select(time => (time.scenarioType, time.time)))
            check.Unless(type != ScenarioType.QuelliteHunt || time == ScenarioTime.Middle, place, $"a quellite hunt can't be fought at its {time}");
    }
}
