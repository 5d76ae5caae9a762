/*
 * Builds the Fair's wares from simple shapes and hangs them on a figurine, mostly through Carry;
 * TentCloak uses the cloak bone instead. Larger pieces share a placement called "on": a part is
 * first set within its piece, then moved along with it, so the piece can be shifted in one spot.
 * Negative depth is behind the figure, and details sit slightly further back than what they lie
 * on. Stripes are tinted face by face, before the shape is handed over. Star and Hoop only return
 * a shape, for callers to paint and place.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the Fair shows, wears and bangs on, all of it below the shoulders: above those one looks at the boulders.</summary>
static class Attractions
{
    /// <summary>Heard three streets away, and seen two.</summary>
    public static void Drum(this Figurine it)
    {
        const int sides = 16;
        // Shrinks the drum, then tips it by 82 degrees so that its upper skin looks backwards.
        var on = Grown(0.88f) * TurnX(-82) * At(0, -0.12f, -0.04f);
        var shell = Shape.Turned(sides, new(0, 0.4f), new(0.26f, 0.4f));
        for (int face = 0; face < sides; face += 2) shell.Tint(face, Color.Hex("E2D2A8"));
        it.Carry(shell, Painted("B0332A", 0.016f), on);
        // The hoops have radius 0.43 against the shell's 0.4, and cover its two edges at 0 and
        // 0.26.
        foreach (float rim in new[] { -0.01f, 0.23f }) it.Carry(Shape.Turned(sides, new(rim, 0.43f), new(rim + 0.05f, 0.43f)), Painted("D9A23A", 0.012f), on);
        it.Carry(Shape.Turned(sides, new(0.2f, 0.37f), new(0.29f, 0.36f)), Painted("EFE6D0"), on);
        // The star is drawn upright, so it needs a quarter turn to lie on the skin. Height 0.3 is
        // just clear of the skin's 0.29.
        it.Carry(Star(0.2f, 0.075f), Team(), TurnX(90) * At(0, 0.3f, 0) * on);
    }

    internal static Shape Star(float wide, float waist)
    {
        var points = new Vector2[10];
        for (int i = 0; i < points.Length; i++)
        {
            // Ten points, 36 degrees apart, starting at the top. Even ones are tips at the full
            // width, odd ones notches at the waist: point 0 of the drum's star is (0, 0.2), point
            // 1 about (0.044, 0.061).
            var (sin, cos) = MathF.SinCos(MathF.PI * i / 5);
            points[i] = new Vector2(sin, cos) * (i % 2 == 0 ? wide : waist);
        }
        return Shape.Prism(0.02f, points);
    }

    /// <summary>Two of the heaviest things that were there, on one of the longest.</summary>
    public static void Dumbbell(this Figurine it)
    {
        // Nearly a quarter turn lays the upright bar across the back, with 4 degrees left over as
        // a slant.
        var on = TurnZ(86) * At(0, -0.2f, -0.12f);
        it.Carry(Shape.Turned(8, new(-0.52f, 0.03f), new(0.52f, 0.03f)), Metal("A9B1B6"), on);
        foreach (int end in Sides)
        {
            it.Carry(Shape.Ball(10, 5, new(0.165f)), Metal("3A3F45", 0.022f), At(0, end * 0.4f, 0) * on);
            it.Carry(Shape.Turned(10, new(-0.03f, 0.172f), new(0.03f, 0.172f)), Painted("D9B45A"), At(0, end * 0.4f, 0) * on);
        }
    }

    /// <summary>Whoever wears it is never wrong. Nobody else has one.</summary>
    public static void Stripes(this Figurine it)
    {
        const int stripes = 7;
        // The cloth narrows from 0.62 to 0.56 on its way down, and its middle stands 0.05 further
        // out than its edges.
        var cloth = Shape.Sheet(stripes, 3, 0.035f, (across, down) => new((across - 0.5f) * (0.62f - 0.06f * down), 0.2f - 0.56f * down,
            -0.05f - 0.05f * MathF.Sin(MathF.PI * across) - 0.02f * down));
        // Faces count down one stripe before the next, two for each of 3 rows. Stripe 2 is
        // therefore faces 12 to 17, and a change of rows must also change both sixes.
        for (int stripe = 0; stripe < stripes; stripe += 2)
            for (int face = 0; face < 6; face++) cloth.Tint(6 * stripe + face, Color.Hex("22242A"));
        it.Carry(cloth, Painted("F4EFE2", 0.014f));
    }

    /// <summary>The score so far. It has been wiped at least once, with a sleeve.</summary>
    public static void Slate(this Figurine it)
    {
        var on = TurnZ(4) * At(0, -0.04f, -0.08f);
        it.Carry(Shape.Box(0.6f, 0.5f, 0.05f), Painted("A0703C", 0.018f), on);
        it.Carry(Shape.Box(0.51f, 0.41f, 0.03f), Painted("2E3C3A", 0.01f), At(0, 0, -0.026f) * on);
        for (int row = 0; row < 2; row++)
        {
            for (int stroke = 0; stroke < 4; stroke++)
                it.Carry(Shape.Box(0.03f, 0.13f, 0.012f), Painted("F4EFE2", 0.004f),
                    TurnZ(6) * At(-0.17f + 0.075f * stroke, 0.09f - 0.18f * row, -0.045f) * on);
            // Crosses the four strokes to make a five, and lies 0.003 further out so that it shows
            // on top of them.
            it.Carry(Shape.Box(0.34f, 0.03f, 0.014f), Painted("F4EFE2", 0.004f), TurnZ(24) * At(-0.055f, 0.09f - 0.18f * row, -0.048f) * on);
            // Only the upper row gets a stroke after its five, so the slate reads six and five.
            if (row == 0) it.Carry(Shape.Box(0.03f, 0.13f, 0.012f), Painted("F4EFE2", 0.004f), TurnZ(6) * At(0.19f, 0.09f, -0.045f) * on);
        }
    }

    /// <summary>A ring that stands upright and looks backwards.</summary>
    internal static Shape Hoop(float radius, float thick) => Shape.Tube(5, 14, along =>
    {
        // Starts at the top and goes round once; 0 and 1 give the same point, which closes the
        // ring.
        var (sin, cos) = MathF.SinCos(MathF.Tau * along);
        return new(radius * sin, radius * cos, 0);
    }, _ => thick);

    /// <summary>One admits one. Two also admit one.</summary>
    public static void Tickets(this Figurine it)
    {
        it.Carry(Shape.Turned(14, new(-0.07f, 0.2f), new(0.07f, 0.2f)), Painted("E8C25A", 0.014f), TurnZ(90) * At(0, 0.02f, -0.2f));
        // The end caps taper from 0.2 to 0.06, and the turn by side points each taper away from
        // the roll.
        foreach (int side in Sides) it.Carry(Shape.Turned(10, new(0, 0.2f), new(0.03f, 0.06f)), Painted("8A5A2E"),
            TurnZ(-90 * side) * At(side * 0.07f, 0.02f, -0.2f));
        // Each ticket hangs 0.14 below the last, a little more than its own height of 0.135. The
        // squared term curls the strip back towards the body: depths are -0.4, -0.384, -0.336 and
        // -0.256, with the tilt growing from -6 to 21 degrees.
        for (int ticket = 0; ticket < 4; ticket++)
        {
            it.Carry(Shape.Box(0.15f, 0.135f, 0.018f), Painted("F0D078", 0.008f),
                TurnX(9 * ticket - 6) * At(0, -0.13f - 0.14f * ticket, -0.4f + 0.016f * ticket * ticket));
            it.Carry(Shape.Box(0.085f, 0.03f, 0.012f), Ground("8A3A24"),
                TurnX(9 * ticket - 6) * At(0, -0.13f - 0.14f * ticket, -0.412f + 0.016f * ticket * ticket));
        }
    }

    /// <summary>A piece of the big tent. It has rained in there since.</summary>
    public static void TentCloak(this Figurine it)
    {
        const int stripes = 9, rows = 5;
        // A shoulder of 0.27 gives a width factor of 1; broader builds widen the cloak in
        // proportion, and depth scales separately.
        float wide = it.build.shoulder / 0.27f, deep = it.build.depth;
        var cloth = Shape.Sheet(stripes, rows, 0.04f, (across, down) =>
        {
            // Turns 0 to 1 across into -1 to 1, so that both halves mirror each other. The squared
            // side below pulls the edges in to 60 percent of the middle's depth.
            float side = 2 * across - 1;
            return new(side * (0.2f + 0.08f * down) * wide, -0.95f * down - (down > 0.95f && (int)(across * stripes + 0.5f) % 2 == 0 ? 0.07f : 0),
                -(0.24f + 0.11f * down) * deep * (1 - 0.4f * side * side));
        });
        // Ten faces to a stripe, two for each row, so stripe 2 starts at face 20. Five of the nine
        // stripes turn red, both outer ones among them.
        for (int stripe = 0; stripe < stripes; stripe += 2)
            for (int face = 0; face < 2 * rows; face++) cloth.Tint(2 * rows * stripe + face, Color.Hex("B0332A"));
        it.Add(Bone.Cloak, cloth, Painted("EFE6D0", 0.014f));
    }

    /// <summary>One to hold on to, one to float down with.</summary>
    public static void PoleAndParasol(this Figurine it)
    {
        const int ribs = 10;
        it.Carry(Shape.Turned(6, new(-0.85f, 0.02f), new(0.85f, 0.02f)), Painted("C79C5A", 0.008f), TurnZ(84) * At(0, -0.12f, -0.08f));
        foreach (int end in Sides) it.Carry(Shape.Ball(6, 3, new(0.05f)), Painted("C0392C"), TurnZ(84) * At(end * -0.85f, -0.12f + end * -0.09f, -0.08f));
        var on = TurnX(-38) * At(0, 0.12f, -0.14f);
        it.Carry(Shape.Turned(6, new(-0.2f, 0.014f), new(0.4f, 0.014f)), Painted("6E4E33"), on);
        var roof = Shape.Turned(ribs, new(0.2f, 0.36f), new(0.22f, 0.36f), new(0.34f, 0.2f), new(0.4f, 0.02f));
        // Four profile points make three bands of ten faces. Taking the place within the band
        // keeps each red stripe in line from rim to tip, which needs an even number of ribs.
        for (int face = 0; face < 3 * ribs; face++) if (face % ribs % 2 == 0) roof.Tint(face, Color.Hex("C0392C"));
        it.Carry(roof, Painted("F4EFE2", 0.014f), on);
    }

    /// <summary>Whatever is thrown at him, he throws back. So far nobody has asked for an axe to be returned.</summary>
    public static void ThrownAxes(this Figurine it)
    {
        var on = TurnX(10) * At(0, -0.08f, -0.1f);
        it.BullsEye(on, 0.3f);
        // The axe has its own slant and offset within the target's placement, so it stays stuck
        // when the target is moved.
        var axe = TurnZ(48) * At(-0.06f, 0.04f, -0.09f) * on;
        it.Carry(Shape.Turned(6, new(-0.52f, 0.036f), new(0.1f, 0.03f)), Painted("6A4426", 0.01f), axe);
        it.Carry(Shape.Prism(0.06f, new(-0.05f, 0.05f), new(0.06f, 0.06f), new(0.2f, 0.14f), new(0.25f, 0), new(0.2f, -0.17f), new(0.06f, -0.06f),
            new(-0.05f, -0.05f)),
            Metal("D4DCE0", 0.012f), axe);
    }

    /// <summary>Seven of them are in the air at any time. Where the eighth is he has not noticed yet.</summary>
    public static void JuggledBalls(this Figurine it)
    {
        const int balls = 7;
        string[] paints = ["C0392C", "F0BE32", "3E78A8", "F4EFE2"];
        it.Carry(Shape.Tube(4, 12, Arc, _ => 0.014f), Painted("6E4E33", 0.005f));
        // Dividing by 6 as a float spreads the seven balls from one end of the arc to the other;
        // whole-number division would pile six of them at the start. Four colours repeat, so ball
        // 4 has that of ball 0.
        for (int ball = 0; ball < balls; ball++)
            it.Carry(Shape.Ball(8, 4, new(0.088f)), Painted(paints[ball % 4], 0.014f), At(Arc(ball / (balls - 1f))));

        static Vector3 Arc(float along)
        {
            // The angle runs from -14.4 to 194.4 degrees, a little more than a half circle. The
            // arc thus begins and ends at about -0.37 and peaks at 0.2 halfway.
            var (sin, cos) = MathF.SinCos(MathF.PI * (1.16f * along - 0.08f));
            return new(-0.34f * cos, -0.26f + 0.46f * sin, -0.12f);
        }
    }

    /// <summary>His last opponent. They have been close ever since.</summary>
    public static void BeatenOpponent(this Figurine it)
    {
        Paint straw = Painted("EBDCAE", 0.018f), trunks = Painted("3E78A8", 0.014f);
        // The opponent hangs head down: the head is at -0.27, the trunks are above the chest, and
        // the legs fold over from the top.
        var on = At(0, -0.06f, -0.14f);
        it.Carry(Shape.Loft(9, 0.2f, [new(-0.14f, 0.14f, 0.09f), new(0.06f, 0.11f, 0.08f)]), straw, on);
        // Overlaps the chest by 0.01 and is slightly wider there, which hides the seam.
        it.Carry(Shape.Loft(9, 0.2f, [new(0.05f, 0.118f, 0.088f), new(0.19f, 0.13f, 0.09f)]), trunks, on);
        it.Carry(Shape.Ball(9, 4, new(0.12f, 0.13f, 0.1f)), straw, At(0, -0.27f, -0.02f) * on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Tube(6, [new(side * 0.07f, 0.17f, 0), new(side * 0.21f, 0.33f, -0.03f), new(side * 0.36f, 0.2f, -0.05f)], _ => 0.055f), straw, on);
            it.Carry(Shape.Ball(7, 3, new(0.075f, 0.085f, 0.07f)), trunks, At(side * 0.38f, 0.16f, -0.05f) * on);
            it.Carry(Shape.Tube(6, [new(side * 0.11f, -0.1f, 0), new(side * 0.26f, -0.16f, -0.02f), new(side * 0.29f, -0.36f, -0.04f)],
                along => 0.045f + 0.012f * along), straw, on);
            // Two bars turned 45 degrees either way make a cross for each eye.
            foreach (int turn in Sides) it.Carry(Shape.Box(0.075f, 0.02f, 0.02f), Ground("17130F"),
                TurnZ(45 * turn) * At(side * 0.05f, -0.29f, -0.115f) * on);
        }
    }

    /// <summary>It shows when he should have been there.</summary>
    public static void Clock(this Figurine it)
    {
        var on = TurnX(10) * At(0, -0.02f, -0.1f);
        it.Carry(Shape.Prism(0.12f, new(-0.31f, -0.28f), new(0.31f, -0.28f), new(0.31f, 0.24f), new(0, 0.4f), new(-0.31f, 0.24f)), Painted("7A4526", 0.018f),
            on);
        it.Carry(Shape.Turned(16, new(0.05f, 0.25f), new(0.075f, 0.25f)), Painted("F8F3E4", 0.014f), TurnX(-90) * on);
        // Hours 0, 3, 6 and 9 give four marks a quarter turn apart. The mark is moved out by 0.2
        // before it is turned, which carries it round the dial; the other order would leave them
        // all at the top.
        for (int hour = 0; hour < 12; hour += 3) it.Carry(Shape.Box(0.035f, 0.06f, 0.012f), Ground("1E1A18"),
            At(0, 0.2f, -0.08f) * TurnZ(30 * hour) * on);
        // Both hands reach 0.02 past the centre, the long one as 0.21 around 0.085 and the short
        // one as 0.15 around 0.055. Keep that when changing a length, or they come off the pivot.
        it.Carry(Shape.Box(0.045f, 0.21f, 0.02f), Ground("1E1A18"), At(0, 0.085f, -0.088f) * on);
        it.Carry(Shape.Box(0.055f, 0.15f, 0.02f), Ground("1E1A18"), At(0, 0.055f, -0.09f) * TurnZ(-115) * on);
        // The rod hangs from -0.26 to -0.5, exactly where the bob is centred.
        it.Carry(Shape.Turned(5, new(-0.24f, 0.02f), new(0, 0.02f)), Metal("D9B45A"), At(0.06f, -0.26f, -0.03f) * on);
        it.Carry(Shape.Turned(10, new(-0.02f, 0.085f), new(0.02f, 0.08f)), Metal("E0BC5E", 0.014f), TurnX(-90) * At(0.06f, -0.5f, -0.04f) * on);
    }

    /// <summary>Everything that is to be seen tonight. He holds it up.</summary>
    public static void LittleStage(this Figurine it)
    {
        const int folds = 4;
        var on = Grown(1.2f) * TurnX(8) * At(0, -0.02f, -0.1f);
        it.Carry(Shape.Box(0.66f, 0.62f, 0.04f), Painted("22406A", 0.014f), on);
        it.Carry(Shape.Prism(0.03f, new(0.06f, 0.16f), new(-0.05f, 0.14f), new(-0.12f, 0.06f), new(-0.12f, -0.06f), new(-0.05f, -0.14f), new(0.06f, -0.16f),
            new(0, -0.09f), new(-0.02f, 0), new(0, 0.09f)), Painted("F6D25E", 0.01f), At(0.02f, -0.04f, -0.035f) * on);
        it.Carry(Shape.Box(0.76f, 0.13f, 0.11f), Painted("E2B23C", 0.018f), At(0, 0.3f, -0.03f) * on);
        it.Carry(Shape.Box(0.76f, 0.07f, 0.13f), Painted("8A5A2E", 0.014f), At(0, -0.33f, -0.03f) * on);
        // Each curtain hangs from the outer edge at 0.36. It is 0.3 wide at the top and about 0.08
        // where it is tied, low down, so the scene shows between the two; every other fold line
        // lies 0.03 further back.
        foreach (int side in Sides)
            it.Carry(Shape.Sheet(folds, 4, 0.03f, (across, down) => new(side * (0.36f - (0.3f - 0.22f * MathF.Sin(1.9f * down)) * across), 0.26f - 0.56f * down,
                -0.05f - 0.03f * ((int)MathF.Round(across * folds) % 2))), Painted("B0332A", 0.012f), on);
    }
}
