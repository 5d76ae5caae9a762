namespace Korvessa.Engine;

/// <summary>
/// Controls that leave softly. They are drawn as they looked last, for what they showed may be gone, and nobody can be
/// asked any more.
/// </summary>
sealed class Departures(Interface ui)
{
    sealed class Departure(Control control, Entrance exit)
    {
        internal readonly Control control = control;
        internal readonly Entrance exit = exit;
        internal readonly List<InterfaceItem> items = [];
        internal int seenIn;
        internal double since = double.PositiveInfinity;

        internal bool IsLeaving => since < double.PositiveInfinity;

        internal float Share(double now) => (float)Math.Clamp((now - since) / exit.Seconds, 0, 1);
    }

    readonly List<Departure> all = [];

    internal void Remember(Control control, Entrance exit, ReadOnlySpan<InterfaceItem> drawn)
    {
        var departure = Of(control);
        if (departure == null) all.Add(departure = new Departure(control, exit));
        (departure.seenIn, departure.since) = (ui.look, double.PositiveInfinity);
        departure.items.Clear();
        departure.items.AddRange(drawn);
    }

    Departure? Of(Control control)
    {
        foreach (var departure in all)
            if (departure.control == control) return departure;
        return null;
    }

    /// <summary>How much of a leaving control can still be seen: if it is shown again, it comes back from there.</summary>
    internal float Rest(Control control) => Of(control) is { IsLeaving: true } leaving ? 1 - leaving.Share(ui.World.clock.RealTime) : 0;

    internal void Draw(List<InterfaceItem> items, double now)
    {
        if (all.Count == 0) return;
        foreach (var departure in all)
            if (departure.seenIn < ui.look && !departure.IsLeaving) departure.since = now;
        all.RemoveAll(departure => departure.IsLeaving && (departure.Share(now) >= 1 || LeavesWithOthers(departure)));
        foreach (var departure in all)
            if (departure.IsLeaving)
                foreach (var item in departure.items) items.Add(departure.exit.Leave(item, departure.Share(now)));
    }

    bool LeavesWithOthers(Departure departure) =>
        all.Exists(other => other != departure && other.IsLeaving && departure.control.IsIn(other.control));
}
