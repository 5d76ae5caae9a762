using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Travelling Fair: a small head between two boulders.</summary>
static class OrcDress
{
    public static void OrcHead(this Figurine it)
    {
        var skin = Painted(OrcSkin);
        it.Face(skin, Painted("2A241C"), new() { Jaw = 1.3f, Nose = 1.2f, Glow = "E0B040", Ears = false });
        it.Underjaw(skin.Toned(0.92f));
        it.OnHead(Shape.Box(0.20f, 0.045f, 0.03f), Team(), At(0, 0.245f, 0.118f));
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Turned(6, new(0, 0.021f), new(0.09f, 0.004f, 0.004f, 0, 0.015f)), Painted("E5DABB"),
                TurnZ(-side * 8) * At(side * 0.072f, 0.055f, 0.15f));
            it.OnHead(Shape.Turned(4, new(0, 0.05f, 0.016f), new(0.15f, 0.008f, 0.005f, 0, -0.03f)), skin,
                TurnZ(-side * 72) * At(side * 0.12f, 0.18f, -0.02f));
        }
        it.OnHead(Shape.Turned(8, new(0.3f, 0.06f, 0.06f, 0, -0.03f), new(0.36f, 0.035f, 0.035f, 0, -0.04f), new(0.42f, 0.06f, 0.05f, 0, -0.08f)),
            Painted("241E1A"));
    }

    public static void Cleaver(this Figurine it)
    {
        it.Haft(0.2f, 0.5f, "4A3022", 0.036f);
        it.Add(Bone.Held, Shape.Prism(0.05f, new(-0.05f, 0), new(0.09f, 0), new(0.22f, 0.08f), new(0.27f, 0.62f), new(0.10f, 0.80f),
            new(-0.05f, 0.66f)),
            Metal("82898B", 0.022f), TurnY(-60) * At(0, 0.36f, 0));
    }

    public static void StrongarmBody(this Figurine it)
    {
        var skin = Painted(OrcSkin);
        it.Base();
        it.Legs(Painted("54432F"), skin);
        it.Boots(Painted("3E2E22"));
        it.Hips(Painted("5A4030"), Painted("35261C"), Metal("8A8F92"));
        it.Skirt(First(), 0.38f, 0.06f, folds: 7, hem: Painted("84684A"));
        it.Apron(Team(), 0.24f, 0.46f, outwards: 0.03f);
        it.Trunk(skin, waist: 1.14f, belly: 0.06f);
        it.AddPair(Bone.Torso, Shape.Loft(8, 0.3f, [new(-0.13f, 0.10f, 0.05f), new(-0.02f, 0.17f, 0.075f, 0, 0.01f), new(0.10f, 0.14f, 0.06f)]), skin,
            At(0.155f, 0.42f, 0.20f));
        it.Strap(Painted("3E291D"), 0.12f);
        Medal(it);
        Mantle(it);
        it.Arms(skin, skin, puff: 0.014f);
        it.Cuffs(Painted("4A3022"));
        it.Hands(skin);
        SpikedShoulder(it);
    }

    static void Medal(Figurine it)
    {
        var at = At(0.05f, 0.30f, 0.315f);
        it.Add(Bone.Torso, Shape.Turned(10, new(0, 0.085f), new(0.03f, 0.075f)), Painted("B8905A"), TurnX(90) * at);
        it.Add(Bone.Torso, Shape.Box(0.024f, 0.09f, 0.014f), Painted("7A2F27", 0.005f), At(0, 0, 0.034f) * at);
    }

    /// <summary>A skin that had another owner, its edge left as it was torn.</summary>
    static void Mantle(Figurine it)
    {
        var fur = Shape.Loft(18, 0.25f, [new(0.40f, 0.60f, 0.36f, 0, -0.03f), new(0.52f, 0.56f, 0.34f, 0, -0.04f),
            new(0.66f, 0.40f, 0.27f, 0, -0.05f), new(0.74f, 0.20f, 0.19f, 0, -0.02f)]);
        for (int i = 0; i < 18; i += 2) fur.corners[i].Y -= 0.12f;
        it.Add(Bone.Torso, fur, Painted("5B4636", 0.02f));
    }

    static void SpikedShoulder(Figurine it)
    {
        it.Add(Bone.ArmL, Shape.Loft(9, 0.2f, [new(-0.24f, 0.23f, 0.24f, -0.04f), new(-0.07f, 0.25f, 0.26f, -0.03f), new(0.12f, 0.18f, 0.2f),
            new(0.20f, 0.05f, 0.06f, 0.02f)]),
            new Paint(new Color(1, 1, 1), Finish.SecondColour, 0.02f, 0.03f));
        for (int i = 0; i < 3; i++)
            it.Add(Bone.ArmL, Shape.Turned(5, new(0, 0.045f), new(0.19f, 0.004f)), Painted("CBBE98"),
                TurnZ(64 - 28 * i) * At(0.05f * i - 0.17f, 0.08f * i, 0));
    }
}
