namespace Korvessa;

/// <summary>The floors of a house lie some 4.5 above each other; what is meant by "higher" and "below" follows from that.</summary>
public static class Floors
{
    /// <summary>What is so much higher or lower can only be reached by stairs or a ladder.</summary>
    public const float Step = 1.5f;

    /// <summary>So far over a floor one is still below the next.</summary>
    public const float Headroom = 3.3f;

    const float Highest = 50;

    /// <summary>The heights of all that is built at a place, the highest first, even where no foot has room.</summary>
    public static List<float> HeightsAt(Vector3 place)
    {
        var (physics, hits, heights) = (World.Current.Part<Physics>(), new Hit[32], new List<float>());
        int count = physics.CastRay(new Ray(place with { Y = Highest }, -Vector3.UnitY), 2 * Highest, Layers.Mask(Layers.Ground), hits);
        foreach (ref readonly var hit in hits.AsSpan(0, count))
            if (hit.collider == null && physics.place.Blocks[hit.block].walkable) heights.Add(hit.point.Y);
        return heights;
    }

    /// <summary>The cells on which one could stand at a place, the highest first.</summary>
    public static List<Vector3> ToStandOn(Vector3 place)
    {
        var ground = World.Current.Part<Walking>().ground;
        var (column, floors) = (BattleGrid.GridPosition(place), new List<Vector3>());
        for (int number = 0; number < ground.CellCount; number++)
            if (ground.Cell(number) is var cell && cell.X == column.X && cell.Z == column.Z) floors.Add(cell);
        floors.Sort((one, other) => other.Y.CompareTo(one.Y));
        return floors;
    }
}
