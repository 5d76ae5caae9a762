namespace Korvessa;

/// <summary>
/// Whoever or whatever is on a floor that isn't shown gets a stand, as a flying figure has on a table: so one sees how high it is.
/// </summary>
public static class Stand
{
    const float Pole = 0.22f, Foot = 0.55f, Rim = 0.14f;

    public static void Show(Shot shot, Marks marks, Vector3 feet, Color ink)
    {
        if (Map.CurrentOrNull?.SeenBelow(feet) is not { } ground) return;
        var side = Pole / 2 * Vector3.Normalize(shot.Right with { Y = 0 });
        marks.Ring(ground, Foot - Rim, Foot, ink);
        marks.Patch(ground - side, feet - side, feet + side, ground + side, ink, ink);
    }
}
