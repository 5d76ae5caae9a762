namespace Korvessa.Engine;

/// <summary>A point and a direction of length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public static Ray Towards(Vector3 from, Vector3 to) => new(from, Exact.Unit(to - from));

    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Whether the plane lies ahead, and how far. One that the ray starts on or runs along is never met.</summary>
    public bool Meets(Plane plane, out float distance)
    {
        float speed = Exact.Dot(plane.Normal, Direction);
        distance = speed == 0 ? 0 : -(Exact.Dot(plane.Normal, Origin) + plane.D) / speed;
        return distance > 0;
    }
}
