using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the Office of Questions needs for its answers.</summary>
static class Evidence
{
    /// <summary>It makes every answer larger, and some of them longer.</summary>
    public static void Magnifier(this Figurine it)
    {
        var on = TurnZ(48) * TurnX(10) * At(-0.08f, 0.1f, -0.13f);
        it.Carry(Shape.Turned(8, new(-0.72f, 0.05f), new(-0.66f, 0.068f), new(-0.38f, 0.055f), new(-0.26f, 0.04f)), Painted("D0402E", 0.014f), on);
        it.Carry(Attractions.Hoop(0.26f, 0.05f), Metal("E0B450", 0.014f), on);
        it.Carry(Shape.Turned(14, new(-0.01f, 0.25f), new(0.02f, 0.25f), new(0.04f, 0.15f)), Metal("CFE6EC", 0.01f), TurnX(-90) * on);
        it.Carry(Shape.Box(0.05f, 0.24f, 0.012f), Painted("FFFFFF"), At(-0.09f, 0.03f, -0.045f) * on);
    }

    /// <summary>It was him, or else the one beside him.</summary>
    public static void PointingHand(this Figurine it)
    {
        var on = Grown(1.3f) * TurnZ(78) * TurnX(8) * At(0.17f, -0.03f, -0.1f);
        it.Hand(Painted("F6EEDC", 0.014f), on, points: true);
        it.Carry(Shape.Box(new Vector3(0.21f, 0.13f, 0.13f), 0.92f), Painted("A8302A", 0.014f), At(0, -0.05f, 0) * on);
        it.Carry(Shape.Ball(6, 2, new(0.026f)), Metal("E0B450"), At(0, -0.05f, -0.07f) * on);
    }

    /// <summary>The house is still where it was. So is the key, which is with the Office.</summary>
    public static void Padlock(this Figurine it)
    {
        var on = TurnZ(-6) * TurnX(10) * At(0, -0.1f, -0.14f);
        it.Carry(Shape.Tube(7, 9, along =>
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * along);
            return new(-0.145f * cos, 0.14f + 0.25f * MathF.Sqrt(Math.Max(0, sin)), 0);
        }, _ => 0.045f), Metal("B4BCC0", 0.012f), on);
        it.Carry(Shape.Box(new Vector3(0.5f, 0.38f, 0.17f), 1.04f), Metal("E0A93A", 0.022f), on);
        it.Carry(Shape.Turned(9, new(0, 0.068f), new(0.02f, 0.064f)), Ground("17130F"), TurnX(-90) * At(0, 0.05f, -0.08f) * on);
        it.Carry(Shape.Box(new Vector3(0.1f, 0.17f, 0.03f), 0.5f), Ground("17130F"), At(0, -0.06f, -0.085f) * on);
    }
}
