using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What builders wear and hold, made by themselves, for whoever else would have made it wrong.</summary>
static class Handiwork
{
    /// <summary>Worn where it can't be argued with.</summary>
    public static void LevelHelmet(this Figurine it)
    {
        it.Helmet(Metal("C09A50"), rim: 0.015f);
        it.OnHead(Shape.Box(0.44f, 0.07f, 0.08f), Metal("D9B45A", 0.014f), At(0, 0.385f, 0));
        it.OnHead(Shape.Turned(8, new(-0.09f, 0.034f), new(0.09f, 0.034f)), Painted("C8E6A8", 0.008f), TurnZ(90) * At(0, 0.42f, 0));
        it.OnHead(Shape.Box(0.03f, 0.012f, 0.06f), Ground("2E3A22"), At(0, 0.452f, 0));
    }

    /// <summary>Steel with a band of brass, because the regulations say so.</summary>
    public static void SiteHelmet(this Figurine it)
    {
        it.Helmet(Metal("838B90"), nasal: true);
        it.OnHead(Shape.Loft(12, 0.05f, [new(0.2f, 0.158f, 0.164f), new(0.245f, 0.152f, 0.158f)]), Metal("C09A50"));
    }

    /// <summary>A wall that one can carry, laid in the colour of its side.</summary>
    public static void BrickShield(this Figurine it)
    {
        const int rows = 4;
        it.stance = it.stance == "" ? "shield" : it.stance;
        it.Add(Bone.Shield, Shape.Box(0.58f, 0.64f, 0.04f), Metal("6F757A", 0.016f));
        for (int row = 0; row < rows; row++)
            for (int brick = 0; brick < 3; brick++)
            {
                bool isHalf = row % 2 == 1;
                float[] middles = isHalf ? [-0.2f, -0.04f, 0.17f] : [-0.17f, 0.04f, 0.2f], widths = isHalf ? [0.12f, 0.18f, 0.2f] : [0.2f, 0.18f, 0.12f];
                it.Add(Bone.Shield, Shape.Box(new Vector3(widths[brick], 0.13f, 0.05f), 0.95f), Team(row % 2 == brick % 2 ? 1 : 0.8f) with { Bevel = 0.016f },
                    At(middles[brick], 0.145f * (row - 1.5f), 0.02f));
            }
    }

    /// <summary>The end of a pipe. The rest of it is on the owner's back.</summary>
    public static void SteamValve(this Figurine it)
    {
        it.Strikes(Arms.Blows);
        it.Hold(Shape.Turned(8, new(-0.2f, 0.035f), new(0.42f, 0.035f), new(0.5f, 0.05f), new(0.62f, 0.1f), new(0.64f, 0.07f)), Metal("C98A4A", 0.014f));
        it.Hold(Shape.Turned(8, new(0.16f, 0.055f), new(0.24f, 0.055f)), Metal("D9B45A"));
        it.Hold(Shape.Box(0.2f, 0.035f, 0.035f), Metal("B0332A"), At(0, 0.2f, 0.07f));
    }
}
