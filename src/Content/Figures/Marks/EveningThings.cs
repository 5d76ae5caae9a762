/*
 * Builds showpieces for a Figurine from lathed, lofted, extruded and tubular solids, mostly passed
 * to Carry with a negative z that sets them behind the back. Parts that must move together share a
 * matrix named on, or spoon and fork; parts given in plain figure coordinates, such as the lamp
 * brackets and the shoe ribbons, have to be kept in step by hand. HoundsCape differs: it adds its
 * rings straight to the torso bone. The methods don't call each other and keep no state, so they
 * can be changed one at a time.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What belongs to a successful evening, worn outside the wings.</summary>
static class EveningThings
{
    /// <summary>Five candles. He has seen who comes to the light.</summary>
    public static void Candelabra(this Figurine it)
    {
        var gold = Metal("E0BC5E", 0.014f);
        it.Carry(Shape.Turned(8, new(-0.42f, 0.09f), new(-0.38f, 0.035f), new(0.1f, 0.03f), new(0.16f, 0.055f), new(0.34f, 0.026f)), gold, At(0, 0, -0.15f));
        for (int arm = -2; arm <= 2; arm++)
        {
            // Arms -2 to 2 stand at x -0.31, -0.155, 0, 0.155 and 0.31, with up at 0.32, 0.36,
            // 0.4, 0.36 and 0.32, so the middle candle is the highest. The underscore is there
            // because out is a C# keyword.
            float out_ = 0.155f * arm, up = 0.4f - 0.04f * Math.Abs(arm);
            // The middle arm gets no tube: with out_ at zero the curve would run up and down
            // inside the line of the stem.
            if (arm != 0) it.Carry(Shape.Tube(5, [new(0, 0.08f, -0.15f), new(0.7f * out_, 0.04f, -0.17f), new(out_, 0.16f, -0.16f), new(out_, up, -0.15f)],
                _ => 0.024f), gold);
            // Cup, candle and flame carry their heights in their rings, counted from up, while At
            // moves them sideways and back. For an outer arm the candle runs from 0.32 to 0.52 and
            // the flame on to 0.66.
            it.Carry(Shape.Turned(7, new(up - 0.02f, 0.03f), new(up + 0.015f, 0.062f)), gold, At(out_, 0, -0.15f));
            it.Carry(Shape.Turned(6, new(up, 0.032f), new(up + 0.2f, 0.028f)), Painted("F4EEDE", 0.01f), At(out_, 0, -0.15f));
            it.Carry(Shape.Turned(5, new(up + 0.2f, 0.012f), new(up + 0.245f, 0.036f), new(up + 0.34f, 0.003f)), new Paint(Color.Hex("FFC86A"), Finish.Fire),
                At(out_, 0, -0.15f));
        }
    }

    /// <summary>Somebody has to eat first. The spoon is for the soup, the fork for the truth.</summary>
    public static void SpoonAndFork(this Figurine it)
    {
        var silver = Metal("D4DCE0", 0.014f);
        // The two lean 32 degrees opposite ways and so cross. The fork lies 0.04 further out,
        // which keeps one handle from running through the other.
        Matrix4x4 spoon = TurnZ(32) * At(0, 0.02f, -0.11f), fork = TurnZ(-32) * At(0, 0.02f, -0.15f);
        foreach (var on in new[] { spoon, fork })
            it.Carry(Shape.Loft(6, 0.5f, [new(-0.46f, 0.045f, 0.022f), new(-0.3f, 0.026f, 0.02f), new(0.22f, 0.022f, 0.02f)]), silver, on);
        it.Carry(Shape.Ball(9, 4, new(0.105f, 0.155f, 0.04f)), silver, At(0, 0.36f, 0) * spoon);
        it.Carry(Shape.Box(new Vector3(0.15f, 0.1f, 0.035f), 1.15f), silver, At(0, 0.26f, 0) * fork);
        // The tines stand at x -0.072, -0.024, 0.024 and 0.072, centred on the handle. They begin
        // at height 0.3, just inside the head that ends at 0.31, so no gap shows.
        for (int tine = 0; tine < 4; tine++) it.Carry(Shape.Box(new Vector3(0.026f, 0.24f, 0.03f), 0.6f), silver, At(0.048f * (tine - 1.5f), 0.42f, 0) * fork);
    }

    /// <summary>He brings everybody there. About the way back nothing was agreed.</summary>
    public static void CoachLamps(this Figurine it)
    {
        // Both the lamp and its bracket are measured from this height. The bracket doesn't go
        // through the lamp's matrix, so this shared number is what moves the two together.
        const float high = 0.42f;
        foreach (int side in Sides)
        {
            var on = Grown(1.9f) * TurnZ(-side * 8) * At(side * 0.26f, high, -0.14f);
            it.Carry(Shape.Loft(4, 0, [new(-0.09f, 0.05f), new(-0.07f, 0.065f), new(-0.06f, 0.055f)], turn: 0.5f), Metal(Brass), on);
            it.Carry(Shape.Loft(4, 0, [new(-0.06f, 0.048f), new(0.07f, 0.06f)], turn: 0.5f), new Paint(Color.Hex("FFD27A"), Finish.Fire), on);
            it.Carry(Shape.Loft(4, 0, [new(0.065f, 0.078f), new(0.1f, 0.05f), new(0.15f, 0.012f)], turn: 0.5f), Painted("17151A", 0.01f), on);
            // The bracket is in figure coordinates, free of the lamp's scale and tilt. It starts
            // 0.14 below the lamp's centre; the lamp reaches down about 0.17 once grown by 1.9, so
            // the joint is hidden inside its base.
            it.Carry(Shape.Tube(5, [new(side * 0.26f, high - 0.14f, -0.14f), new(side * 0.24f, high - 0.3f, -0.12f), new(side * 0.1f, high - 0.4f, -0.08f)],
                _ => 0.026f), Metal(Brass, 0.006f));
        }
        it.Carry(Shape.Box(0.34f, 0.2f, 0.14f), Painted("5A2A20", 0.018f), At(0, -0.14f, -0.16f));
        foreach (int strap in Sides) it.Carry(Shape.Box(0.035f, 0.215f, 0.155f), Painted("C79C5A"), At(strap * 0.1f, -0.14f, -0.16f));
    }

    /// <summary>Taller than its owner when it sings, and more often forgiven.</summary>
    public static void Cello(this Figurine it)
    {
        var wood = Painted("B5622C", 0.016f);
        var on = TurnZ(15) * At(-0.02f, -0.02f, -0.19f);
        // The outline runs once round from the bottom, up the right side and down the left. The
        // left corners repeat the right ones with x negated and in reverse order, so a change to
        // the waist or shoulders has to be made twice.
        it.Carry(Shape.Prism(0.12f, new(0, -0.44f), new(0.16f, -0.4f), new(0.215f, -0.26f), new(0.115f, -0.08f), new(0.17f, 0.09f), new(0.09f, 0.18f),
            new(-0.09f, 0.18f),
            new(-0.17f, 0.09f), new(-0.115f, -0.08f), new(-0.215f, -0.26f), new(-0.16f, -0.4f)), wood, on);
        // The body's front is at -0.06 and this board spans -0.05 to -0.09, so it is sunk a little
        // into the wood and still stands out from it.
        it.Carry(Shape.Box(0.055f, 0.66f, 0.04f), Painted("1E1814"), At(0, 0.36f, -0.07f) * on);
        it.Carry(Shape.Ball(8, 3, new(0.055f, 0.075f, 0.055f)), wood, At(0, 0.72f, -0.06f) * on);
        // Side is used for the height as well, which staggers the pegs: one at 0.63, the other at
        // 0.69.
        foreach (int peg in Sides) it.Carry(Shape.Box(0.13f, 0.024f, 0.024f), Painted("1E1814"), At(peg * 0.05f, 0.66f + 0.03f * peg, -0.06f) * on);
        it.Carry(Shape.Box(0.15f, 0.035f, 0.07f), Painted("E5DABB"), At(0, -0.18f, -0.08f) * on);
        foreach (int side in Sides) it.Carry(Shape.Box(0.02f, 0.14f, 0.012f), Ground("1E1410"), TurnZ(side * 8) * At(side * 0.1f, -0.17f, -0.064f) * on);
    }

    /// <summary>It looks at everybody. People have apologised to it.</summary>
    public static void Painting(this Figurine it)
    {
        var on = TurnZ(-4) * At(0, 0, -0.14f);
        var gold = Metal("E0BC5E", 0.02f);
        it.Carry(Shape.Box(0.44f, 0.58f, 0.03f), Painted("3A4A40", 0.008f), on);
        // One pass lays an upright and a rail, and the inner loop adds the two knobs on that
        // upright. Two passes close the frame with four bars and four corners.
        foreach (int side in Sides)
        {
            it.Carry(Shape.Box(0.075f, 0.74f, 0.07f), gold, At(side * 0.235f, 0, -0.01f) * on);
            it.Carry(Shape.Box(0.54f, 0.075f, 0.07f), gold, At(0, side * 0.33f, -0.01f) * on);
            foreach (int up in Sides) it.Carry(Shape.Ball(6, 2, new(0.055f)), gold, At(side * 0.24f, up * 0.335f, -0.025f) * on);
        }
        it.Carry(Shape.Ball(9, 4, new(0.085f, 0.11f, 0.025f)), Painted("E6DCD0", 0.01f), At(0, 0.08f, -0.02f) * on);
        it.Carry(Shape.Ball(9, 3, new(0.1f, 0.075f, 0.02f)), Painted("17151A"), At(0, 0.165f, -0.018f) * on);
        it.Carry(Shape.Prism(0.025f, new(-0.18f, -0.28f), new(0.18f, -0.28f), new(0.1f, -0.06f), new(-0.1f, -0.06f)), Painted("9A2420"),
            At(0, 0, -0.018f) * on);
        // The face's front lies at -0.02 - 0.025 = -0.045, so eyes centred at that depth are half
        // sunk and half visible.
        foreach (int eye in Sides) it.Carry(Shape.Box(0.026f, 0.018f, 0.01f), Ground("17130F"), At(eye * 0.034f, 0.09f, -0.045f) * on);
    }

    /// <summary>Nobody is in it. That is the point of hanging it there.</summary>
    public static void EmptyMirror(this Figurine it)
    {
        var on = TurnZ(8) * At(0, 0.02f, -0.15f);
        // TurnX(-90) turns ring height into depth and the second radius into height, which is why
        // the oval of 0.28 by 0.36 stands upright.
        it.Carry(Shape.Turned(16, new(-0.015f, 0.28f, 0.36f), new(0.03f, 0.25f, 0.33f)), Metal("E0BC5E", 0.02f), TurnX(-90) * on);
        // The glass ends at depth 0.04, in front of the frame's 0.03, and is narrower, so the gold
        // shows as a border around it.
        it.Carry(Shape.Turned(16, new(0.025f, 0.21f, 0.29f), new(0.04f, 0.2f, 0.28f)), Metal("DCEAF0", 0.01f), TurnX(-90) * on);
        it.Carry(Shape.Box(0.03f, 0.3f, 0.01f), Painted("FFFFFF"), TurnZ(-34) * At(-0.04f, 0.05f, -0.043f) * on);
        foreach (int side in Sides) it.Carry(Shape.Ball(7, 3, new(0.06f, 0.05f, 0.035f)), Metal("E0BC5E"), At(side * 0.07f, 0.38f, -0.01f) * on);
    }

    /// <summary>White roses, pinned by five aunts, none of whom can see themselves.</summary>
    public static void RoseGarland(this Figurine it)
    {
        for (int rose = 0; rose < 9; rose++)
        {
            // Nine roses have eight gaps, hence the 8f, which also avoids whole-number division.
            // The angle runs from -90 to 90 degrees: rose 0 hangs at (-0.26, 0.16), rose 4 at the
            // bottom at (0, -0.1) and rose 8 at (0.26, 0.16).
            float along = rose / 8f, angle = MathF.PI * (along - 0.5f);
            // Roses 1, 4 and 7 are the red ones, which keeps the colours symmetrical about the
            // lowest rose.
            it.Carry(Shape.Ball(6, 2, new(0.062f, 0.058f, 0.05f)), Painted(rose % 3 == 1 ? "D05A5A" : "F6F0E6", 0.014f),
                At(0.26f * MathF.Sin(angle), 0.16f - 0.26f * MathF.Cos(angle), -0.15f));
        }
        it.Carry(Shape.Ball(8, 3, new(0.09f, 0.085f, 0.06f)), Painted("C0392C", 0.016f), At(0, -0.12f, -0.18f));
    }

    /// <summary>A cape of its own, for a hound that waits to be asked.</summary>
    public static void HoundsCape(this Figurine it)
    {
        it.Add(Bone.Torso, Shape.Turned(12, new(0.04f, 0.12f, 0.13f, 0, 0.014f), new(0.4f, 0.145f, 0.165f, 0, 0.028f)), Painted("1E222B", 0.016f));
        // The hem repeats the cape's lower edge with radii about 0.006 larger, so that it covers
        // the cape instead of merging with it.
        it.Add(Bone.Torso, Shape.Turned(12, new(0.035f, 0.126f, 0.136f, 0, 0.014f), new(0.075f, 0.128f, 0.14f, 0, 0.016f)), Painted("9A2420"));
        it.Add(Bone.Torso, Shape.Turned(12, new(0.46f, 0.12f, 0.135f, 0, 0.01f), new(0.545f, 0.108f, 0.124f)), Team());
    }

    /// <summary>All of it will be his one day, as soon as somebody dies. Nobody here does.</summary>
    public static void CrownOnCushion(this Figurine it)
    {
        const int points = 7;
        var gold = Metal("F0C04A", 0.014f);
        var on = TurnX(14) * At(0, 0.02f, -0.24f);
        it.Carry(Shape.Ball(12, 4, new(0.32f, 0.1f, 0.23f)), Painted("B0302E", 0.02f), At(0, -0.14f, 0) * on);
        foreach (int side in Sides) it.Carry(Shape.Turned(6, new(-0.16f, 0.045f), new(-0.04f, 0.03f), new(0, 0.045f)), gold, At(side * 0.31f, -0.14f, 0) * on);
        it.Carry(Shape.Turned(14, new(-0.08f, 0.2f), new(0.06f, 0.215f)), gold, on);
        it.Carry(Shape.Ball(10, 3, new(0.18f, 0.1f, 0.18f)), Painted("8C1F27", 0.014f), At(0, 0.07f, 0) * on);
        for (int point = 0; point < points; point++)
        {
            // The pearls need the same angle as the points, here in radians and below in degrees.
            // Point 1 stands at 51.4 degrees, which puts its pearl at x 0.184, z 0.147.
            var (sin, cos) = MathF.SinCos(MathF.Tau * point / points);
            // The order matters: the triangle leans outwards, moves 0.2 out to the band, and then
            // swings round the crown. Leaning 8 degrees carries a tip of 0.25 out by about 0.035,
            // which is where the pearls' radius of 0.235 comes from.
            it.Carry(Shape.Prism(0.035f, new(-0.09f, 0.03f), new(0.09f, 0.03f), new(0, 0.25f)), gold,
                TurnX(8) * At(0, 0, 0.2f) * TurnY(360f * point / points) * on);
            it.Carry(Shape.Ball(6, 2, new(0.04f)), Painted("F6F1E6", 0.01f), At(0.235f * sin, 0.26f, 0.235f * cos) * on);
        }
    }

    /// <summary>Worn through every night, by feet that were not asked.</summary>
    public static void DancingShoes(this Figurine it)
    {
        Paint satin = Painted("F2A8A8", 0.016f), inside = Painted("7E2A2E");
        foreach (int side in Sides)
        {
            // Side changes the height too, so one shoe hangs at -0.07 and the other at -0.17, as a
            // pair on ribbons would.
            var on = Grown(1.25f) * TurnZ(side * 13) * At(side * 0.15f, -0.12f + 0.05f * side, -0.17f);
            it.Carry(Shape.Turned(9, new(-0.24f, 0.035f, 0.035f), new(-0.19f, 0.07f, 0.055f), new(-0.04f, 0.088f, 0.065f), new(0.1f, 0.068f, 0.06f),
                new(0.17f, 0.04f, 0.04f)), satin, on);
            it.Carry(Shape.Ball(8, 3, new(0.052f, 0.11f, 0.02f)), inside, At(0, 0.05f, -0.055f) * on);
            // The ribbons skip the shoe's matrix so that both can end at the same point, (0, 0.36,
            // -0.16). Moving a shoe doesn't move its ribbon.
            it.Carry(Shape.Tube(5, [new(side * 0.17f, 0.06f, -0.19f), new(side * 0.12f, 0.24f, -0.2f), new(0, 0.36f, -0.16f)], _ => 0.024f), satin);
            it.Carry(Shape.Ball(7, 3, new(0.1f, 0.06f, 0.035f)), satin, TurnZ(side * 24) * At(side * 0.09f, 0.39f, -0.17f));
        }
    }
}
