namespace Korvessa.Content;

/// <summary>Short names for where a part goes, known everywhere in the workshops. Of two joined by * the second acts last.</summary>
static class Places
{
    /// <summary>The right side and the left side.</summary>
    public static readonly int[] Sides = [1, -1];

    public static Matrix4x4 At(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);
    public static Matrix4x4 At(Vector3 place) => Matrix4x4.CreateTranslation(place);
    public static Matrix4x4 TurnX(float degrees) => Matrix4x4.CreateRotationX(float.DegreesToRadians(degrees));
    public static Matrix4x4 TurnY(float degrees) => Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees));
    public static Matrix4x4 TurnZ(float degrees) => Matrix4x4.CreateRotationZ(float.DegreesToRadians(degrees));
    public static Matrix4x4 Grown(float by) => Matrix4x4.CreateScale(by);
    public static Matrix4x4 Grown(float x, float y, float z) => Matrix4x4.CreateScale(x, y, z);

    /// <summary>For what stands on its foot, such as a turned shape: it begins at one place and points to another.</summary>
    public static Matrix4x4 From(Vector3 from, Vector3 to)
    {
        var y = Vector3.Normalize(to - from);
        var x = Vector3.Normalize(Vector3.Cross(y, Math.Abs(y.Z) > 0.95f ? Vector3.UnitX : Vector3.UnitZ));
        return Axes(x, y, Vector3.Cross(x, y), from);
    }

    /// <summary>For what has its middle at its origin, such as a box: it reaches along y from one place to another, its z upwards if it lies.</summary>
    public static Matrix4x4 Between(Vector3 from, Vector3 to)
    {
        var y = Vector3.Normalize(to - from);
        var deep = Math.Abs(y.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY;
        var z = Vector3.Normalize(deep - y * Vector3.Dot(deep, y));
        return Axes(Vector3.Cross(y, z), y, z, (from + to) / 2);
    }

    public static Matrix4x4 Axes(Vector3 x, Vector3 y, Vector3 z, Vector3 at) =>
        new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, at.X, at.Y, at.Z, 1);
}
