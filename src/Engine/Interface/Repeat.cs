namespace Korvessa.Engine;

/// <summary>
/// Makes a control for each thing of a list, and keeps it as long as the thing is there. They stand in the
/// repetition's row, column or grid as if they were written there one by one. For hundreds there is <see cref="LongList{T}"/>.
/// </summary>
public sealed class Repeat<T>(Func<IEnumerable<T>> things, Func<T, Control> make) : Control
{
    readonly Made<T> made = new(make);

    internal override void Enter(Control? parent, Screen screen, List<Control> shown)
    {
        if (visible?.Invoke() == false) return;
        made.Begin();
        var now = things();
        // Walking a list by number costs no memory, and most screens repeat lists.
        if (now is IReadOnlyList<T> list)
            for (int i = 0; i < list.Count; i++) made.For(list[i]);
        else
            foreach (var thing in now) made.For(thing);
        for (int i = 0; i < made.Count; i++) made[i].control.Join(parent, screen, shown);
    }

    protected override Vector2 MeasureContent(float room) => default;
    protected override void DrawContent(Pen pen) { }
}
