namespace Korvessa.Engine;

/// <summary>How two shapes meet: one stands, the other may be on its way.</summary>
readonly partial struct Shape
{
    /// <summary>Whether they share a point; touching is enough.</summary>
    public bool Touches(in Shape other)
    {
        if (Joined(this, other, out var joined)) return joined.Touches(other.Centre, 0);
        float enters = float.NegativeInfinity, leaves = float.PositiveInfinity;
        return NarrowByAllAxes(other, Vector3.Zero, ref enters, ref leaves);
    }

    /// <summary>Where another shape on its way first touches this one; never if it starts in it.</summary>
    public bool MetBy(in Shape mover, Vector3 direction, float limit, out float distance)
    {
        if (Joined(this, mover, out var joined))
            return joined.MetBy(new SphereCast(mover.Centre, direction, 0), limit, out distance);
        float leaves = limit;
        distance = float.NegativeInfinity;
        return NarrowByAllAxes(mover, direction, ref distance, ref leaves) && distance > 0;
    }

    /// <summary>
    /// Pushes one shape out by another, so that the other shrinks to its centre. That is possible unless their
    /// boxes are turned against each other.
    /// </summary>
    static bool Joined(in Shape one, in Shape other, out Shape joined)
    {
        float radius = one.radius + other.radius;
        if (!one.isTurned && !other.isTurned)
        {
            joined = new Shape(one.Low - other.Half, one.High + other.Half, radius);
            return true;
        }
        var (turned, straight) = one.isTurned ? (one, other) : (other, one);
        var line = straight.Half;
        bool canJoin = !straight.isTurned && line.X == 0 && line.Z == 0 && (line.Y == 0 || turned.IsUpright);
        joined = canJoin ? turned.With(one.Centre, turned.High + line, radius) : default;
        return canJoin;
    }

    /// <summary>A box of another place and size, turned as this one is.</summary>
    Shape With(Vector3 centre, Vector3 half, float radius) => new(centre, half, right, up, forward, radius);

    public Shape Grown(float by) => isTurned ? With(centre, High, radius + by) : new(Low, High, radius + by);

    bool IsUpright => MathF.Abs(up.Y) > 0.999999f;

    /// <summary>
    /// Two boxes are apart if they are apart seen along one of fifteen directions. Seen so, round ends count as
    /// wide as their radius, which at the corners of a tilted box is a little too much.
    /// </summary>
    bool NarrowByAllAxes(in Shape mover, Vector3 direction, ref float enters, ref float leaves)
    {
        ReadOnlySpan<Vector3> own = [Right, Up, Forward], others = [mover.Right, mover.Up, mover.Forward];
        foreach (var axis in own)
            if (!NarrowAlong(axis, mover, direction, ref enters, ref leaves)) return false;
        foreach (var axis in others)
            if (!NarrowAlong(axis, mover, direction, ref enters, ref leaves)) return false;
        foreach (var one in own)
            foreach (var other in others)
            {
                var axis = Exact.Cross(one, other);
                if (Exact.Dot(axis, axis) > 1e-6f && !NarrowAlong(Exact.Unit(axis), mover, direction, ref enters, ref leaves)) return false;
            }
        return true;
    }

    bool NarrowAlong(Vector3 axis, in Shape mover, Vector3 direction, ref float enters, ref float leaves)
    {
        float reach = ReachAlong(axis) + mover.ReachAlong(axis);
        float from = Exact.Dot(mover.Centre - Centre, axis), way = Exact.Dot(direction, axis);
        if (way == 0) return MathF.Abs(from) <= reach;
        float first = (-reach - from) / way, second = (reach - from) / way;
        enters = Greater(enters, Lesser(first, second));
        leaves = Lesser(leaves, Greater(first, second));
        return enters <= leaves;
    }

    float ReachAlong(Vector3 axis)
    {
        var half = Half;
        return MathF.Abs(Exact.Dot(Right, axis)) * half.X + MathF.Abs(Exact.Dot(Up, axis)) * half.Y
            + MathF.Abs(Exact.Dot(Forward, axis)) * half.Z + radius;
    }

    Vector3 Right => isTurned ? right : Vector3.UnitX;
    Vector3 Up => isTurned ? up : Vector3.UnitY;
    Vector3 Forward => isTurned ? forward : Vector3.UnitZ;
}
