namespace Korvessa.Engine;

/// <summary>Goes from floor to floor along a straight line, as far as one can step on.</summary>
ref struct LineWalk
{
    readonly ReadOnlySpan<Floor> floors;
    readonly int stepX, stepZ;
    int leftX, leftZ; // borders still to cross
    bool hasBegun;

    public readonly Vector2 from, way;
    /// <summary>The floor underfoot.</summary>
    public int floor;
    /// <summary>Where the line comes onto the floor and leaves it, as shares of the whole.</summary>
    public float enters, leaves;

    public LineWalk(ReadOnlySpan<Floor> floors, Vector3 from, int start, Vector3 to, int end)
    {
        this.floors = floors;
        this.from = new(from.X, from.Z);
        way = new Vector2(to.X, to.Z) - this.from;
        int x = floors[end].x - floors[start].x, z = floors[end].z - floors[start].z;
        (stepX, stepZ, leftX, leftZ) = (Math.Sign(x), Math.Sign(z), Math.Abs(x), Math.Abs(z));
        floor = start;
    }

    /// <summary>Comes onto the next floor. At the end, or where no floor joins on, it stays and says no.</summary>
    public bool Next()
    {
        if (hasBegun)
        {
            if (leftX + leftZ == 0) return false;
            ref readonly var last = ref floors[floor];
            bool isX = leftZ == 0 || leftX > 0 && ShareAtBorder(last.x, stepX, from.X, way.X) < ShareAtBorder(last.z, stepZ, from.Y, way.Y);
            int next = isX ? (stepX > 0 ? last.east : last.west) : (stepZ > 0 ? last.north : last.south);
            if (next == Floor.None) return false;
            if (isX) leftX--;
            else leftZ--;
            floor = next;
            enters = leaves;
        }
        hasBegun = true;
        ref readonly var here = ref floors[floor];
        leaves = leftX + leftZ == 0 ? 1 : float.MinNative(
            leftX > 0 ? ShareAtBorder(here.x, stepX, from.X, way.X) : 1, leftZ > 0 ? ShareAtBorder(here.z, stepZ, from.Y, way.Y) : 1);
        return true;
    }

    static float ShareAtBorder(int cell, int step, float from, float way) => (2 * cell + (step > 0 ? 2 : 0) - from) / way;
}
