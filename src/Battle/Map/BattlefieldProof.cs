namespace Korvessa;

/// <summary>Walks over a battle map before anybody fights there: whether all can deploy, meet and reach every goal, and by two ways.</summary>
public sealed class BattlefieldProof : IDisposable
{
    /// <summary>Eight warriors and eight pets take their places one by one.</summary>
    const int MostFighters = 16;
    const int LeastFinds = 3;
    const float MostAdvantage = 0.15f;
    /// <summary>Two ways are two if one may block the other for some cells around, but near their ends.</summary>
    const float BlockedWidth = 2, NearEnds = 11;

    readonly World world = new();
    readonly Battlefield map;
    readonly Ground ground;
    readonly Reach reach = new();
    readonly WalkPath path = new(), other = new();
    readonly List<string> faults = [];

    BattlefieldProof(Battlefield map, LocationChange? change)
    {
        this.map = map;
        ground = Walking.ground = map.At(change).Walkable;
    }

    Walking Walking => world.Part<Walking>();

    public void Dispose() => world.Dispose();

    /// <returns>What is wrong with a map, at any of its locations; nothing if it serves every kind of battle.</returns>
    public static IEnumerable<string> Faults(Battlefield map)
    {
        foreach (var change in map.changes.Prepend(null))
        {
            using var proof = new BattlefieldProof(map, change);
            proof.Walk();
            string where = change == null ? "" : $"at location {change.locations[0]}, ";
            foreach (string fault in proof.faults) yield return where + fault;
        }
    }

    void Walk()
    {
        for (int zone = 0; zone < BattleZone.Count; zone++) Deploy(zone);
        if (faults.Count > 0) return;
        Walking.FindReach(map.zones[0], float.PositiveInfinity, reach);
        for (int cell = 0; cell < ground.CellCount; cell++)
            if (float.IsInfinity(reach.Length(cell))) faults.Add($"nobody can get to {ground.Cell(cell)}");
        if (faults.Count > 0) return;
        for (int zone = 0; zone < BattleZone.Count; zone++)
            foreach (var (name, goal) in Goals(zone)) FindTwoWays($"{name} from zone {zone + 1}", map.zones[zone], goal);
        CompareWays();
        CountFinds();
        if (map.occupied.Length < 2) faults.Add("there are not two grounds to occupy");
        if (map.defended.Length % 2 == 0) faults.Add($"there are {map.defended.Length} grounds to defend, so a battle for them may end in a draw");
    }

    void Deploy(int zone)
    {
        var edge = BattleZone.EdgeBehind(map.zones[zone]);
        CountPlaces($"zone {zone + 1}", cell => Vector3.Distance(cell, map.zones[zone]) <= BattleZone.Range);
        CountPlaces($"the edge behind zone {zone + 1}", edge.Contains);
        CountPlaces($"the place beside zone {zone + 1} where a hunt begins",
            cell => Exact.DistanceFromAbove(cell, BattleZone.Between(map.zones, zone)) <= BattleZone.Range);
    }

    void CountPlaces(string where, Predicate<Vector3> isThere)
    {
        int places = 0;
        for (int cell = 0; cell < ground.CellCount; cell++)
            if (isThere(ground.Cell(cell))) places++;
        if (places < MostFighters) faults.Add($"{where} has {places} places, fewer than {MostFighters}");
    }

    /// <summary>Where a side that begins in this zone may have to go, in any kind of battle.</summary>
    IEnumerable<(string, Vector3)> Goals(int zone)
    {
        int opposite = BattleZone.Opposite(zone);
        yield return ($"zone {opposite + 1}", map.zones[opposite]);
        if (!BattleZone.HoldsGround(zone)) yield break;
        foreach (var place in map.occupied) yield return ($"the ground at {place}", place);
    }

    void FindTwoWays(string what, Vector3 from, Vector3 to)
    {
        Walking.FindPath(from, to, path);
        if (path.Status != PathStatus.Complete)
        {
            faults.Add($"there is no way to {what}");
            return;
        }
        var blocks = new List<SceneObject>();
        for (float at = NearEnds; at < path.Length - NearEnds; at += BlockedWidth)
            blocks.Add(world.Add(new SceneObject { new WalkObstacle { carves = true, radius = BlockedWidth, centre = Along(path, at) } }));
        Walking.FindPath(from, to, other);
        if (other.Status != PathStatus.Complete) faults.Add($"there is only one way to {what}");
        foreach (var block in blocks) block.DestroyNow();
    }

    /// <summary>What both sides have to hold may not lie much nearer to one of them.</summary>
    void CompareWays()
    {
        foreach (var place in map.occupied)
        {
            Walking.FindPath(map.zones[0], place, path);
            Walking.FindPath(map.zones[1], place, other);
            if (MathF.Abs(path.Length - other.Length) > MostAdvantage * MathF.Max(path.Length, other.Length))
                faults.Add($"the ground at {place} is {path.Length:0} from zone 1 but {other.Length:0} from zone 2");
        }
    }

    static Vector3 Along(WalkPath path, float length)
    {
        for (int i = 1; i < path.Corners.Length; i++)
        {
            var (from, to) = (path.Corners[i - 1], path.Corners[i]);
            float leg = Vector3.Distance(from, to);
            if (length <= leg) return from + (to - from) * (length / leg);
            length -= leg;
        }
        return path.Corners[^1];
    }

    /// <summary>The first shards lie in opposite corners, and the chest far from both sides.</summary>
    void CountFinds()
    {
        for (int corner = 0; corner < 4; corner++)
            if (map.pickups.Count(place => Scenario.Quadrant(place) == corner) is var count and < LeastFinds)
                faults.Add($"there are {count} places for finds in a corner, fewer than {LeastFinds}");
        for (int zone = 0; zone < BattleZone.Count; zone += 2)
            if (map.pickups.Count(place => Vector3.Distance(place, map.zones[zone]) >= Scenario.ChestDistance
                && Vector3.Distance(place, map.zones[zone + 1]) >= Scenario.ChestDistance) is var far and < LeastFinds)
                faults.Add($"a chest can lie in {far} places far from zones {zone + 1} and {zone + 2}, fewer than {LeastFinds}");
    }
}
