/*
 * Puts together horns, game, tools and young animals for a Figurine, mostly as loads on the back
 * passed to Carry. Curved pieces are tubes whose path is either a list of points or a function of
 * along, which runs from 0 to 1, with a second function for the thickness. Animals are built
 * around one matrix, on, and mirrored by multiplying x offsets and turns by side. ShaggyRuff and
 * WholeFleece are fitted to the bones instead, and finish with a collar in Team paint. Hoop and
 * Star come from Attractions.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What comes down from the hills on somebody's back, some of it alive.</summary>
static class HillThings
{
    /// <summary>When it is blown, the next valley answers. They have never met.</summary>
    public static void GreatHorn(this Figurine it)
    {
        it.Carry(Shape.Tube(8, 9, along =>
        {
            // The angle goes from -0.6 to 1.9 radians, a good third of a circle. The wide end
            // starts low at about (0.19, -0.34) and the thin end finishes high at about (-0.3,
            // 0.41), while the radius falls from 0.105 to 0.03.
            var (sin, cos) = MathF.SinCos(2.5f * along - 0.6f);
            return new(0.42f * cos - 0.16f, 0.5f * sin - 0.06f, -0.1f - 0.08f * along);
        }, along => 0.105f - 0.075f * along), Painted("EADAAE", 0.016f));
        // The two metal bands are placed by hand: this one at the start of the curve, the next a
        // little over a third of the way along, where the horn is about 0.077 thick. A change to
        // the curve or its thickness leaves them behind.
        it.Carry(Shape.Turned(9, new(-0.03f, 0.125f), new(0.035f, 0.12f)), Metal("D0A048"), TurnZ(-38) * At(0.18f, -0.32f, -0.1f));
        it.Carry(Shape.Turned(8, new(-0.03f, 0.085f), new(0.03f, 0.08f)), Metal("D0A048"), TurnZ(24) * At(0.21f, 0.1f, -0.135f));
    }

    /// <summary>They were found like that. Both of them.</summary>
    public static void Hares(this Figurine it)
    {
        it.Carry(Shape.Turned(6, new(-0.46f, 0.024f), new(0.46f, 0.024f)), Painted("7A5230", 0.008f), TurnZ(76) * At(0, 0.2f, -0.1f));
        foreach (int side in Sides)
        {
            // Side staggers the heights, so one hare hangs at -0.07 and the other at 0.03.
            var on = TurnZ(side * 7) * Grown(1.35f) * At(side * 0.17f, -0.02f - 0.05f * side, -0.17f);
            var fur = Painted(side > 0 ? "A85E34" : "8A4A2A", 0.016f);
            it.Carry(Shape.Turned(8, new(-0.27f, 0.035f), new(-0.16f, 0.085f), new(0.02f, 0.075f), new(0.12f, 0.04f)), fur, on);
            // The hare hangs head down. Its head is at the low end, the ears point further down
            // from it, and the hind legs run up towards the pole.
            it.Carry(Shape.Ball(7, 3, new(0.055f, 0.07f, 0.06f)), fur, At(0, -0.31f, -0.02f) * on);
            // The inner loop mirrors ears and legs within one hare, while side outside it tells
            // the two hares apart.
            foreach (int pair in Sides)
            {
                it.Carry(Shape.Turned(5, new(-0.19f, 0.012f), new(-0.1f, 0.032f, 0.014f), new(0, 0.02f)), fur,
                    TurnZ(pair * 14) * At(pair * 0.03f, -0.35f, -0.03f) * on);
                it.Carry(Shape.Turned(5, new(0, 0.026f), new(0.2f, 0.014f)), fur, TurnZ(-pair * 8) * At(pair * 0.03f, 0.08f, 0) * on);
            }
            it.Carry(Shape.Ball(6, 2, new(0.045f)), Painted("F4EEDE"), At(0, 0.05f, -0.07f) * on);
        }
    }

    /// <summary>Steadies friends, since nothing worse can happen now.</summary>
    public static void Bagpipes(this Figurine it)
    {
        var on = At(0.02f, -0.02f, -0.19f);
        var bag = Shape.Ball(11, 5, new(0.27f, 0.17f, 0.15f));
        // The ball has 11 faces round and 5 rows, 55 in all; the remainder gives the column and
        // the quotient the row. Their sum shifts each row's pattern by one, so the checks run
        // diagonally: columns 0, 3, 6 and 9 in row 0, then 2, 5 and 8 in row 1. The three numbers
        // must change together with the Ball.
        for (int face = 0; face < 55; face++) if ((face % 11 + face / 11) % 3 == 0) bag.Tint(face, Color.Hex("2E4A3A"));
        it.Carry(bag, Painted("B8342E", 0.018f), TurnZ(-14) * on);
        for (int drone = -1; drone <= 1; drone++)
        {
            float length = 0.72f - 0.09f * Math.Abs(drone);
            // The pipes turn 12, -3 and -18 degrees: a fan of 15 degree steps, with 3 degrees
            // added so that it isn't quite even. They follow on but not the bag's own tilt.
            var pipe = TurnZ(-15 * drone - 3) * At(0.11f * drone, 0.1f, -0.02f) * on;
            // Two rings at the same height, 0.55 of the length, make a sharp step from radius 0.03
            // to 0.046 where the next joint begins.
            it.Carry(Shape.Turned(7, new(0, 0.034f), new(0.55f * length, 0.03f), new(0.55f * length, 0.046f), new(0.9f * length, 0.036f), new(length, 0.06f)),
                Painted("3E2A20", 0.01f), pipe);
            // The rings are placed by fraction of the length, so the shorter outer pipes, 0.63
            // against 0.72, wear them in the same proportion. Each ring's own width stays the
            // same.
            foreach (float ring in new[] { 0.3f, 0.62f, 0.97f })
                it.Carry(Shape.Turned(7, new(ring * length - 0.02f, 0.052f), new(ring * length + 0.025f, 0.052f)), Painted("F4EEDE", 0.006f), pipe);
        }
    }

    /// <summary>It points to where the weather comes from. The weather has noticed.</summary>
    public static void Weathercock(this Figurine it)
    {
        it.Carry(Shape.Turned(6, new(-0.42f, 0.028f), new(0.86f, 0.022f)), Painted("5A4030", 0.008f), At(0, 0, -0.1f));
        var iron = Metal("D9B45A", 0.012f);
        // Turning about Y before moving to the top of the pole swings cock and arrow round the
        // pole itself, as one piece.
        var on = TurnY(-24) * At(0, 0.86f, -0.1f);
        it.Carry(Shape.Prism(0.03f, new(-0.34f, -0.025f), new(0.22f, -0.025f), new(0.22f, -0.085f), new(0.36f, 0), new(0.22f, 0.085f), new(0.22f, 0.025f),
            new(-0.34f, 0.025f)), iron, At(0, -0.1f, 0) * on);
        it.Carry(Shape.Prism(0.045f, new(-0.05f, 0), new(-0.15f, 0.12f), new(-0.26f, 0.2f), new(-0.22f, 0.3f), new(-0.1f, 0.28f), new(0, 0.17f),
            new(0.07f, 0.22f), new(0.08f, 0.34f), new(0.16f, 0.34f),
            new(0.23f, 0.28f), new(0.17f, 0.25f), new(0.16f, 0.1f), new(0.06f, 0)), iron, on);
        // The comb is 0.05 thick and the bird 0.045, so its red still shows where the two overlap.
        it.Carry(Shape.Prism(0.05f, new(0.07f, 0.33f), new(0.08f, 0.42f), new(0.12f, 0.38f), new(0.15f, 0.42f), new(0.17f, 0.33f)), Painted("C0392C"), on);
    }

    /// <summary>A jumper for somebody very large, or for the shed.</summary>
    public static void Knitting(this Figurine it)
    {
        var on = At(0, 0.02f, -0.2f);
        it.Carry(Shape.Ball(10, 5, new(0.22f)), Painted("C0392C", 0.02f), on);
        // The hoops are barely larger than the ball, 0.222 against 0.22, so they lie on it like
        // strands. Each is turned 60 degrees further about Y and 31 further about Z, so they cross
        // in different places.
        for (int turn = 0; turn < 3; turn++)
            it.Carry(Attractions.Hoop(0.222f, 0.022f), Painted(turn % 2 == 0 ? "E0604E" : "9A2A22", 0.006f), TurnY(60 * turn) * TurnZ(31 * turn) * on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Turned(6, new(-0.34f, 0.004f), new(-0.28f, 0.02f), new(0.42f, 0.02f)), Painted("EFE2C0", 0.006f),
                TurnZ(side * 38) * At(0, 0.06f, -0.06f) * on);
            // The knob is first moved to 0.44, just past the needle's end at 0.42, and then put
            // through the needle's own turn and shift. These repeat the line above and must be
            // changed with it.
            it.Carry(Shape.Ball(7, 3, new(0.045f)), Painted("5A3A24"), At(0, 0.44f, 0) * TurnZ(side * 38) * At(0, 0.06f, -0.06f) * on);
        }
    }

    /// <summary>For a dog: enough fur for a hard winter, and one for the owner.</summary>
    public static void ShaggyRuff(this Figurine it)
    {
        var fur = Shape.Loft(14, 0.1f, [new(0.28f, 0.175f, 0.19f, 0, 0.03f), new(0.42f, 0.17f, 0.185f, 0, 0.015f), new(0.56f, 0.105f, 0.12f, 0, -0.015f)]);
        // Every second corner of the lowest ring drops from 0.28 to 0.2, which leaves the fur
        // hanging in points. The 14 must match the sides given to Loft, with the lowest corners
        // first.
        for (int i = 0; i < 14; i += 2) fur.corners[i].Y -= 0.08f;
        it.Add(Bone.Torso, fur, Painted("F4EEDE", 0.02f));
        it.Add(Bone.Torso, Shape.Turned(12, new(0.52f, 0.13f, 0.145f, 0, -0.005f), new(0.575f, 0.115f, 0.13f, 0, -0.015f)), Team());
    }

    /// <summary>For a sheep: wool all round, and a bell. The flock goes where the bell goes.</summary>
    public static void WholeFleece(this Figurine it)
    {
        // Torso and pelvis get wool of their own, so that each patch belongs to the bone it
        // covers.
        it.Wool(Bone.Torso, new(0, 0.2f, 0.02f), new(0.215f, 0.31f, 0.215f), 24, 0.088f);
        it.Wool(Bone.Pelvis, new(0, 0.03f, -0.04f), new(0.2f, 0.19f, 0.17f), 9, 0.088f);
        it.Add(Bone.Torso, Shape.Turned(12, new(0.47f, 0.17f, 0.185f), new(0.56f, 0.14f, 0.155f, 0, -0.01f)), Team());
        it.Add(Bone.Torso, Shape.Turned(9, new(-0.1f, 0.075f), new(-0.07f, 0.055f), new(0.03f, 0.04f), new(0.05f, 0.015f)), Metal("D9B45A"),
            TurnX(90) * At(0, 0.56f, 0.22f));
    }

    /// <summary>For whoever can't be talked back into the flock.</summary>
    public static void GreatCrook(this Figurine it)
    {
        // Staff, hook and ribbon share these two numbers, so the hook stays on the staff's top end
        // when the height changes.
        const float high = 0.66f, wide = 0.17f;
        var pale = Painted("F0D9A0", 0.01f);
        var on = TurnZ(-9) * At(0.24f, 0, -0.14f);
        it.Carry(Shape.Turned(7, new(-0.66f, 0.034f), new(high, 0.036f)), pale, on);
        it.Carry(Shape.Tube(7, 10, along =>
        {
            // The angle starts at 180 degrees, where the cosine is -1, so the hook begins at x 0
            // exactly on top of the staff. It climbs over the highest point at (0.17, 0.83) and
            // stops at -81 degrees, near (0.2, 0.49), which leaves the mouth open.
            var (sin, cos) = MathF.SinCos(MathF.PI * (1 - 1.45f * along));
            return new(wide * (1 + cos), high + wide * sin, 0);
        }, along => 0.04f - 0.01f * along), pale, on);
        it.Carry(Shape.Turned(7, new(high - 0.09f, 0.05f), new(high - 0.01f, 0.05f)), Painted("C0392C"), on);
    }

    /// <summary>It could walk. It has explained why it doesn't.</summary>
    public static void Lamb(this Figurine it)
    {
        Paint wool = Painted("FBF4E4", 0.02f), face = Painted("2E2622", 0.014f);
        var on = Grown(1.15f) * At(0.02f, 0, -0.2f);
        it.Carry(Shape.Turned(11, new(-0.32f, 0.1f), new(-0.24f, 0.19f), new(-0.04f, 0.22f), new(0, 0.235f)), Painted("B8342E", 0.02f), on);
        // The wool is centred just above the sack's rim at 0 and is narrower than the rim, so the
        // lower half sits inside and the lamb seems to look out.
        it.Carry(Shape.Ball(9, 4, new(0.17f, 0.14f, 0.16f)), wool, At(0, 0.02f, 0) * on);
        it.Carry(Shape.Turned(8, new(-0.15f, 0.05f), new(-0.06f, 0.085f), new(0.07f, 0.09f), new(0.12f, 0.06f)), face, TurnX(24) * At(0, 0.15f, -0.12f) * on);
        // The middle curl sits at 0.28 and its neighbours at 0.25, a small cap over the brow.
        for (int curl = -1; curl <= 1; curl++) it.Carry(Shape.Ball(6, 2, new(0.075f)), wool, At(0.075f * curl, 0.28f - 0.03f * Math.Abs(curl), -0.06f) * on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Turned(6, new(0, 0.032f, 0.02f), new(0.09f, 0.05f, 0.02f), new(0.17f, 0.01f)), face,
                TurnZ(-side * 106) * At(side * 0.07f, 0.21f, -0.08f) * on);
            it.Carry(Shape.Ball(6, 2, new(0.022f)), wool, At(side * 0.045f, 0.19f, -0.2f) * on);
            it.Carry(Shape.Turned(6, new(-0.13f, 0.036f), new(0.04f, 0.032f)), face, At(side * 0.11f, -0.03f, -0.22f) * on);
        }
    }

    /// <summary>Cattle are driven. This one has taken it at its word.</summary>
    public static void Calf(this Figurine it)
    {
        Paint fur = Painted("9A4E2A", 0.02f), white = Painted("F8F0E0", 0.014f), horn = Painted("F0DCA8", 0.01f);
        var on = Grown(1.1f) * At(0.03f, 0.02f, -0.17f);
        it.Carry(Shape.Turned(11, new(-0.4f, 0.1f), new(-0.3f, 0.18f), new(-0.1f, 0.2f), new(-0.07f, 0.22f)), Painted("3E6A8A", 0.02f), on);
        it.Carry(Shape.Turned(10, new(-0.12f, 0.17f), new(0.1f, 0.15f)), fur, on);
        // From lays the head along the line between two points, from the brow outwards and down to
        // the muzzle. Only the skull uses this matrix: muzzle, blaze, ears, horns, eyes and
        // nostrils are placed through on, so they have to be moved by hand if the line changes.
        var head = From(new(0, 0.2f, -0.06f), new(0, -0.04f, -0.27f)) * on;
        it.Carry(Shape.Turned(10, new(-0.09f, 0.1f), new(0, 0.155f), new(0.14f, 0.14f), new(0.24f, 0.1f)), fur, head);
        it.Carry(Shape.Ball(9, 4, new(0.125f, 0.1f, 0.1f)), Painted("F2B4A0", 0.016f), At(0, -0.05f, -0.27f) * on);
        it.Carry(Shape.Box(0.09f, 0.25f, 0.1f), white, TurnX(49) * At(0, 0.13f, -0.21f) * on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Turned(6, new(0, 0.035f, 0.02f), new(0.11f, 0.06f, 0.022f), new(0.22f, 0.012f)), fur,
                TurnZ(-side * 98) * At(side * 0.12f, 0.18f, -0.08f) * on);
            // The horns bend out and then up through three points, thinning from 0.042 to 0.012.
            it.Carry(Shape.Tube(6, [new(side * 0.08f, 0.26f, -0.06f), new(side * 0.2f, 0.33f, -0.06f), new(side * 0.23f, 0.46f, -0.05f)],
                along => 0.042f - 0.03f * along), horn, on);
            it.Carry(Shape.Ball(6, 2, new(0.028f)), Ground("17130F"), At(side * 0.11f, 0.12f, -0.2f) * on);
            it.Carry(Shape.Ball(5, 2, new(0.02f)), Ground("5A2A22"), At(side * 0.05f, -0.04f, -0.365f) * on);
        }
    }

    /// <summary>For the large stone. It is still being looked for.</summary>
    public static void GreatSling(this Figurine it)
    {
        Paint wood = Painted("E0B070", 0.012f), leather = Painted("C0342A", 0.01f);
        var on = TurnZ(-6) * At(0.05f, 0, -0.15f);
        it.Carry(Shape.Turned(8, new(-0.52f, 0.06f), new(-0.08f, 0.055f)), wood, on);
        it.Carry(Shape.Turned(8, new(-0.44f, 0.072f), new(-0.24f, 0.068f)), leather, on);
        foreach (int side in Sides)
        {
            // Both prongs start at (0, -0.12), below the handle's top at -0.08, so the fork grows
            // out of the wood without a seam.
            it.Carry(Shape.Tube(7, [new(0, -0.12f, 0), new(side * 0.17f, 0.04f, 0), new(side * 0.25f, 0.22f, 0), new(side * 0.26f, 0.46f, 0)], _ => 0.052f),
                wood, on);
            // Each half of the strap runs from a prong to the same point, (0, 0.12, -0.2), so they
            // meet in the middle. The stone is centred close to that point and looks held.
            it.Carry(Shape.Tube(5, [new(side * 0.26f, 0.4f, -0.05f), new(side * 0.14f, 0.22f, -0.16f), new(0, 0.12f, -0.2f)], _ => 0.028f), leather, on);
        }
        it.Carry(Shape.Ball(9, 4, new(0.125f, 0.115f, 0.115f)), new Paint(Color.Hex("8E959A"), Finish.Stone, 0.02f, 0.06f), At(0, 0.17f, -0.17f) * on);
    }

    /// <summary>It came down with the arrow in it. Nobody has asked for it back so far.</summary>
    public static void ShotStar(this Figurine it)
    {
        var on = TurnZ(12) * TurnX(10) * At(0.04f, -0.02f, -0.25f);
        // The star is thickened fourfold along z alone. This comes before on, while z is still the
        // star's own thin direction; afterwards it would skew the tilted star.
        it.Carry(Attractions.Star(0.37f, 0.17f), Metal("F8D04A", 0.016f), Grown(1, 1, 4) * on);
        // The arrow's matrix ends in on, so the arrow stays stuck in the star however the star is
        // placed.
        var arrow = TurnZ(-38) * TurnX(-24) * At(0, 0, -0.05f) * on;
        it.Carry(Shape.Turned(6, new(-0.5f, 0.022f), new(0.56f, 0.022f)), Painted("7A4A2A", 0.006f), arrow);
        // The arrow points down its own axis: the tip is at -0.62, and the head widens to -0.47,
        // over the shaft's end at -0.5. The vanes below belong at the other end, from 0.38 to
        // 0.58.
        it.Carry(Shape.Turned(4, new(-0.62f, 0.004f), new(-0.47f, 0.055f)), Metal("C4CED4", 0.006f), arrow);
        foreach (int turn in new[] { 0, 90 }) it.Carry(Shape.Box(0.13f, 0.2f, 0.016f), Painted("C0342A", 0.006f), TurnY(turn + 45) * At(0, 0.48f, 0) * arrow);
    }
}
