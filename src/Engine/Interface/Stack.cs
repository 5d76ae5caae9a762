namespace Korvessa.Engine;

/// <summary>Controls side by side. Whoever has a share of <see cref="Control.grow"/> takes the room left over.</summary>
public sealed class Row : Container
{
    readonly List<Portion> portions = [];

    public float gap = 12;

    /// <summary>Whether the row keeps its width beside a long text.</summary>
    public bool isRigid;

    protected internal override bool KeepsWidth => isRigid || base.KeepsWidth;

    protected override Vector2 MeasureContent(float room)
    {
        Divide(room - Padding.Width);
        float width = gap * Math.Max(0, shown.Count - 1), height = 0;
        for (int i = 0; i < shown.Count; i++)
        {
            width += portions[i].length;
            height = Math.Max(height, shown[i].Measure(portions[i].length).Y);
        }
        return new(width + Padding.Width, height + Padding.Height);
    }

    protected override void ArrangeContent(Rect place)
    {
        var inner = Padding.Inside(place);
        Divide(inner.Width);
        float x = inner.X;
        for (int i = 0; i < shown.Count; i++)
        {
            var child = shown[i];
            float width = portions[i].length;
            float height = child.align == Align.Fill && child.height == null ? inner.Height : child.Measure(width).Y;
            // What can't be stretched stands in the middle, as an icon beside a text does.
            float free = inner.Height - height, y = child.align switch { Align.Start => 0, Align.End => free, _ => free / 2 };
            child.Arrange(new(x, inner.Y + y, width, height));
            x += width + gap;
        }
    }

    void Divide(float room)
    {
        portions.Clear();
        foreach (var child in shown)
            portions.Add(new Portion { natural = child.Measure(float.PositiveInfinity).X, grow = child.grow, isRigid = child.KeepsWidth });
        Portion.Divide(portions.AsSpan(), room - gap * Math.Max(0, shown.Count - 1));
    }
}

/// <summary>Controls one below the other. Whoever has a share of <see cref="Control.grow"/> takes the room left over.</summary>
public sealed class Column : Container
{
    readonly List<Portion> portions = [];

    public float gap = 12;

    protected override Vector2 MeasureContent(float room)
    {
        float width = 0, height = gap * Math.Max(0, shown.Count - 1);
        foreach (var child in shown)
        {
            var size = child.Measure(room - Padding.Width);
            width = Math.Max(width, size.X);
            height += size.Y;
        }
        return new(width + Padding.Width, height + Padding.Height);
    }

    protected override void ArrangeContent(Rect place)
    {
        var inner = Padding.Inside(place);
        portions.Clear();
        foreach (var child in shown)
            portions.Add(new Portion
            {
                natural = child.Measure(inner.Width).Y, grow = child.grow, isRigid = child.KeepsHeight, yieldsFirst = child.YieldsFirst,
            });
        Portion.Divide(portions.AsSpan(), inner.Height - gap * Math.Max(0, shown.Count - 1));
        float y = inner.Y;
        for (int i = 0; i < shown.Count; i++)
        {
            var child = shown[i];
            float width = child.align == Align.Fill && child.width == null ? inner.Width : Math.Min(child.Measure(inner.Width).X, inner.Width);
            float free = inner.Width - width, x = child.align switch { Align.Middle => free / 2, Align.End => free, _ => 0 };
            child.Arrange(new(inner.X + x, y, width, portions[i].length));
            y += portions[i].length + gap;
        }
    }
}

/// <summary>What one control in a row or column gets of its length.</summary>
struct Portion
{
    internal float natural, grow, length;
    internal bool isRigid, yieldsFirst;

    /// <summary>
    /// Gives everybody what they need and shares out the rest so that those who grow become equal, as far as
    /// their content allows; where it is too tight, all but the rigid give way, and those of each kind alike.
    /// </summary>
    internal static void Divide(Span<Portion> portions, float room)
    {
        float natural = 0, shares = 0;
        foreach (ref var portion in portions)
        {
            portion.length = portion.natural;
            natural += portion.natural;
            shares += portion.grow;
        }
        if (natural > room) Shorten(portions, Shorten(portions, natural - room, yieldsFirst: true), yieldsFirst: false);
        else if (natural < room && shares > 0 && !float.IsInfinity(room)) Grow(portions, room - natural, shares);
    }

    /// <returns>What is missing still.</returns>
    static float Shorten(Span<Portion> portions, float missing, bool yieldsFirst)
    {
        float soft = 0;
        foreach (ref var portion in portions)
            if (!portion.isRigid && portion.yieldsFirst == yieldsFirst) soft += portion.natural;
        if (soft <= 0 || missing <= 0) return missing;
        foreach (ref var portion in portions)
            if (!portion.isRigid && portion.yieldsFirst == yieldsFirst) portion.length -= portion.natural * Math.Min(1, missing / soft);
        return missing - soft;
    }

    static void Grow(Span<Portion> portions, float free, float shares)
    {
        foreach (ref var portion in portions)
            if (portion.grow > 0) free += portion.natural;
        // Who needs more than an equal share keeps it, and the others share what that leaves.
        for (bool again = true; again;)
        {
            again = false;
            foreach (ref var portion in portions)
            {
                if (portion.grow <= 0 || portion.natural <= free * portion.grow / shares + 0.001f) continue;
                (free, shares) = (free - portion.natural, shares - portion.grow);
                portion.grow = 0;
                again = true;
            }
        }
        foreach (ref var portion in portions)
            if (portion.grow > 0) portion.length = free * portion.grow / shares;
    }
}
