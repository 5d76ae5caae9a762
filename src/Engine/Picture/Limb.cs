namespace Korvessa.Engine;

/// <summary>A part of a figure, or of what it holds, as plain as a sausage: enough to know what it hides.</summary>
public readonly record struct Limb(Vector3 From, Vector3 To, float Radius)
{
    /// <summary>How much of a picture it takes, seen from aside.</summary>
    public float Area => 2 * Radius * (Vector3.Distance(From, To) + Radius);

    public Vector3 Middle => (From + To) / 2;

    /// <summary>Each bone's part of a figure, where it is now.</summary>
    public static IEnumerable<Limb> Of(FigureView view)
    {
        if (view.figure?.far.BoxesByBone() is not { } boxes) yield break;
        for (int bone = 0; bone < boxes.Length; bone++)
            if (boxes[bone] is var (low, high) && low.X <= high.X) yield return Within(low, high, view.PlaceOf((Bone)bone));
    }

    static Limb Within(Vector3 low, Vector3 high, in Matrix4x4 place)
    {
        Vector3 half = (high - low) / 2, middle = (low + high) / 2;
        var longest = half.X >= half.Y && half.X >= half.Z ? Vector3.UnitX : half.Y >= half.Z ? Vector3.UnitY : Vector3.UnitZ;
        float length = Vector3.Dot(half, longest), radius = (half.X + half.Y + half.Z - length) / 2;
        var way = Vector3.TransformNormal(longest, place);
        float scale = way.Length();
        way *= Math.Max(0, length - radius);
        middle = Vector3.Transform(middle, place);
        return new(middle - way, middle + way, radius * scale);
    }

    /// <summary>Whether it hides a point from whoever looks at it from there.</summary>
    /// <param name="toEye">The direction from the point to his eye, 1 long.</param>
    public bool Hides(Vector3 point, Vector3 toEye)
    {
        Vector3 bone = To - From, off = point - From;
        float along = Vector3.Dot(toEye, bone), length = bone.LengthSquared(), ahead = Vector3.Dot(toEye, off), beside = Vector3.Dot(bone, off);
        float slant = length - along * along;
        float share = slant > 1e-6f ? Math.Clamp((beside - ahead * along) / slant, 0, 1) : 0;
        float way = share * along - ahead;
        return way > 0 && (off + way * toEye - share * bone).LengthSquared() < Radius * Radius;
    }
}
