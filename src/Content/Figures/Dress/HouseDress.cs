using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Houses of Saltreach: a headscarf, wide trousers, coat tails, and a coil of rope across the chest.</summary>
static class HouseDress
{
    const string Canvas = "DDD0B0", Coat = "55606C";

    public static void HouseMarks(this Figurine it)
    {
        it.WideTrousers(Painted(Canvas));
        it.CoatTails(Painted(Coat), Painted("C08A3E"));
        it.SailorCollar();
        it.ScarfEnds(Team());
        it.Rope();
    }

    /// <summary>A square of clean linen, which is more than most contracts have.</summary>
    static void SailorCollar(this Figurine it)
    {
        var b = it.build;
        float w = b.shoulder / 0.27f, h = b.torsoHeight;
        it.Add(Bone.Torso, Shape.Sheet(4, 3, 0.03f, (across, down) => new((across - 0.5f) * (0.44f + 0.08f * down) * w, (1.04f - 0.66f * down) * h,
            -(0.07f + 0.135f * MathF.Sqrt(down)) * b.depth - 0.01f + 0.22f * (across - 0.5f) * (across - 0.5f))), Painted("F0E8D4", 0.016f));
        it.Add(Bone.Torso, Shape.Box(0.42f * w, 0.035f, 0.02f), Painted(Coat), TurnX(8) * At(0, 0.46f * h, -0.216f * b.depth));
    }

    /// <summary>Room for the wind, and for whatever was on the shelf.</summary>
    static void WideTrousers(this Figurine it, Paint cloth)
    {
        const int sides = 12;
        var b = it.build;
        float k = b.limbs;
        Shape thigh = Shape.Turned(sides, new(-b.thigh - 0.06f, 0.17f * k), new(-b.thigh * 0.75f, 0.195f * k), new(-b.thigh * 0.3f, 0.165f * k),
            new(0.06f, 0.12f * k)),
            shin = Shape.Turned(sides, new(-0.72f * b.shin, 0.08f * k), new(-0.6f * b.shin, 0.175f * k), new(-0.2f * b.shin, 0.205f * k),
                new(0.09f, 0.18f * k));
        foreach (var (bone, leg) in new[] { (Bone.LegR, thigh), (Bone.ShinR, shin) })
        {
            for (int face = 0; face < 3 * sides; face += 3) leg.Tint(face, new(0.62f, 0.6f, 0.62f)); // stripes
            it.AddPair(bone, leg, cloth with { Bevel = 0.016f });
        }
    }

    /// <summary>Two of them, each with a pocket that nobody has seen the bottom of.</summary>
    static void CoatTails(this Figurine it, Paint cloth, Paint lining)
    {
        const float length = 0.66f;
        var b = it.build;
        float w = b.hip / 0.11f, d = b.depth;
        foreach (int side in Sides)
        {
            var tail = Shape.Sheet(4, 5, 0.036f, (across, down) => new(
                side * (0.012f + (0.14f - 0.02f * down) * across + 0.2f * down * down) * w, 0.07f - (length - 0.24f * across) * down,
                -(0.185f + 0.16f * down + 0.2f * down * down) * d + 0.13f * across * across * (1 - 0.4f * down) + (down > 0
                    && (int)(4 * across + 0.5f) % 2 == 0 ? 0.022f : 0)));
            for (int face = 0; face < 40; face += 2) tail.Tint(side > 0 ? face + 1 : face, lining.Color);
            it.Add(Bone.Pelvis, tail, cloth with { Bevel = 0.014f });
        }
    }

    /// <summary>Nobody aboard can say what it is for, and nobody leaves it behind.</summary>
    static void Rope(this Figurine it)
    {
        var b = it.build;
        float w = b.shoulder / 0.27f, h = b.torsoHeight / 0.44f;
        for (int strand = 0; strand < 2; strand++)
        {
            float shift = 0.064f * (strand - 0.5f);
            var rope = Shape.Tube(5, 14, around =>
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * around);
                return new((0.02f + 0.215f * cos + 0.7f * shift) * w, (0.215f + 0.285f * cos - 0.8f * shift) * h, 0.205f * sin * b.depth);
            }, _ => 0.038f);
            for (int face = 0; face < 5 * 14; face++) if ((face / 5 + face % 5) % 3 == 0) rope.Tint(face, Color.Hex("9A7842"));
            it.Add(Bone.Torso, rope, Painted("D8BE88", 0.01f));
        }
    }

    public static void Headscarf(this Figurine it)
    {
        it.OnHead(Shape.Turned(12, new(0.07f, 0.118f, 0.09f, 0, -0.052f), new(0.15f, 0.134f, 0.11f, 0, -0.046f), new(0.2f, 0.132f, 0.12f, 0, -0.03f)),
            Team(0.86f));
        it.OnHead(Shape.Turned(12, new(0.19f, 0.146f, 0.15f, 0, -0.012f), new(0.24f, 0.152f, 0.156f, 0, -0.012f), new(0.315f, 0.128f, 0.134f, 0, -0.014f),
            new(0.37f, 0.062f, 0.066f, 0, -0.016f)), Team() with { Bevel = 0.014f }, TurnX(6));
    }

    /// <summary>Tied behind, never still, and seen under every helmet.</summary>
    static void ScarfEnds(this Figurine it, Paint cloth)
    {
        it.OnHead(Shape.Turned(12, new(0.195f, 0.138f, 0.14f, 0, -0.004f), new(0.245f, 0.136f, 0.137f, 0, -0.006f)), cloth); // what it is tied round
        it.OnHead(Shape.Ball(8, 3, new(0.085f, 0.07f, 0.07f)), cloth, At(0.03f, 0.17f, -0.19f));
        // Both fly to the left: straight down they would hide what is on the back.
        foreach (int end in Sides)
            it.OnHead(Shape.Sheet(2, 5, 0.026f, (across, along) =>
                new(-(0.34f + 0.05f * end) * along, (across - 0.5f) * (0.07f + 0.12f * along) - (0.15f - 0.11f * end) * along,
                -0.1f * along + 0.05f * MathF.Sin(6 * along + end))), cloth with { Bevel = 0.012f }, At(-0.01f, 0.17f, -0.22f));
    }

    /// <summary>What an open coat shows.</summary>
    public static void ShirtFront(this Figurine it, Paint linen) =>
        it.Add(Bone.Torso, Shape.Prism(0.036f, new(-0.035f, -0.2f), new(0.035f, -0.2f), new(0.105f, 0.12f), new(0.085f, 0.22f), new(-0.085f, 0.22f),
            new(-0.105f, 0.12f))
            .Bent(at => at with { Z = at.Z - 1.6f * at.X * at.X - (at.Y > 0.2f ? 0.03f : 0) }), linen,
            Grown(it.build.shoulder / 0.26f, it.build.torsoHeight / 0.44f, 1) * At(0, 0.47f * it.build.torsoHeight, 0.177f * it.build.depth + 0.002f));
}
