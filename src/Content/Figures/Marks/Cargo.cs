/*
 * Builds back loads out of simple shapes, one method to a load, and hangs them through Carry,
 * which fits them to the bearer. Most methods first make a matrix named on that tilts and places
 * the whole load, then multiply part offsets onto its left, so changing on moves those parts
 * together. Parts placed without it stay upright and must be moved by hand to match. The methods
 * keep no state and don't depend on one another; the figurine they add to is the only result.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What is carried ashore from Saltreach, each piece with a number on a list.</summary>
static class Cargo
{
    /// <summary>Worn where others can read it while they follow. It ends with a seal.</summary>
    public static void Policy(this Figurine it)
    {
        it.Carry(Shape.Turned(8, new(-0.24f, 0.055f), new(0.24f, 0.055f)), Painted("EFE8D8"), TurnZ(90) * At(0, 0.12f, -0.07f));
        foreach (int end in Sides) it.Carry(Shape.Ball(7, 3, new(0.05f)), Metal("D9B45A"), At(end * 0.26f, 0.12f, -0.07f));
        it.Carry(Shape.Sheet(2, 5, 0.02f, (across, down) => new(0.4f * (across - 0.5f), 0.12f - 0.78f * down,
            -0.11f - 0.2f * down + 0.03f * MathF.Sin(7 * down))), Painted("F2ECDC", 0.01f));
        // The lines follow the sheet's mean slope: it goes back 0.2 over a drop of 0.78, about 14
        // degrees, and the lines go back 0.026 for a drop of 0.1. Change the sheet's fall and the
        // turn and both steps here must follow.
        for (int line = 0; line < 5; line++)
            it.Carry(Shape.Box(0.28f - 0.05f * (line % 2), 0.03f, 0.012f), Ground("5A4A3A"), TurnX(14) * At(0, 0.02f - 0.1f * line, -0.146f - 0.026f * line));
        it.Carry(Shape.Turned(9, new(0, 0.08f), new(0.03f, 0.06f)), Painted("B0332A"), TurnX(-78) * At(0.07f, -0.54f, -0.3f));
    }

    /// <summary>A pair. One turns in circles otherwise.</summary>
    public static void Oars(this Figurine it)
    {
        foreach (int side in Sides)
        {
            // The sign of side tilts the oars opposite ways so that they cross, and also sets them
            // at z -0.105 and -0.055, or the shafts would run through each other at the crossing.
            var on = TurnZ(-side * 24) * At(0, 0.12f, -0.08f - 0.025f * side);
            it.Carry(Shape.Turned(6, new(-0.62f, 0.026f), new(0.5f, 0.026f)), Painted("C79C5A", 0.008f), on);
            it.Carry(Shape.Prism(0.034f, new(-0.03f, 0.42f), new(0.03f, 0.42f), new(0.095f, 0.56f), new(0.085f, 0.86f), new(-0.085f, 0.86f),
                new(-0.095f, 0.56f)), Painted("E8DCC0", 0.014f), on);
            // Slightly larger than the blade, which is about 0.177 wide here and 0.034 thick, so
            // the paint covers its faces and edges instead of sinking into them.
            it.Carry(Shape.Box(0.178f, 0.075f, 0.038f), Painted("C0392C"), At(0, 0.76f, 0) * on);
        }
    }

    /// <summary>For throwing, for reaching, and one for whoever asks which is which.</summary>
    public static void Harpoons(this Figurine it)
    {
        for (int i = -1; i <= 1; i++)
        {
            // The three turn by 19, 6 and -7 degrees, a fan that is itself a little askew. The
            // outer two sit 0.02 further back than the middle one.
            var on = TurnZ(-13 * i + 6) * At(0.06f * i, 0.1f, -0.07f - 0.02f * Math.Abs(i));
            it.Carry(Shape.Turned(6, new(-0.5f, 0.024f), new(0.74f, 0.022f)), Painted("9A7040", 0.008f), on);
            // The outline is concave: the barb tips at 0.82 lie below the notches at 0.86, and the
            // order of the points is what makes the barbs.
            it.Carry(Shape.Prism(0.032f, new(-0.022f, 0.72f), new(0.022f, 0.72f), new(0.022f, 0.86f), new(0.1f, 0.82f), new(0, 1.06f), new(-0.1f, 0.82f),
                new(-0.022f, 0.86f)), Metal("B4BCC0", 0.01f), on);
        }
        var buoy = At(0.02f, -0.2f, -0.21f);
        it.Carry(Shape.Ball(10, 4, new(0.15f)), Painted("F2ECDC", 0.018f), buoy);
        it.Carry(Shape.Turned(10, new(-0.055f, 0.157f), new(0.055f, 0.157f)), Painted("C0392C"), TurnZ(28) * buoy);
    }

    /// <summary>Opens other people's ships.</summary>
    public static void Grapnel(this Figurine it)
    {
        var iron = Metal("6A737A", 0.014f);
        var on = Grown(1.3f) * TurnZ(-8) * At(0, 0, -0.17f);
        it.Carry(Shape.Turned(7, new(-0.4f, 0.034f), new(0.3f, 0.044f)), iron, on);
        for (int hook = 0; hook < 4; hook++)
            it.Carry(Shape.Tube(6, 6, along =>
            {
                // The angle runs from 0 to 2.5 radians, about 143 degrees. The hook starts inside
                // the shaft at (0.02, 0.27), rises to 0.44 and curls outwards and down to about
                // (0.25, 0.37), while its radius shrinks from 0.046 to 0.01. Four turns about the
                // shaft, 90 degrees apart, make the set.
                var (sin, cos) = MathF.SinCos(2.5f * along);
                return new(0.13f * (1 - cos) + 0.02f, 0.27f + 0.17f * sin, 0);
            }, along => 0.046f - 0.036f * along), iron, TurnY(90 * hook + 20) * on);
        it.Carry(Attractions.Hoop(0.07f, 0.024f), iron, At(0, -0.46f, 0) * on);
        it.Carry(Shape.Tube(5, [new(0, -0.5f, 0), new(0.2f, -0.62f, -0.04f), new(0.34f, -0.4f, -0.02f), new(0.2f, -0.26f, 0.04f)], _ => 0.032f),
            Painted("D8BE88"), on);
    }

    /// <summary>Damage is counted on the upper rows. The lower ones are for excuses.</summary>
    public static void Abacus(this Figurine it)
    {
        string[] beads = ["C0392C", "E8B83A", "3E7A4E", "F2ECDC"];
        var on = TurnZ(-5) * At(0, 0, -0.11f);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Box(0.055f, 0.6f, 0.07f), Painted("7A4A2A", 0.014f), At(side * 0.29f, 0, 0) * on);
            it.Carry(Shape.Box(0.63f, 0.055f, 0.07f), Painted("7A4A2A", 0.014f), At(0, side * 0.28f, 0) * on);
        }
        for (int row = 0; row < 4; row++)
        {
            float up = 0.19f - 0.125f * row;
            // Beads with an index below the row are pushed to the left by 0.17, the others stay
            // right. Row 0 has none moved, at -0.035, 0.077 and 0.189; row 1 has its first at
            // -0.205; row 3 has all three moved. The row also picks the colour, so beads needs an
            // entry for each row.
            for (int bead = 0; bead < 3; bead++)
                it.Carry(Shape.Ball(6, 2, new(0.055f, 0.054f, 0.052f)), Painted(beads[row], 0.01f),
                    At((bead < row ? -0.205f : -0.035f) + 0.112f * bead, up, 0) * on);
        }
    }

    /// <summary>The second voice aboard, and the first that is heard.</summary>
    public static void SpeakingTrumpet(this Figurine it)
    {
        var on = TurnZ(-46) * At(-0.02f, 0.02f, -0.14f);
        it.Carry(Shape.Turned(12, new(-0.42f, 0.055f), new(-0.38f, 0.035f), new(0.1f, 0.085f), new(0.34f, 0.16f), new(0.44f, 0.25f), new(0.46f, 0.25f)),
            Metal("E0B450", 0.016f), on);
        // Ends at 0.467, just past the bell's 0.46, so that the dark disc lies in front of the
        // bell's end. Being narrower, 0.215 against 0.25, it leaves a brass rim.
        it.Carry(Shape.Turned(12, new(0.44f, 0.21f), new(0.467f, 0.215f)), Ground("4A3418"), on);
        it.Carry(Shape.Turned(10, new(-0.05f, 0.09f), new(0.02f, 0.1f)), Painted(Madder), on);
    }

    /// <summary>It has been lower than anybody's reputation.</summary>
    public static void DivingHelmet(this Figurine it)
    {
        var on = At(0, 0.02f, -0.22f);
        var copper = Metal("D08A4E", 0.02f);
        it.Carry(Shape.Ball(12, 6, new(0.235f, 0.25f, 0.225f)), copper, on);
        it.Carry(Shape.Turned(12, new(-0.28f, 0.26f), new(-0.2f, 0.245f)), Metal("D9B45A", 0.014f), on);
        foreach (int turn in new[] { 180, 105, 255 })
        {
            // The pane is first turned to face along z and pushed out to 0.19, and only then swung
            // round the helmet; with the turn before the move it would spin on the spot. 180
            // degrees faces straight back, and 105 and 255 lie 75 degrees to either side.
            var pane = TurnX(90) * At(0, 0.03f, 0.19f) * TurnY(turn);
            it.Carry(Shape.Turned(10, new(0, 0.11f), new(0.055f, 0.1f)), Metal("D9B45A", 0.012f), pane * on);
            it.Carry(Shape.Turned(9, new(0, 0.075f), new(0.065f, 0.07f)), Painted("2E5A5E"), pane * on);
        }
        it.Carry(Shape.Turned(7, new(0.22f, 0.05f), new(0.3f, 0.05f)), copper, on);
    }

    /// <summary>Everything is in order. Only the ink is missing.</summary>
    public static void GreatQuill(this Figurine it)
    {
        var on = TurnZ(-18) * At(0.08f, 0.1f, -0.1f);
        var feather = Shape.Sheet(2, 9, 0.03f, (across, up) =>
        {
            // Half the feather's width: about 0.078 at the bottom, 0.185 at its widest a little
            // below the middle, and 0.015 at the tip, so it never closes to nothing. The clamp
            // keeps rounding from taking the sine past half a turn.
            float wide = 0.17f * MathF.Sin(MathF.PI * Math.Clamp(0.12f + 0.88f * up, 0, 1)) + 0.015f;
            return new((across - 0.5f) * 2 * wide + 0.12f * up * up, -0.12f + 0.98f * up, -0.13f * up * up);
        });
        // Tied to the sheet's 2 by 9 divisions: 36 faces are taken two to a row, through nine rows
        // twice over. Rows 2 and 5 get the bands, which are faces 4, 5, 10, 11, 22, 23, 28 and 29.
        // Other divisions need other numbers here.
        for (int face = 0; face < 36; face++) if (face / 2 % 9 is 2 or 5) feather.Tint(face, Color.Hex("8FA6B8"));
        it.Carry(feather, Painted("F6F1E6", 0.014f), on);
        it.Carry(Shape.Tube(5, [new(0, -0.52f, 0), new(0, -0.1f, 0), new(0.03f, 0.4f, -0.03f), new(0.11f, 0.84f, -0.12f)], along => 0.026f - 0.014f * along),
            Painted("D8C290", 0.008f), on);
        it.Carry(Shape.Turned(8, new(-0.11f, 0.14f), new(0.05f, 0.15f), new(0.08f, 0.07f), new(0.13f, 0.08f)), Painted("26323A", 0.016f),
            At(-0.04f, -0.24f, -0.19f));
    }

    /// <summary>It still turns. Somewhere a ship turns with it.</summary>
    public static void ShipsWheel(this Figurine it)
    {
        var wood = Painted("9A5E30", 0.014f);
        var on = TurnZ(10) * At(0, 0.04f, -0.12f);
        it.Carry(Attractions.Hoop(0.29f, 0.05f), wood, on);
        it.Carry(Shape.Turned(10, new(-0.04f, 0.1f), new(0.05f, 0.085f)), Metal("D9B45A", 0.014f), TurnX(-90) * on);
        // The spokes start within the hub and run to 0.46, well past the hoop at 0.29, and swell
        // at 0.37 to form the grips.
        for (int spoke = 0; spoke < 8; spoke++)
            it.Carry(Shape.Turned(6, new(0.05f, 0.024f), new(0.33f, 0.024f), new(0.37f, 0.036f), new(0.46f, 0.026f)), wood, TurnZ(45 * spoke) * on);
    }

    /// <summary>Fired twice, which is once more than was insured.</summary>
    public static void LittleCannon(this Figurine it)
    {
        Paint iron = Metal("30363C", 0.018f), wood = Painted("B8402E", 0.014f);
        var on = Grown(1.2f) * TurnZ(-62) * At(-0.06f, 0.04f, -0.17f);
        it.Carry(Shape.Turned(12, new(-0.4f, 0.05f), new(-0.34f, 0.04f), new(-0.3f, 0.13f), new(-0.24f, 0.155f), new(0.06f, 0.13f), new(0.36f, 0.1f),
            new(0.39f, 0.14f), new(0.47f, 0.135f)), iron, on);
        it.Carry(Shape.Turned(9, new(0.46f, 0.085f), new(0.475f, 0.085f)), Ground("0E0C0A"), on);
        foreach (float ring in new[] { -0.14f, 0.18f }) it.Carry(Shape.Turned(12, new(ring - 0.022f, 0.15f), new(ring + 0.022f, 0.15f)), Metal("E8B450"), on);
        // The wheel has its own placement, so it neither tilts with the barrel nor takes its 1.2
        // scale. Moving the cannon means changing both matrices.
        var wheel = TurnX(6) * At(-0.1f, -0.16f, -0.37f);
        it.Carry(Attractions.Hoop(0.18f, 0.04f), wood, wheel);
        // The bars pass through the centre, so three of them at 0, 60 and 120 degrees make six
        // spokes.
        for (int spoke = 0; spoke < 3; spoke++) it.Carry(Shape.Box(0.045f, 0.34f, 0.035f), wood, TurnZ(60 * spoke) * wheel);
        it.Carry(Shape.Turned(8, new(-0.05f, 0.06f), new(0.05f, 0.05f)), Metal("E8B450"), TurnX(-90) * wheel);
    }

    /// <summary>Dry, full, and further from the candle than it looks.</summary>
    public static void PowderKeg(this Figurine it)
    {
        it.Belts(Painted(DarkLeather));
        var on = TurnZ(5) * At(0, -0.06f, -0.22f);
        it.Carry(Shape.Turned(12, new(-0.3f, 0.18f), new(-0.1f, 0.235f), new(0.1f, 0.235f), new(0.3f, 0.18f)), Painted("B8342A", 0.018f), on);
        // The hoops carry their own radii because the keg tapers: at -0.24 the wood is about 0.197
        // wide and the hoop 0.208, enough to stay outside it.
        foreach (var (hoop, wide) in new[] { (-0.24f, 0.208f), (0.22f, 0.212f) })
            it.Carry(Shape.Turned(12, new(hoop - 0.026f, wide), new(hoop + 0.026f, wide)), Metal("2E3236", 0.006f), on);
        // Set back by 0.235, the radius of the keg's belly, so the sign lies on its surface, half
        // sunk in.
        it.Carry(Shape.Prism(0.04f, new(0, 0.17f), new(0.04f, 0.05f), new(0.09f, 0.08f), new(0.11f, -0.05f), new(0.06f, -0.13f), new(-0.06f, -0.13f),
            new(-0.11f, -0.05f), new(-0.06f, 0.04f)), Painted("FFD24A", 0.01f), At(0, 0, -0.235f) * on);
        it.Carry(Shape.Tube(5, [new(0, 0.28f, 0), new(0.02f, 0.44f, 0), new(0.13f, 0.5f, -0.02f), new(0.2f, 0.6f, -0.02f)], _ => 0.024f), Painted("EFE2C0"),
            on);
        it.Carry(Shape.Ball(7, 3, new(0.08f, 0.1f, 0.08f)), new Paint(Color.Hex("FFB03A"), Finish.Fire), At(0.21f, 0.64f, -0.02f) * on);
    }
}
