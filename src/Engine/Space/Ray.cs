namespace Korvessa.Engine;

/// <summary>A point and a direction of length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public static Ray Towards(Vector3 from, Vector3 to) => new(from, Exact.Unit(to - from));

    public Vector3 At(float distance) => Origin + Direction * distance;
}
