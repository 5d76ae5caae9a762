using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>
/// What the wells have changed. Each fits over any suit: a wide sleeve or the new flesh itself swallows what was there, and all
/// hangs from the old bones, so that every movement works.
/// </summary>
static class Mutations
{
    const string Drowned = "A9B49A", Wet = "5E6E52", Horn = "EADFBE";

    /// <summary>
    /// The dark gifts, under the ids of their skills. Two of them strike, and look otherwise then: as "tentacle_strikes". The great
    /// claw is held, and lies among the weapons.
    /// </summary>
    public static readonly SortedDictionary<string, Action<Figurine>> gifts = new(StringComparer.Ordinal)
    {
        ["daemonsoul"] = it => it.SecondSoul(),
        ["blackblood"] = it => it.BlackBlood(),
        ["spines"] = it => { it.Spines(); it.ShoulderSpines(); },
        ["tentacle"] = it => it.Tentacle(Team()),
        ["tentacle_strikes"] = it => it.Tentacle(Team(), strikes: true),
        ["clovenhoofs"] = it => it.ClovenHoofs(),
        ["hideous"] = it => it.Hideous(),
        ["scorpiontail"] = it => it.ScorpionTail(),
        ["scorpiontail_strikes"] = it => it.ScorpionTail(strikes: true),
    };

    /// <summary>The left arm has one elbow too many, and fingers to match.</summary>
    /// <param name="by">Metres that it has too much.</param>
    public static void LongArm(this Figurine it, Paint sleeve, float by = 0.34f, float claws = 0.2f, string skin = Drowned)
    {
        var b = it.build;
        float k = b.limbs, size = 1.25f * b.hand;
        it.WideSleeve(sleeve);
        var hangs = FromTheHand(b);
        it.Add(Bone.HandL, Shape.Tube(7, [new(0, 0.06f, 0), new(0, -0.45f * by, 0.012f), new(0, -0.9f * by, 0), new(0, -by, 0)],
            along => (0.06f - 0.014f * along) * k), Painted(skin), hangs);
        it.Add(Bone.HandL, Shape.Loft(7, 0.5f, [new(-by - 0.8f * size, 0.32f * size, 0.5f * size), new(-by - 0.35f * size, 0.38f * size, 0.56f * size),
            new(-by + 0.1f * size, 0.22f * size, 0.3f * size)]), Painted(skin), hangs);
        for (int finger = -1; finger <= 2; finger++)
        {
            Vector3 knuckle = new(finger == 2 ? 0.3f * size : 0, -by - (finger == 2 ? 0.4f : 0.7f) * size, finger == 2 ? 0.3f * size : 0.36f * size * finger);
            it.Add(Bone.HandL, Shape.Tube(5, [knuckle, knuckle + new Vector3(0.1f * claws, -0.6f * claws, 0.12f * claws * finger),
                knuckle + new Vector3(0.4f * claws, -1.2f * claws, 0.2f * claws * finger)], along => (0.03f - 0.026f * along) * k), Painted("DCCFA8", 0.008f),
                    hangs);
        }
    }

    /// <summary>Where something begins that hangs from the left hand. Straight out of it, it would only point ahead.</summary>
    static Matrix4x4 FromTheHand(Build build) => TurnX(-24) * TurnZ(-16) * At(0, -0.8f * build.hand, 0);

    static void WideSleeve(this Figurine it, Paint cloth)
    {
        var b = it.build;
        float k = b.limbs;
        it.Add(Bone.ArmL, Shape.Turned(9, new(-b.upperArm - 0.02f, 0.1f * k), new(-0.4f * b.upperArm, 0.122f * k), new(0.05f, 0.126f * k),
            new(0.11f * k, 0.05f * k)), cloth);
        it.Add(Bone.ForeL, Shape.Turned(9, new(-b.foreArm - 1.02f * b.hand, 0.15f * k), new(-b.foreArm, 0.125f * k), new(-0.3f * b.foreArm, 0.102f * k),
            new(0.05f, 0.09f * k)), cloth with { Bevel = 0.016f });
    }

