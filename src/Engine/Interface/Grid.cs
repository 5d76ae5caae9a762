namespace Korvessa.Engine;

/// <summary>Controls in columns of equal width, filled row by row. Rows are as high as the highest of all, or share a height that is given.</summary>
public sealed class Grid(int columns) : Container
{
    public float gap = 12;

    int Rows => (shown.Count + columns - 1) / columns;

    protected override Vector2 MeasureContent(float room)
    {
        float gaps = gap * (columns - 1) + Padding.Width, cell = float.IsInfinity(room) ? room : (room - gaps) / columns;
        Vector2 largest = default;
        foreach (var child in shown) largest = Vector2.Max(largest, child.Measure(cell));
        float height = Rows * largest.Y + gap * Math.Max(0, Rows - 1) + Padding.Height;
        return new(float.IsInfinity(room) ? largest.X * columns + gaps : room, height);
    }

    protected override void ArrangeContent(Rect place)
    {
        var inner = Padding.Inside(place);
        float width = (inner.Width - gap * (columns - 1)) / columns, height = (inner.Height - gap * (Rows - 1)) / Rows;
        for (int i = 0; i < shown.Count; i++)
            shown[i].Arrange(new(inner.X + i % columns * (width + gap), inner.Y + i / columns * (height + gap), width, height));
    }
}
