using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What is carried up and down the back stairs of the Late Household.</summary>
static class HouseholdThings
{
    /// <summary>It was on the shelf of things that must not be touched.</summary>
    public static void Ham(this Figurine it)
    {
        var on = TurnZ(-66) * At(-0.06f, -0.04f, -0.2f);
        it.Carry(Shape.Turned(11, new(-0.3f, 0.14f), new(-0.24f, 0.2f), new(-0.06f, 0.23f), new(0.14f, 0.16f), new(0.27f, 0.07f)), Painted("C2553C", 0.02f),
            on);
        it.Carry(Shape.Turned(10, new(-0.325f, 0.115f), new(-0.29f, 0.15f)), Painted("F4D2BC"), on);
        var bone = Painted("F4EEDC", 0.012f);
        it.Carry(Shape.Turned(7, new(0.22f, 0.045f), new(0.46f, 0.04f)), bone, on);
        foreach (int side in Sides) it.Carry(Shape.Ball(7, 3, new(0.062f)), bone, At(side * 0.045f, 0.48f, 0) * on);
        foreach (float cord in new[] { -0.15f, 0.03f }) it.Carry(Shape.Turned(11, new(cord - 0.016f, 0.226f), new(cord + 0.016f, 0.222f)), Painted("F0E2C0"),
            on);
    }

    /// <summary>Dinner was at eight. This has been going on since.</summary>
    public static void DirtyPlates(this Figurine it)
    {
        const int plates = 8;
        for (int plate = 0; plate < plates; plate++)
        {
            var on = TurnZ(plate % 3 * 6 - 6) * At(0.03f * MathF.Sin(1.7f * plate), -0.26f + 0.095f * plate, -0.21f);
            it.Carry(Shape.Turned(12, new(0, 0.12f), new(0.05f, 0.25f), new(0.07f, 0.25f)), Painted(plate % 3 == 1 ? "7FA0BC" : "F6F1E6", 0.012f), on);
        }
        it.Carry(Shape.Turned(9, new(0, 0.07f), new(0.13f, 0.11f)), Painted("F6F1E6", 0.012f), TurnZ(12) * At(0.02f, 0.53f, -0.21f));
        it.Carry(Shape.Box(0.66f, 0.045f, 0.42f), Metal("C8A050", 0.014f), At(0, -0.29f, -0.2f));
    }

    /// <summary>For whoever arrives. It is taken in again at once, and aired.</summary>
    public static void RedCarpet(this Figurine it)
    {
        Paint red = Painted("B8302C", 0.014f), gold = Painted("E8BC48", 0.01f);
        it.Carry(Shape.Turned(11, new(-0.27f, 0.12f), new(0.27f, 0.12f)), red, TurnZ(90) * At(0, 0.12f, -0.16f));
        it.Carry(Shape.Turned(9, new(-0.285f, 0.06f), new(0.285f, 0.06f)), gold, TurnZ(90) * At(0, 0.12f, -0.16f));
        it.Carry(Runner(0.54f, 0), gold);
        it.Carry(Runner(0.4f, 0.02f), red);

        static Shape Runner(float wide, float behind) => Shape.Sheet(2, 5, 0.03f, (across, down) =>
            new(wide * (across - 0.5f), 0.14f - 0.98f * down, -0.25f - behind - 0.24f * down * down));
    }
}