    /// <summary>It came up through the drain and liked the company. The arm that was there is inside, even a guest's long one.</summary>
    public static void Tentacle(this Figurine it, Paint sleeve, bool strikes = false)
    {
        const int steps = 14;
        var b = it.build;
        float k = b.limbs, size = 0.35f + 0.65f * k;
        var wet = Painted(Wet, 0.018f);
        it.Add(Bone.ArmL, Shape.Turned(10, new(-0.86f * b.upperArm, 0.14f * k), new(-0.4f * b.upperArm, 0.135f * k), new(0.05f, 0.135f * k),
            new(0.11f * k, 0.05f * k)), sleeve);
        it.Add(Bone.ForeL, Shape.Turned(8, new(-b.foreArm - 1.05f * b.hand, 0.16f * k), new(-0.5f * b.foreArm, 0.13f * k), new(0.04f, 0.11f * k),
            new(0.1f, 0.06f * k)), wet);
        Span<Vector3> path = stackalloc Vector3[steps + 1], inside = stackalloc Vector3[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float along = i / (float)steps;
            // It hangs first, then curls outwards and up. In a blow it is nearly straight, and half as long again.
            var (sin, cos) = MathF.SinCos(strikes ? 0.7f * MathF.Sin(5 * along) * along : 6.4f * MathF.Pow(Math.Max(0, along - 0.25f), 1.4f));
            if (i > 0) path[i] = path[i - 1] + new Vector3(-sin, -cos, 0) * (strikes ? 1.9f : 1.75f - 0.95f * along) * size / steps;
            inside[i] = new Vector3(-cos, sin, 0.5f);
        }
        var hangs = FromTheHand(b);
        it.Add(Bone.HandL, Shape.Tube(8, path, Thickness), wet, hangs);
        for (int i = 5; i < steps; i += 2)
            it.Add(Bone.HandL, Shape.Ball(6, 2, new((0.056f - 0.003f * i) * size)), Painted("E8D8B0", 0.006f),
                At(path[i] + inside[i] * 0.84f * Thickness(i / (float)steps)) * hangs);

        float Thickness(float along) => (0.145f - 0.12f * along * along) * size;
    }

    /// <summary>It looks over the shoulder, and reads along.</summary>
    public static void SecondSoul(this Figurine it)
    {
        var glow = new Paint(Color.Hex("8CE070"), Finish.Fire);
        var on = At(-0.2f, 0.42f, -0.12f);
        it.Carry(Shape.Tube(7, [new(0.14f, -0.5f, 0.04f), new(0.02f, -0.3f, -0.04f), new(0.08f, -0.12f, -0.02f), new(0, 0.02f, 0)],
            along => 0.02f + 0.075f * along), glow, on);
        it.Carry(Shape.Turned(9, new(-0.08f, 0.07f), new(0.04f, 0.125f), new(0.14f, 0.1f), new(0.24f, 0.03f, 0.03f, 0.03f, -0.05f),
            new(0.32f, 0.004f, 0.004f, 0.06f, -0.12f)), glow, on);
        foreach (int face in Sides) // it sees what is in front, and who comes from behind
        {
            foreach (int side in Sides) it.Carry(Shape.Box(0.036f, 0.05f, 0.03f), Ground("17240F"), At(side * 0.045f, 0.06f, face * 0.11f) * on);
            it.Carry(Shape.Box(0.05f, 0.036f, 0.03f), Ground("17240F"), At(0, -0.03f, face * 0.098f) * on);
        }
    }

