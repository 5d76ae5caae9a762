using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Sisters of the Forge: a veil, a skirt like a bell, a hammer above, and a smith's apron.</summary>
static class SisterDress
{
    const string Starched = "E6DCC6";

    public static void SisterMarks(this Figurine it)
    {
        it.stride = 0.4f;
        it.BellSkirt();
        var leather = Painted("7A4E2E", 0.016f);
        it.Add(Bone.Torso, Shape.Box(new Vector3(0.2f, 0.38f, 0.034f), 0.8f), leather, TurnX(-3) * At(0, 0.18f, 0.17f));
        it.Add(Bone.Pelvis, Shape.Sheet(4, 3, 0.03f, (across, down) => new((across - 0.5f) * (0.26f + 0.16f * down), 0.06f - 0.56f * down,
            0.185f + 0.175f * MathF.Pow(down, 0.7f) - 0.35f * (across - 0.5f) * (across - 0.5f))), leather);
        BeltEnds(it);
        it.VeilFall();
    }

    /// <summary>Narrow at the belt, round below it, and turned outwards at the hem, as bells are.</summary>
    static void BellSkirt(this Figurine it)
    {
        const int sides = 18;
        float w = it.build.hip / 0.115f;
        var cloth = Painted(Starched, 0.016f);
        it.Add(Bone.Pelvis, Shape.Turned(sides, new(-0.64f, 0.345f * w), new(-0.46f, 0.315f * w), new(-0.26f, 0.285f * w), new(-0.1f, 0.24f * w),
            new(0.06f, 0.178f * w, 0.15f * w)), cloth);
        // The red stays away from the edge: on the base below it the colour of the side has to speak alone.
        it.Add(Bone.Pelvis, Shape.Turned(sides, new(-0.7f, 0.39f * w), new(-0.62f, 0.35f * w)), cloth);
        it.Add(Bone.Pelvis, Shape.Turned(sides, new(-0.62f, 0.357f * w), new(-0.5f, 0.33f * w)), Painted(Madder, 0.016f));
    }

    /// <summary>Long enough for a bandage, should it come to that.</summary>
    static void BeltEnds(Figurine it)
    {
        it.Add(Bone.Pelvis, Shape.Turned(12, new(0.03f, 0.196f, 0.166f), new(0.11f, 0.19f, 0.158f)), Team());
        foreach (int face in Sides)
            foreach (int end in Sides)
                it.Add(Bone.Pelvis, Shape.Box(new Vector3(0.075f, 0.46f + 0.05f * end, 0.028f), 0.8f), Team(),
                    At(0, -0.24f, 0) * TurnX(-17) * TurnZ(5 * end) * At(end * 0.046f + (face > 0 ? 0.1f : 0), 0.08f, 0.2f) * TurnY(face > 0 ? 0 : 180));
    }

    /// <summary>Falls over the shoulders and down the back, from under whatever she wears on her head.</summary>
    static void VeilFall(this Figurine it)
    {
        it.OnHead(Shape.Sheet(12, 5, 0.03f, (round, down) =>
        {
            var (sin, cos) = MathF.SinCos((2 * round - 1) * 2.3f);
            float behind = 0.5f + 0.5f * cos, fold = down > 0.5f && (int)MathF.Round(12 * round) % 2 == 0 ? 0.022f : 0;
            float radius = 0.146f + 0.2f * down * down * (0.35f + 0.65f * behind) + fold;
            return new(sin * radius, 0.25f - (0.19f + 0.51f * behind) * down, -cos * radius - 0.03f * down);
        }), Painted(Starched, 0.016f));
        // The wimple, from ear to ear below the chin.
        it.OnHead(Shape.Turned(12, new(-0.1f, 0.15f, 0.112f, 0, -0.01f), new(-0.03f, 0.1f, 0.095f, 0, -0.005f), new(0.0f, 0.08f, 0.08f, 0, -0.01f)),
            Painted(Starched).Toned(0.8f));
    }

    /// <summary>Instead of hair, which nobody has seen and nobody has asked for.</summary>
    public static void Coif(this Figurine it) => it.OnHead(Shape.Turned(12, new(0.16f, 0.122f, 0.1f, 0, -0.03f), new(0.215f, 0.13f, 0.132f, 0, -0.008f),
        new(0.28f, 0.117f, 0.122f, 0, -0.008f), new(0.34f, 0.05f, 0.055f, 0, -0.01f)), Painted(Starched));

    /// <summary>What is pinned on top, unless a helmet is.</summary>
    public static void VeilCap(this Figurine it, Paint band)
    {
        it.OnHead(Shape.Turned(14, new(0.22f, 0.156f, 0.164f), new(0.31f, 0.138f, 0.146f), new(0.365f, 0.07f, 0.074f)), Painted(Starched), At(0, 0, -0.004f));
        it.OnHead(Shape.Turned(14, new(0.228f, 0.16f, 0.168f), new(0.272f, 0.156f, 0.164f)), band);
    }

    /// <summary>Made of a hundred small rings, by somebody who could not sleep.</summary>
    public static void SteelVeil(this Figurine it)
    {
        it.Helmet(Metal("A9B1B6"), rim: 0.01f, big: 1.08f);
        it.OnHead(Shape.Turned(14, new(0.216f, 0.17f, 0.176f), new(0.25f, 0.166f, 0.172f)), Metal("D0AA5C"));
        it.OnHead(Shape.Sheet(10, 4, 0.03f, (round, down) =>
        {
            var (sin, cos) = MathF.SinCos((2 * round - 1) * 1.9f);
            float radius = 0.168f + 0.09f * down * down;
            return new(sin * radius, 0.23f - (0.2f + 0.12f * cos) * down, -cos * radius);
        }), Metal("8A9298", 0.014f));
    }

    /// <summary>Covered, for the moment. They see what hides.</summary>
    public static void BandagedEyes(this Figurine it)
    {
        it.OnHead(Shape.Turned(12, new(0.135f, 0.13f, 0.139f), new(0.2f, 0.131f, 0.139f)), Painted("F4EEDE", 0.008f), TurnZ(4));
        it.OnHead(Shape.Box(0.03f, 0.03f, 0.02f), Painted(Madder), At(0.05f, 0.168f, 0.135f));
    }
}
