namespace Korvessa.Engine;

/// <summary>How a control lies across its row or column.</summary>
public enum Align : byte { Fill, Start, Middle, End }

/// <summary>
/// Where a control lies in its <see cref="Pile"/>: distances from the edges, <c>new(right: 40, bottom: 54)</c>.
/// With both of a pair it stretches between them, with none it stands in the middle.
/// </summary>
public readonly struct Anchor(float? left = null, float? top = null, float? right = null, float? bottom = null)
{
    public static readonly Anchor Fill = new(0, 0, 0, 0), Middle = new();

    internal Vector2 Margin => new((left ?? 0) + (right ?? 0), (top ?? 0) + (bottom ?? 0));

    internal Rect Place(Control control, Rect room)
    {
        float freeWidth = room.Width - Margin.X, freeHeight = room.Height - Margin.Y;
        float width = left == null || right == null ? Math.Min(control.Measure(freeWidth).X, freeWidth)
            : control.width ?? Math.Min(freeWidth, control.maxWidth);
        float height = top != null && bottom != null ? control.height ?? freeHeight : control.Measure(width).Y;
        return new(
            room.X + Start(left, right, room.Width, width), room.Y + Start(top, bottom, room.Height, height), width, height);
    }

    static float Start(float? near, float? far, float room, float length) => (near, far) switch
    {
        (not null, null) => near.Value,
        (null, not null) => room - far.Value - length,
        _ => ((near ?? 0) + room - (far ?? 0) - length) / 2, // something smaller stands in the middle
    };
}
