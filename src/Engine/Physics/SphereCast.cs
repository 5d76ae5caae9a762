using System.Runtime.Intrinsics;

namespace Korvessa.Engine;

/// <summary>A sphere on its way; without a radius it is a ray.</summary>
readonly struct SphereCast
{
    // Four numbers wide, the last unused: a processor reads these back at once, but stumbles over three.
    public readonly Vector128<float> from, way, inverse;
    public readonly float radius;

    public SphereCast(Ray ray, float radius) : this(ray.Origin, ray.Direction, radius) { }

    public SphereCast(Vector3 from, Vector3 way, float radius)
    {
        this.from = from.AsVector128();
        this.way = way.AsVector128();
        inverse = Inverse(way).AsVector128();
        this.radius = radius;
    }

    public Vector3 From => from.AsVector3();
    public Vector3 Way => way.AsVector3();

    /// <summary>One divided by each part. None becomes so big a number that all but the start is out of reach.</summary>
    public static Vector3 Inverse(Vector3 way) => new(
        way.X == 0 ? 1e30f : 1 / way.X, way.Y == 0 ? 1e30f : 1 / way.Y, way.Z == 0 ? 1e30f : 1 / way.Z);
}
