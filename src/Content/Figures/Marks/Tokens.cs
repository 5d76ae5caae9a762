using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Signs of a trade or a calling, worn on the back as <see cref="Burdens"/> are.</summary>
static class Tokens
{
    /// <summary>A wide starched disc round the neck, which from above is all that one sees.</summary>
    public static void Ruff(this Figurine it, float wide = 0.3f)
    {
        var ruff = Shape.Turned(24, new(-0.02f, 0.1f), new(0.01f, wide), new(0.04f, wide), new(0.055f, 0.1f));
        for (int i = 0; i < ruff.corners.Length; i++) ruff.corners[i].Y += i % 2 == 0 ? 0.016f : -0.016f;
        it.Add(Bone.Torso, ruff, Painted("EFE8D8", 0.01f), TurnX(-8) * At(0, it.build.torsoHeight + it.build.neck / 2, it.build.neckForward / 2));
    }

    /// <summary>It hung there again when Tovrin had mended the sky.</summary>
    public static void Sun(this Figurine it)
    {
        var on = TurnX(90) * At(0, 0.2f, -0.06f);
        it.Carry(Shape.Turned(14, new(-0.02f, 0.13f), new(0.02f, 0.12f)), Metal("D9B45A"), on);
        for (int ray = 0; ray < 10; ray++)
            it.Carry(Shape.Prism(0.022f, new(-0.036f, 0.13f), new(0.036f, 0.13f), new(0, ray % 2 == 0 ? 0.33f : 0.25f)), Metal("D9B45A", 0.008f),
                TurnZ(36 * ray) * At(0, 0.2f, -0.06f));
    }

    public static void Spyglass(this Figurine it)
    {
        var on = Grown(1.35f) * TurnZ(-48) * At(0, 0, -0.1f);
        it.Carry(Shape.Turned(9, new(-0.36f, 0.04f), new(-0.1f, 0.04f), new(-0.1f, 0.054f), new(0.16f, 0.054f), new(0.16f, 0.07f), new(0.4f, 0.076f)),
            Metal("C9A050"), on);
        it.Carry(Shape.Turned(9, new(-0.08f, 0.058f), new(0.13f, 0.058f)), Painted("5A2F22"), on);
    }

    /// <summary>Antlers, as worn in the hall.</summary>
    public static void Antlers(this Figurine it)
    {
        it.Carry(Shape.Prism(0.04f, new(-0.1f, -0.16f), new(0, -0.22f), new(0.1f, -0.16f), new(0.12f, 0.08f), new(0, 0.13f), new(-0.12f, 0.08f)),
            Painted("5E3E28"), At(0, 0, -0.05f));
        var fur = Painted("8E5026", 0.018f);
        it.Carry(Shape.Turned(8, new(-0.02f, 0.12f), new(0.12f, 0.115f), new(0.3f, 0.06f), new(0.34f, 0.04f)), fur,
            From(new(0, 0.02f, -0.07f), new(0, -0.2f, -0.24f)));
        it.Carry(Shape.Ball(7, 3, new(0.05f)), Ground("17130F"), At(0, -0.24f, -0.27f));
        foreach (int ear in Sides) it.Carry(Shape.Turned(6, new(0, 0.03f, 0.02f), new(0.08f, 0.05f, 0.02f), new(0.19f, 0.008f)), fur,
            TurnZ(-ear * 78) * At(ear * 0.09f, 0.03f, -0.11f));
        foreach (int side in Sides)
        {
            Vector3 at = new(side * 0.05f, 0.02f, -0.08f);
            Vector3[] bends = [new(side * 0.2f, 0.16f, -0.16f), new(side * 0.33f, 0.36f, -0.15f), new(side * 0.34f, 0.58f, -0.09f)];
            for (int i = 0; i < bends.Length; i++)
            {
                float thick = 0.062f - 0.012f * i;
                it.Carry(Shape.Turned(6, new(-0.01f, thick), new(Vector3.Distance(at, bends[i]) + 0.01f, thick * 0.8f)), Painted("D89A52", 0.008f),
                    From(at, bends[i]));
                var tine = bends[i] + new Vector3(-side * (0.02f + 0.05f * i), 0.15f, -0.07f);
                it.Carry(Shape.Turned(5, new(0, thick * 0.75f), new(Vector3.Distance(tine, bends[i]), 0.005f)), Painted("D89A52", 0.006f),
                    From(bends[i], tine));
                at = bends[i];
            }
        }
    }

