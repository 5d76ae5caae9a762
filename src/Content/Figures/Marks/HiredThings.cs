using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>By these one finds those who work for anybody.</summary>
static class HiredThings
{
    /// <summary>Urgent. It has been for eleven years.</summary>
    public static void Letter(this Figurine it)
    {
        var on = TurnZ(-8) * TurnX(10) * At(0, -0.02f, -0.08f);
        it.Carry(Shape.Box(0.62f, 0.42f, 0.045f), Painted("F8F2E2", 0.012f), on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Box(0.37f, 0.022f, 0.02f), Painted("A89470", 0.004f), TurnZ(side * 33) * At(side * 0.155f, 0.105f, -0.024f) * on);
            it.Carry(Shape.Box(0.3f, 0.022f, 0.02f), Painted("A89470", 0.004f), TurnZ(-side * 38) * At(side * 0.19f, -0.11f, -0.024f) * on);
        }
        it.Carry(Shape.Turned(10, new(0, 0.085f), new(0.035f, 0.07f)), Painted("C0342A", 0.012f), TurnX(-90) * At(0, -0.01f, -0.02f) * on);
    }

    /// <summary>For friends. In the cellar nobody has seen them on.</summary>
    public static void PaddedGloves(this Figurine it)
    {
        Paint red = Painted("C0342A", 0.02f), white = Painted("F4EEDE", 0.012f);
        foreach (int side in Sides)
        {
            var on = Grown(0.95f) * TurnZ(-side * 24) * At(side * 0.2f, 0.06f - 0.05f * side, -0.15f);
            it.Carry(Shape.Ball(10, 5, new(0.145f, 0.17f, 0.12f)), red, At(0, -0.07f, 0) * on);
            it.Carry(Shape.Ball(7, 3, new(0.055f, 0.1f, 0.06f)), red.Toned(0.85f), TurnZ(side * 16) * At(-side * 0.11f, -0.01f, -0.06f) * on);
            it.Carry(Shape.Turned(9, new(0.07f, 0.085f), new(0.2f, 0.1f)), white, on);
            it.Carry(Shape.Tube(4, [new(side * 0.24f, 0.2f, -0.14f), new(side * 0.13f, 0.33f, -0.1f), new(0, 0.35f, -0.05f)], _ => 0.018f), white);
        }
    }

    /// <summary>With buttons on their points. They are for paying pupils.</summary>
    public static void CrossedFoils(this Figurine it)
    {
        foreach (int side in Sides)
        {
            var on = TurnZ(side * 38) * At(-side * 0.02f, 0.06f, -0.16f - 0.02f * side);
            it.Carry(Shape.Turned(5, new(-0.36f, 0.022f), new(0.5f, 0.014f)), Metal("DCE4E8", 0.006f), on);
            it.Carry(Shape.Ball(6, 2, new(0.045f)), Painted("F2BC2E"), At(0, 0.52f, 0) * on);
            it.Carry(Shape.Turned(9, new(-0.36f, 0.11f), new(-0.3f, 0.04f)), Metal("E8B450", 0.012f), on);
            it.Carry(Shape.Turned(6, new(-0.52f, 0.034f), new(-0.36f, 0.028f)), Painted("2E2622"), on);
        }
    }
}
