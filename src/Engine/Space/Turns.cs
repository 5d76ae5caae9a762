namespace Korvessa.Engine;

/// <summary>Rotations in the game's left-handed axes, in degrees.</summary>
public static class Turns
{
    public static Quaternion AboutX(float degrees) => About(Vector3.UnitX, degrees);
    public static Quaternion AboutY(float degrees) => About(Vector3.UnitY, degrees);
    public static Quaternion AboutZ(float degrees) => About(Vector3.UnitZ, degrees);

    public static Quaternion About(Vector3 axis, float degrees) =>
        Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees));

    /// <summary>The rotation whose forward points along <paramref name="way"/>, with its head up.</summary>
    public static Quaternion Looking(Vector3 way)
    {
        float flat = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        if (flat == 0 && way.Y == 0) return Quaternion.Identity;
        float yaw = MathF.Atan2(way.X, way.Z), pitch = -MathF.Atan2(way.Y, flat);
        return Quaternion.CreateFromYawPitchRoll(yaw, pitch, 0);
    }

    /// <summary>The shortest way from one direction to another, -180 to 180.</summary>
    public static float Between(float fromDegrees, float toDegrees)
    {
        float turn = (toDegrees - fromDegrees) % 360;
        return turn > 180 ? turn - 360 : turn < -180 ? turn + 360 : turn;
    }
}
