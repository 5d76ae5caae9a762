namespace Korvessa.Content;

/// <summary>Short names for where a part goes; the last one named acts last.</summary>
static class Places
{
    /// <summary>The right side and the left side.</summary>
    public static readonly int[] Sides = [1, -1];

    public static Matrix4x4 At(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);
    public static Matrix4x4 TurnX(float degrees) => Matrix4x4.CreateRotationX(float.DegreesToRadians(degrees));
    public static Matrix4x4 TurnY(float degrees) => Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees));
    public static Matrix4x4 TurnZ(float degrees) => Matrix4x4.CreateRotationZ(float.DegreesToRadians(degrees));
    public static Matrix4x4 Grown(float by) => Matrix4x4.CreateScale(by);

    /// <summary>The bone of the same name on the given side.</summary>
    public static Bone On(this Bone right, int side) => side > 0 ? right : right + (Bone.ArmL - Bone.ArmR);

    /// <summary>Turns what stands upright so that it points from one place to another.</summary>
    public static Matrix4x4 From(Vector3 from, Vector3 to)
    {
        var y = Vector3.Normalize(to - from);
        var x = Vector3.Normalize(Vector3.Cross(y, Math.Abs(y.Z) > 0.95f ? Vector3.UnitX : Vector3.UnitZ));
        var z = Vector3.Cross(x, y);
        return new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, from.X, from.Y, from.Z, 1);
    }
}
