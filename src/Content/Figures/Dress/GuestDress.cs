using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Guests: a hood with two horn tips, one arm too long, a cup on a chain.</summary>
static class GuestDress
{
    /// <param name="arm">Metres that the left arm has too much.</param>
    public static void GuestMarks(this Figurine it, float arm = 0.3f, float claws = 0.14f, float horns = 1)
    {
        it.HornTips(horns);
        it.LongArm(Team(), arm, claws);
        it.HoodsCape();
        Cup(it);
    }

    /// <summary>Two points hold the hood up, or the helmet. Nobody has sewn them in.</summary>
    public static void HornTips(this Figurine it, float size = 1)
    {
        foreach (int side in Sides)
            it.OnHead(Shape.Tube(6, 6, along => new Vector3(side * (0.08f + 0.13f * MathF.Sin(2.2f * along)), 0.27f + (0.05f + 0.2f * along) * along * size,
                0.02f + 0.06f * along), along => 0.07f * (1.07f - along)), Painted("EADFBE", 0.01f));
    }

    /// <summary>What of the hood lies on the shoulders, and stays there under a helmet.</summary>
    public static void HoodsCape(this Figurine it)
    {
        var b = it.build;
        float w = b.shoulder / 0.26f, d = b.depth, h = b.torsoHeight;
        var cape = Shape.Loft(14, 0.15f, [new(h * 0.66f, 0.295f * w, 0.215f * d), new(h * 0.9f, 0.255f * w, 0.185f * d),
            new(h * 1.08f, 0.13f * w, 0.125f * d, 0, 0.01f), new(h * 1.15f, 0.1f * w, 0.1f * d, 0, 0.015f)]);
        for (int i = 0; i < 14; i += 2) cape.corners[i].Y -= 0.07f;
        it.Add(Bone.Torso, cape, Painted("A0302A", 0.016f));
    }

    static void Cup(Figurine it)
    {
        it.Add(Bone.Pelvis, Shape.Tube(4, [new(0.16f, 0.07f, 0.13f), new(0.2f, -0.06f, 0.2f), new(0.21f, -0.16f, 0.22f)], _ => 0.012f),
            Metal("8A7F60", 0.004f));
        it.Add(Bone.Pelvis, Shape.Turned(9, new(-0.15f, 0.05f), new(-0.13f, 0.018f), new(-0.08f, 0.02f), new(-0.05f, 0.06f), new(0.05f, 0.075f)),
            Metal("D9B45A"), At(0.21f, -0.2f, 0.23f));
    }

    /// <summary>One of two, since one of the two is a guest.</summary>
    public static void GuestFace(this Figurine it, bool isWoman = false, string skin = "B9B28E") =>
        it.Face(Painted(skin), Third(), (isWoman ? Features.Woman : new Features { Brow = -7, Surprise = 0.01f, Open = 1.2f }) with { Glow = "9CE07A",
            LipColour = "5A4A3E" });

    /// <summary>The wells are at the other end of it.</summary>
    public static void BucketStaff(this Figurine it)
    {
        it.Staff(1.0f, "5A4030", "5A4030");
        var arm = TurnY(62);
        var hangs = At(0, 0, 0.26f) * arm;
        it.Hold(Shape.Box(0.05f, 0.05f, 0.38f), Painted("5A4030"), At(0, 0.98f, 0.12f) * arm);
        it.Hold(Shape.Turned(4, new(0.76f, 0.01f), new(0.97f, 0.01f)), Ground("C9BD9B"), hangs);
        it.Hold(Shape.Turned(10, new(0.5f, 0.1f), new(0.74f, 0.135f)), Painted("8A6A42", 0.012f), hangs);
        foreach (float hoop in new[] { 0.54f, 0.68f })
            it.Hold(Shape.Turned(10, new(hoop, 0.124f + 0.1f * (hoop - 0.54f)), new(hoop + 0.03f, 0.128f + 0.1f * (hoop - 0.54f))), Metal(Iron, 0.005f), hangs);
        it.Hold(Shape.Ball(8, 3, new(0.115f, 0.05f, 0.115f)), new Paint(Color.Hex("7CE05A"), Finish.Fire), At(0, 0.75f, 0) * hangs);
    }

    /// <summary>For hams, once.</summary>
    public static void CellarHook(this Figurine it)
    {
        it.Strikes(Arms.Blows);
        it.Haft(0.2f, 0.5f, "6E4E33", 0.028f);
        it.Hold(Shape.Tube(6, 8, along =>
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * 1.3f * along);
            return new(0, 0.5f + 0.2f * sin + 0.1f * along, 0.17f * (1 - cos));
        }, along => 0.034f * (1.1f - along)), Metal("8A8070", 0.01f), TurnY(40));
    }

    /// <summary>It fits everybody. It takes some time to come off.</summary>
    public static void FittingMask(this Figurine it)
    {
        var white = Painted("F0EADA", 0.012f);
        it.OnHead(Shape.Loft(12, 0.15f, [new(-0.01f, 0.06f, 0.05f, 0, 0.05f), new(0.06f, 0.105f, 0.1f, 0, 0.03f), new(0.16f, 0.128f, 0.122f, 0, 0.022f),
            new(0.27f, 0.114f, 0.105f, 0, 0.018f), new(0.31f, 0.06f, 0.05f, 0, 0.02f)]), white);
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Turned(7, new(0, 0.034f, 0.026f), new(0.014f, 0.03f, 0.022f)), Ground("17130F"),
                TurnX(86) * TurnY(side * 20) * At(side * 0.05f, 0.17f, 0.135f));
            it.OnHead(Shape.Box(0.02f, 0.075f, 0.01f), Painted("A0302A"), At(side * 0.05f, 0.095f, 0.135f));
        }
        it.OnHead(Shape.Box(0.075f, 0.014f, 0.02f), Ground("17130F"), At(0, 0.065f, 0.128f));
    }
}
