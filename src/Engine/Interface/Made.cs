namespace Korvessa.Engine;

/// <summary>The controls that were made for the things of a list. Each is kept as long as its thing is asked for.</summary>
sealed class Made<T>(Func<T, Control> make)
{
    List<(T thing, Control? control)> now = [], before = [];

    internal int Count => now.Count;

    internal (T thing, Control control) this[int index] => (now[index].thing, now[index].control!);

    /// <summary>Begins anew: whatever isn't asked for until the next time is forgotten then.</summary>
    internal void Begin()
    {
        (now, before) = (before, now);
        now.Clear();
    }

    internal Control For(T thing)
    {
        int next = now.Count;
        for (int i = 0; i < before.Count; i++, next++)
        {
            // Mostly it stands where it stood. Equal things that come twice need a control each.
            int at = next % before.Count;
            if (before[at].control is not { } control || !EqualityComparer<T>.Default.Equals(before[at].thing, thing)) continue;
            before[at] = default;
            return Keep(thing, control);
        }
        return Keep(thing, make(thing));
    }

    Control Keep(T thing, Control control)
    {
        now.Add((thing, control));
        return control;
    }
}
