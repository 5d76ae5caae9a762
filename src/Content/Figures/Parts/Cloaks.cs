namespace Korvessa.Content;

static class Cloaks
{
    /// <param name="border">Paint of its lower edge, if it has a border.</param>
    /// <param name="collar">Not needed where a cape or fur lies over it.</param>
    public static void Cloak(this Figurine it, Paint outside, Paint lining, float length, float wide = 1, string border = "", bool collar = true)
    {
        const int folds = 9, rows = 5;
        var b = it.build;
        float w = b.shoulder / 0.26f * wide, d = b.depth, behind = 0.235f; // over capes, straps and backplates too
        var cloth = Shape.Sheet(folds, rows, 0.035f, (across, down) =>
        {
            float side = 2 * across - 1, fold = (int)MathF.Round(across * folds) % 2 == 0 ? 0.028f : -0.028f;
            float back = behind * d + 0.03f * down + 0.06f * down * down + fold * down;
            return new(side * (0.2f + 0.1f * down) * w, 0.02f * (1 - Math.Abs(side)) - length * down, -back * (1 - 0.45f * side * side));
        });
        // The two sides of each patch follow each other; which one looks backwards, the sheet's own winding decides.
        for (int face = 0; face < 2 * folds * rows; face += 2)
        {
            cloth.Tint(face + 1, lining.Color);
            if (border != "" && face / 2 % rows == rows - 1) cloth.Tint(face, Color.Hex(border));
        }
        it.Add(Bone.Cloak, cloth, outside);
        if (!collar) return;
        it.Add(Bone.Cloak, Shape.Loft(10, 0.2f,
            [new(-0.05f, 0.235f * w, 0.2f * d, 0, -0.035f), new(0.03f, 0.16f * w, 0.14f * d, 0, -0.02f),
                new(0.075f, 0.09f * w, 0.085f * d, 0, -0.01f)]), outside);
    }

    /// <summary>Drawn over the head, open in front, with a cape that covers the shoulders.</summary>
    /// <param name="peak">How high it rises to a point.</param>
    /// <param name="tight">Below 1 it fits under a helmet.</param>
    public static void Hood(this Figurine it, Paint paint, float deep = 0.02f, float peak = 0, bool cape = true, float tight = 1)
    {
        it.OnHead(Shape.Sheet(12, 6, 0.03f, (round, up) =>
        {
            float angle = (2 * round - 1) * 2.32f;
            float radius = up < 0.72f ? 0.158f : 0.158f * MathF.Sqrt(Math.Max(0.02f, 1 - MathF.Pow((up - 0.72f) / 0.3f, 2)));
            var (sin, cos) = MathF.SinCos(angle + MathF.PI);
            float forward = (Math.Abs(angle) > 1.9f ? deep : 0) + (up > 0.85f ? 0.02f : 0);
            return new(sin * radius, 0.37f * up - 0.02f + (up > 0.8f ? peak * (up - 0.8f) * 4 : 0), cos * radius * 1.05f + forward);
        }), paint with { Bevel = 0.014f }, Grown(tight));
        // Closed above, where the player looks.
        it.OnHead(Shape.Turned(12, new(0.27f, 0.166f, 0.174f), new(0.325f, 0.136f, 0.143f), new(0.358f + peak / 2, 0.082f, 0.087f, 0, -peak / 2),
            new(0.372f + peak, 0.02f, 0.02f, 0, -peak)), paint, At(0, 0, 0.008f) * Grown(tight));
        if (cape) it.Cape(paint);
    }

    public static void Cape(this Figurine it, Paint paint)
    {
        var b = it.build;
        float w = b.shoulder / 0.26f, d = b.depth, h = b.torsoHeight;
        it.Add(Bone.Torso, Shape.Loft(12, 0.2f,
        [
            new(h * 0.62f, 0.285f * w, 0.2f * d), new(h * 0.86f, 0.25f * w, 0.175f * d),
            new(h * 1.06f, 0.13f * w, 0.12f * d, 0, 0.01f), new(h * 1.14f, 0.1f * w, 0.1f * d, 0, 0.015f),
        ]), paint with { Bevel = 0.016f });
    }
}
