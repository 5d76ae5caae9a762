/*
 * Models the things that can be picked up, and the small tokens that show on a figurine carrying
 * them. The dictionary pairs a name with an action that adds the parts to the figurine it is
 * given; nothing is built until that action runs. Parts go through Put to the body bone. Crystal
 * and Treasure also take a matrix for the whole piece, which lets them serve both on the ground
 * and as tokens. The finds stand at about height 0, with their front towards z.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What lies about the city to be taken, half as large again as it would be: it has to be seen from across the map.</summary>
static class Finds
{
    const string Gold = "E0B84A";

    static readonly Color foot = Color.Hex("3F2A94"), middle = Color.Hex("7A5FDC"), tip = Color.Hex("D8CCFF");

    /// <summary>
    /// Ordinal comparison keeps the order of names the same under any culture. The chest's token is
    /// shrunk first, about the origin at its foot, then turned so that the lock faces backwards,
    /// and only then moved behind the heels; shrinking last would shorten that distance too. The
    /// crystals' token has three of them, 0.34, 0.25 and 0.16 high.
    /// </summary>
    public static readonly SortedDictionary<string, Action<Figurine>> all = new(StringComparer.Ordinal)
    {
        ["quellite"] = Cluster,
        ["treasure"] = it => it.Treasure(Matrix4x4.Identity),
        ["bag"] = Bag,
        ["satchel"] = Satchel,
        ["strongbox"] = Strongbox,
        ["urn"] = Urn,
        // On the base of whoever carries them, behind the heels.
        ["treasure_token"] = it => it.Treasure(Grown(0.42f) * TurnY(180) * At(0, 0.115f, -0.42f)),
        ["quellite_token"] = it => { for (int i = 0; i < 3; i++) it.Crystal(0.34f - 0.09f * i, 0.06f,
            TurnX(-14) * TurnY(120 * i) * At(0.06f * i - 0.06f, 0.1f, -0.4f)); },
    };

    static void Put(this Figurine it, Shape shape, Paint paint, Matrix4x4? place = null) => it.Add(Bone.Body, shape, paint, place);

    /// <summary>
    /// The foot lies at the origin, so a tilt in the place given swings the crystal about its foot.
    /// </summary>
    static void Crystal(this Figurine it, float height, float thick, Matrix4x4 place)
    {
        const int sides = 5;
        var crystal = Shape.Turned(sides, new(0, 0.8f * thick), new(0.36f * height, thick), new(0.74f * height, 0.92f * thick), new(height, 0.04f * thick));
        // Four rings make three bands of five faces, counted from the foot: 0 to 4 take the first
        // colour, 5 to 9 the second, 10 to 14 the third. A change in the number of rings has to be
        // followed here.
        for (int face = 0; face < 3 * sides; face++) crystal.Tint(face, (face / sides) switch { 0 => foot, 1 => middle, _ => tip });
        it.Put(crystal, new Paint(middle, Finish.Quellite, 0.016f, 0), place);
    }

    static void Cluster(Figurine it)
    {
        it.Crystal(1.15f, 0.15f, TurnX(5));
        // Leaning and moving outwards come before the turn round the middle, so a crystal leans
        // away from the centre whichever way it stands. For i = 4 that gives a height of 0.55, a
        // lean of 24 degrees and a bearing of 255.
        for (int i = 0; i < 6; i++) it.Crystal(0.42f + 0.13f * (i % 3), 0.09f, TurnX(24 + 7 * (i % 2)) * At(0, 0, 0.1f) * TurnY(60 * i + 15));
        // The stones lie 0.4, 0.46 or 0.52 from the middle, in steps of three against two colours,
        // so that the ring doesn't look regular.
        for (int i = 0; i < 8; i++)
            it.Put(Shape.Box(new Vector3(0.2f, 0.11f, 0.16f), 0.8f, 0.8f), new Paint(Color.Hex(i % 2 == 0 ? "5C6168" : "4B4239"), Finish.Stone, 0.02f, 0.08f),
                TurnZ(12 * (i % 3 - 1)) * At(0, 0.03f, 0.4f + 0.06f * (i % 3)) * TurnY(45 * i));
    }

    /// <summary>
    /// Parts are placed within the chest first; the local Box then applies the place of the whole,
    /// so the token needs no measures of its own. A part put in without it would stay behind at
    /// full size.
    /// </summary>
    static void Treasure(this Figurine it, Matrix4x4 place)
    {
        Paint wood = Painted("7A4A2A", 0.02f), gold = Metal(Gold, 0.014f);
        Box(Shape.Box(0.84f, 0.4f, 0.54f), wood, At(0, 0.22f, 0));
        // The loft is built upright: TurnZ lays it along the chest, and TurnX then lifts its front
        // edge. The bands on the lid repeat both turns and have to change with them.
        Box(Shape.Loft(12, 0.1f, [new(-0.42f, 0.15f, 0.28f), new(0.42f, 0.15f, 0.28f)]), wood.Toned(0.86f), TurnZ(90) * TurnX(-26) * At(0, 0.53f, -0.06f));
        foreach (float band in new[] { -0.36f, 0, 0.36f })
        {
            // Deeper than the wood by 0.035, so a band stands out 0.0175 at front and back.
            Box(Shape.Box(0.075f, 0.43f, 0.575f), gold, At(band, 0.22f, 0));
            Box(Shape.Loft(12, 0.1f, [new(-0.037f, 0.165f, 0.296f), new(0.037f, 0.165f, 0.296f)]), gold, TurnZ(90) * TurnX(-26) * At(band, 0.53f, -0.06f));
        }
        // Open by the width of a hand, for who could resist?
        for (int i = 0; i < 9; i++)
            Box(Shape.Turned(8, new(0, 0.07f), new(0.025f, 0.065f)), Metal("F0CC5E", 0.008f),
                TurnX(20 * (i % 3 - 1)) * TurnZ(14 * (i % 4 - 1)) * At(-0.32f + 0.08f * i, 0.44f + 0.02f * (i % 2), 0.15f));
        for (int i = 0; i < 4; i++) Box(Shape.Turned(8, new(0, 0.06f), new(0.022f, 0.056f)), Metal("F0CC5E", 0.008f),
            At(-0.3f + 0.17f * i, 0, 0.4f + 0.07f * (i % 2)));
        Box(Shape.Box(0.13f, 0.15f, 0.05f), gold, At(0, 0.34f, 0.28f));

        void Box(Shape shape, Paint paint, Matrix4x4 at) => it.Put(shape, paint, at * place);
    }

    static void Bag(Figurine it)
    {
        var sack = Painted("B09464", 0.018f);
        it.Put(Shape.Turned(10, new(0, 0.22f), new(0.08f, 0.33f), new(0.3f, 0.31f), new(0.5f, 0.15f), new(0.56f, 0.09f), new(0.7f, 0.17f, 0.15f)), sack,
            TurnX(-6));
        // Sits round the narrowest ring, at 0.56, and has to lean by the same 6 degrees as the
        // sack to stay there.
        it.Put(Shape.Turned(10, new(0.53f, 0.115f), new(0.59f, 0.115f)), Painted(Madder), TurnX(-6));
        it.Put(Shape.Box(0.2f, 0.2f, 0.02f), Painted("7A5A3A"), TurnZ(12) * TurnX(-14) * At(0.08f, 0.24f, 0.31f));
        for (int i = 0; i < 3; i++) it.Put(Shape.Turned(8, new(0, 0.06f), new(0.022f, 0.056f)), Metal(Gold, 0.008f),
            At(0.3f - 0.14f * i, 0, 0.36f + 0.04f * (i % 2)));
    }

    static void Satchel(Figurine it)
    {
        var leather = Painted("8A5632", 0.02f);
        // The bag leans back about its middle and is then lifted by roughly half its height. Parts
        // multiplied by this are placed as if it stood straight.
        var on = TurnX(-14) * At(0, 0.24f, 0);
        it.Put(Shape.Box(new Vector3(0.66f, 0.46f, 0.24f), 0.92f, 0.8f), leather, on);
        it.Put(Shape.Box(new Vector3(0.68f, 0.28f, 0.05f), 1.02f), leather.Toned(0.7f), At(0, 0.1f, 0.13f) * on);
        foreach (int side in Sides) it.Put(Shape.Box(0.06f, 0.14f, 0.04f), Metal(Brass), At(side * 0.18f, -0.04f, 0.165f) * on);
        // The sheets reach from 0.12 to 0.36 above the bag's middle, and its top is at 0.23, so
        // about half of each shows.
        for (int i = 0; i < 3; i++) it.Put(Shape.Box(0.3f, 0.24f, 0.015f), Painted("EAE0C8", 0.006f),
            TurnZ(9 * (i - 1)) * At(0.08f * (i - 1), 0.24f, 0.04f * (i - 1)) * on);
        it.Put(Shape.Loft(8, 0.4f, [new(0, 0.34f, 0.05f), new(0.035f, 0.34f, 0.05f)]), Painted(DarkLeather), TurnX(72) * At(0, 0.1f, 0.3f));
    }

    static void Strongbox(Figurine it)
    {
        var iron = Metal("565E66", 0.018f);
        it.Put(Shape.Box(0.72f, 0.42f, 0.5f), iron, At(0, 0.21f, 0));
        it.Put(Shape.Box(new Vector3(0.76f, 0.12f, 0.54f), 0.94f, 0.92f), iron.Toned(0.8f), At(0, 0.47f, 0));
        foreach (int side in Sides)
        {
            it.Put(Shape.Box(0.07f, 0.56f, 0.56f), Metal("8A6A3A"), At(side * 0.24f, 0.27f, 0));
            for (int i = 0; i < 3; i++) it.Put(Shape.Ball(6, 2, new(0.035f)), Metal("B8C0C4", 0.006f), At(side * 0.24f, 0.1f + 0.15f * i, 0.285f));
        }
        // Turned to face forwards, the plate ends at 0.30; the keyhole is centred at 0.305 and so
        // shows in front of it.
        it.Put(Shape.Turned(10, new(0, 0.11f), new(0.05f, 0.1f)), Metal(Brass), TurnX(90) * At(0, 0.3f, 0.25f));
        it.Put(Shape.Box(0.03f, 0.08f, 0.02f), Ground("17120F"), At(0, 0.29f, 0.305f));
    }

    static void Urn(Figurine it)
    {
        var clay = Painted("A6583A", 0.018f);
        it.Put(Shape.Turned(12, new(0, 0.15f), new(0.05f, 0.14f), new(0.3f, 0.29f), new(0.46f, 0.28f), new(0.6f, 0.12f), new(0.66f, 0.12f),
            new(0.72f, 0.19f)), clay);
        // The clay beneath is about 0.28 wide from the axis here, so the band stands some 0.02
        // clear of it.
        it.Put(Shape.Turned(12, new(0.28f, 0.298f), new(0.42f, 0.302f)), Painted("E2D2AC"));
        // Tipped on its corner, pushed out to the band, and only then turned round the urn, so
        // that a diamond faces outwards wherever it lands.
        for (int i = 0; i < 6; i++) it.Put(Shape.Box(0.09f, 0.09f, 0.02f), Painted(Ink), TurnZ(45) * At(0, 0.35f, 0.298f) * TurnY(60 * i));
        foreach (int side in Sides)
            it.Put(Shape.Box(0.05f, 0.24f, 0.06f), clay.Toned(0.8f), TurnZ(side * 22) * At(side * 0.24f, 0.56f, 0));
    }
}
