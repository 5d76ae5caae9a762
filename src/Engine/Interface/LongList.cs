namespace Korvessa.Engine;

/// <summary>
/// Hundreds of things in a <see cref="Scroll"/>, of which only those in sight are made, asked and drawn. Therefore all
/// are of one height.
/// </summary>
public sealed class LongList<T>(Func<IReadOnlyList<T>> things, Func<T, Control> make) : Container
{
    readonly Made<T> made = new(make);
    readonly List<int> listed = []; // the number of each that was made
    IReadOnlyList<T> now = [];
    int awaited = -1;

    public int columns = 1;
    public float rowHeight = 52, gap = 8;

    float Step => rowHeight + gap;

    /// <summary>Gives the focus to the thing with this number or, past the end, to the last one, even if it is scrolled out of sight.</summary>
    public void FocusAt(int number) => awaited = number;

    protected override void Refresh()
    {
        shown.Clear(); // until there is a place, and with it what can be seen
        now = things();
    }

    protected override Vector2 MeasureContent(float room)
    {
        int rows = (now.Count + columns - 1) / columns;
        return new(float.IsInfinity(room) ? 200 : room, Math.Max(0, rows * Step - gap) + Padding.Height);
    }

    protected override void ArrangeContent(Rect place)
    {
        var inner = Padding.Inside(place);
        ListNeeded(inner);
        made.Begin();
        foreach (int index in listed)
        {
            int before = shown.Count;
            made.For(now[index]).Join(this, Screen, shown);
            if (shown.Count > before) shown[^1].Arrange(PlaceOf(index, inner));
            if (index != awaited) continue;
            awaited = -1;
            if (shown[^1].TakesFocus) Ui.Focus(shown[^1]);
        }
    }

    Rect PlaceOf(int index, Rect inner)
    {
        float width = (inner.Width - gap * (columns - 1)) / columns;
        return new(inner.X + index % columns * (width + gap), inner.Y + index / columns * Step, width, rowHeight);
    }

    void ListNeeded(Rect inner)
    {
        int focused = Focused();
        listed.Clear();
        if (now.Count == 0) return;
        // The first and the last can always be reached, for behind one follows the other.
        Need(0, 0);
        Need(now.Count - 1, now.Count - 1);
        if (focused >= 0) Need(focused - columns, focused + columns);
        if (awaited >= 0) Need(awaited = Math.Min(awaited, now.Count - 1), awaited);
        var sight = Sight;
        NeedRows(sight.Y - inner.Y, sight.Bottom - inner.Y);
        float behind = Around?.Behind ?? 0; // on its way, it shows others than where it will stand
        if (behind != 0) NeedRows(sight.Y - behind - inner.Y, sight.Bottom - behind - inner.Y);
        listed.Sort();
        int kept = 0;
        for (int i = 0; i < listed.Count; i++)
            if (kept == 0 || listed[i] != listed[kept - 1]) listed[kept++] = listed[i];
        listed.RemoveRange(kept, listed.Count - kept);
    }

    // With one row more on both sides, for the focus to go on to.
    void NeedRows(float top, float bottom) =>
        Need(((int)MathF.Floor(top / Step) - 1) * columns, ((int)MathF.Floor(bottom / Step) + 2) * columns - 1);

    void Need(int first, int last)
    {
        for (int i = Math.Max(0, first); i <= Math.Min(last, now.Count - 1); i++) listed.Add(i);
    }

    /// <summary>The one with the focus stays though it is scrolled away, and so do its neighbours, or the next step would go elsewhere.</summary>
    int Focused()
    {
        for (int i = 0; i < made.Count; i++)
            if (Screen.focused is { } control && control.IsIn(made[i].control)) return NumberOf(made[i].thing, listed[i]);
        return -1;
    }

    int NumberOf(T thing, int before)
    {
        var same = EqualityComparer<T>.Default;
        if (before < now.Count && same.Equals(now[before], thing)) return before;
        for (int i = 0; i < now.Count; i++)
            if (same.Equals(now[i], thing)) return i;
        return -1;
    }

    Scroll? Around
    {
        get
        {
            var outer = Parent;
            while (outer is not (null or Scroll)) outer = outer.Parent;
            return (Scroll?)outer;
        }
    }

    Rect Sight => Around?.Place ?? new(0, 0, Ui.Size.X, Ui.Size.Y);

    protected override void DrawChildren(Pen pen)
    {
        var sight = Sight.Moved(new(0, -(Around?.Behind ?? 0))).Grown(gap);
        foreach (var child in shown)
            if (child.Place.Bottom > sight.Y && child.Place.Y < sight.Bottom) child.Draw(pen);
    }
}
