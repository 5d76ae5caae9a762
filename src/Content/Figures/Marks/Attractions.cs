using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the Fair shows, wears and bangs on, all of it below the shoulders: above those one looks at the boulders.</summary>
static class Attractions
{
    /// <summary>Heard three streets away, and seen two.</summary>
    public static void Drum(this Figurine it)
    {
        const int sides = 16;
        var on = Grown(0.88f) * TurnX(-82) * At(0, -0.12f, -0.04f);
        var shell = Shape.Turned(sides, new(0, 0.4f), new(0.26f, 0.4f));
        for (int face = 0; face < sides; face += 2) shell.Tint(face, Color.Hex("E2D2A8"));
        it.Carry(shell, Painted("B0332A", 0.016f), on);
        foreach (float rim in new[] { -0.01f, 0.23f }) it.Carry(Shape.Turned(sides, new(rim, 0.43f), new(rim + 0.05f, 0.43f)), Painted("D9A23A", 0.012f), on);
        it.Carry(Shape.Turned(sides, new(0.2f, 0.37f), new(0.29f, 0.36f)), Painted("EFE6D0"), on);
        it.Carry(Star(0.2f, 0.075f), Team(), TurnX(90) * At(0, 0.3f, 0) * on);
    }

    static Shape Star(float wide, float waist)
    {
        var points = new Vector2[10];
        for (int i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / 5);
            points[i] = new Vector2(sin, cos) * (i % 2 == 0 ? wide : waist);
        }
        return Shape.Prism(0.02f, points);
    }

    /// <summary>Two of the heaviest things that were there, on one of the longest.</summary>
    public static void Dumbbell(this Figurine it)
    {
        var on = TurnZ(86) * At(0, -0.2f, -0.12f);
        it.Carry(Shape.Turned(8, new(-0.52f, 0.03f), new(0.52f, 0.03f)), Metal("A9B1B6"), on);
        foreach (int end in Sides)
        {
            it.Carry(Shape.Ball(10, 5, new(0.165f)), Metal("3A3F45", 0.022f), At(0, end * 0.4f, 0) * on);
            it.Carry(Shape.Turned(10, new(-0.03f, 0.172f), new(0.03f, 0.172f)), Painted("D9B45A"), At(0, end * 0.4f, 0) * on);
        }
    }

    /// <summary>Nine were needed. Somebody threw one.</summary>
    public static void Skittles(this Figurine it) => it.Basket(rim =>
    {
        for (int i = 0; i < 5; i++)
        {
            var on = TurnZ(13 * (2 - i)) * TurnX(i % 2 == 0 ? 7 : -9) * At(0.062f * (i - 2), -0.06f, 0.045f * (i % 2 * 2 - 1)) * rim;
            it.Carry(Shape.Turned(8, new(-0.04f, 0.056f), new(0.06f, 0.064f), new(0.16f, 0.03f), new(0.21f, 0.042f), new(0.26f, 0.018f)),
                Painted("F2ECDC", 0.012f), on);
            it.Carry(Shape.Turned(8, new(0.125f, 0.045f), new(0.165f, 0.036f)), Painted("C0392C"), on);
        }
    }, "A0703C");

    /// <summary>Whoever wears it is never wrong. Nobody else has one.</summary>
    public static void Stripes(this Figurine it)
    {
        const int stripes = 7;
        var cloth = Shape.Sheet(stripes, 3, 0.035f, (across, down) => new((across - 0.5f) * (0.62f - 0.06f * down), 0.2f - 0.56f * down,
            -0.05f - 0.05f * MathF.Sin(MathF.PI * across) - 0.02f * down));
        for (int stripe = 0; stripe < stripes; stripe += 2)
            for (int face = 0; face < 6; face++) cloth.Tint(6 * stripe + face, Color.Hex("22242A"));
        it.Carry(cloth, Painted("F4EFE2", 0.014f));
    }

    /// <summary>The score so far. It has been wiped at least once, with a sleeve.</summary>
    public static void Slate(this Figurine it)
    {
        var on = TurnZ(4) * At(0, -0.04f, -0.08f);
        it.Carry(Shape.Box(0.6f, 0.5f, 0.05f), Painted("A0703C", 0.018f), on);
        it.Carry(Shape.Box(0.51f, 0.41f, 0.03f), Painted("2E3C3A", 0.01f), At(0, 0, -0.026f) * on);
        for (int row = 0; row < 2; row++)
        {
            for (int stroke = 0; stroke < 4; stroke++)
                it.Carry(Shape.Box(0.03f, 0.13f, 0.012f), Painted("F4EFE2", 0.004f),
                    TurnZ(6) * At(-0.17f + 0.075f * stroke, 0.09f - 0.18f * row, -0.045f) * on);
            it.Carry(Shape.Box(0.34f, 0.03f, 0.014f), Painted("F4EFE2", 0.004f), TurnZ(24) * At(-0.055f, 0.09f - 0.18f * row, -0.048f) * on);
            if (row == 0) it.Carry(Shape.Box(0.03f, 0.13f, 0.012f), Painted("F4EFE2", 0.004f), TurnZ(6) * At(0.19f, 0.09f, -0.045f) * on);
        }
    }

    /// <summary>For whatever is left over when nobody has an axe to spare.</summary>
    public static void Hoops(this Figurine it)
    {
        string[] paints = ["D8A72A", "C0392C", "EFE6D0"];
        for (int hoop = 0; hoop < 3; hoop++)
            it.Carry(Hoop(0.24f, 0.034f), Painted(paints[hoop], 0.01f), At(0.17f * (hoop - 1), hoop == 1 ? -0.2f : 0, -0.08f - 0.04f * hoop));
    }

    /// <summary>A ring that stands upright and looks backwards.</summary>
    internal static Shape Hoop(float radius, float thick) => Shape.Tube(5, 14, along =>
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * along);
        return new(radius * sin, radius * cos, 0);
    }, _ => thick);

    /// <summary>There was no time to leave it at home.</summary>
    public static void Pillow(this Figurine it)
    {
        var on = TurnZ(-16) * At(0, -0.04f, -0.13f);
        var pillow = Shape.Sheet(6, 4, 0.06f, (across, down) => new((across - 0.5f) * 0.62f, (0.5f - down) * 0.44f, 0)).Bent(at =>
        {
            float puff = MathF.Cos(MathF.PI * 0.9f * at.X / 0.62f) * MathF.Cos(MathF.PI * 0.9f * at.Y / 0.44f);
            return at with { Z = at.Z * (1 + 3.4f * puff) };
        });
        for (int stripe = 1; stripe < 6; stripe += 2)
            for (int face = 0; face < 8; face++) pillow.Tint(8 * stripe + face, Color.Hex("6E93B4"));
        it.Carry(pillow, Painted("F4EFE2", 0.02f), on);
        foreach (int side in Sides)
            foreach (int up in Sides)
                it.Carry(Shape.Turned(5, new(0, 0.036f), new(0.09f, 0.012f)), Painted("F4EFE2"),
                    TurnZ(-side * (90 - 42 * up)) * At(side * 0.3f, up * 0.2f, 0) * on);
    }

    /// <summary>One admits one. Two also admit one.</summary>
    public static void Tickets(this Figurine it)
    {
        it.Carry(Shape.Turned(14, new(-0.07f, 0.2f), new(0.07f, 0.2f)), Painted("E8C25A", 0.014f), TurnZ(90) * At(0, 0.02f, -0.2f));
        foreach (int side in Sides) it.Carry(Shape.Turned(10, new(0, 0.2f), new(0.03f, 0.06f)), Painted("8A5A2E"),
            TurnZ(-90 * side) * At(side * 0.07f, 0.02f, -0.2f));
        for (int ticket = 0; ticket < 4; ticket++)
        {
            it.Carry(Shape.Box(0.15f, 0.135f, 0.018f), Painted("F0D078", 0.008f),
                TurnX(9 * ticket - 6) * At(0, -0.13f - 0.14f * ticket, -0.4f + 0.016f * ticket * ticket));
            it.Carry(Shape.Box(0.085f, 0.03f, 0.012f), Ground("8A3A24"),
                TurnX(9 * ticket - 6) * At(0, -0.13f - 0.14f * ticket, -0.412f + 0.016f * ticket * ticket));
        }
    }

    /// <summary>A piece of the big tent. It has rained in there since.</summary>
    public static void TentCloak(this Figurine it)
    {
        const int stripes = 9, rows = 5;
        float wide = it.build.shoulder / 0.27f, deep = it.build.depth;
        var cloth = Shape.Sheet(stripes, rows, 0.04f, (across, down) =>
        {
            float side = 2 * across - 1;
            return new(side * (0.2f + 0.08f * down) * wide, -0.95f * down - (down > 0.95f && (int)(across * stripes + 0.5f) % 2 == 0 ? 0.07f : 0),
                -(0.24f + 0.11f * down) * deep * (1 - 0.4f * side * side));
        });
        for (int stripe = 0; stripe < stripes; stripe += 2)
            for (int face = 0; face < 2 * rows; face++) cloth.Tint(2 * rows * stripe + face, Color.Hex("B0332A"));
        it.Add(Bone.Cloak, cloth, Painted("EFE6D0", 0.014f));
    }

    /// <summary>It holds up the tent, as long as somebody holds it.</summary>
    public static void TentRope(this Figurine it)
    {
        for (int coil = 0; coil < 3; coil++)
            it.Carry(Hoop(0.23f - 0.02f * coil, 0.042f), Painted(coil == 1 ? "B9935A" : "D8BE88", 0.012f), TurnZ(40 * coil) * At(0, 0, -0.06f - 0.05f * coil));
        it.Carry(Shape.Box(0.1f, 0.2f, 0.24f), Painted("B0332A"), At(0, 0.2f, -0.1f));
    }

    /// <summary>One to hold on to, one to float down with.</summary>
    public static void PoleAndParasol(this Figurine it)
    {
        const int ribs = 10;
        it.Carry(Shape.Turned(6, new(-0.85f, 0.02f), new(0.85f, 0.02f)), Painted("C79C5A", 0.008f), TurnZ(84) * At(0, -0.12f, -0.08f));
        foreach (int end in Sides) it.Carry(Shape.Ball(6, 3, new(0.05f)), Painted("C0392C"), TurnZ(84) * At(end * -0.85f, -0.12f + end * -0.09f, -0.08f));
        var on = TurnX(-38) * At(0, 0.12f, -0.14f);
        it.Carry(Shape.Turned(6, new(-0.2f, 0.014f), new(0.4f, 0.014f)), Painted("6E4E33"), on);
        var roof = Shape.Turned(ribs, new(0.2f, 0.36f), new(0.22f, 0.36f), new(0.34f, 0.2f), new(0.4f, 0.02f));
        for (int face = 0; face < 3 * ribs; face++) if (face % ribs % 2 == 0) roof.Tint(face, Color.Hex("C0392C"));
        it.Carry(roof, Painted("F4EFE2", 0.014f), on);
    }
}
