/*
 * Describes a box by its two opposite corners, which are neither checked nor sorted: the tests
 * rely on Low not exceeding High on any axis.
 */
namespace Korvessa.Engine;

/// <summary>An upright box along the world's axes.</summary>
public readonly record struct Bounds(Vector3 Low, Vector3 High)
{
    public Vector3 Centre => (Low + High) / 2;
    public Vector3 Size => High - Low;

    public static Bounds Around(Vector3 centre, Vector3 half) => new(centre - half, centre + half);

    /// <summary>Whether both share a point; touching is enough.</summary>
    public bool Touches(Bounds other) =>
        Low.X <= other.High.X && Low.Y <= other.High.Y && Low.Z <= other.High.Z &&
        High.X >= other.Low.X && High.Y >= other.Low.Y && High.Z >= other.Low.Z;

    public bool Contains(Vector3 point) => Touches(new Bounds(point, point));

    /// <summary>
    /// Both corners move, so growing by 1 adds 2 to each side; a negative number shrinks the box.
    /// </summary>
    public Bounds Grown(float by) => new(Low - new Vector3(by), High + new Vector3(by));

    public Bounds With(Bounds other) => new(Vector3.Min(Low, other.Low), Vector3.Max(High, other.High));
}
