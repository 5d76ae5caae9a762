/*
 * Builds more loads for the back, and one pair of ears. The loads go through Carry, which scales
 * them to the bearer, with part offsets multiplied onto the left of a shared placement; the ears
 * go through OnHead instead. RepeatedFace calls Mask for its three copies, and CrabsClaw uses a
 * local function for its two fingers. Where a shape is tinted or has its corners moved, this
 * happens before it is handed over, and the face numbers used there depend on how many sides and
 * rings the shape was made with.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the guests brought up from below, where it had been kept as it was.</summary>
static class CellarThings
{
    /// <summary>The roof of a well. Where it stood there is no well any more, and nobody has asked why.</summary>
    public static void WellRoof(this Figurine it)
    {
        // One loop serves two directions: side puts a post to the left or right, and a slope of
        // the roof to the front or back. The three boards drop 0.1 for 0.115 outwards, about 41
        // degrees, which is why they are tilted by 42 and read as one surface.
        foreach (int side in Sides)
        {
            it.Carry(Shape.Box(0.055f, 1.05f, 0.055f), Painted("6E4A2C", 0.012f), At(side * 0.27f, 0.16f, -0.2f));
            for (int row = 0; row < 3; row++)
                it.Carry(Shape.Box(0.74f, 0.035f, 0.17f), Painted(row % 2 == 0 ? "A0302A" : "7E2620", 0.014f),
                    TurnX(side * 42) * At(0, 0.86f - 0.1f * row, -0.2f + side * (0.07f + 0.115f * row)));
        }
        it.Carry(Shape.Turned(8, new(-0.3f, 0.045f), new(0.3f, 0.045f)), Painted("A07A4E", 0.01f), TurnZ(90) * At(0, 0.46f, -0.2f));
        it.Carry(Shape.Turned(4, new(-0.06f, 0.016f), new(0.44f, 0.016f)), Painted("D8BE88", 0.005f), At(0, 0, -0.2f));
        it.Carry(Shape.Turned(9, new(-0.26f, 0.1f), new(-0.06f, 0.13f)), Painted("8A6A42", 0.014f), At(0, 0, -0.2f));
        it.Carry(Shape.Ball(8, 3, new(0.11f, 0.04f, 0.11f)), new Paint(Color.Hex("7CE05A"), Finish.Fire), At(0, -0.05f, -0.2f));
    }

    /// <summary>Drink, and it drinks you back.</summary>
    public static void GreatCup(this Figurine it)
    {
        var gold = Metal("E0BC5E", 0.018f);
        var on = TurnZ(6) * At(0, -0.02f, -0.2f);
        it.Carry(Shape.Turned(12, new(-0.34f, 0.16f), new(-0.29f, 0.13f), new(-0.24f, 0.04f), new(-0.12f, 0.045f), new(-0.04f, 0.12f), new(0.1f, 0.2f),
            new(0.32f, 0.215f)), gold, on);
        it.Carry(Shape.Turned(12, new(0.27f, 0.232f), new(0.33f, 0.232f)), Metal("B08A45"), on);
        // Rises to 0.345, above the cup's rim at 0.32 and the band at 0.33, or the drink would be
        // hidden inside the bowl.
        it.Carry(Shape.Turned(11, new(0.3f, 0.19f), new(0.345f, 0.17f)), Painted("8C1F27"), on);
        foreach (int side in Sides)
            it.Carry(Shape.Tube(5, [new(side * 0.19f, 0.24f, 0), new(side * 0.33f, 0.2f, 0), new(side * 0.31f, 0.04f, 0), new(side * 0.15f, 0, 0)],
                _ => 0.03f), gold, on);
        // The outer stones sit 0.03 nearer the middle in z than the centre one, because the bowl
        // curves away from them.
        for (int stone = 0; stone < 3; stone++) it.Carry(Shape.Ball(6, 2, new(0.04f)), Painted(stone == 1 ? "3E8A52" : "C0392C"),
            At(0.11f * (stone - 1), 0.16f, -0.195f + 0.03f * Math.Abs(stone - 1)) * on);
    }

    /// <summary>Struck once, three hundred years ago.</summary>
    public static void TuningFork(this Figurine it)
    {
        var steel = Metal("C4CED4", 0.016f);
        var on = TurnZ(-10) * At(0, 0, -0.1f);
        it.Carry(Shape.Box(0.075f, 0.4f, 0.07f), steel, At(0, -0.26f, 0) * on);
        it.Carry(Shape.Ball(8, 3, new(0.07f)), steel, At(0, -0.48f, 0) * on);
        it.Carry(Shape.Box(0.34f, 0.085f, 0.075f), steel, At(0, -0.04f, 0) * on);
        // The prongs reach down to -0.03, into the crossbar whose top is at about 0.0025, so the
        // join shows no gap. Their outer edges, 0.13 + 0.04, meet the bar's ends at 0.17.
        foreach (int side in Sides) it.Carry(Shape.Box(0.08f, 0.86f, 0.075f), steel, At(side * 0.13f, 0.4f, 0) * on);
    }

    /// <summary>It sloshes, and afterwards it goes on sloshing.</summary>
    public static void Cistern(this Figurine it)
    {
        var iron = Metal("5E7A78", 0.02f);
        var on = At(0, 0.04f, -0.26f);
        it.Belts(Painted(DarkLeather));
        it.Carry(Shape.Turned(14, new(-0.38f, 0.25f), new(-0.34f, 0.29f), new(0.3f, 0.29f)), iron, on);
        foreach (float band in new[] { -0.3f, -0.03f, 0.24f })
        {
            it.Carry(Shape.Turned(14, new(band, 0.302f), new(band + 0.05f, 0.302f)), Metal("B07A48", 0.01f), on);
            // The rivet is set out to 0.305, just beyond the band's 0.302, and then swung round
            // the tank by -64, -32, 0, 32 or 64 degrees. That covers the back and leaves the side
            // against the bearer bare.
            for (int rivet = 0; rivet < 5; rivet++) it.Carry(Shape.Ball(5, 2, new(0.022f)), Metal("D9A868"),
                At(0, band + 0.025f, -0.305f) * TurnY(32 * (rivet - 2)) * on);
        }
        it.Carry(Shape.Ball(11, 3, new(0.265f, 0.07f, 0.265f)), new Paint(Color.Hex("6CCF5A"), Finish.Fire), At(0, 0.29f, 0) * on);
        it.Carry(Shape.Tube(6, [new(0.16f, -0.2f, -0.22f), new(0.2f, -0.2f, -0.38f), new(0.2f, -0.3f, -0.4f)], _ => 0.036f), Metal("D9A868"), on);
    }

    /// <summary>Somebody was thorough. It did not help.</summary>
    public static void DrownedAnchor(this Figurine it)
    {
        var iron = Metal("A4B4B0", 0.018f);
        var on = Grown(1.15f) * TurnZ(14) * At(0, 0.04f, -0.13f);
        it.Carry(Shape.Box(0.075f, 0.84f, 0.06f), iron, on);
        it.Carry(Shape.Box(0.44f, 0.075f, 0.075f), Painted("7A5A3A", 0.014f), At(0, 0.28f, 0) * on);
        it.Carry(Attractions.Hoop(0.085f, 0.028f), iron, At(0, 0.49f, 0) * on);
        it.Carry(Shape.Tube(6, 10, along =>
        {
            // The arc runs from 8 to 92 hundredths of a half turn. It starts at about (-0.35,
            // -0.195), dips to -0.42 in the middle, where the shank ends, and comes up again at
            // 0.35. The flukes below are placed by these ends, so they must move with them. The
            // arm is thickest in the middle, 0.07 against 0.036.
            var (sin, cos) = MathF.SinCos(MathF.PI * (0.08f + 0.84f * along));
            return new(-0.36f * cos, -0.42f + 0.3f * (1 - sin), 0);
        }, along => 0.036f + 0.034f * MathF.Sin(MathF.PI * along)), iron, on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Prism(0.06f, new(0, 0.13f), new(0.085f, -0.04f), new(-0.085f, -0.04f)), iron, TurnZ(side * 16) * At(side * 0.35f, -0.16f, 0) * on);
            it.Carry(Shape.Tube(4, [new(side * 0.13f, 0.28f, -0.04f), new(side * 0.17f, 0.08f, -0.09f), new(side * 0.12f, -0.12f, -0.06f),
                new(side * 0.17f, -0.3f, -0.08f)],
                along => 0.038f - 0.026f * along), Painted("4E8A4A", 0.01f), on);
        }
    }

    /// <summary>He is only staying until the weather improves. It has been out of his hands since spring.</summary>
    public static void Umbrella(this Figurine it)
    {
        const int ribs = 10;
        var on = TurnZ(-14) * At(0.16f, 0.18f, -0.2f);
        it.Carry(Shape.Turned(6, new(-0.55f, 0.022f), new(0.78f, 0.018f)), Painted("5A3A24", 0.008f), on);
        var roof = Shape.Turned(ribs, new(0.42f, 0.42f), new(0.44f, 0.42f), new(0.58f, 0.27f), new(0.68f, 0.03f));
        // Four rings of points make three bands of ten faces, and the remainder by ribs gives the
        // place around the roof. Tinting the even places needs an even number of ribs; with nine,
        // places 8 and 0 would be dark side by side.
        for (int face = 0; face < 3 * ribs; face++) if (face % ribs % 2 == 0) roof.Tint(face, Color.Hex("2A3A3E"));
        // Lowers every second corner among the first ten, taken to be the ring at the hem, from
        // 0.42 to 0.38, which gives it a scalloped edge.
        for (int i = 0; i < ribs; i += 2) roof.corners[i].Y -= 0.04f;
        it.Carry(roof, Painted("3E5256", 0.014f), on);
        it.Carry(Shape.Tube(5, [new(0, -0.54f, 0), new(0.01f, -0.64f, 0), new(0.08f, -0.67f, 0), new(0.12f, -0.6f, 0)], _ => 0.026f),
            Painted("5A3A24", 0.008f), on);
    }

    /// <summary>They grew towards the wells. Whispering near them is considered rude.</summary>
    public static void GreatEars(this Figurine it)
    {
        foreach (int side in Sides)
        {
            // Scaling x by side mirrors the outline for the other ear, so it is drawn only once.
            // The mirroring comes first; the turn and the move then take their own sign from side.
            var on = Grown(side, 1, 1) * TurnY(side * 18) * At(side * 0.13f, 0.17f, -0.03f);
            it.OnHead(Shape.Prism(0.05f, new(0, -0.13f), new(0.09f, -0.2f), new(0.17f, -0.13f), new(0.28f, 0.04f), new(0.29f, 0.18f), new(0.2f, 0.28f),
                new(0.08f, 0.25f), new(0, 0.12f)), Painted("F0C09A", 0.02f), on);
            // Thicker than the outer ear, 0.07 against 0.05, so the inner colour stands out from
            // it instead of being buried.
            it.OnHead(Shape.Prism(0.07f, new(0.03f, -0.07f), new(0.1f, -0.1f), new(0.21f, 0.05f), new(0.22f, 0.16f), new(0.16f, 0.21f), new(0.08f, 0.17f),
                new(0.03f, 0.08f)), Painted("C46A54", 0.014f), on);
        }
    }

    /// <summary>It came in the same night as the arm, and has not yet been asked what it wants.</summary>
    public static void CrabsClaw(this Figurine it)
    {
        const int sides = 8;
        Paint shell = Painted("F8DCC4", 0.02f);
        var on = Grown(1.1f, 1.1f, 0.8f) * TurnZ(8) * At(0, -0.12f, -0.22f);
        it.Carry(Shape.Ball(sides, 3, new(0.11f, 0.09f, 0.11f)), shell.Toned(0.8f), At(0.02f, -0.34f, 0.02f) * on);
        it.Carry(Shape.Ball(10, 5, new(0.22f, 0.19f, 0.15f)), shell, At(0, -0.14f, 0) * on);
        Finger(0.13f, [new(-0.1f, -0.06f, 0), new(-0.26f, 0.14f, 0), new(-0.29f, 0.34f, -0.02f), new(-0.19f, 0.5f, -0.03f), new(-0.04f, 0.56f, -0.03f)]);
        Finger(0.105f, [new(0.1f, -0.06f, 0), new(0.24f, 0.1f, 0), new(0.26f, 0.26f, -0.02f), new(0.13f, 0.43f, -0.03f)]);

        // Adds one tapering finger to the claw, using the shell and placement of the method around
        // it. The path needs at least three points, since the tint starts two segments before its
        // end.
        void Finger(float thick, Vector3[] path)
        {
            var finger = Shape.Tube(sides, path, along => thick * (1 - 0.86f * along));
            // A segment has as many faces as the tube has sides, so this darkens the last two
            // segments: faces 16 to 31 of a path with five points, 8 to 23 of one with four.
            for (int face = sides * (path.Length - 3); face < sides * (path.Length - 1); face++) finger.Tint(face, Color.Hex("3A2A2E"));
            it.Carry(finger, shell, on);
        }
    }

    /// <summary>It has better manners, manners, manners.</summary>
    public static void RepeatedFace(this Figurine it)
    {
        // The size is applied before the move, so x and y are not shrunk with the face. The half
        // turn is needed because Mask builds its features towards +z, and here they must look
        // backwards.
        foreach (var (size, x, y) in new[] { (0.8f, -0.12f, -0.14f), (0.56f, 0.17f, 0.16f), (0.38f, 0.35f, 0.44f) })
            it.Mask(Grown(size) * TurnY(180) * TurnZ(-8) * TurnX(8) * At(x, y, -0.13f));
    }

    /// <summary>
    /// Builds one face around its own centre, with mouth and eyes at z 0.1, near the front of the
    /// head's curve. The caller's matrix comes last on all parts, so they keep their places on the
    /// face at any size or tilt.
    /// </summary>
    static void Mask(this Figurine it, Matrix4x4 on)
    {
        var white = Painted("F4EEDE", 0.02f);
        it.Carry(Shape.Loft(12, 0.12f, [new(-0.34f, 0.09f, 0.06f), new(-0.22f, 0.2f, 0.1f), new(0, 0.275f, 0.12f), new(0.2f, 0.25f, 0.11f),
            new(0.32f, 0.13f, 0.06f)]), white, on);
        it.Carry(Shape.Ball(8, 3, new(0.085f, 0.11f, 0.03f)), Ground("17130F"), At(0, -0.17f, 0.1f) * on);
        foreach (int side in Sides) it.Carry(Shape.Turned(7, new(0, 0.075f, 0.06f), new(0.02f, 0.07f, 0.054f)), Ground("17130F"),
            TurnX(84) * At(side * 0.115f, 0.07f, 0.1f) * on);
    }
}
