namespace Korvessa.Engine;

/// <summary>Finds the floors of a place, what joins them and what stands on them.</summary>
sealed class GroundBuilder
{
    const float Steepest = 0.7f; // the upward part of a slope's normal: 45 degrees
    const float Kerb = 0.3f; // what is no higher is stepped over

    public readonly List<Floor> floors = [];
    public readonly List<Barrier> barriers = [];
    public readonly int west, south, width, depth;
    /// <summary>Where each column's floors begin, the highest first.</summary>
    public readonly int[] firstFloors;

    public GroundBuilder(ReadOnlySpan<Block> blocks)
    {
        var walkable = new BlockIndex([.. blocks.ToArray().Where(block => block.walkable)]);
        west = Floor.CellOf(walkable.Bounds.Low.X);
        south = Floor.CellOf(walkable.Bounds.Low.Z);
        width = Floor.CellOf(walkable.Bounds.High.X) - west + 1;
        depth = Floor.CellOf(walkable.Bounds.High.Z) - south + 1;
        firstFloors = new int[width * depth + 1];
        FindFloors(walkable);
        JoinNeighbours();
        foreach (var block in blocks) AddBarrier(block);
        foreach (var floor in floors) AddEdges(floor);
    }

    void FindFloors(BlockIndex walkable)
    {
        var physics = new Physics { place = walkable };
        var hits = new Hit[64];
        float top = walkable.Bounds.High.Y + 1;
        for (int column = 0; column < width * depth; column++)
        {
            firstFloors[column] = floors.Count;
            var (x, z) = (west + column / depth, south + column % depth);
            int count = physics.CastRay(new Ray(new(2 * x + 1, top, 2 * z + 1), -Vector3.UnitY), float.PositiveInfinity, uint.MaxValue, hits);
            float above = float.PositiveInfinity;
            foreach (var hit in hits.AsSpan(0, count))
            {
                bool isBuried = above - hit.point.Y < Ground.BodyHeight;
                above = hit.point.Y;
                if (isBuried || hit.normal.Y < Steepest) continue;
                floors.Add(new Floor
                {
                    x = x, z = z, height = hit.point.Y, slopeX = -hit.normal.X / hit.normal.Y, slopeZ = -hit.normal.Z / hit.normal.Y,
                });
            }
        }
        firstFloors[^1] = floors.Count;
    }

    void JoinNeighbours()
    {
        foreach (ref var floor in floors.AsSpan())
        {
            floor.east = FloorBeside(floor, 1, 0);
            floor.west = FloorBeside(floor, -1, 0);
            floor.north = FloorBeside(floor, 0, 1);
            floor.south = FloorBeside(floor, 0, -1);
        }
    }

    int FloorBeside(in Floor floor, int x, int z)
    {
        if (!IsInside(floor.x + x, floor.z + z)) return Floor.None;
        var border = floor.Middle + new Vector2(x, z);
        int column = ColumnOf(floor.x + x, floor.z + z);
        for (int other = firstFloors[column]; other < firstFloors[column + 1]; other++)
            if (MathF.Abs(floors[other].HeightAt(border) - floor.HeightAt(border)) <= Ground.StepHeight) return other;
        return Floor.None;
    }

    bool IsInside(int x, int z) => x >= west && x < west + width && z >= south && z < south + depth;

    int ColumnOf(int x, int z) => (x - west) * depth + z - south;

    void AddBarrier(in Block block)
    {
        var (right, up) = (Exact.Turn(Vector3.UnitX, block.rotation), Exact.Turn(Vector3.UnitY, block.rotation));
        var bounds = Shape.Box(block.centre, block.half, block.rotation).Bounds;
        float step = block.walkable ? Ground.StepHeight : Kerb;
        if (MathF.Abs(up.Y) > 0.999f && MathF.Max(MathF.Abs(right.X), MathF.Abs(right.Z)) < 0.999999f)
            Add(new(block.centre.X, block.centre.Z), new(block.half.X, block.half.Z), Vector2.Normalize(new(right.X, right.Z)));
        else if (MathF.Abs(up.Y) > 0.999f || !block.walkable)
            Add(new(bounds.Centre.X, bounds.Centre.Z), new(bounds.Size.X / 2, bounds.Size.Z / 2), Vector2.UnitX);
        // A ramp is in nobody's way but at its sides, where its floor ends.

        void Add(Vector2 centre, Vector2 half, Vector2 along) =>
            barriers.Add(new Barrier(centre, half, along, bounds.Low.Y, bounds.High.Y, step));
    }

    /// <summary>Where one can't step on, a floor ends at a wall without thickness: nobody walks along a very edge.</summary>
    void AddEdges(in Floor floor)
    {
        float height = floor.height;
        if (floor.east == Floor.None) Add(floor.Middle + Vector2.UnitX, Vector2.UnitY);
        if (floor.west == Floor.None) Add(floor.Middle - Vector2.UnitX, Vector2.UnitY);
        if (floor.north == Floor.None) Add(floor.Middle + Vector2.UnitY, Vector2.UnitX);
        if (floor.south == Floor.None) Add(floor.Middle - Vector2.UnitY, Vector2.UnitX);

        // Set so that it counts for this floor and those a step away, not for what lies deeper or higher.
        void Add(Vector2 middle, Vector2 half) => barriers.Add(
            new Barrier(middle, half, Vector2.UnitX, height + 2 * Ground.StepHeight, height + 2.1f * Ground.StepHeight, Ground.StepHeight));
    }
}
