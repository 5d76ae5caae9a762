using QN.Util;

namespace Korvessa;

/// <summary>
/// Prepares the battle map. Both players of a live match and every replay do this for themselves, so all of them have
/// to draw the same numbers in the same order, whatever loads how fast.
/// </summary>
public sealed partial class Scenario
{
    /// <summary>A treasure lies at least so far from where either side begins.</summary>
    internal const float ChestDistance = 48;

    const float QuadrantEdge = 6;

    public void SetupMap(Map battleMap)
    {
        Pickup.Reset();
        Spawn.Reset();
        pickupSpawns = [.. World.FindAllByTag("PickupSpawn")];
        battleMap.ToggleStreetfightObjects(type);
        if (location != null) battleMap.ShowLocationObstacles(location.id);
        if (type == ScenarioType.Occupy) ChooseOccupyZones();
    }

    void ChooseOccupyZones()
    {
        var zones = Objective.FindObjectivesByTag("OccupyObjective");
        int chosen = rand.Range(Math.Min(2, zones.Count), zones.Count + 1);
        foreach (var zone in zones) zone.Host.IsActive = false;
        for (; chosen > 0; chosen--)
        {
            int place;
            do place = rand.Range(0, zones.Count); while (zones[place].Host.IsActive);
            zones[place].Host.IsActive = true;
        }
    }

    /// <summary>Late in the night both warbands come with quellite in their bags.</summary>
    public IEnumerator<Wait> EquipPlayers(List<Player> players)
    {
        mission ??= new MissionData { scenarioType = type, time = ScenarioTime.End };
        if (mission.time != ScenarioTime.End) yield break;
        // The defender first, for a peer has the sides the other way round.
        foreach (var player in players.OrderBy(player => !player.defender))
        {
            int pieces = rand.Range(1, 4);
            var carriers = player.GetSentient().FindAll(warrior => !warrior.HasTag("nopickup"));
            for (int i = 0; i < pieces && carriers.Count > 0; i++)
            {
                Pickup? piece = null;
                yield return Wait.For(Pickup.Make("quellite", made => piece = made));
                if (piece == null) continue;
                piece.Host.IsActive = false;
                carriers[i % carriers.Count].AddCollectedItem(piece);
            }
        }
    }

    public IEnumerator<Wait> SpawnPickups(Map battleMap)
    {
        int count = 0;
        if (GetMission().time == ScenarioTime.Middle) count = type == ScenarioType.QuelliteHunt ? rand.Range(2, 5) : rand.Range(1, 3);
        if (type == ScenarioType.HiddenTreasure) yield return Wait.For(SpawnChest(battleMap));
        RandomUtil.ShuffleList(rand, pickupSpawns);
        int quadrant = rand.Range(0, 1); // always the same one, but the number is drawn
        for (int i = 0; i < count; i++)
        {
            var spot = i < 2 ? FindSpawnInQuadrant(quadrant + 2 * i) : GetPickupSpawn();
            yield return Wait.For(Place("quellite", spot, battleMap, battleMap.pickupSpawnRange));
        }
        EventManager.Trigger("quellitespawned", count);
        quelliteCount = count;
        yield return Wait.For(SpawnLocationPickups(battleMap));
    }

    static IEnumerator<Wait> Place(string kind, SceneObject? spot, Map map, float range, Action<Pickup>? fill = null) => spot != null
        ? Pickup.Spawn(kind, spot.Position, spot.Rotation, fill)
        : Pickup.Spawn(kind, map.pickupSpawnOrigin, range, fill);

    IEnumerator<Wait> SpawnChest(Map battleMap) =>
        Place("treasure", FindSpawnInCentre(battleMap), battleMap, battleMap.pickupSpawnRange / 2, chest =>
        {
            chest.gold = rand.Range(3, 18);
            for (int pieces = rand.Range(1, 3); pieces > 0; pieces--) chest.AddToContents("quellite");
        });

    /// <summary>Any point that is left. It is used up, and the number is drawn even if there is none.</summary>
    SceneObject? GetPickupSpawn()
    {
        int place = rand.Range(0, pickupSpawns.Count);
        return place < pickupSpawns.Count ? TakeSpawn(place) : null;
    }

    SceneObject? TakeSpawn(int place)
    {
        if (place < 0) return null;
        var spawn = pickupSpawns[place];
        pickupSpawns.RemoveAt(place);
        return spawn;
    }

    /// <summary>A point far from where both sides begin.</summary>
    public SceneObject? FindSpawnInCentre(Map battleMap) =>
        TakeSpawn(pickupSpawns.FindIndex(spot => SuitsChest(spot, BattleController.Current.GetPlayers())));

    static bool SuitsChest(SceneObject spot, List<Player> sides) =>
        sides.TrueForAll(side => Vector3.Distance(spot.Position, side.Home.Host.Position) >= ChestDistance);

    /// <summary>Where the treasure may lie, as far as anybody can know.</summary>
    public static IEnumerable<SceneObject> PlacesForChest(List<Player> sides) =>
        World.Current.FindAllByTag("PickupSpawn").Where(spot => SuitsChest(spot, sides));

    SceneObject? FindSpawnInQuadrant(int quadrant)
    {
        int place = pickupSpawns.FindLastIndex(spot => Quadrant(spot.Position) == quadrant);
        return TakeSpawn(place >= 0 ? place : pickupSpawns.Count > 0 ? 0 : -1);
    }

    /// <summary>Clockwise from north-east; -1 near the middle lines.</summary>
    internal static int Quadrant(Vector3 point) => (point.X, point.Z) switch
    {
        ( > QuadrantEdge, > QuadrantEdge) => 0,
        ( > QuadrantEdge, < -QuadrantEdge) => 1,
        ( < -QuadrantEdge, < -QuadrantEdge) => 2,
        ( < -QuadrantEdge, > QuadrantEdge) => 3,
        _ => -1,
    };

    IEnumerator<Wait> SpawnLocationPickups(Map battleMap)
    {
        foreach (var rule in location?.pickups ?? [])
            for (int i = 0; i < rule.count; i++)
            {
                var spot = GetPickupSpawn();
                // A hunt lays out its own pieces.
                if (type == ScenarioType.QuelliteHunt && rule.pickupType.Contains("quellite", StringComparison.Ordinal)) continue;
                yield return Wait.For(Place(rule.pickupType, spot, battleMap, battleMap.pickupSpawnRange, pickup => Fill(pickup, rule)));
            }
    }

    void Fill(Pickup pickup, LocationPickup rule)
    {
        pickup.gold = rand.Range(rule.goldMin, rule.goldMax + 1);
        if (rule.tables.Count > 0 && rule.tables[rand.Range(0, rule.tables.Count)] is { Length: > 0 } table)
        {
            string item = PickPickupItem(table);
            if (item == "gold") pickup.gold += rand.Range(1, 6);
            else if (Equipment.GetItemManifest()?.GetEntry(item) is { valid: true }) pickup.AddToContents(item);
            else Log.Warning("trying to add invalid item to container: " + item);
        }
        foreach (string item in rule.items) pickup.AddToContents(item);
    }

    public string PickPickupItem(string name) =>
        GetData().pickupTables.Find(table => table.name == name) is { } table ? (string)rand.ChanceFromTable(table.GetTable(), 0) : "";
}
