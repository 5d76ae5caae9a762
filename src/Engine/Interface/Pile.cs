namespace Korvessa.Engine;

/// <summary>Controls one over the other, the last uppermost, each at its <see cref="Control.at"/>.</summary>
public class Pile : Container
{
    /// <summary>Whether its controls lie about like places on a map, and not in rows: keys then go from each to the nearest.</summary>
    public bool isMap;

    protected override Vector2 MeasureContent(float room)
    {
        Vector2 largest = default;
        foreach (var child in shown)
            largest = Vector2.Max(largest, child.Measure(room - Padding.Width - child.at.Margin.X) + child.at.Margin);
        return largest + new Vector2(Padding.Width, Padding.Height);
    }

    protected override void ArrangeContent(Rect place)
    {
        var inner = Padding.Inside(place);
        foreach (var child in shown) child.Arrange(child.at.Place(child, inner));
    }

    protected override void DrawChildren(Pen pen)
    {
        int highest = pen.highest;
        foreach (var child in shown)
        {
            pen.highest = pen.manner.layer;
            child.Draw(pen);
            pen.manner.layer = pen.highest + 1;
        }
        pen.highest = Math.Max(highest, pen.highest);
    }
}

/// <summary>A pile that can be faded and switched off as a whole. Its fields may be changed at any time.</summary>
public sealed class Group : Pile
{
    public float opacity = 1;

    /// <summary>The group's opacity, asked anew each frame.</summary>
    public Func<float>? presence;

    /// <summary>Whether anything in the group can be pressed.</summary>
    public bool isInteractable = true;

    /// <summary>Whether the pointer stops at the group rather than reaching what lies behind.</summary>
    public bool blocksPointer = true;

    internal override void Enter(Control? parent, Screen screen, List<Control> shown)
    {
        if (presence != null) opacity = presence();
        if (opacity > 0) base.Enter(parent, screen, shown);
    }

    private protected override bool AllowsPressing => isInteractable;

    internal override Control? At(Vector2 point) => blocksPointer ? base.At(point) : null;

    protected override void DrawContent(Pen pen)
    {
        pen.manner.opacity *= opacity;
        base.DrawContent(pen);
    }
}
