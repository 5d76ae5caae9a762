namespace Korvessa.Engine;

/// <summary>Answers where one can walk and how far that is, round walls and whatever obstacles stand there just now.</summary>
public sealed class Walking : WorldPart
{
    const float Beside = 1; // how far a start or goal may lie from the ground

    internal readonly List<WalkObstacle> obstacles = [];
    readonly List<Carved> carved = [];
    readonly PathSearch search = new();
    KnownGround known = new(Ground.Empty);

    /// <summary>The ground of the place in which the objects stand.</summary>
    public Ground ground
    {
        get => known.ground;
        set => known = new(value);
    }

    /// <summary>The nearest point, at most a radius away, where one can stand.</summary>
    public bool FindNearest(Vector3 point, float radius, out Vector3 nearest)
    {
        carved.Clear();
        foreach (var obstacle in obstacles)
            if (obstacle.carves) carved.Add(obstacle.Carved);
        bool found = known.TryFindNearest(point, radius, carved, out var spot);
        nearest = spot.Position;
        return found;
    }

    /// <summary>Finds the shortest way. If none leads to the goal, it leads to the cell nearest to it.</summary>
    /// <param name="longest">If given, only a whole way that is no longer is of any use. The answer comes far sooner.</param>
    /// <returns>False if there is no such way, or the start is not on the ground.</returns>
    public bool FindPath(Vector3 from, Vector3 to, WalkPath path, uint areas = GroundLink.EverybodysArea, float? longest = null)
    {
        path.Clear();
        if (!TryStart(from, out var start)) return false;
        search.Begin(known, start, areas, obstacles);
        if (ground.TryFind(to, out var goal) && search.Find(goal, longest ?? float.PositiveInfinity, out int end))
            search.Describe(end, path, PathStatus.Complete);
        else if (longest != null) return false;
        else
        {
            search.Begin(known, start, areas, obstacles);
            search.FindAll(float.PositiveInfinity);
            search.Describe(search.NearestTo(to), path, PathStatus.Partial);
        }
        return true;
    }

    /// <summary>Finds all cells within a run, with the ways to them.</summary>
    public void FindReach(Vector3 from, float run, Reach reach, uint areas = GroundLink.EverybodysArea)
    {
        if (TryStart(from, out var start))
        {
            reach.search.Begin(known, start, areas, obstacles);
            reach.search.FindAll(run);
        }
        else reach.search.Clear();
        reach.Collect();
    }

    bool TryStart(Vector3 from, out Ground.Spot start) =>
        ground.TryFind(from, out start) || ground.TryFindNearest(from, Beside, default, out start);
}