    /// <summary>For whom, it does not say.</summary>
    public static void Wreath(this Figurine it)
    {
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau / 12 * i);
            it.Carry(Shape.Ball(6, 2, new(0.074f, 0.074f, 0.05f)), Painted(i % 3 == 0 ? "E8E2D2" : i % 3 == 1 ? "4E6040" : "5E7048"),
                At(sin * 0.2f, cos * 0.2f - 0.02f, -0.1f));
        }
    }

    public static void Suitcases(this Figurine it)
    {
        foreach (var (up, tilt, paint) in new[] { (-0.12f, 3f, "6E4630"), (0.14f, -7f, "3E4A48") })
        {
            var on = TurnZ(tilt) * At(0.02f, up, -0.14f);
            it.Carry(Shape.Box(0.5f, 0.25f, 0.17f), Painted(paint, 0.018f), on);
            foreach (int side in Sides) it.Carry(Shape.Box(0.04f, 0.265f, 0.185f), Painted("B8925A"), At(side * 0.15f, 0, 0) * on);
        }
    }

    /// <summary>It opens everything but a dwarf's heart.</summary>
    /// <param name="behind">Further back it hangs outside a cloak.</param>
    public static void GreatKey(this Figurine it, float behind = 0.09f)
    {
        var on = Grown(1.2f) * TurnZ(-35) * At(0, -0.02f, -behind);
        var brass = Metal("C9A050", 0.014f);
        it.Carry(Shape.Box(0.06f, 0.56f, 0.05f), brass, On(0, -0.06f));
        foreach (int side in Sides)
        {
            it.Carry(Shape.Box(0.05f, 0.2f, 0.05f), brass, On(side * 0.09f, 0.32f));
            it.Carry(Shape.Box(0.2f, 0.05f, 0.05f), brass, On(0, 0.32f + side * 0.09f));
        }
        foreach (float tooth in new[] { -0.3f, -0.2f }) it.Carry(Shape.Box(0.14f, 0.055f, 0.05f), brass, On(0.08f, tooth));

        Matrix4x4 On(float x, float y) => At(x, y, 0) * on;
    }

    public static void Pan(this Figurine it, float tilt = 28, float aside = 0)
    {
        var on = TurnX(-90) * TurnZ(tilt) * At(aside, -0.04f, -0.07f);
        it.Carry(Shape.Turned(14, new(0, 0.17f), new(0.05f, 0.2f), new(0.052f, 0.17f)), Metal("4A4E52"), on);
        it.Carry(Shape.Box(0.045f, 0.34f, 0.03f), Metal("4A4E52"), At(0, 0.34f, 0) * TurnZ(tilt) * At(aside, -0.04f, -0.09f));
    }

    /// <summary>Sleeves with more cloth than the rest of the coat, in the colours of the Company.</summary>
    public static void Puffs(this Figurine it)
    {
        const int sides = 12;
        float k = it.build.limbs;
        var puff = Shape.Turned(sides, new(-0.24f, 0.085f * k), new(-0.17f, 0.15f * k), new(-0.04f, 0.165f * k), new(0.06f, 0.11f * k), new(0.1f, 0.04f * k));
        for (int face = 0; face < 4 * sides; face++) puff.Tint(face, Color.Hex(face / 2 % 2 == 0 ? "D9A23A" : "8C2F27"));
        it.AddPair(Bone.ArmR, puff, Painted(Ochre, 0.016f), At(0.025f, 0, 0));
    }

    /// <summary>Iron shoulders with spikes, which nobody leans on twice.</summary>
    public static void SpikedShoulders(this Figurine it)
    {
        float k = it.build.limbs;
        it.AddPair(Bone.ArmR, Shape.Loft(8, 0.2f, [new(-0.12f, 0.13f * k, 0.14f * k, 0.02f), new(0.02f, 0.14f * k, 0.15f * k, 0.01f),
            new(0.1f, 0.06f * k, 0.08f * k, -0.01f)]), Metal("4E555C", 0.016f));
        for (int i = 0; i < 3; i++)
            it.AddPair(Bone.ArmR, Shape.Turned(5, new(0, 0.032f), new(0.19f, 0.004f)), Metal("A8AEB2", 0.006f),
                TurnZ(-20 - 32 * i) * At(0.05f + 0.035f * i, 0.06f - 0.06f * i, 0));
    }

    /// <summary>White, so that the red can be seen.</summary>
    public static void DrippingSign(this Figurine it)
    {
        it.Carry(Shape.Box(new Vector3(0.4f, 0.5f, 0.05f), 0.9f), Painted("EDE6D6", 0.014f), At(0, -0.06f, -0.05f));
        it.Carry(Shape.Prism(0.03f, new(0, 0.2f), new(0.1f, 0), new(0.08f, -0.09f), new(0, -0.13f), new(-0.08f, -0.09f), new(-0.1f, 0)), Painted("B0332A"),
            At(0, -0.07f, -0.085f));
    }

    /// <summary>A cloak with all the stars that he could afford.</summary>
    public static void StarCloak(this Figurine it)
    {
        it.Cloak(Painted("243A5E"), Painted("1A2438"), 0.98f, wide: 1.15f, border: "D9B45A", collar: false);
        for (int i = 0; i < 6; i++)
            for (int point = 0; point < 2; point++)
                it.Add(Bone.Cloak, Shape.Prism(0.02f, new(-0.06f, -0.035f), new(0.06f, -0.035f), new(0, 0.07f)), Metal("E0C060", 0.006f),
                    TurnZ(180 * point) * At(0.15f * (i % 3 - 1) + 0.04f * (i / 3), -0.24f - 0.27f * (i / 3) - 0.06f * (i % 2),
                        -0.31f - 0.05f * (i / 3) + 0.03f * Math.Abs(i % 3 - 1)));
    }

    /// <summary>Stands up behind the head, as its owner does behind his household.</summary>
    public static void HighCollar(this Figurine it, Paint outside, Paint lining)
    {
        var b = it.build;
        var cloth = Shape.Sheet(8, 2, 0.024f, (round, up) =>
        {
            var (sin, cos) = MathF.SinCos((2 * round - 1) * 1.9f);
            float wide = 0.13f + 0.11f * up;
            return new(sin * wide, 0.24f * up * (1.15f - 0.35f * MathF.Abs(sin)), -cos * wide);
        });
        for (int face = 0; face < 32; face += 2) cloth.Tint(face, lining.Color);
        it.Add(Bone.Torso, cloth, outside, At(0, b.torsoHeight, b.neckForward));
    }

    /// <summary>A row of bones where others have a back.</summary>
    public static void Spines(this Figurine it)
    {
        for (int i = 0; i < 6; i++)
        {
            float length = 0.2f - 0.022f * Math.Abs(i - 3);
            foreach (int side in Sides)
                it.Carry(Shape.Turned(5, new(0, 0.032f), new(0.6f * length, 0.02f, 0.02f, 0, 0.02f), new(length, 0.003f, 0.003f, 0, 0.07f)),
                    Painted("D9CDAA", 0.008f),
                    TurnX(-105) * TurnY(side * 24) * At(side * 0.07f, 0.2f - 0.09f * i, 0));
        }
    }

    public static void Roses(this Figurine it) => it.Basket(rim =>
    {
        for (int i = 0; i < 9; i++)
            it.Carry(Shape.Ball(6, 2, new(0.077f, 0.06f, 0.07f)), Painted(i % 2 == 0 ? "B8342E" : "56703E"),
                At(0.1f * (i % 3 - 1), 0.05f + 0.05f * (i % 2), 0.07f * (i / 3 - 1)) * rim);
    });

    /// <summary>Tied by somebody who ties everything.</summary>
    public static void BowBehind(this Figurine it)
    {
        var white = Painted("F0EADC", 0.014f);
        foreach (int side in Sides)
        {
            it.Add(Bone.Pelvis, Shape.Loft(7, 0.3f, [new(0, 0.03f, 0.03f), new(0.14f, 0.1f, 0.05f), new(0.24f, 0.085f, 0.04f)]), white,
                TurnZ(-side * 74) * At(0, 0.08f, -0.2f));
            it.Add(Bone.Pelvis, Shape.Box(new Vector3(0.1f, 0.42f, 0.025f), 0.7f), white, TurnZ(side * 10) * TurnX(12) * At(side * 0.06f, -0.14f, -0.27f));
        }
        it.Add(Bone.Pelvis, Shape.Ball(7, 3, new(0.05f)), white, At(0, 0.08f, -0.21f));
    }

    /// <summary>Two bundles of kindling. One never knows.</summary>
    public static void Faggots(this Figurine it)
    {
        for (int i = 0; i < 8; i++)
            it.Carry(Shape.Turned(5, new(-0.36f - 0.03f * (i % 3), 0.032f), new(0.36f + 0.03f * (i % 2), 0.028f)),
                Painted(i % 3 == 0 ? "9A7C55" : i % 3 == 1 ? "6E4E33" : "84684A", 0.008f),
                TurnZ(90 + 3 * (i % 3 - 1)) * At(0, 0.12f - 0.062f * (i % 4), -0.07f - 0.06f * (i / 4)));
        foreach (int side in Sides) it.Carry(Shape.Box(0.04f, 0.29f, 0.16f), Painted("C6B998"), At(side * 0.17f, 0.03f, -0.1f));
    }
}
