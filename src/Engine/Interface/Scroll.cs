namespace Korvessa.Engine;

/// <summary>Shows as much of one control, mostly a long column, as there is room for.</summary>
public sealed class Scroll : Container
{
    const float BarWidth = 4, GlideSeconds = 0.15f;

    float offset, length;
    int readPage;
    Glide glide;

    /// <summary>The most height that the list takes where its place in the layout doesn't decide.</summary>
    public float maxHeight = float.PositiveInfinity;

    /// <summary>Which of several pages it shows now, by any number. Each is read from its top.</summary>
    public Func<int>? page;

    /// <summary>How far below its place the content is still seen while it moves there.</summary>
    internal float Behind => offset - glide.Towards(new(offset), GlideSeconds, Ui.World.clock.RealTime).X;

    // What is lost to whole pixels is no reason to scroll.
    float Furthest => length - Place.Height is > 1 and var more ? more : 0;

    protected internal override bool KeepsHeight => false;

    protected override Vector2 MeasureContent(float room) => Vector2.Min(Whole(room), new(float.PositiveInfinity, maxHeight));

    Vector2 Whole(float room) => shown.Count == 0 ? default : shown[0].Measure(room);

    protected override void ArrangeContent(Rect place)
    {
        length = Whole(place.Width).Y;
        if (page?.Invoke() is { } now && now != readPage) (readPage, offset, glide) = (now, 0, default);
        offset = Math.Clamp(offset, 0, Furthest);
        if (shown.Count > 0) shown[0].Arrange(new(place.X, place.Y - offset, place.Width, Math.Max(length, place.Height)));
    }

    protected override void DrawChildren(Pen pen)
    {
        // Only above and below: shadows may leave at the sides.
        var clip = new Rect(0, Place.Y, Ui.Size.X, Place.Height);
        pen.manner.clip = pen.manner.clip.Width > 0 ? clip.Within(pen.manner.clip) : clip;
        pen.manner.shift.Y += Behind;
        base.DrawChildren(pen);
    }

    protected override void DrawContent(Pen pen)
    {
        var before = pen.manner;
        base.DrawContent(pen);
        pen.manner = before;
        if (Furthest <= 0) return;
        float part = Place.Height / length, barLength = Math.Max(24, Place.Height * part);
        pen.Surface(SurfaceStyle.Flat(pen.Soft.Faded(0.6f), BarWidth / 2),
            new(Place.Right + 4, Place.Y + (Place.Height - barLength) * offset / Furthest, BarWidth, barLength));
    }

    internal override Control? At(Vector2 point) => Place.Contains(point) ? base.At(point) ?? this : null;

    protected internal override bool ScrollBy(float units)
    {
        float before = offset;
        offset = Math.Clamp(offset + units, 0, Furthest);
        return offset != before;
    }

    /// <summary>Moves as little as needed to show a place.</summary>
    internal void Reveal(Rect place)
    {
        const float Air = 8;
        if (place.Y - Air < Place.Y) ScrollBy(place.Y - Air - Place.Y);
        else if (place.Bottom + Air > Place.Bottom) ScrollBy(place.Bottom + Air - Place.Bottom);
    }
}
