namespace Korvessa.Engine;

/// <summary>
/// Makes a control for each thing of a list, and keeps it as long as the thing is there. They stand in the
/// repetition's row, column or grid as if they were written there one by one.
/// </summary>
public sealed class Repeat<T>(Func<IEnumerable<T>> things, Func<T, Control> make) : Control
{
    List<(T thing, Control? control)> made = [], before = [];

    internal override void Enter(Control? parent, Screen screen, List<Control> shown)
    {
        if (visible?.Invoke() == false) return;
        (made, before) = (before, made);
        made.Clear();
        var now = things();
        // Walking a list by number costs no memory, and most screens repeat lists.
        if (now is IReadOnlyList<T> list)
            for (int i = 0; i < list.Count; i++) Keep(list[i]);
        else
            foreach (var thing in now) Keep(thing);
        before.Clear();
        foreach (var (_, control) in made) control!.Join(parent, screen, shown);
    }

    void Keep(T thing)
    {
        int next = made.Count;
        for (int i = 0; i < before.Count; i++, next++)
        {
            // Mostly it stands where it stood. Equal things that come twice need a control each.
            int at = next % before.Count;
            if (before[at].control is not { } control || !EqualityComparer<T>.Default.Equals(before[at].thing, thing)) continue;
            made.Add((thing, control));
            before[at] = default;
            return;
        }
        made.Add((thing, make(thing)));
    }

    protected override Vector2 MeasureContent(float room) => default;
    protected override void DrawContent(Pen pen) { }
}
