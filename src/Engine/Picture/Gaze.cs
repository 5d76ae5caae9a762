namespace Korvessa.Engine;

/// <summary>How a line of sight passes somebody, as one sees him from where it begins.</summary>
/// <param name="Beside">How far his outline lies beside the line, at a distance of 1; 0 if the line meets him.</param>
/// <param name="Ahead">How far away he is there.</param>
public readonly record struct Glimpse(float Beside, float Ahead) : IComparable<Glimpse>
{
    public static readonly Glimpse Nothing = new(float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>Whoever is met comes first, and of those whoever stands before the others.</summary>
    public int CompareTo(Glimpse other) => (Beside, Ahead).CompareTo((other.Beside, other.Ahead));
}

/// <summary>Looks along a line for the figures that lie there, to the last horn and the tip of a sword.</summary>
/// <param name="reach">How far beside the line an outline may lie, at a distance of 1, and still count.</param>
public sealed class Gaze(Ray sight, float reach)
{
    /// <summary>From the world to the line: x and y beside it, z along it.</summary>
    readonly Matrix4x4 toLine = Matrix4x4.CreateLookToLeftHanded(
        sight.Origin, sight.Direction, Math.Abs(sight.Direction.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitZ);

    public Glimpse At(FigureView view)
    {
        var found = Glimpse.Nothing;
        if (view.figure?.far is not { } mesh) return found;
        var boxes = mesh.BoxesByBone();
        for (int bone = 0; bone < boxes.Length; bone++)
        {
            if (boxes[bone].low.X > boxes[bone].high.X) continue;
            var place = view.PlaceOf((Bone)bone) * toLine;
            if (!MayMeet(boxes[bone], place)) continue;
            for (int i = 0; i < mesh.triangles.Length; i += 3)
                if (mesh.corners[mesh.triangles[i]].Bone == bone && At(mesh, i, place) is var glimpse && glimpse.CompareTo(found) < 0) found = glimpse;
        }
        return found;
    }

    /// <summary>How far beside the line something upright is seen, at a distance of 1.</summary>
    public float Beside(Vector3 foot, Vector3 head)
    {
        var (low, high) = (Vector3.Transform(foot, toLine), Vector3.Transform(head, toLine));
        return Math.Min(low.Z, high.Z) > 0 ? ToEdge(Seen(low), Seen(high)) : float.PositiveInfinity;
    }

    bool MayMeet((Vector3 low, Vector3 high) box, in Matrix4x4 place)
    {
        var middle = Vector3.Transform((box.low + box.high) / 2, place);
        float radius = Vector3.TransformNormal((box.high - box.low) / 2, place).Length();
        return middle.Z > radius && new Vector2(middle.X, middle.Y).Length() <= radius + reach * (middle.Z + radius);
    }

    Glimpse At(Mesh mesh, int triangle, in Matrix4x4 place)
    {
        var first = Vector3.Transform(mesh.corners[mesh.triangles[triangle]].position, place);
        var second = Vector3.Transform(mesh.corners[mesh.triangles[triangle + 1]].position, place);
        var third = Vector3.Transform(mesh.corners[mesh.triangles[triangle + 2]].position, place);
        float beside = Beside(Seen(first), Seen(second), Seen(third));
        return beside > reach ? Glimpse.Nothing : new(beside, (first.Z + second.Z + third.Z) / 3);
    }

    static Vector2 Seen(Vector3 corner) => new Vector2(corner.X, corner.Y) / corner.Z;

    /// <summary>How far a triangle lies from the line, which is the point 0, 0; 0 if that lies in it.</summary>
    static float Beside(Vector2 a, Vector2 b, Vector2 c)
    {
        float ab = Cross(a, b), bc = Cross(b, c), ca = Cross(c, a);
        if (ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0) return 0;
        return Math.Min(ToEdge(a, b), Math.Min(ToEdge(b, c), ToEdge(c, a)));
    }

    static float Cross(Vector2 one, Vector2 other) => one.X * other.Y - one.Y * other.X;

    static float ToEdge(Vector2 from, Vector2 to)
    {
        var way = to - from;
        float share = way == default ? 0 : Math.Clamp(-Vector2.Dot(from, way) / way.LengthSquared(), 0, 1);
        return (from + share * way).Length();
    }
}
