using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What comes down from the hills on somebody's back, some of it alive.</summary>
static class HillThings
{
    /// <summary>When it is blown, the next valley answers. They have never met.</summary>
    public static void GreatHorn(this Figurine it)
    {
        it.Carry(Shape.Tube(8, 9, along =>
        {
            var (sin, cos) = MathF.SinCos(2.5f * along - 0.6f);
            return new(0.42f * cos - 0.16f, 0.5f * sin - 0.06f, -0.1f - 0.08f * along);
        }, along => 0.105f - 0.075f * along), Painted("EADAAE", 0.016f));
        it.Carry(Shape.Turned(9, new(-0.03f, 0.125f), new(0.035f, 0.12f)), Metal("D0A048"), TurnZ(-38) * At(0.18f, -0.32f, -0.1f));
        it.Carry(Shape.Turned(8, new(-0.03f, 0.085f), new(0.03f, 0.08f)), Metal("D0A048"), TurnZ(24) * At(0.21f, 0.1f, -0.135f));
    }

    /// <summary>Breakfast, for those who do the work.</summary>
    public static void Hay(this Figurine it)
    {
        var on = TurnZ(12) * At(0.05f, 0, -0.2f);
        it.Carry(Shape.Turned(11, new(-0.42f, 0.24f), new(-0.36f, 0.2f), new(-0.04f, 0.11f), new(0.3f, 0.19f), new(0.42f, 0.26f)).Worn(new ChanceSource(5),
            0.022f),
            Painted("E0B850", 0.02f), on);
        for (int straw = 0; straw < 10; straw++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * straw / 10);
            it.Carry(Shape.Turned(4, new(0, 0.03f), new(0.22f + 0.05f * (straw % 3), 0.006f)), Painted(straw % 2 == 0 ? "F0D070" : "C99A38", 0.008f),
                From(new(0.14f * sin, 0.34f, 0.14f * cos), new(0.28f * sin, 0.52f, 0.28f * cos)) * on);
        }
        it.Carry(Shape.Turned(10, new(-0.075f, 0.135f), new(0, 0.135f)), Painted(Madder), on);
    }

    /// <summary>Two quivers, since one is always where the argument is.</summary>
    public static void TwoQuivers(this Figurine it)
    {
        it.Quiver("F4F0E6", "7A5230", lean: -32);
        it.Quiver("7FB0C8", "7A5230", lean: 32);
    }

    /// <summary>Each has a name, and an address.</summary>
    public static void SlingStones(this Figurine it)
    {
        var on = At(-0.03f, -0.16f, -0.2f);
        for (int i = 0; i < 9; i++)
        {
            float up = 0.8f - 0.2f * i, wide = MathF.Sqrt(Math.Max(0.05f, 1 - up * up));
            var (sin, cos) = MathF.SinCos(2.4f * i);
            it.Carry(Shape.Ball(7, 3, new(0.085f, 0.075f, 0.08f)),
                new Paint(Color.Hex(i % 3 == 0 ? "C9C4B4" : i % 3 == 1 ? "9AA0A4" : "B0A48C"), Finish.Stone, 0.02f, 0.06f),
                TurnY(40 * i) * At(0.13f * sin * wide, 0.14f * up, 0.1f * cos * wide) * on);
        }
        for (int cord = 0; cord < 3; cord++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * cord / 3);
            it.Carry(Shape.Tube(4, 9, along =>
            {
                var (out_, up) = MathF.SinCos(MathF.Tau * along);
                return new(0.23f * out_ * cos, 0.23f * up, 0.2f * out_ * sin);
            }, _ => 0.016f), Painted("6E4630", 0.005f), on);
        }
        it.Carry(Shape.Tube(5, [new(0, 0.2f, 0), new(0.06f, 0.4f, 0.08f), new(0.16f, 0.5f, 0.2f)], _ => 0.03f), Painted("6E4630"), on);
    }

    /// <summary>It could walk. It has explained why it doesn't.</summary>
    public static void Lamb(this Figurine it)
    {
        Paint wool = Painted("3E332C", 0.02f), face = Painted("F4EEDE", 0.014f);
        var on = Grown(-1, 1, 1) * TurnZ(-10) * At(-0.04f, -0.06f, -0.2f);
        it.Carry(Shape.Ball(9, 4, new(0.3f, 0.16f, 0.15f)), wool, on);
        for (int curl = 0; curl < 4; curl++)
            it.Carry(Shape.Ball(6, 2, new(0.1f)), wool.Toned(1 + 0.14f * (curl % 2)),
                TurnX(50 * curl) * At(0.15f * (curl - 1.5f), 0.09f - 0.05f * (curl % 2), -0.08f) * on);
        it.Carry(Shape.Turned(8, new(-0.05f, 0.075f), new(0.07f, 0.085f), new(0.19f, 0.05f)), face, TurnZ(-58) * TurnY(24) * At(0.28f, 0.1f, -0.04f) * on);
        foreach (int ear in Sides) it.Carry(Shape.Turned(5, new(0, 0.034f, 0.016f), new(0.14f, 0.012f)), wool,
            TurnZ(-58 + ear * 76) * At(0.28f, 0.13f, -0.07f) * on);
        foreach (int leg in Sides)
            foreach (float along in new[] { 0.13f, 0.21f })
                it.Carry(Shape.Turned(6, new(-0.3f, 0.034f), new(-0.05f, 0.036f)), along > 0.15f ? face : wool,
                    TurnZ(leg * 10) * At(leg * along, -0.08f, -0.03f) * on);
    }

    /// <summary>They were found like that. Both of them.</summary>
    public static void Hares(this Figurine it)
    {
        it.Carry(Shape.Turned(6, new(-0.46f, 0.024f), new(0.46f, 0.024f)), Painted("7A5230", 0.008f), TurnZ(76) * At(0, 0.2f, -0.1f));
        foreach (int side in Sides)
        {
            var on = TurnZ(side * 7) * Grown(1.35f) * At(side * 0.17f, -0.02f - 0.05f * side, -0.17f);
            var fur = Painted(side > 0 ? "E0B070" : "C08E58", 0.016f);
            it.Carry(Shape.Turned(8, new(-0.27f, 0.035f), new(-0.16f, 0.085f), new(0.02f, 0.075f), new(0.12f, 0.04f)), fur, on);
            it.Carry(Shape.Ball(7, 3, new(0.055f, 0.07f, 0.06f)), fur, At(0, -0.31f, -0.02f) * on);
            foreach (int pair in Sides)
            {
                it.Carry(Shape.Turned(5, new(-0.19f, 0.012f), new(-0.1f, 0.032f, 0.014f), new(0, 0.02f)), fur,
                    TurnZ(pair * 14) * At(pair * 0.03f, -0.35f, -0.03f) * on);
                it.Carry(Shape.Turned(5, new(0, 0.026f), new(0.2f, 0.014f)), fur, TurnZ(-pair * 8) * At(pair * 0.03f, 0.08f, 0) * on);
            }
            it.Carry(Shape.Ball(6, 2, new(0.045f)), Painted("F4EEDE"), At(0, 0.05f, -0.07f) * on);
        }
    }

    /// <summary>Steadies friends, since nothing worse can happen now.</summary>
    public static void Bagpipes(this Figurine it)
    {
        var on = At(0.02f, -0.02f, -0.19f);
        var bag = Shape.Ball(11, 5, new(0.27f, 0.17f, 0.15f));
        for (int face = 0; face < 55; face++) if ((face % 11 + face / 11) % 3 == 0) bag.Tint(face, Color.Hex("2E4A3A"));
        it.Carry(bag, Painted("B8342E", 0.018f), TurnZ(-14) * on);
        for (int drone = -1; drone <= 1; drone++)
        {
            float length = 0.72f - 0.09f * Math.Abs(drone);
            var pipe = TurnZ(-15 * drone - 3) * At(0.11f * drone, 0.1f, -0.02f) * on;
            it.Carry(Shape.Turned(7, new(0, 0.034f), new(0.55f * length, 0.03f), new(0.55f * length, 0.046f), new(0.9f * length, 0.036f), new(length, 0.06f)),
                Painted("3E2A20", 0.01f), pipe);
            foreach (float ring in new[] { 0.3f, 0.62f, 0.97f })
                it.Carry(Shape.Turned(7, new(ring * length - 0.02f, 0.052f), new(ring * length + 0.025f, 0.052f)), Painted("F4EEDE", 0.006f), pipe);
        }
    }

    /// <summary>It points to where the weather comes from. The weather has noticed.</summary>
    public static void Weathercock(this Figurine it)
    {
        it.Carry(Shape.Turned(6, new(-0.42f, 0.028f), new(0.86f, 0.022f)), Painted("5A4030", 0.008f), At(0, 0, -0.1f));
        var iron = Metal("D9B45A", 0.012f);
        var on = TurnY(-24) * At(0, 0.86f, -0.1f);
        it.Carry(Shape.Prism(0.03f, new(-0.34f, -0.025f), new(0.22f, -0.025f), new(0.22f, -0.085f), new(0.36f, 0), new(0.22f, 0.085f), new(0.22f, 0.025f),
            new(-0.34f, 0.025f)), iron, At(0, -0.1f, 0) * on);
        it.Carry(Shape.Prism(0.045f, new(-0.05f, 0), new(-0.15f, 0.12f), new(-0.26f, 0.2f), new(-0.22f, 0.3f), new(-0.1f, 0.28f), new(0, 0.17f),
            new(0.07f, 0.22f), new(0.08f, 0.34f), new(0.16f, 0.34f),
            new(0.23f, 0.28f), new(0.17f, 0.25f), new(0.16f, 0.1f), new(0.06f, 0)), iron, on);
        it.Carry(Shape.Prism(0.05f, new(0.07f, 0.33f), new(0.08f, 0.42f), new(0.12f, 0.38f), new(0.15f, 0.42f), new(0.17f, 0.33f)), Painted("C0392C"), on);
    }

    /// <summary>A jumper for somebody very large, or for the shed.</summary>
    public static void Knitting(this Figurine it)
    {
        var on = At(0, 0.02f, -0.2f);
        it.Carry(Shape.Ball(10, 5, new(0.22f)), Painted("C0392C", 0.02f), on);
        for (int turn = 0; turn < 3; turn++)
            it.Carry(Attractions.Hoop(0.222f, 0.022f), Painted(turn % 2 == 0 ? "E0604E" : "9A2A22", 0.006f), TurnY(60 * turn) * TurnZ(31 * turn) * on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Turned(6, new(-0.34f, 0.004f), new(-0.28f, 0.02f), new(0.42f, 0.02f)), Painted("EFE2C0", 0.006f),
                TurnZ(side * 38) * At(0, 0.06f, -0.06f) * on);
            it.Carry(Shape.Ball(7, 3, new(0.045f)), Painted("5A3A24"), At(0, 0.44f, 0) * TurnZ(side * 38) * At(0, 0.06f, -0.06f) * on);
        }
    }

    /// <summary>For a dog: enough fur for a hard winter, and one for the owner.</summary>
    public static void ShaggyRuff(this Figurine it)
    {
        var fur = Shape.Loft(14, 0.1f, [new(0.28f, 0.175f, 0.19f, 0, 0.03f), new(0.42f, 0.17f, 0.185f, 0, 0.015f), new(0.56f, 0.105f, 0.12f, 0, -0.015f)]);
        for (int i = 0; i < 14; i += 2) fur.corners[i].Y -= 0.08f;
        it.Add(Bone.Torso, fur, Painted("F4EEDE", 0.02f));
        it.Add(Bone.Torso, Shape.Turned(12, new(0.52f, 0.13f, 0.145f, 0, -0.005f), new(0.575f, 0.115f, 0.13f, 0, -0.015f)), Team());
    }

    /// <summary>For a sheep: wool all round, and a bell. The flock goes where the bell goes.</summary>
    public static void WholeFleece(this Figurine it)
    {
        it.Wool(Bone.Torso, new(0, 0.2f, 0.02f), new(0.215f, 0.31f, 0.215f), 24, 0.088f);
        it.Wool(Bone.Pelvis, new(0, 0.03f, -0.04f), new(0.2f, 0.19f, 0.17f), 9, 0.088f);
        it.Add(Bone.Torso, Shape.Turned(12, new(0.47f, 0.17f, 0.185f), new(0.56f, 0.14f, 0.155f, 0, -0.01f)), Team());
        it.Add(Bone.Torso, Shape.Turned(9, new(-0.1f, 0.075f), new(-0.07f, 0.055f), new(0.03f, 0.04f), new(0.05f, 0.015f)), Metal("D9B45A"),
            TurnX(90) * At(0, 0.56f, 0.22f));
    }
}
