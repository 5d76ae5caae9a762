namespace Korvessa;

/// <summary>Where the ring of choices opens, so that it hides nobody whom the player may want to point at.</summary>
public static class RingPlace
{
    const float Narrowest = 118, Widest = 190, Step = 12;

    /// <summary>As close to the warrior as it can be without covering what has to be seen.</summary>
    /// <param name="directions">In which the buttons lie, with length 1.</param>
    /// <param name="inTheWay">The foes within reach and the like, in the interface's units.</param>
    /// <param name="farther">Who should stay in sight too, if there is a way.</param>
    /// <param name="clearance">How far the middle of a button has to stay away from them.</param>
    public static float Radius(
        Vector2 middle, IReadOnlyList<Vector2> directions, IReadOnlyList<Vector2> inTheWay, IReadOnlyList<Vector2> farther, float clearance)
    {
        float? fair = null;
        float most = 0, best = Narrowest; // where there is too little room everywhere
        for (float radius = Narrowest; radius <= Widest; radius += Step)
        {
            float room = Room(radius, inTheWay);
            if (room < clearance)
            {
                if (room > most) (most, best) = (room, radius);
            }
            else if (Room(radius, farther) >= clearance) return radius;
            else fair ??= radius;
        }
        return fair ?? best;

        float Room(float radius, IReadOnlyList<Vector2> things)
        {
            float least = float.PositiveInfinity;
            foreach (var way in directions)
                foreach (var thing in things) least = Math.Min(least, Vector2.Distance(middle + radius * way, thing));
            return least;
        }
    }

    /// <summary>Moves the middle so far that all of the ring lies in the free part of the screen.</summary>
    public static Vector2 Inside(Rect area, Vector2 middle, float reach) => new(
        Between(middle.X, area.X + reach, area.Right - reach), Between(middle.Y, area.Y + reach, area.Bottom - reach));

    static float Between(float value, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(value, least, most);
}
