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
    public static float Radius(Vector2 middle, IReadOnlyList<Vector2> directions, IReadOnlyList<Vector2> inTheWay, IReadOnlyList<Vector2> farther, float clearance)
    {
        float? fair = null;
        for (float radius = Narrowest; radius <= Widest; radius += Step)
        {
            if (!IsFree(radius, inTheWay)) continue;
            if (IsFree(radius, farther)) return radius;
            fair ??= radius;
        }
        return fair ?? Widest;

        bool IsFree(float radius, IReadOnlyList<Vector2> things)
        {
            foreach (var way in directions)
                foreach (var thing in things)
                    if (Vector2.Distance(middle + radius * way, thing) < clearance) return false;
            return true;
        }
    }

    /// <summary>Moves the middle so far that all of the ring lies in the free part of the screen.</summary>
    public static Vector2 Inside(Rect area, Vector2 middle, float reach) => new(
        Between(middle.X, area.X + reach, area.Right - reach), Between(middle.Y, area.Y + reach, area.Bottom - reach));

    static float Between(float value, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(value, least, most);
}
