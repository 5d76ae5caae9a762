namespace Korvessa.Engine;

/// <summary>
/// Vector arithmetic that gives the same bits on every machine. The class library's own may fuse a product and a
/// sum where the processor can, so what decides a battle is worked out with these.
/// </summary>
public static class Exact
{
    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    public static float Length(Vector3 way) => MathF.Sqrt(Dot(way, way));

    public static float Distance(Vector3 a, Vector3 b) => Length(b - a);

    /// <summary>How far apart two points are as seen from above: what a way costs, for stairs and ladders count no more than the ground they cover.</summary>
    public static float DistanceFromAbove(Vector3 a, Vector3 b) => Distance(a with { Y = 0 }, b with { Y = 0 });

    /// <summary>The same way with a length of 1; a way of no length stays as it is.</summary>
    public static Vector3 Unit(Vector3 way)
    {
        float length = Length(way);
        return length > 0 ? way / length : way;
    }

    /// <summary>The point at a share of the way, 0 to 1; at 1 it is exactly the end.</summary>
    public static Vector3 Between(Vector3 from, Vector3 to, float share) => share >= 1 ? to : from + (to - from) * share;

    public static Vector3 Turn(Vector3 way, Quaternion turn)
    {
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        var sideways = Cross(axis, way) * 2;
        return way + sideways * turn.W + Cross(axis, sideways);
    }
}
