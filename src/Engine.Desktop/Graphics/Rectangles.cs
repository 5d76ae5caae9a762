namespace Korvessa.Engine.Desktop;

/// <summary>Lets a shader fill parts of whatever is drawn into now.</summary>
sealed class Rectangles : IDisposable
{
    readonly FreshBuffer<Vector2> buffer = new((0, 2));
    readonly List<Vector2> corners = [];

    /// <param name="size">Of the picture in which the parts were counted, which may be larger or smaller.</param>
    public void Fill(ReadOnlySpan<Area> parts, Vector2 size)
    {
        corners.Clear();
        foreach (var part in parts)
        {
            Vector2 low = new Vector2(part.X, part.Y) / size, high = new Vector2(part.X + part.Width, part.Y + part.Height) / size;
            corners.Add(low);
            corners.Add(new(high.X, low.Y));
            corners.Add(high);
            corners.Add(low);
            corners.Add(high);
            corners.Add(new(low.X, high.Y));
        }
        buffer.Draw(corners.AsSpan());
    }

    public void Dispose() => buffer.Dispose();
}
