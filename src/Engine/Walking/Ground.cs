namespace Korvessa.Engine;

/// <summary>
/// Where one can walk in a place, worked out from its blocks: floors of 2 by 2 units whose middles lie at odd
/// coordinates, the steps that join them, and the corners round which ways turn. It never changes: make it once a
/// place and share it between worlds and threads.
/// </summary>
public sealed partial class Ground
{
    /// <summary>The head room that a walker needs, and how high a step may be.</summary>
    public const float BodyHeight = 3.2f, StepHeight = 1;

    /// <summary>
    /// How far a walker's middle stays away from walls and edges. Round their corners, where both sides count, that
    /// makes the radius of a body, 0.85.
    /// </summary>
    public const float Clearance = 0.6f;

    public static readonly Ground Empty = new([]);

    readonly Floor[] floors;
    readonly Gaps[] gaps;
    readonly int[] firstFloors;
    readonly int west, south, width, depth;
    readonly Barrier[] barriers; // each floor's own, one after the other
    readonly GroundLink[] links;
    readonly Spot[] spots; // first the cells, then the corners and the ends of links
    readonly Corner[] corners; // what is known of each spot as a corner
    readonly ushort[]?[] rows; // of straight ways: for each spot those to cells, and those to corners

    /// <param name="blocks">All that stands in the way of feet; leave out what does not.</param>
    public Ground(ReadOnlySpan<Block> blocks, ReadOnlySpan<GroundLink> links = default)
    {
        var plan = new GroundBuilder(blocks);
        (west, south, width, depth, firstFloors) = (plan.west, plan.south, plan.width, plan.depth, plan.firstFloors);
        floors = [.. plan.floors];
        barriers = ListByFloors(plan.barriers.AsSpan());
        gaps = [.. floors.Select(floor => new Gaps(floor, BarriersOn(floor)))];
        this.links = links.ToArray();
        var found = FindSpots(plan.barriers.AsSpan());
        (spots, corners) = ([.. found.Select(one => one.spot)], [.. found.Select(one => one.corner)]);
        rows = new ushort[2 * spots.Length][];
    }

    public ReadOnlySpan<GroundLink> Links => links;

    internal ReadOnlySpan<Floor> Floors => floors;

    Barrier[] ListByFloors(ReadOnlySpan<Barrier> all)
    {
        var onFloor = new List<Barrier>[floors.Length];
        for (int i = 0; i < floors.Length; i++) onFloor[i] = [];
        foreach (ref readonly var barrier in all)
        {
            var (low, high) = barrier.Area;
            for (int x = Floor.CellOf(low.X); x <= Floor.CellOf(high.X); x++)
                for (int z = Floor.CellOf(low.Y); z <= Floor.CellOf(high.Y); z++)
                    foreach (int floor in FloorsIn(x, z))
                        if (barrier.Obstructs(floors[floor].height)) onFloor[floor].Add(barrier);
        }
        var listed = new List<Barrier>();
        for (int i = 0; i < floors.Length; i++)
        {
            floors[i].firstBarrier = listed.Count;
            listed.AddRange(onFloor[i]);
            floors[i].endBarrier = listed.Count;
        }
        return [.. listed];
    }

    /// <summary>The floors of a column, the highest first.</summary>
    Numbers FloorsIn(int x, int z)
    {
        if ((uint)(x - west) >= (uint)width || (uint)(z - south) >= (uint)depth || floors.Length == 0) return default;
        int column = (x - west) * depth + z - south;
        return new Numbers(firstFloors[column], firstFloors[column + 1]);
    }

    /// <summary>Whole numbers in a row, for a loop.</summary>
    readonly record struct Numbers(int First, int End)
    {
        public Walker GetEnumerator() => new(First - 1, End);

        public struct Walker(int current, int end)
        {
            public int Current { get; private set; } = current;
            public bool MoveNext() => ++Current < end;
        }
    }

    ReadOnlySpan<Barrier> BarriersOn(in Floor floor) => barriers.AsSpan(floor.firstBarrier, floor.endBarrier - floor.firstBarrier);

    /// <summary>The floor under a point, if it is at most a step away in height, or none.</summary>
    int FloorAt(Vector3 point)
    {
        foreach (int floor in FloorsIn(Floor.CellOf(point.X), Floor.CellOf(point.Z)))
            if (MathF.Abs(floors[floor].HeightAt(new(point.X, point.Z)) - point.Y) <= StepHeight) return floor;
        return Floor.None;
    }

    /// <summary>Whether a walker's middle can be here, as far as the place itself goes.</summary>
    bool IsFree(int floor, Vector2 point)
    {
        foreach (ref readonly var barrier in BarriersOn(floors[floor]))
            if (barrier.Contains(point)) return false;
        return true;
    }

    /// <summary>Whether a straight way leads from one point of the ground to another.</summary>
    internal bool IsStraight(Vector3 from, int start, Vector3 to, int end)
    {
        // Always worked out from the same end, so that there and back agree to the bit.
        if (from.X > to.X || from.X == to.X && from.Z > to.Z) (from, start, to, end) = (to, end, from, start);
        var line = new LineWalk(floors, from, start, to, end);
        while (line.Next())
            foreach (ref readonly var barrier in BarriersOn(floors[line.floor]))
                if (barrier.Blocks(line.from, line.way, line.enters, line.leaves)) return false;
        return line.floor == end;
    }
}
