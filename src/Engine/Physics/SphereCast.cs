namespace Korvessa.Engine;

/// <summary>A sphere on its way; without a radius it is a ray.</summary>
readonly struct SphereCast(Ray ray, float radius)
{
    public readonly Ray ray = ray;
    public readonly Vector3 inverse = Inverse(ray.Direction);
    public readonly float radius = radius;

    /// <summary>One divided by each part. None becomes so big a number that all but the start is out of reach.</summary>
    public static Vector3 Inverse(Vector3 way) => new(
        way.X == 0 ? 1e30f : 1 / way.X, way.Y == 0 ? 1e30f : 1 / way.Y, way.Z == 0 ? 1e30f : 1 / way.Z);
}
