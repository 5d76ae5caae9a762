namespace Korvessa;

/// <summary>The flag on a place that the warband has won, or on the one that comes next.</summary>
sealed class MapMarker(int id, MapSpot spot, bool isNext, double delay)
{
    const float DropSeconds = 0.5f, DropHeight = 240;

    /// <summary>Only the ring around its foot is ever seen.</summary>
    internal static readonly ButtonStyle Style = Look.Invisible with { Height = 0, Padding = default, RingRadius = 9, RingGap = 1, Cue = "card" };

    /// <summary>Lies around its foot.</summary>
    internal static readonly Rect Ring = new(-15, -9, 30, 18);

    // The feet of the two flags stand at 10, 28 and at 16, 50 of their pictures.
    readonly Rect shape = isNext ? new(16, 50, 48, 56) : new(10, 28, 32, 32);
    double shownSince = double.NaN;

    internal int Id => id;
    internal MapSpot Spot => spot;
    internal bool IsNext => isNext;

    /// <summary>Of the flag above its foot.</summary>
    internal float Height => isNext ? 48 : 24;

    /// <summary>What of the flag stands out beyond the ring.</summary>
    internal Edges Flag => new(shape.X + Ring.X, shape.Y + Ring.Y, shape.Width - shape.X - Ring.Right, shape.Height - shape.Y - Ring.Bottom);

    /// <summary>What is pressed or has the focus.</summary>
    internal Button Button { get; set; } = null!;

    internal void Draw(Pen pen, Interface ui, Vector2 foot, double now, bool isSelected)
    {
        if (double.IsNaN(shownSince)) shownSince = now;
        float share = double.IsNegativeInfinity(delay) ? 1 : Math.Clamp((float)(now - shownSince - delay) / DropSeconds, 0, 1);
        if (share <= 0) return;
        float left = 1 - Easing.OutCubic(share), size = 1 + 2 * left;
        if (isSelected) pen.Surface(SurfaceStyle.Ring(radius: 9, gap: 1, glow: 6), Ring.Moved(foot));
        if (ui.Picture(isNext ? "city,flag_next" : "city,flag_won") is not { } flag) return;
        var at = new Rect(foot.X - shape.X * size, foot.Y - left * DropHeight - shape.Y * size, shape.Width * size, shape.Height * size);
        pen.Picture(flag, at, Color.White.Faded(Math.Min(1, 2 * share)));
    }
}
