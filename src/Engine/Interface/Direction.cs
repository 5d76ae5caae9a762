namespace Korvessa.Engine;

/// <summary>Where the focus goes.</summary>
static class Direction
{
    /// <summary>
    /// The control in a direction from another: the near before the far, and straight ahead before aslant. In a column it goes on
    /// from the last to the first, and up from the first to the last; elsewhere it ends at the edge.
    /// </summary>
    internal static Control? Next(Control from, Vector2 direction, List<Control> among)
    {
        var place = from.Place;
        // A list is walked to its end, though what stands below it may be nearer than its next row.
        for (var outer = from.Parent; outer != null; outer = outer.Parent)
        {
            if (outer is not Scroll) continue;
            if (Ahead(from, place, direction, among.Where(control => control.IsIn(outer)), isList: true) is { } next) return next;
            place = new(place.X, outer.Place.Y, place.Width, outer.Place.Height); // its end lies at its edge
        }
        var inSight = among.Where(Interface.IsInSight).ToList();
        if (direction.X == 0) return Ahead(from, place, direction, inSight) ?? OtherEnd(from, direction, among);
        // Sideways one stays in the same part of a page as long as there is anything, and then at its edge.
        for (var outer = from.Parent; outer != null; outer = outer.Parent)
            if (Ahead(from, from.Place, direction, inSight.Where(control => control.IsIn(outer))) is { } next) return next;
        return null;
    }

    /// <summary>Of the part of the page in which there is anything else at all: nobody is led across the page.</summary>
    static Control? OtherEnd(Control from, Vector2 direction, List<Control> among)
    {
        for (var outer = from.Parent; outer != null; outer = outer.Parent)
            if (among.FindAll(control => control.IsIn(outer)) is { Count: > 1 } part)
                return part.Where(control => Gap(from.Place, control.Place) == 0).MinBy(control => control.Place.Centre.Y * direction.Y);
        return null;
    }

    /// <summary>How far two lie apart sideways.</summary>
    static float Gap(Rect one, Rect other) => Math.Max(0, Math.Max(one.X - other.Right, other.X - one.Right));

    /// <param name="isList">Its last row may be short, and is yet the next.</param>
    static Control? Ahead(Control from, Rect at, Vector2 direction, IEnumerable<Control> among, bool isList = false)
    {
        const float MostAslant = 1.5f, NextRow = 200; // what lies farther aside than this, by the way ahead, isn't there
        var start = at.Centre + at.Size / 2 * direction;
        Control? best = null;
        float bestScore = 0;
        foreach (var control in among)
        {
            if (control == from) continue;
            var place = control.Place;
            // What is wide lies straight above and below all that it covers.
            var way = (direction.X == 0 ? place.Centre with { X = Math.Clamp(start.X, place.X, place.Right) } : place.Centre) - start;
            float ahead = Vector2.Dot(way, direction), score = ahead / way.LengthSquared();
            float aside = direction.X != 0 ? Math.Abs(way.Y) : isList ? 0 : Gap(at, place) - NextRow;
            if (aside > MostAslant * ahead) continue;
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
