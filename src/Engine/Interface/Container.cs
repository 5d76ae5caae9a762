using System.Collections;

namespace Korvessa.Engine;

/// <summary>
/// A control that holds others. It is written as a list of them, <c>new Row { one, other }</c>; what has settings
/// too names the list: <c>new Row { gap = 8, children = { one, other } }</c>.
/// </summary>
public abstract class Container : Control, IEnumerable<Control>
{
    public readonly List<Control> children = [];

    /// <summary>The visible ones, with those of each repetition in its place.</summary>
    protected internal readonly List<Control> shown = [];

    /// <summary>What they lie on.</summary>
    public PanelStyle? ground;

    /// <summary>Whether a press on it, or on anything that it holds, is meant for the scene behind.</summary>
    public Func<bool>? letsPressThrough;

    /// <summary>Room inside the edges, where it is not as the ground has it.</summary>
    public Edges? padding;

    internal override IReadOnlyList<Control> Inside => shown;

    protected Edges Padding => padding ?? ground?.Padding ?? default;

    public void Add(Control child) => children.Add(child);

    IEnumerator<Control> IEnumerable<Control>.GetEnumerator() => children.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => children.GetEnumerator();

    protected override void Refresh()
    {
        shown.Clear();
        foreach (var child in children) child.Join(this, Screen, shown);
    }

    protected override void DrawContent(Pen pen)
    {
        if (ground != null) pen.Lay(ground.Coat, Place);
        DrawChildren(pen);
    }

    protected virtual void DrawChildren(Pen pen)
    {
        foreach (var child in shown) child.Draw(pen);
    }

    internal override Control? At(Vector2 point)
    {
        for (int i = shown.Count - 1; i >= 0; i--)
            if (shown[i].At(point) is { } found) return found;
        return ground is { IsSolid: true } && Place.Contains(point) ? this : null;
    }
}
