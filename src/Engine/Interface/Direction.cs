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
        if (from.Parent is Pile { isMap: true } map)
        {
            bool LiesOnIt(Control control) => control.Parent == map || map.Place.Contains(control.Place.Centre);
            if (Nearest(from.Place.Centre, direction, among.Where(LiesOnIt)) is { } neighbour) return neighbour;
            among = among.FindAll(control => !LiesOnIt(control));
        }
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
        // Beyond that only what lies steeply above or below is left.
        return inSight.Where(control => direction.X > 0 ? control.Place.X >= from.Place.Right : control.Place.Right <= from.Place.X)
            .MinBy(control => Vector2.DistanceSquared(control.Place.Centre, from.Place.Centre));
    }

    /// <summary>
    /// Of what lies about like places on a map, the nearest in a quarter of all directions. Counted along both axes each such step
    /// comes closer to whatever lies in that quarter, so that one comes from every place to every other.
    /// </summary>
    static Control? Nearest(Vector2 from, Vector2 direction, IEnumerable<Control> among)
    {
        return among.Where(control => IsInQuarter(control.Place.Centre - from)).MinBy(control => Steps(control.Place.Centre - from));

        bool IsInQuarter(Vector2 way) => Vector2.Dot(way, direction) is > 0 and var ahead && 2 * ahead >= Steps(way);

        static float Steps(Vector2 way) => Math.Abs(way.X) + Math.Abs(way.Y);
    }

    /// <summary>The control at the other end of a column, where the focus goes on. It is sought in the same part of the page only.</summary>
    static Control? OtherEnd(Control from, Vector2 direction, List<Control> among)
    {
        for (var outer = from.Parent; outer != null; outer = outer.Parent)
            if (among.FindAll(control => control.IsIn(outer)) is { Count: > 1 } part)
                return part.Where(control => Gap(from.Place, control.Place) == 0).MinBy(control => control.Place.Centre.Y * direction.Y);
        return null;
    }

    /// <summary>How far two places lie apart sideways.</summary>
    static float Gap(Rect one, Rect other) => Math.Max(0, Math.Max(one.X - other.Right, other.X - one.Right));

    /// <param name="isList">Its last row may be short, and is yet the next.</param>
    static Control? Ahead(Control from, Rect at, Vector2 direction, IEnumerable<Control> among, bool isList = false)
    {
        bool isUpright = direction.X == 0;
        Control? best = null;
        float shortest = float.PositiveInfinity;
        foreach (var control in among)
        {
            if (control == from || isUpright && !isList && IsAcross(at, control.Place)) continue;
            float length = isUpright ? Upright(at, control.Place, direction.Y) : Sideways(at, control.Place, direction.X);
            if (length < shortest) (best, shortest) = (control, length);
        }
        return best;
    }

    /// <summary>What lies steeply above or below isn't beside it.</summary>
    static float Sideways(Rect from, Rect to, float direction)
    {
        const float Steepest = 1.5f;
        var way = to.Centre - from.Centre - new Vector2(from.Width / 2 * direction, 0);
        float ahead = way.X * direction;
        return ahead > 0 && Math.Abs(way.Y) <= Steepest * ahead ? way.LengthSquared() / ahead : float.PositiveInfinity;
    }

    /// <summary>The next row comes first, unless there is something straight ahead soon after. What is wide lies straight above all that it covers.</summary>
    static float Upright(Rect from, Rect to, float direction)
    {
        const float Beside = 100, Aside = 0.2f, Off = 0.1f;
        if ((to.Centre.Y - from.Centre.Y) * direction - from.Height / 2 <= 0) return float.PositiveInfinity;
        float rows = Math.Max(0, direction > 0 ? to.Y - from.Bottom : from.Y - to.Bottom), gap = Gap(from, to);
        float off = Math.Abs(from.Centre.X - Math.Clamp(from.Centre.X, to.X, to.Right));
        return rows + Off * off + (gap > 0 ? Beside + Aside * gap : 0);
    }

    /// <summary>Whether a control lies in another part of the page rather than above or below.</summary>
    static bool IsAcross(Rect from, Rect to) => Gap(from, to) > 200 + Math.Abs(to.Centre.Y - from.Centre.Y);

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
