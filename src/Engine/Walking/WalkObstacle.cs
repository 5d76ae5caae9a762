namespace Korvessa.Engine;

/// <summary>Something that stands on the ground for a while. If it carves, ways lead round it from the next question on.</summary>
public sealed class WalkObstacle : Component
{
    /// <summary>The middle, seen from the object.</summary>
    public Vector3 centre;
    public float radius = 0.5f, height = 2;
    public bool carves;

    protected internal override void Enabled() => World.Part<Walking>().obstacles.AddInOrder(this);
    protected internal override void Disabled() => World.Part<Walking>().obstacles.Remove(this);

    internal Carved Carved => new(Host.Position + centre, radius, height);
}

/// <summary>The room that an obstacle takes while a question is answered.</summary>
readonly struct Carved(Vector3 middle, float radius, float height) : IEquatable<Carved>
{
    readonly Vector3 middle = middle;
    public readonly Barrier barrier = new(new(middle.X, middle.Z), new(radius), Vector2.UnitX, 0, 0, 0);
    readonly float reach = radius + Ground.Clearance;
    readonly float low = middle.Y - height / 2 - Ground.BodyHeight, high = middle.Y + height / 2;

    public bool Equals(Carved other) => middle == other.middle && (reach, low, high) == (other.reach, other.low, other.high);

    public float Foot => middle.Y - height / 2;

    public bool Contains(Vector3 point) => point.Y > low && point.Y < high && IsAround(new(point.X, point.Z));

    /// <summary>The same as the barrier says, but sooner, for this one is never turned.</summary>
    public bool IsAround(Vector2 place) => MathF.Abs(place.X - middle.X) < reach - Barrier.Skin && MathF.Abs(place.Y - middle.Z) < reach - Barrier.Skin;

    public bool Covers(in Floor floor)
    {
        var (middle, toCorner) = (floor.Middle, new Vector2(1, -1));
        return Contains(floor.At(middle - Vector2.One)) && Contains(floor.At(middle + Vector2.One))
            && Contains(floor.At(middle - toCorner)) && Contains(floor.At(middle + toCorner));
    }

    /// <summary>Whether any of it lies in a square around a point.</summary>
    public bool IsNear(Vector3 point, float distance) =>
        MathF.Abs(middle.X - point.X) < reach + distance && MathF.Abs(middle.Z - point.Z) < reach + distance;

    public bool Blocks(Vector3 from, Vector3 to)
    {
        if (PassesBy(from.X - middle.X, to.X - middle.X) || PassesBy(from.Z - middle.Z, to.Z - middle.Z)) return false;
        var start = new Vector2(from.X, from.Z);
        var way = new Vector2(to.X, to.Z) - start;
        if (!barrier.Blocks(start, way, 0, 1)) return false;
        // A way up or down may pass over it or below.
        float square = way.X * way.X + way.Y * way.Y;
        float share = square == 0 ? 0 : Math.Clamp(((middle.X - start.X) * way.X + (middle.Z - start.Y) * way.Y) / square, 0, 1);
        float feet = from.Y + (to.Y - from.Y) * share;
        return feet > low && feet < high;
    }

    /// <summary>Most ways have both ends on the same side of it: that is soon told.</summary>
    bool PassesBy(float from, float to) => from >= reach && to >= reach || from <= -reach && to <= -reach;

    public Vector3 Corner(int number)
    {
        var point = barrier.Corner(number).Point;
        return new(point.X, Foot, point.Y);
    }
}
