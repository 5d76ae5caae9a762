namespace Korvessa.Engine;

/// <summary>A rectangle of the interface: x to the right, y down.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    /// <summary>A square about its middle.</summary>
    public static Rect Around(Vector2 middle, float size) => new(middle.X - size / 2, middle.Y - size / 2, size, size);

    public float Right => X + Width;
    public float Bottom => Y + Height;
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);
    public Vector2 Size => new(Width, Height);

    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < Right && point.Y < Bottom;

    public Rect Grown(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    public Rect Moved(Vector2 by) => new(X + by.X, Y + by.Y, Width, Height);

    /// <summary>Whether the two have more in common than an edge.</summary>
    public bool Overlaps(Rect other) => Within(other) is { Width: > 0, Height: > 0 };

    public Rect Within(Rect other)
    {
        float x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new(x, y, Math.Max(0, Math.Min(Right, other.Right) - x), Math.Max(0, Math.Min(Bottom, other.Bottom) - y));
    }
}
