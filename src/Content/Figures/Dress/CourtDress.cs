using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Evening Court: a high collar, a narrow waist, a cloak like shut wings, and one white glove.</summary>
static class CourtDress
{
    /// <param name="collar">How high it stands.</param>
    public static void CourtMarks(this Figurine it, Paint outside, Paint lining, float collar = 1)
    {
        it.Wings(outside, lining);
        it.StandingCollar(outside, lining, collar);
        it.Sash(Team(), 0.34f, ahead: 0.11f);
        it.Add(Bone.Cloak, Shape.Box(new Vector3(0.085f, 0.62f, 0.03f), 0.7f), Team(), TurnX(7) * At(0, -0.3f, -0.255f * it.build.depth));
        it.WhiteGlove();
    }

    /// <summary>For those who are alive, and paid.</summary>
    public static void ServantMarks(this Figurine it)
    {
        it.StandingCollar(Painted("1E222B"), Painted("7E1F2C"), 0.7f);
        it.Cloak(Painted("1E222B"), Painted("7E1F2C"), 0.5f, wide: 0.85f, collar: false);
        it.Sash(Team(), 0.34f, ahead: 0.11f);
        it.BackCloth(Team(), 0.13f, 0.44f);
        it.WhiteGlove();
    }

    /// <summary>The other one was left somewhere, and is still waved with.</summary>
    static void WhiteGlove(this Figurine it)
    {
        float size = it.build.hand, k = it.build.limbs;
        it.Add(Bone.HandR, Shape.Loft(8, 0.6f, [new(-size * 1.03f, size * 0.3f, size * 0.4f, 0, size * 0.06f),
            new(-size * 0.55f, size * 0.38f, size * 0.5f, 0, size * 0.05f), new(size * 0.14f, size * 0.24f, size * 0.28f)]), Painted("F4F0E8"));
        it.Add(Bone.ForeR, Shape.Turned(8, new(-it.build.foreArm, 0.062f * k), new(-0.5f * it.build.foreArm, 0.095f * k),
            new(-0.46f * it.build.foreArm, 0.07f * k)),
            Painted("F4F0E8"));
    }

    /// <summary>Two of them, shut: points at the shoulders, points at the hem, and a seam where they meet.</summary>
    static void Wings(this Figurine it, Paint outside, Paint lining)
    {
        const int ribs = 6, rows = 5;
        var b = it.build;
        float w = b.shoulder / 0.27f, d = b.depth, length = b.thigh + b.shin + b.torsoHeight + 0.14f;
        foreach (int side in Sides)
        {
            Vector3 OnWing(float across, float down, bool isRib)
            {
                float wide = 0.40f - 0.13f * down + 0.06f * MathF.Sin(MathF.PI * down);
                float hem = (isRib ? 0 : 0.13f) + 0.3f * across * across;
                float peak = 0.22f * across * across * (1 - down) * (1 - down);
                return new(side * (0.004f + across * wide) * w, 0.04f + peak - (length - hem) * down,
                    -(0.2f + 0.1f * down + (isRib ? 0.025f : -0.012f) * down) * d + 0.2f * across * across);
            }
            var wing = Shape.Sheet(ribs, rows, 0.034f, (across, down) => OnWing(across, down, (int)MathF.Round(across * ribs) % 2 == 0));
            for (int face = 0; face < 2 * ribs * rows; face += 2) wing.Tint(side > 0 ? face + 1 : face, lining.Color);
            it.Add(Bone.Cloak, wing, outside with { Bevel = 0.016f });
            // The fingers spread from the shoulder: without them it is only a coat. The outermost is dark, for a red edge means a foe.
            for (int finger = 2; finger <= ribs; finger += 2)
                it.Add(Bone.Cloak, Shape.Tube(4, rows, down => OnWing(1 - (1 - finger / (float)ribs) * MathF.Pow(down, 0.8f), 0.97f * down, true)
                    - new Vector3(0, 0, 0.016f), down => 0.034f - 0.02f * down), (finger < ribs ? lining : outside) with { Bevel = 0.012f });
        }
    }

    static void StandingCollar(this Figurine it, Paint outside, Paint lining, float high)
    {
        var stands = Shape.Sheet(8, 2, 0.026f, (round, up) =>
        {
            var (sin, cos) = MathF.SinCos((2 * round - 1) * 2.05f);
            float wide = 0.15f + 0.15f * up, tips = MathF.Abs(sin) > 0.85f ? 0.1f : 0;
            return new(sin * wide, (0.25f + tips) * up * high, -cos * wide * 0.8f - 0.02f);
        });
        for (int face = 0; face < 32; face += 2) stands.Tint(face, lining.Color);
        it.Add(Bone.Torso, stands, outside, At(0, it.build.torsoHeight - 0.03f, it.build.neckForward));
    }

    public static void PaleFace(this Figurine it, bool isWoman = false, string skin = "E6DCD0", string eyes = "B8281F", bool isOld = false)
    {
        it.Face(Painted(skin), Third(), (isWoman ? Features.Woman : new Features { Jaw = 0.9f, Brow = 12 }) with { Glow = eyes, LipColour = "8C2F27",
            IsOld = isOld });
        it.OnHead(Shape.Prism(0.03f, new(-0.08f, 0.03f), new(0, -0.045f), new(0.08f, 0.03f)), Third(),
            TurnX(-14) * At(0, 0.27f, 0.112f)); // combed back, to a point
    }

    /// <summary>Swept over many floors. It knows all the steps.</summary>
    public static void BallGown(this Figurine it)
    {
        it.Skirt(Second(), 0.74f, 0.17f, folds: 9, hem: First());
        it.ShirtFront(Painted("EFE8DC"));
    }
}
