namespace Korvessa.Engine;

/// <summary>
/// A box, turned or not, whose surface is pushed out by a radius. So it is also a sphere (a point pushed out) and
/// a capsule (a line pushed out), and a cast sphere is a ray against a shape that is pushed out further.
/// </summary>
readonly partial struct Shape
{
    // In the world's axes, or from the centre along its own if it is turned.
    readonly Vector3 low, high;
    readonly Vector3 centre, right, up, forward;
    readonly float radius;
    readonly bool isTurned;

    Shape(Vector3 low, Vector3 high, float radius) => (this.low, this.high, this.radius) = (low, high, radius);

    public Shape(Vector3 centre, Vector3 half, Quaternion rotation, float radius = 0)
    {
        right = Exact.Turn(Vector3.UnitX, rotation);
        up = Exact.Turn(Vector3.UnitY, rotation);
        forward = Exact.Turn(Vector3.UnitZ, rotation);
        this.radius = radius;
        isTurned = !(LiesAlongAnAxis(right) && LiesAlongAnAxis(up));
        if (isTurned) (this.centre, low, high) = (centre, -half, half);
        else
        {
            // Quarter turns only swap the sides, so walls keep their exact faces.
            var reach = Vector3.Abs(Round(right)) * half.X + Vector3.Abs(Round(up)) * half.Y + Vector3.Abs(Round(forward)) * half.Z;
            (low, high) = (centre - reach, centre + reach);
        }
    }

    public static Shape Sphere(Vector3 centre, float radius) => new(centre, centre, radius);

    /// <param name="height">From end to end; never less than the sphere of its radius.</param>
    public static Shape Capsule(Vector3 centre, float radius, float height)
    {
        var line = new Vector3(0, MathF.Max(height / 2 - radius, 0), 0);
        return new Shape(centre - line, centre + line, radius);
    }

    static bool LiesAlongAnAxis(Vector3 way) =>
        MathF.Max(MathF.Abs(way.X), MathF.Max(MathF.Abs(way.Y), MathF.Abs(way.Z))) > 0.999999f;

    static Vector3 Round(Vector3 way) => new(MathF.Round(way.X), MathF.Round(way.Y), MathF.Round(way.Z));

    public Vector3 Centre => isTurned ? centre : (low + high) / 2;

    Vector3 Half => (high - low) / 2;

    public Bounds Bounds
    {
        get
        {
            if (!isTurned) return new Bounds(low, high).Grown(radius);
            var reach = Vector3.Abs(right) * high.X + Vector3.Abs(up) * high.Y + Vector3.Abs(forward) * high.Z;
            return Bounds.Around(centre, reach).Grown(radius);
        }
    }

    Vector3 ToOwn(Vector3 way) => isTurned ? new(Exact.Dot(way, right), Exact.Dot(way, up), Exact.Dot(way, forward)) : way;

    Vector3 FromOwn(Vector3 way) => isTurned ? right * way.X + up * way.Y + forward * way.Z : way;

    Vector3 PointToOwn(Vector3 point) => isTurned ? ToOwn(point - centre) : point;

    Vector3 PointFromOwn(Vector3 point) => isTurned ? centre + FromOwn(point) : point;

    public bool Touches(Vector3 point, float reach)
    {
        var own = PointToOwn(point);
        var gap = own - Vector3.Clamp(own, low, high);
        return Exact.Dot(gap, gap) <= (radius + reach) * (radius + reach);
    }

    /// <summary>Where a sphere (or, without a radius, a ray) on its way first touches the shape; never if it starts in it.</summary>
    public bool MetBy(in SphereCast cast, float limit, out float distance)
    {
        float grown = radius + cast.radius;
        var from = PointToOwn(cast.ray.Origin);
        var way = ToOwn(cast.ray.Direction);
        var inverse = isTurned ? SphereCast.Inverse(way) : cast.inverse;
        float enters = float.NegativeInfinity, leaves = limit;
        distance = 0;
        if (!Narrow(from.X, way.X, inverse.X, low.X - grown, high.X + grown, ref enters, ref leaves) ||
            !Narrow(from.Y, way.Y, inverse.Y, low.Y - grown, high.Y + grown, ref enters, ref leaves) ||
            !Narrow(from.Z, way.Z, inverse.Z, low.Z - grown, high.Z + grown, ref enters, ref leaves)) return false;
        distance = enters;
        return grown == 0 ? enters > 0 : leaves >= 0 && FindRounded(from, way, grown, leaves, ref distance);
    }

    /// <summary>Narrows the part of the way that lies between two opposite faces; false if none is left.</summary>
    static bool Narrow(float from, float way, float inverse, float low, float high, ref float enters, ref float leaves)
    {
        if (way == 0) return from >= low && from <= high;
        float first = (low - from) * inverse, second = (high - from) * inverse;
        enters = MathF.Max(enters, MathF.Min(first, second));
        leaves = MathF.Min(leaves, MathF.Max(first, second));
        return enters <= leaves;
    }

    /// <summary>
    /// The squared distance from the box is a curve of at most seven parabolas along the way, which change where it
    /// passes a face. The first point of that curve as low as the radius is the answer.
    /// </summary>
    bool FindRounded(Vector3 from, Vector3 way, float grown, float leaves, ref float distance)
    {
        // Measured from where the way comes near, for far numbers are coarse.
        float start = MathF.Max(distance, 0);
        from += way * start;
        leaves -= start;
        var gap = from - Vector3.Clamp(from, low, high);
        if (distance <= 0)
        {
            if (Exact.Dot(gap, gap) <= grown * grown) return false; // starts in it
        }
        else if ((gap.X != 0 ? 1 : 0) + (gap.Y != 0 ? 1 : 0) + (gap.Z != 0 ? 1 : 0) == 1) return true; // onto the flat of a face

        for (float at = 0; at < leaves;)
        {
            float next = leaves;
            PassesFaces(from.X, way.X, low.X, high.X, at, ref next);
            PassesFaces(from.Y, way.Y, low.Y, high.Y, at, ref next);
            PassesFaces(from.Z, way.Z, low.Z, high.Z, at, ref next);
            var middle = from + way * ((at + next) / 2);
            float square = 0, half = 0, rest = -grown * grown;
            AddSide(from.X, way.X, middle.X, low.X, high.X, ref square, ref half, ref rest);
            AddSide(from.Y, way.Y, middle.Y, low.Y, high.Y, ref square, ref half, ref rest);
            AddSide(from.Z, way.Z, middle.Z, low.Z, high.Z, ref square, ref half, ref rest);
            float under = half * half - square * rest;
            float root = square > 0 && under >= 0 ? (-half - MathF.Sqrt(under)) / square : float.PositiveInfinity;
            if (root <= next && root >= at - 1e-4f)
            {
                distance = start + MathF.Max(root, at);
                return true;
            }
            at = next;
        }
        return false;
    }

    static void PassesFaces(float from, float way, float low, float high, float after, ref float next)
    {
        if (way == 0) return;
        float first = (low - from) / way, second = (high - from) / way;
        if (first > after && first < next) next = first;
        if (second > after && second < next) next = second;
    }

    static void AddSide(float from, float way, float middle, float low, float high, ref float square, ref float half, ref float rest)
    {
        if (middle >= low && middle <= high) return;
        float gap = from - (middle < low ? low : high);
        square += way * way;
        half += way * gap;
        rest += gap * gap;
    }

    /// <summary>The touched point and the direction that the surface has there.</summary>
    public (Vector3 point, Vector3 normal) Surface(in SphereCast cast, float distance)
    {
        var at = PointToOwn(cast.ray.Origin) + ToOwn(cast.ray.Direction) * distance;
        var nearest = Vector3.Clamp(at, low, high);
        if (radius + cast.radius > 0)
        {
            var normal = Exact.Unit(at - nearest);
            return (PointFromOwn(nearest + normal * radius), FromOwn(normal));
        }
        // The face that the ray came through: of those turned towards it, the one that it is least behind.
        var way = ToOwn(cast.ray.Direction);
        int side = 0;
        float least = float.NegativeInfinity;
        for (int axis = 0; axis < 3; axis++)
        {
            if (way[axis] == 0) continue;
            float ahead = way[axis] > 0 ? low[axis] - at[axis] : at[axis] - high[axis];
            if (ahead > least) (side, least) = (axis, ahead);
        }
        var outwards = Vector3.Zero;
        outwards[side] = way[side] > 0 ? -1 : 1;
        nearest[side] = way[side] > 0 ? low[side] : high[side];
        return (PointFromOwn(nearest), FromOwn(outwards));
    }
}
