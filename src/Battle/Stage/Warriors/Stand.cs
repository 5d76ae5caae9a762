namespace Korvessa;

/// <summary>
/// Whoever or whatever is on a floor that isn't shown keeps a few of its boards below the feet, and gets a stand, as a flying figure has
/// on a table: so one sees how high it is.
/// </summary>
public static class Stand
{
    const float Pole = 0.22f, Foot = 0.55f, Rim = 0.14f;

    static readonly Color wood = Color.Hex("7A5C3EA0");

    public static void Show(Shot shot, Marks marks, Vector3 feet, Color ink)
    {
        if (Map.CurrentOrNull?.SeenBelow(feet) is not { } ground) return;
        ShowBoards(marks, feet);
        var side = Pole / 2 * Vector3.Normalize(shot.Right with { Y = 0 });
        marks.Ring(ground, Foot - Rim, Foot, ink);
        marks.Patch(ground - side, feet - side, feet + side, ground + side, ink, ink);
    }

    /// <summary>The middle one is the longest.</summary>
    static void ShowBoards(Marks marks, Vector3 feet)
    {
        const float Apart = 0.46f, Gap = 0.08f, Longest = 2.5f, Shorter = 0.25f, Below = 0.2f;
        const int Aside = 2;
        for (int board = -Aside; board <= Aside; board++)
        {
            var middle = feet + new Vector3(board * Apart, -Below, 0);
            var half = new Vector3(0, 0, (Longest - Shorter * Math.Abs(board)) / 2);
            marks.Stroke([middle - half, middle + half], Apart - Gap, wood);
        }
    }
}
