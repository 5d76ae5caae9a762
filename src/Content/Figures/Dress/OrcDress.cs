using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Travelling Fair: a small head between two boulders, and a wooden medal, self-awarded.</summary>
static class OrcDress
{
    /// <summary>A small head needs something on either side that nobody argues with.</summary>
    public static void FairMarks(this Figurine it, Paint boulder, Paint band, int medals = 1)
    {
        var stone = Shape.Ball(8, 4, new(0.31f, 0.25f, 0.33f)).Worn(new ChanceSource(11), 0.03f);
        it.AddPair(Bone.ArmR, stone, boulder with { Bevel = 0.024f }, TurnZ(-12) * At(0.05f, 0.02f, 0));
        it.AddPair(Bone.ArmR, Shape.Turned(12, new(-0.04f, 0.33f, 0.35f), new(0.05f, 0.32f, 0.34f)), band, TurnZ(-24) * At(0.05f, -0.05f, 0));
        it.Apron(Team(), 0.3f, 0.5f, outwards: 0.05f);
        it.BackCloth(Team(), 0.38f, 0.48f);
        for (int medal = 0; medal < medals; medal++) it.Medal((medal + 1) / 2 * (medal % 2 == 0 ? -1 : 1));
    }

    /// <summary>Carved by its wearer, for whatever happened last.</summary>
    /// <param name="place">0 in the middle, 1 and -1 beside it.</param>
    static void Medal(this Figurine it, int place)
    {
        var at = TurnX(-6) * At(0.05f - 0.2f * place, 0.33f - 0.05f * place, 0.305f);
        it.Add(Bone.Torso, Shape.Box(new Vector3(0.07f, 0.16f, 0.02f), 1.3f), Painted(place == 0 ? "B0332A" : "D9C28A"), At(0, 0.12f, 0) * at);
        it.Add(Bone.Torso, Shape.Turned(10, new(0, 0.1f), new(0.035f, 0.09f)), Painted("CFA263", 0.016f), TurnX(90) * at);
        it.Add(Bone.Torso, Shape.Box(0.026f, 0.1f, 0.014f), Ground("5A2F1E"), At(0, 0, 0.038f) * at);
    }

    public static void OrcHead(this Figurine it, float nose = 1.2f, float brow = 5, string eyes = "E0B040")
    {
        var skin = Painted(OrcSkin);
        it.Face(skin, Painted("2A241C"), new() { Jaw = 1.3f, Nose = nose, Brow = brow, Glow = eyes, Ears = false });
        it.Underjaw(skin.Toned(0.92f));
        it.OnHead(Shape.Turned(12, new(0.225f, 0.128f, 0.132f), new(0.275f, 0.122f, 0.126f)), Team());
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Turned(6, new(0, 0.021f), new(0.09f, 0.004f, 0.004f, 0, 0.015f)), Painted("E5DABB"),
                TurnZ(-side * 8) * At(side * 0.072f, 0.055f, 0.15f));
            it.OnHead(Shape.Turned(4, new(0, 0.05f, 0.016f), new(0.15f, 0.008f, 0.005f, 0, -0.03f)), skin,
                TurnZ(-side * 72) * At(side * 0.12f, 0.18f, -0.02f));
        }
    }

    /// <summary>Tied up with string, so that it stays out of the soup.</summary>
    public static void Topknot(this Figurine it) => it.OnHead(Shape.Turned(8, new(0.3f, 0.06f, 0.06f, 0, -0.03f),
        new(0.36f, 0.035f, 0.035f, 0, -0.04f), new(0.42f, 0.06f, 0.05f, 0, -0.08f)), Third());

    /// <summary>From the brow to the neck. It took longer than the fight.</summary>
    public static void Crest(this Figurine it)
    {
        for (int tuft = 0; tuft < 5; tuft++)
        {
            var (sin, cos) = MathF.SinCos(0.5f * tuft - 0.5f);
            it.OnHead(Shape.Turned(5, new(-0.02f, 0.032f, 0.05f), new(0.13f, 0.006f)), Third(),
                TurnX(-29 * tuft + 24) * At(0, 0.2f + 0.115f * cos, -0.13f * sin));
        }
    }

    /// <summary>Two braids with rings, and a nose that was right about you.</summary>
    public static void OrcBraids(this Figurine it)
    {
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Tube(6, [new(side * 0.09f, 0.29f, -0.05f), new(side * 0.17f, 0.2f, -0.08f), new(side * 0.19f, 0.02f, -0.06f)],
                along => 0.042f - 0.014f * along), Third());
            it.OnHead(Shape.Turned(7, new(-0.015f, 0.038f), new(0.02f, 0.038f)), Metal("D9B45A"), At(side * 0.19f, 0.04f, -0.06f));
        }
        it.OnHead(Shape.Turned(12, new(0.27f, 0.124f, 0.126f), new(0.33f, 0.07f, 0.074f)), Third());
    }

    /// <summary>Small, green and usually underneath.</summary>
    public static void GoblinHead(this Figurine it, float nose = 1.7f, string eyes = "F0D050")
    {
        var skin = Painted("86933E");
        it.Face(skin, Painted("4A4A22"), new() { Jaw = 0.9f, Nose = nose, Brow = 9, Glow = eyes, Ears = false, Wide = 1.4f, Smile = 10 });
        foreach (int side in Sides)
        {
            var ear = TurnZ(-side * 74) * At(side * 0.11f, 0.17f, -0.01f);
            it.OnHead(Shape.Turned(5, new(0, 0.062f, 0.02f), new(0.13f, 0.05f, 0.016f, 0, -0.01f), new(0.27f, 0.004f, 0.004f, 0, -0.05f)), skin, ear);
            it.OnHead(Shape.Turned(5, new(0.02f, 0.036f, 0.012f), new(0.17f, 0.012f, 0.006f, 0, -0.02f)), Painted("B8905A"), At(0, 0, 0.013f) * ear);
        }
    }

    /// <summary>For who is too small for a cloth of his own.</summary>
    public static void GoblinMarks(this Figurine it)
    {
        it.Collar(Team(), height: 0.05f, width: 0.13f, flare: 1.2f);
        it.Apron(Team(), 0.15f, 0.22f, outwards: 0.02f);
        it.BackCloth(Team(), 0.2f, 0.22f);
    }
}
