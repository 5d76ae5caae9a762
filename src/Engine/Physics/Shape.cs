using System.Runtime.Intrinsics;

namespace Korvessa.Engine;

/// <summary>
/// A box, turned or not, whose surface is pushed out by a radius. So it is also a sphere (a point pushed out) and
/// a capsule (a line pushed out), and a cast sphere is a ray against a shape that is pushed out further.
/// </summary>
readonly partial struct Shape
{
    const float Far = 1e30f;

    // In the world's axes, or from the centre along its own if it is turned. The fourth number stays unused.
    readonly Vector128<float> low, high;
    readonly Vector3 centre, right, up, forward;
    readonly float radius;
    readonly bool isTurned;

    Shape(Vector3 low, Vector3 high, float radius) =>
        (this.low, this.high, this.radius) = (low.AsVector128(), high.AsVector128(), radius);

    Shape(Vector3 centre, Vector3 half, Vector3 right, Vector3 up, Vector3 forward, float radius) : this(-half, half, radius) =>
        (isTurned, this.centre, this.right, this.up, this.forward) = (true, centre, right, up, forward);

    public static Shape Box(Vector3 centre, Vector3 half, Quaternion rotation)
    {
        var right = Exact.Turn(Vector3.UnitX, rotation);
        var up = Exact.Turn(Vector3.UnitY, rotation);
        var forward = Exact.Turn(Vector3.UnitZ, rotation);
        if (!LiesAlongAnAxis(right) || !LiesAlongAnAxis(up)) return new(centre, half, right, up, forward, 0);
        // Quarter turns only swap the sides, so walls keep their exact faces.
        var reach = Vector3.Abs(Round(right)) * half.X + Vector3.Abs(Round(up)) * half.Y + Vector3.Abs(Round(forward)) * half.Z;
        return new(centre - reach, centre + reach, 0);
    }

    public static Shape Sphere(Vector3 centre, float radius) => new(centre, centre, radius);

    /// <param name="height">From end to end; never less than the sphere of its radius.</param>
    public static Shape Capsule(Vector3 centre, float radius, float height)
    {
        var line = new Vector3(0, MathF.Max(height / 2 - radius, 0), 0);
        return new(centre - line, centre + line, radius);
    }

    static bool LiesAlongAnAxis(Vector3 way) =>
        MathF.Max(MathF.Abs(way.X), MathF.Max(MathF.Abs(way.Y), MathF.Abs(way.Z))) > 0.999999f;

    static Vector3 Round(Vector3 way) => new(MathF.Round(way.X), MathF.Round(way.Y), MathF.Round(way.Z));

    Vector3 Low => low.AsVector3();
    Vector3 High => high.AsVector3();
    Vector3 Half => (High - Low) / 2;
    public Vector3 Centre => isTurned ? centre : (Low + High) / 2;

    public Bounds Bounds
    {
        get
        {
            if (!isTurned) return new Bounds(Low, High).Grown(radius);
            var reach = Vector3.Abs(right) * High.X + Vector3.Abs(up) * High.Y + Vector3.Abs(forward) * High.Z;
            return Bounds.Around(centre, reach).Grown(radius);
        }
    }

    Vector3 ToOwn(Vector3 way) => new(Exact.Dot(way, right), Exact.Dot(way, up), Exact.Dot(way, forward));

    Vector3 FromOwn(Vector3 way) => right * way.X + up * way.Y + forward * way.Z;

    public bool Touches(Vector3 point, float reach)
    {
        var gap = GapTo(isTurned ? ToOwn(point - centre) : point);
        return Exact.Dot(gap, gap) <= (radius + reach) * (radius + reach);
    }

    Vector3 GapTo(Vector3 own) => own - Vector3.Clamp(own, Low, High);

    /// <summary>Where a sphere (or, without a radius, a ray) on its way first touches the shape; never if it starts in it.</summary>
    public bool MetBy(in SphereCast cast, float limit, out float distance)
    {
        if (!isTurned) return IsMetInOwnAxes(cast, limit, out distance);
        return IsMetInOwnAxes(new SphereCast(ToOwn(cast.From - centre), ToOwn(cast.Way), cast.radius), limit, out distance);
    }

    bool IsMetInOwnAxes(in SphereCast cast, float limit, out float distance)
    {
        float grown = radius + cast.radius;
        var (lowest, highest) = (low - Vector128.Create(grown), high + Vector128.Create(grown));
        var first = (lowest - cast.from) * cast.inverse;
        var second = (highest - cast.from) * cast.inverse;
        // Along an axis on which it does not move, a way is always between the faces or never.
        var isBetween = Vector128.Equals(cast.way, Vector128<float>.Zero)
            & Vector128.LessThanOrEqual(lowest, cast.from) & Vector128.LessThanOrEqual(cast.from, highest);
        var enters = Vector128.ConditionalSelect(isBetween, Vector128.Create(-Far), Vector128.MinNative(first, second));
        var leaves = Vector128.ConditionalSelect(isBetween, Vector128.Create(Far), Vector128.MaxNative(first, second));
        distance = Greater(enters[0], Greater(enters[1], enters[2]));
        float end = Lesser(Lesser(leaves[0], limit), Lesser(leaves[1], leaves[2]));
        if (distance > end) return false;
        return grown == 0 ? distance > 0 : end >= 0 && IsMetWhereRound(cast, grown, end, ref distance);
    }

    // No number here is ever undefined, so the quick forms answer alike on every machine.
    static float Lesser(float a, float b) => float.MinNative(a, b);
    static float Greater(float a, float b) => float.MaxNative(a, b);

    /// <summary>
    /// The squared distance from the box is a curve of at most seven parabolas along the way, which change where it
    /// passes a face. The first point of that curve as low as the radius is the answer.
    /// </summary>
    bool IsMetWhereRound(in SphereCast cast, float grown, float leaves, ref float distance)
    {
        // Measured from where the way comes near, for far numbers are coarse.
        float start = Greater(distance, 0);
        var (from, way, low, high) = (cast.From + cast.Way * start, cast.Way, Low, High);
        leaves -= start;
        var gap = GapTo(from);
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
            float root = square > 0 && under >= 0 ? (-half - MathF.Sqrt(under)) / square : Far;
            if (root <= next && root >= at - 1e-4f)
            {
                distance = start + Greater(root, at);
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
        if (!isTurned) return SurfaceInOwnAxes(cast.From, cast.Way, cast.radius, distance);
        var (point, normal) = SurfaceInOwnAxes(ToOwn(cast.From - centre), ToOwn(cast.Way), cast.radius, distance);
        return (centre + FromOwn(point), FromOwn(normal));
    }

    (Vector3 point, Vector3 normal) SurfaceInOwnAxes(Vector3 from, Vector3 way, float castRadius, float distance)
    {
        var (at, low, high) = (from + way * distance, Low, High);
        var nearest = Vector3.Clamp(at, low, high);
        if (radius + castRadius > 0)
        {
            var outwards = Exact.Unit(at - nearest);
            return (nearest + outwards * radius, outwards);
        }
        // The face that the ray came through: of those turned towards it, the one that it is least behind.
        float x = Behind(at.X, way.X, low.X, high.X), y = Behind(at.Y, way.Y, low.Y, high.Y), z = Behind(at.Z, way.Z, low.Z, high.Z);
        if (x <= y && x <= z)
            return way.X > 0 ? (nearest with { X = low.X }, -Vector3.UnitX) : (nearest with { X = high.X }, Vector3.UnitX);
        if (y <= z)
            return way.Y > 0 ? (nearest with { Y = low.Y }, -Vector3.UnitY) : (nearest with { Y = high.Y }, Vector3.UnitY);
        return way.Z > 0 ? (nearest with { Z = low.Z }, -Vector3.UnitZ) : (nearest with { Z = high.Z }, Vector3.UnitZ);
    }

    static float Behind(float at, float way, float low, float high) => way > 0 ? at - low : way < 0 ? high - at : Far;
}
