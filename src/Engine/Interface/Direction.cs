namespace Korvessa.Engine;

/// <summary>Which control lies in a direction from another.</summary>
static class Direction
{
    /// <summary>
    /// The near before the far, and straight ahead before aslant. Past the last it goes on at the first, and
    /// up from the first at the last.
    /// </summary>
    internal static Control? Next(Control from, Vector2 direction, List<Control> among)
    {
        var start = from.Place.Centre + from.Place.Size / 2 * direction;
        Control? best = null;
        float bestScore = 0;
        foreach (var control in among)
        {
            if (control == from) continue;
            var way = control.Place.Centre - start;
            float ahead = Vector2.Dot(way, direction), score = ahead / way.LengthSquared();
            if (ahead > 0 && score > bestScore) (best, bestScore) = (control, score);
        }
        return best ?? (direction.Y < 0 ? among.LastOrDefault() : among.FirstOrDefault());
    }
}
