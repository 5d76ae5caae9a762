using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What is used as a weapon at the Fair, once the visitors have stopped sitting on it.</summary>
static class Exhibits
{
    /// <summary>First prize in three categories, one of them cooking.</summary>
    public static void Cleaver(this Figurine it)
    {
        it.Strikes(Arms.Blows);
        it.Haft(0.2f, 0.5f, "4A3022", 0.036f);
        it.Hold(Shape.Prism(0.05f, new(-0.05f, 0), new(0.09f, 0), new(0.22f, 0.08f), new(0.27f, 0.62f), new(0.10f, 0.80f), new(-0.05f, 0.66f)),
            Metal("82898B", 0.022f), TurnY(-60) * At(0, 0.36f, 0));
    }

    /// <summary>Somebody was sitting on it.</summary>
    public static void Bench(this Figurine it)
    {
        it.Strikes(Arms.Blows);
        var turned = TurnY(35);
        it.Hold(Shape.Box(0.3f, 1.25f, 0.07f), Painted("A07A4E", 0.02f), At(0, 0.46f, 0) * turned);
        foreach (float end in new[] { 0.02f, 0.9f })
            foreach (int side in Sides)
                it.Hold(Shape.Box(new Vector3(0.06f, 0.34f, 0.06f), 0.8f, 0.8f), Painted("6E4E33", 0.014f), TurnX(90) * At(side * 0.1f, end, 0.19f) * turned);
    }

    public static void Drumstick(this Figurine it)
    {
        it.Strikes(Arms.Blows);
        it.Haft(0.16f, 0.62f, "6E4E33", 0.036f);
        it.Hold(Shape.Ball(9, 4, new(0.15f, 0.14f, 0.15f)), Painted("E6DCC4", 0.016f), At(0, 0.68f, 0));
    }

    /// <summary>For pegs. Most things can be treated as a peg.</summary>
    public static void TentHammer(this Figurine it)
    {
        it.Strikes(Arms.Sweeps);
        it.Haft(0.44f, 0.9f, "6E4E33", 0.034f);
        var on = TurnX(90) * At(0, 0.86f, 0);
        it.Hold(Shape.Turned(10, new(-0.3f, 0.15f), new(-0.24f, 0.17f), new(0.24f, 0.17f), new(0.3f, 0.15f)), Painted("B08A50", 0.02f), on);
        foreach (int end in Sides) it.Hold(Shape.Turned(10, new(end * 0.18f - 0.03f, 0.182f), new(end * 0.18f + 0.03f, 0.182f)), Metal(Iron), on);
        it.BothHands(-0.3f);
    }

    /// <summary>It belonged to the largest pot. Now it belongs to the winner.</summary>
    public static void LidOfHonour(this Figurine it)
    {
        it.stance = it.stance == "" ? "shield" : it.stance;
        var front = TurnX(90);
        it.Add(Bone.Shield, Shape.Turned(16, new(-0.02f, 0.33f), new(0.02f, 0.34f), new(0.07f, 0.2f), new(0.08f, 0.06f)), Metal("B98A4A", 0.018f), front);
        it.Add(Bone.Shield, Shape.Turned(16, new(-0.03f, 0.35f), new(0.012f, 0.35f)), Metal("7A5A34"), front);
        it.Add(Bone.Shield, Shape.Box(0.2f, 0.05f, 0.05f), Painted("5A3A24"), At(0, 0, 0.13f));
        foreach (int side in Sides)
        {
            it.Add(Bone.Shield, Shape.Box(0.04f, 0.05f, 0.09f), Metal("7A5A34"), At(side * 0.08f, 0, 0.09f));
            it.Add(Bone.Shield, Shape.Box(0.12f, 0.34f, 0.02f), Team(), TurnZ(side * 14) * At(side * 0.07f, -0.36f, 0.02f));
        }
    }
}