    /// <summary>Whoever draws it gets some.</summary>
    public static void BlackBlood(this Figurine it)
    {
        var b = it.build;
        float w = b.shoulder / 0.26f, d = b.depth, h = b.torsoHeight;
        var black = Metal("1C1A22", 0.016f);
        it.Add(Bone.Torso, Shape.Loft(12, 0.2f, [new(0.88f * h, 0.25f * w, 0.17f * d), new(1.05f * h, 0.15f * w, 0.13f * d),
            new(1.14f * h, 0.1f * w, 0.1f * d)]), black);
        for (int drip = 0; drip < 10; drip++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * drip / 10 + 0.2f);
            float length = (0.2f + 0.17f * (drip * 7 % 5 / 4f)) * h / 0.44f;
            Vector3 from = new(0.235f * w * sin, 0.93f * h, 0.165f * d * cos), to = from + new Vector3(0.02f * sin, -length, 0.03f * cos);
            it.Add(Bone.Torso, Shape.Turned(6, new(-0.03f, 0.05f * w), new(0.72f * length, 0.022f * w), new(length, 0.034f * w),
                new(length + 0.03f, 0.012f * w)), black, From(from, to));
        }
        it.AddPair(Bone.ForeR, Shape.Turned(8, new(-b.foreArm - 0.02f, 0.085f * b.limbs), new(-0.4f * b.foreArm, 0.098f * b.limbs),
            new(-0.15f * b.foreArm, 0.06f * b.limbs)), black);
    }

    /// <summary>On stairs one hears who is coming.</summary>
    public static void ClovenHoofs(this Figurine it)
    {
        var b = it.build;
        float k = b.limbs;
        Paint fur = Painted("6A4A34", 0.018f), hoof = Painted("2A2220", 0.014f);
        var shin = Shape.Loft(9, 0.15f, [new(-b.shin - 0.02f, 0.085f * k, 0.095f * k, 0, -0.02f), new(-0.72f * b.shin, 0.13f * k, 0.14f * k, 0, -0.02f),
            new(-0.2f * b.shin, 0.135f * k, 0.14f * k), new(0.05f, 0.1f * k, 0.11f * k)]);
        for (int i = 9; i < 18; i += 2) shin.corners[i] *= new Vector3(1.2f, 1.06f, 1.2f);
        it.AddPair(Bone.ShinR, shin, fur);
        foreach (int toe in Sides)
            it.AddPair(Bone.FootR, Shape.Loft(6, 0.4f, [new(-b.footHeight, 0.34f * b.footWidth, 0.5f * b.footLength, 0, 0.23f * b.footLength),
                new(-0.2f * b.footHeight, 0.3f * b.footWidth, 0.4f * b.footLength,
                0, 0.12f * b.footLength), new(0.05f, 0.26f * b.footWidth, 0.2f * b.footLength)]), hoof, TurnY(toe * 9) * At(toe * 0.36f * b.footWidth, 0, 0));
    }

    /// <summary>Mothers still recognise it. They pretend not to.</summary>
    public static void Hideous(this Figurine it)
    {
        var skin = Painted("8E9A72", 0.012f);
        foreach (var (x, y, z, size) in new[] { (0.1f, 0.25f, 0.06f, 0.062f), (-0.12f, 0.2f, 0.05f, 0.05f), (0.12f, 0.1f, 0.03f, 0.056f),
            (-0.09f, 0.3f, -0.04f, 0.06f), (0.03f, 0.33f, -0.02f, 0.05f) })
            it.OnHead(Shape.Ball(7, 3, new(size)), skin, At(x, y, z));
        it.OnHead(Shape.Ball(8, 4, new(0.05f, 0.045f, 0.03f)), Painted("F4EEDE", 0.008f), At(0.005f, 0.255f, 0.118f));
        it.OnHead(Shape.Ball(6, 2, new(0.026f, 0.03f, 0.02f)), Ground("C0392C"), At(0.005f, 0.255f, 0.142f));
        it.OnHead(Shape.Loft(9, 0.3f, [new(-0.05f, 0.085f, 0.05f, 0, 0.075f), new(0.02f, 0.12f, 0.08f, 0, 0.07f), new(0.07f, 0.1f, 0.07f, 0, 0.06f)]), skin);
        for (int tooth = -2; tooth <= 2; tooth++)
            it.OnHead(Shape.Turned(4, new(0, 0.018f), new(0.06f + 0.02f * (tooth & 1), 0.003f)), Painted(Horn, 0.005f),
                TurnZ(-6 * tooth) * At(0.038f * tooth, 0.05f, 0.135f - 0.008f * tooth * tooth));
        foreach (int side in Sides)
            it.OnHead(Shape.Turned(5, new(0, 0.06f, 0.02f), new(0.2f, 0.006f, 0.006f, 0, -0.04f)), skin, TurnZ(-side * 66) * At(side * 0.115f, 0.15f, -0.02f));
    }

    /// <summary>It hangs over its owner like a question.</summary>
    public static void ScorpionTail(this Figurine it, bool strikes = false)
    {
        const int joints = 7;
        var b = it.build;
        float size = 0.35f + 0.65f * b.shoulder / 0.27f;
        Vector3 from = new(0, 0.04f, 0);
        for (int joint = 0; joint < joints; joint++)
        {
            // Up behind the back, then forward over the head; in a blow it comes down in front.
            float angle = strikes ? 0.5f + 0.42f * joint : 0.2f + 0.33f * joint;
            var to = from + new Vector3(0, MathF.Sin(angle), -MathF.Cos(angle)) * (strikes ? 0.33f : 0.25f) * size;
            float thick = (0.1f - 0.007f * joint) * size;
            it.Add(Bone.Tail, Shape.Ball(8, 4, new(thick, 0.62f * Vector3.Distance(from, to), 0.9f * thick)),
                Painted(joint % 2 == 0 ? "7A3A2A" : "8E4A30", 0.018f), Between(from, to));
            from = to;
        }
        it.Add(Bone.Tail, Shape.Ball(9, 4, new(0.11f * size)), Painted("5A2A22", 0.018f), At(from));
        float down = strikes ? -0.34f : -0.2f;
        it.Add(Bone.Tail, Shape.Tube(6, [from + new Vector3(0, 0.02f, 0.05f) * size, from + new Vector3(0, 0.06f, 0.19f) * size,
            from + new Vector3(0, down, 0.27f) * size],
            along => 0.055f * size * (1.06f - along)), Painted(Horn, 0.01f));
    }

    /// <summary>Opens oysters, doors and discussions. It has grown round whatever hand was there.</summary>
    public static void Pincer(this Figurine it, float size = 1)
    {
        var hangs = Matrix4x4.CreateScale(size) * FromTheHand(Builds.Human);
        var shell = Painted("B8502E", 0.02f);
        it.Strikes("claws", "slash");
        it.Add(Bone.HandL, Shape.Turned(9, new(-0.34f, 0.1f), new(-0.24f, 0.125f), new(-0.1f, 0.11f), new(0.14f, 0.15f)), shell.Toned(0.84f), hangs);
        it.Add(Bone.HandL, Shape.Ball(11, 5, new(0.14f, 0.2f, 0.22f)), shell, At(0, -0.46f, 0) * hangs);
        foreach (int jaw in Sides)
        {
            it.Add(Bone.HandL, Shape.Tube(7, 6, along => new(0, -0.54f - 0.42f * along, jaw * (0.12f + 0.12f * MathF.Sin(2.6f * along) - 0.13f * along)),
                along => 0.1f * (1.1f - along)), shell, hangs);
            foreach (float tooth in new[] { 0.68f, 0.78f })
                it.Add(Bone.HandL, Shape.Turned(4, new(0, 0.03f), new(0.07f, 0.003f)), Painted(Horn, 0.006f),
                    TurnX(-jaw * 90) * At(0, -tooth, jaw * 0.13f) * hangs);
        }
    }

    /// <summary>Where a pack hides the back, there is always a shoulder.</summary>
    static void ShoulderSpines(this Figurine it)
    {
        float k = it.build.limbs;
        for (int row = 0; row < 3; row++)
            foreach (int side in Sides)
                it.AddPair(Bone.ArmR, Shape.Turned(5, new(0, 0.03f * k), new(0.24f - 0.04f * row, 0.003f)), Painted("D9CDAA", 0.008f),
                    TurnX(side * 28) * TurnZ(-24 - 30 * row) * At((0.03f + 0.03f * row) * k, 0.07f - 0.07f * row, side * 0.05f * k));
    }
}
