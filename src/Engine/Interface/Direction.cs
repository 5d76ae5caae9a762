namespace Korvessa.Engine;

/// <summary>Where the focus goes.</summary>
static class Direction
{
    /// <summary>
    /// The control in a direction from another: the near before the far, and straight ahead before aslant. Down from the last
    /// it goes on at the first, and up from the first at the last.
    /// </summary>
    internal static Control? Next(Control from, Vector2 direction, List<Control> among)
    {
        // A list is walked to its end, though what stands below it may be nearer than its next row.
        for (var outer = from.Parent; outer != null; outer = outer.Parent)
            if (outer is Scroll && Ahead(from, direction, among.Where(control => control.IsIn(outer))) is { } next) return next;
        var inSight = among.Where(Interface.IsInSight).ToList();
        if (direction.X == 0) return Ahead(from, direction, inSight) ?? (direction.Y < 0 ? among.LastOrDefault() : among.FirstOrDefault());
        // Sideways one stays in the same part of a page as long as there is anything, and then at its edge.
        for (var outer = from.Parent; outer != null; outer = outer.Parent)
            if (Ahead(from, direction, inSight.Where(control => control.IsIn(outer))) is { } next) return next;
        return null;
    }

    static Control? Ahead(Control from, Vector2 direction, IEnumerable<Control> among)
    {
        const float MostAslant = 1.5f; // what lies farther up or down than this, by the way aside, isn't beside it
        var start = from.Place.Centre + from.Place.Size / 2 * direction;
        Control? best = null;
        float bestScore = 0;
        foreach (var control in among)
        {
            if (control == from) continue;
            var place = control.Place;
            // What is wide lies straight above and below all that it covers.
            var way = (direction.X == 0 ? place.Centre with { X = Math.Clamp(start.X, place.X, place.Right) } : place.Centre) - start;
            float ahead = Vector2.Dot(way, direction), score = ahead / way.LengthSquared();
            if (direction.X != 0 && Math.Abs(way.Y) > MostAslant * ahead) continue;
            if (ahead > 0 && score > bestScore) (best, bestScore) = (control, score);
        }
        return best;
    }

    /// <summary>
    /// Who gets the focus of a control that has gone: the nearest in the smallest group around it that is still there. So
    /// when a row is deleted, it is the one that moves up.
    /// </summary>
    internal static Control? Heir(Control? gone, List<Control> among)
    {
        if (gone == null) return null;
        var place = gone.PlaceInParent + gone.Place.Size / 2;
        for (var outer = gone.Parent; outer != null; place += outer.PlaceInParent, outer = outer.Parent)
        {
            if (!outer.IsShown) continue;
            var left = among.Where(control => control.IsIn(outer)).ToList();
            var was = place + new Vector2(outer.Place.X, outer.Place.Y);
            if (left.Count > 0) return left.Find(IsFirst) ?? left.MinBy(control => Vector2.DistanceSquared(control.Place.Centre, was));
        }
        return null;
    }

    internal static bool IsFirst(Control control) => control is Pressable { isFirst: true };
}
