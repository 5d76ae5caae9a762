/*
 * Dresses a Figurine in scavenged goods by three routes. Loads on the back go through Carry,
 * growths and collars are added to the torso bone, and the eyes go through OnHead. ShirtBanner and
 * Shroud only choose paints and sizes for Banner and Cloak, and Kitchen starts from Pan. Where a
 * plain solid isn't enough, a shape is altered after it is made and before it is handed over:
 * FurCollar moves corners and LittleWell tints faces, and both depend on the order in which the
 * shape numbers them.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the cousins carry about, all of it found. Their backs are bent, so everybody sees it.</summary>
static class Found
{
    /// <summary>Two friends, who also look where they are going.</summary>
    public static void Rats(this Figurine it)
    {
        foreach (int side in Sides)
        {
            // Side sets the lean, the place and the height, so the rats lean apart and sit at 0.11
            // and 0.01.
            var on = Grown(1.5f) * TurnZ(-side * 16) * At(side * 0.16f, 0.06f + 0.05f * side, -0.15f);
            var fur = Painted(side > 0 ? "E6DED0" : "3E342E");
            it.Carry(Shape.Loft(8, 0.1f, [new(-0.14f, 0.05f, 0.05f), new(-0.05f, 0.085f, 0.08f), new(0.08f, 0.07f, 0.065f), new(0.17f, 0.04f, 0.036f),
                new(0.21f, 0.015f, 0.015f)]), fur, on);
            foreach (int ear in Sides) it.Carry(Shape.Ball(6, 2, new(0.036f, 0.03f, 0.012f)), Painted("C08A7C", 0.005f), At(ear * 0.048f, 0.09f, -0.06f) * on);
            // From gives the tail its start and direction; the length comes from the rings. The
            // two points are about 0.303 apart, so a tail of 0.3 just reaches the second.
            it.Carry(Shape.Turned(5, new(0, 0.016f), new(0.3f, 0.004f)), Painted(PaleSkin),
                From(new(0, -0.12f, -0.02f), new(side * 0.12f, -0.38f, -0.12f)) * on);
        }
    }

    /// <summary>Every knife that nobody was holding.</summary>
    public static void KnifeFan(this Figurine it)
    {
        it.Carry(Shape.Box(0.2f, 0.16f, 0.05f), Painted("5E432C"), At(0, -0.08f, -0.05f));
        for (int i = -3; i <= 3; i++)
        {
            // The turn comes before the shift, so the seven knives pivot on one point at their
            // handles. They spread from 72 degrees on one side to 72 on the other.
            var on = TurnZ(-24 * i) * At(0, -0.08f, -0.08f);
            it.Carry(Shape.Loft(4, 0, [new(0.06f, 0.036f, 0.012f), new(0.3f, 0.042f, 0.012f), new(0.42f, 0.004f, 0.004f)], turn: 0), Metal("B0AA98", 0.008f),
                on);
            // C# gives -1 for -3 % 2, so the test is against zero, which holds on both sides of
            // the fan.
            it.Carry(Shape.Turned(5, new(0, 0.02f), new(0.08f, 0.022f)), Painted(i % 2 == 0 ? "8C2F27" : "4A3B30", 0.006f), on);
        }
    }

    /// <summary>Spare ones. They break.</summary>
    public static void Sticks(this Figurine it)
    {
        for (int i = 0; i < 5; i++)
        {
            // The sticks are turned 48, 53, 58, 63 and 68 degrees. Odd ones lie 0.03 further out,
            // so neighbours pass each other instead of cutting through.
            var on = TurnZ(58 + 5 * (i - 2)) * At(0, 0.02f * (i - 2), -0.06f - 0.03f * (i % 2));
            it.Carry(Shape.Turned(5, new(-0.62f, 0.018f), new(0.56f, 0.02f)), Painted(i % 2 == 0 ? "9A7C55" : "75603F", 0.006f), on);
            it.Carry(Shape.Loft(4, 0, [new(0.54f, 0.04f, 0.014f), new(0.72f, 0.004f, 0.004f)], turn: 0), Metal("A79F86", 0.006f), on);
        }
        // The binding takes the middle stick's 58 degrees, and its depth from 0 to -0.14 wraps
        // both layers. Change the bundle's angle and this one must follow.
        it.Carry(Shape.Box(0.07f, 0.2f, 0.14f), Painted(Madder), TurnZ(58) * At(0, 0, -0.07f));
    }

    /// <summary>Somebody's shirt, on somebody's broom.</summary>
    public static void ShirtBanner(this Figurine it) => it.Banner(Painted(Linen), Painted(Madder), high: 0.8f);

    /// <summary>Hides all, a tail included.</summary>
    public static void Shroud(this Figurine it) => it.Cloak(Painted("26242A"), Painted("1A181E"), 0.98f, wide: 1.35f, collar: false);

    /// <summary>Everything that has a handle.</summary>
    public static void Kitchen(this Figurine it)
    {
        it.Pan(tilt: 40, aside: -0.09f);
        it.Carry(Shape.Turned(12, new(-0.08f, 0.13f), new(0.08f, 0.14f), new(0.1f, 0.15f)), Metal("B07A45"), TurnX(-70) * At(0.16f, 0.04f, -0.13f));
        it.Carry(Shape.Turned(6, new(-0.3f, 0.014f), new(0.3f, 0.014f)), Painted("9A7C55"), TurnZ(-30) * At(0.05f, 0.1f, -0.16f));
        // This is the far end of the handle above, worked out by hand: 0.3 along a 30 degree lean
        // from (0.05, 0.1) gives (0.2, 0.36).
        it.Carry(Shape.Ball(8, 3, new(0.065f, 0.05f, 0.04f)), Metal("A3AAAE"), At(0.2f, 0.36f, -0.16f));
    }

    /// <summary>It was a very large dog.</summary>
    public static void FurCollar(this Figurine it)
    {
        var fur = Shape.Loft(16, 0.1f, [new(0.26f, 0.3f, 0.21f), new(0.38f, 0.27f, 0.19f), new(0.5f, 0.13f, 0.12f, 0, 0.02f)]);
        // Pulling down every second corner of the lowest ring, from 0.26 to 0.19, makes a ragged
        // hem. It needs the lowest ring's corners to come first, and the 16 must match the sides
        // given to Loft.
        for (int i = 0; i < 16; i += 2) fur.corners[i].Y -= 0.07f;
        it.Add(Bone.Torso, fur, Painted("E0D6C4", 0.018f));
    }

    /// <summary>It stands on end, from the neck to the tail.</summary>
    public static void Mane(this Figurine it)
    {
        const int tufts = 7;
        // Heights and depth are taken from the figure's build, so the tufts stay on the back of a
        // tall or a thin one alike.
        float height = it.build.torsoHeight, back = 0.13f * it.build.depth;
        for (int i = 0; i < tufts; i++)
            foreach (int side in Sides)
                it.Add(Bone.Torso, Shape.Turned(5, new(-0.04f, 0.055f), new(0.2f + 0.02f * i, 0.005f)), Third(0.6f + 0.05f * (i % 2)),
                    TurnX(-62 + 4 * i) * TurnY(side * 16) * At(side * 0.045f, (0.16f + 0.13f * i) * height, -back));
    }

    /// <summary>The wells look out of them.</summary>
    public static void WellEyes(this Figurine it)
    {
        // Here z is positive, since eyes belong on the front of the head and not on the back.
        foreach (int side in Sides)
            it.OnHead(Shape.Ball(7, 4, new(0.030f, 0.026f, 0.024f)), Ground("9BE05A"), At(side * 0.07f, 0.168f, 0.118f));
    }

    /// <summary>Soup. Nobody has asked for the recipe.</summary>
    public static void Cauldron(this Figurine it)
    {
        // The pot is tipped 46 degrees away from the back, so that one can see into it from
        // behind.
        var on = TurnX(-46) * At(0, -0.04f, -0.12f);
        it.Carry(Shape.Turned(12, new(-0.12f, 0.1f), new(-0.05f, 0.22f), new(0.1f, 0.26f), new(0.2f, 0.23f), new(0.22f, 0.27f), new(0.26f, 0.27f)),
            Metal("3A3F45", 0.018f), on);
        // The soup's top, at 0.275, lies just over the rim's 0.26; lower down, the pot would close
        // over it. The bubbles are centred at 0.28 and so stand half out.
        it.Carry(Shape.Turned(12, new(0.2f, 0.22f), new(0.275f, 0.22f)), Painted("6FB03A"), on);
        foreach (var (x, z, size) in new[] { (-0.1f, 0.04f, 0.075f), (0.06f, -0.1f, 0.06f), (0.1f, 0.09f, 0.045f) })
            it.Carry(Shape.Ball(7, 3, new(size)), Painted("A4DC62", 0.012f), At(x, 0.28f, z) * on);
        it.Carry(Shape.Turned(6, new(0, 0.03f), new(0.42f, 0.026f), new(0.46f, 0.04f)), Painted("D8A860", 0.008f), TurnZ(-32) * At(0.02f, 0.2f, -0.02f) * on);
    }

    /// <summary>A small one, and not deep. It answers all the same.</summary>
    public static void LittleWell(this Figurine it)
    {
        const int stones = 10, rows = 3;
        var on = TurnX(-46) * At(0, -0.06f, -0.12f);
        var ring = Shape.Turned(stones, new(-0.1f, 0.25f), new(0, 0.27f), new(0.1f, 0.27f), new(0.2f, 0.27f));
        // Adding the row to the face number shifts every other row by one stone, like a
        // chessboard: face 0 is tinted, 10 isn't, 11 is. This needs an even number of stones, and
        // rows must be one less than the rings above.
        for (int face = 0; face < rows * stones; face++) if ((face / stones + face) % 2 == 0) ring.Tint(face, Color.Hex("8A8378"));
        it.Carry(ring, new Paint(Color.Hex("A69C8A"), Finish.Stone, 0.02f, 0.06f), on);
        // The water ends at 0.212, just above the wall's top at 0.2, or the closed top of the ring
        // would hide it.
        it.Carry(Shape.Turned(10, new(0.19f, 0.19f), new(0.212f, 0.185f)), new Paint(Color.Hex("5AC8E0"), Finish.Fire), on);
        foreach (int side in Sides) it.Carry(Shape.Box(0.05f, 0.42f, 0.05f), Painted("7A5230", 0.01f), At(side * 0.24f, 0.36f, 0) * on);
        it.Carry(Shape.Turned(7, new(-0.3f, 0.035f), new(0.3f, 0.035f)), Painted("B08A50", 0.01f), TurnZ(90) * At(0, 0.53f, 0) * on);
        it.Carry(Shape.Turned(8, new(-0.06f, 0.07f), new(0.08f, 0.095f)), Painted("A0602E", 0.012f), At(0, 0.33f, 0) * on);
        // The rope runs from inside the bucket, whose top is at 0.41, up to the roller at 0.53.
        // All three heights are set by hand and belong together.
        it.Carry(Shape.Turned(4, new(0.38f, 0.014f), new(0.53f, 0.014f)), Painted("E8D8B0"), on);
    }
}
