/*
 * Carves the gear of a hospital, from a bell to a bottle, by handing painted shapes and their
 * matrices to a Figurine. PartList finds these methods by reflection and fills their parameters
 * from content, so the parameter names count as well: Vestment's cloth and sign have no default
 * and must be given, as in "vestment madder brass moon=true". Parts that belong together share a
 * local frame, multiplied in last, so a change to it takes them all along. Loaves gets its frame
 * from Basket, and Bandages adds to the torso bone directly.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the last open hospital of the city needs on its rounds.</summary>
static class WardThings
{
    /// <summary>Hung in a frame, where her hammer reaches it.</summary>
    public static void GreatBell(this Figurine it)
    {
        var wood = Painted("6E4A2C", 0.014f);
        // The turn leans both tops inward: the posts stand about 0.64 apart at the foot and 0.44
        // at the top, where the beam at 0.74 joins them.
        foreach (int side in Sides) it.Carry(Shape.Box(0.055f, 1.15f, 0.06f), wood, TurnZ(side * 5) * At(side * 0.27f, 0.2f, -0.16f));
        it.Carry(Shape.Box(0.62f, 0.07f, 0.08f), wood, At(0, 0.74f, -0.16f));
        it.Carry(Shape.Box(0.6f, 0.05f, 0.06f), wood, At(0, -0.24f, -0.16f));
        var bronze = Metal("D0A24A", 0.018f);
        // The crown ends at 0.72, inside the beam, so the bell hangs without a gap. Its mouth is
        // at 0.32, and the clapper, centred 0.02 lower, shows from under it.
        it.Carry(Shape.Turned(14, new(0, 0.235f), new(0.05f, 0.2f), new(0.22f, 0.15f), new(0.34f, 0.13f), new(0.4f, 0.05f)), bronze, At(0, 0.32f, -0.2f));
        it.Carry(Shape.Ball(7, 3, new(0.055f)), Metal(Iron), At(0, 0.3f, -0.2f));
    }

    /// <summary>Her first friend here. It has seen more than she has.</summary>
    public static void MopAndBucket(this Figurine it)
    {
        Vector3 foot = new(0.26f, -0.42f, -0.1f), top = new(-0.24f, 0.62f, -0.14f);
        it.Carry(Shape.Turned(6, new(0, 0.022f), new(Vector3.Distance(foot, top), 0.022f)), Painted("B08A50", 0.008f), From(foot, top));
        for (int strand = 0; strand < 9; strand++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * strand / 9);
            // Strands take only their place from the stick's top, not its slant, so they hang
            // plumb while the stick leans.
            it.Carry(Shape.Tube(5, [new(0.02f * sin, 0, 0.02f * cos), new(0.13f * sin, 0.06f, 0.12f * cos), new(0.17f * sin, -0.16f, 0.15f * cos)],
                along => 0.05f - 0.01f * along),
                Painted(strand % 2 == 0 ? "B9C2B4" : "9AA69A", 0.012f), At(top));
        }
        var on = At(0.1f, -0.22f, -0.2f);
        it.Carry(Shape.Turned(10, new(-0.13f, 0.12f), new(0.13f, 0.16f)), Painted("8A5A34", 0.014f), on);
        foreach (float hoop in new[] { -0.08f, 0.07f }) it.Carry(Shape.Turned(10, new(hoop, 0.138f + 0.15f * hoop),
            new(hoop + 0.035f, 0.144f + 0.15f * hoop)), Metal(Iron, 0.006f), on);
    }

    /// <summary>It never blinks. One of her eyes had to be of use.</summary>
    public static void Eye(this Figurine it)
    {
        var on = At(0, 0.02f, -0.08f);
        it.Carry(Shape.Turned(16, new(-0.02f, 0.33f), new(0.02f, 0.31f)), Metal("D9B45A", 0.018f), TurnX(-90) * on);
        it.Carry(Shape.Prism(0.05f, new(-0.28f, 0), new(-0.16f, 0.11f), new(0, 0.155f), new(0.16f, 0.11f), new(0.28f, 0), new(0.16f, -0.11f), new(0, -0.155f),
            new(-0.16f, -0.11f)),
            Painted("F6F1E4", 0.012f), At(0, 0, -0.025f) * on);
        // Each layer starts inside the one beneath and ends farther back: the white near -0.05,
        // the iris at -0.075, the pupil at -0.09. Keep that order, or a layer vanishes in the one
        // under it.
        it.Carry(Shape.Turned(12, new(0, 0.12f), new(0.03f, 0.11f)), Painted("3E7A4E", 0.012f), TurnX(-90) * At(0, 0, -0.045f) * on);
        it.Carry(Shape.Turned(9, new(0, 0.055f), new(0.045f, 0.05f)), Painted("17130F"), TurnX(-90) * At(0, 0, -0.045f) * on);
    }

    /// <summary>Empty, usually. It rocks by itself when somebody is late.</summary>
    public static void Cradle(this Figurine it)
    {
        var on = TurnZ(9) * At(0, -0.04f, -0.19f);
        var wood = Painted("8E5A32", 0.016f);
        it.Carry(Shape.Box(new Vector3(0.5f, 0.2f, 0.24f), 1.12f, 1.2f), wood, on);
        it.Carry(Shape.Box(new Vector3(0.5f, 0.09f, 0.24f), 0.95f, 0.9f), Painted("F2ECDC", 0.02f), At(0.03f, 0.13f, 0) * on);
        it.Carry(Shape.Box(new Vector3(0.3f, 0.1f, 0.26f), 0.95f, 0.9f), Painted("C0392C", 0.02f), At(0.11f, 0.14f, 0) * on);
        it.Carry(Shape.Ball(8, 3, new(0.075f, 0.07f, 0.07f)), Painted("DDB392"), At(-0.15f, 0.19f, 0) * on);
        // The sine and cosine go half round: at 0 the hood is down on one side, at 0.5 it stands
        // 0.35 high in the middle, at 1 it is down on the other. Its length, -0.28 to -0.11, takes
        // in the head at -0.15.
        it.Carry(Shape.Sheet(3, 5, 0.03f, (across, round) => new(-0.28f + 0.17f * across, 0.1f + 0.25f * MathF.Sin(MathF.PI * round),
            0.155f * MathF.Cos(MathF.PI * round))), wood, on);
        foreach (int end in Sides)
            it.Carry(Shape.Tube(5, [new(end * 0.2f, -0.06f, -0.2f), new(end * 0.2f, -0.14f, 0), new(end * 0.2f, -0.06f, 0.2f)], _ => 0.026f),
                Painted("5E3A20"), on);
    }

    /// <summary>Visiting hours are written on the other side.</summary>
    public static void WardDoor(this Figurine it)
    {
        var on = At(0, 0.02f, -0.09f);
        it.Carry(Shape.Prism(0.07f, new(-0.28f, -0.46f), new(0.28f, -0.46f), new(0.28f, 0.28f), new(0.2f, 0.42f), new(0, 0.48f), new(-0.2f, 0.42f),
            new(-0.28f, 0.28f)), Painted("6E4426", 0.018f), on);
        // These seams are dark strips laid on the face, not cuts, and part the door into three
        // nearly equal planks. Ground gives a bevel of 0.004; Painted's usual 0.013 on both edges
        // would be more than the whole width of 0.016. Bands and window lie farther out and cover
        // them.
        foreach (int gap in Sides) it.Carry(Shape.Box(0.016f, 0.84f, 0.02f), Ground("2E1C10"), At(gap * 0.095f, -0.04f, -0.032f) * on);
        foreach (float band in new[] { -0.3f, 0.06f }) it.Carry(Shape.Box(0.58f, 0.075f, 0.03f), Metal("A9B1B6", 0.012f), At(0, band, -0.04f) * on);
        it.Carry(Shape.Box(0.2f, 0.14f, 0.03f), Painted("F2C86A", 0.008f), At(0, 0.26f, -0.03f) * on);
        foreach (int bar in new[] { -1, 0, 1 }) it.Carry(Shape.Box(0.018f, 0.15f, 0.03f), Metal("3A3F45"), At(0.05f * bar, 0.26f, -0.045f) * on);
        it.Carry(Attractions.Hoop(0.06f, 0.02f), Metal("D9B45A"), At(0.16f, -0.12f, -0.075f) * on);
    }

    /// <summary>Given away still warm. The bowl comes back fuller than it left.</summary>
    public static void Loaves(this Figurine it) => it.Basket(rim =>
    {
        for (int loaf = 0; loaf < 4; loaf++)
        {
            // Loaves stand at -24, -8, 8 and 24 degrees, so their upper ends draw together. Even
            // ones sit 0.04 to the back and odd ones 0.04 to the front, each tilted towards the
            // other row. The rim comes last, to bring all of it into the basket.
            var on = TurnZ(16 * (loaf - 1.5f)) * TurnX(loaf % 2 == 0 ? 8 : -10) * At(0.08f * (loaf - 1.5f), 0.08f, 0.04f * (loaf % 2 * 2 - 1)) * rim;
            it.Carry(Shape.Turned(8, new(-0.2f, 0.05f), new(-0.1f, 0.07f), new(0.16f, 0.068f), new(0.25f, 0.03f)),
                Painted(loaf % 2 == 0 ? "D9973E" : "C27E2E", 0.018f), on);
            foreach (float cut in new[] { 0, 0.1f }) it.Carry(Shape.Box(0.07f, 0.022f, 0.03f), Painted("F0D6A0"), TurnZ(28) * At(0, cut, -0.064f) * on);
        }
    }, "7A5230");

    /// <summary>Held above her by a pole, for she needs both hands, and nobody has seen her asleep.</summary>
    public static void NightLamp(this Figurine it)
    {
        it.Carry(Shape.Turned(6, new(-0.4f, 0.024f), new(0.95f, 0.02f)), Painted("4A3626", 0.008f), TurnZ(-4) * At(0.1f, 0, -0.1f));
        it.Carry(Shape.Tube(5, [new(0.16f, 0.92f, -0.1f), new(0.1f, 1.04f, -0.14f), new(-0.04f, 1.03f, -0.2f), new(-0.08f, 0.94f, -0.22f)], _ => 0.02f),
            Metal(Iron, 0.006f));
        // Growing comes before moving, so the place is not scaled with the lamp. The tip ends at
        // 0.78 + 1.5 * 0.1 = 0.93 and so meets the hook's end at 0.94; another size needs another
        // height.
        var on = Grown(1.5f) * At(-0.08f, 0.78f, -0.22f);
        it.Carry(Shape.Turned(6, new(-0.08f, 0.06f), new(-0.06f, 0.066f)), Metal(Brass), on);
        it.Carry(Shape.Turned(6, new(-0.06f, 0.05f), new(0.05f, 0.05f)), new Paint(Color.Hex("FFCE72"), Finish.Fire), on);
        it.Carry(Shape.Turned(6, new(0.045f, 0.07f), new(0.08f, 0.03f), new(0.1f, 0.01f)), Metal(Brass), on);
    }

    /// <summary>Hangs down the back, outside the veil, and says whose turn it is.</summary>
    /// <param name="moon">The night's sign, in place of the forge's hammer.</param>
    public static void Vestment(this Figurine it, Paint cloth, Paint sign, bool moon = false)
    {
        it.Carry(Hanging(0.5f, 0.9f, 0), sign);
        // Smaller than the sheet before it and 0.022 farther out, so that one shows as a border at
        // the sides and below. The with expression changes the bevel in a copy, not in the
        // caller's paint.
        it.Carry(Hanging(0.41f, 0.82f, 0.022f), cloth with { Bevel = 0.016f });
        // The 14 degrees follow the slope of the cloth at this height, and -0.27 lies just outside
        // it, where the cloth is at about -0.245.
        var on = TurnX(14) * At(0, 0, -0.27f);
        if (moon) it.Carry(Shape.Prism(0.035f, new(0.03f, 0.15f), new(-0.09f, 0.12f), new(-0.15f, 0), new(-0.09f, -0.12f), new(0.03f, -0.15f),
            new(0.11f, -0.1f),
            new(0, -0.08f), new(-0.05f, 0), new(0, 0.08f), new(0.11f, 0.1f)), sign, on);
        else
        {
            it.Carry(Shape.Box(0.055f, 0.36f, 0.035f), sign, At(0, -0.06f, 0) * on);
            it.Carry(Shape.Box(0.26f, 0.12f, 0.045f), sign, At(0, 0.11f, 0) * on);
        }

        // Width grows from 0.75 of the asked one at the top to 1.1 at the hem. The root throws the
        // cloth back quickly at first and then lets it fall: -0.09 at the top, -0.21 a quarter
        // down, -0.33 at the hem. The squared term bends the edges forward round the body by up to
        // 0.125.
        static Shape Hanging(float wide, float length, float behind) => Shape.Sheet(5, 5, 0.03f, (across, down) =>
            new((across - 0.5f) * wide * (0.75f + 0.35f * down), 0.25f - length * down,
                -0.09f - 0.24f * MathF.Sqrt(down) - behind + 0.5f * (across - 0.5f) * (across - 0.5f)));
    }

    /// <summary>For a goat: three bandages. It ate the fourth.</summary>
    public static void Bandages(this Figurine it)
    {
        // Radii grow with the height to follow the body. The slant goes from about -7 over 1 to 8
        // degrees, and as no move comes after it, each band swings about the torso's origin, not
        // its own middle.
        foreach (float up in new[] { 0.08f, 0.22f, 0.34f })
            it.Add(Bone.Torso, Shape.Turned(12, new(up - 0.035f, 0.125f + 0.06f * up, 0.135f + 0.07f * up, 0, 0.02f),
                new(up + 0.035f, 0.13f + 0.06f * up, 0.14f + 0.07f * up, 0, 0.024f)),
                Painted("F4EEDE", 0.01f), TurnZ(up * 60 - 12));
        it.Add(Bone.Torso, Shape.Ball(7, 2, new(0.05f, 0.06f, 0.03f)), Painted("C0392C"), At(0.02f, 0.24f, -0.13f));
        it.Add(Bone.Torso, Shape.Turned(12, new(0.47f, 0.125f, 0.14f, 0, 0.008f), new(0.54f, 0.112f, 0.128f)), Team());
    }

    /// <summary>Three times a day, for whoever survives the first.</summary>
    public static void Medicine(this Figurine it)
    {
        var on = TurnZ(9) * At(-0.03f, 0, -0.2f);
        it.Carry(Shape.Turned(11, new(-0.4f, 0.17f), new(-0.36f, 0.2f), new(0.08f, 0.2f), new(0.2f, 0.08f), new(0.32f, 0.075f), new(0.36f, 0.1f)),
            Metal("2E6A42", 0.018f), on);
        it.Carry(Shape.Turned(8, new(0.35f, 0.068f), new(0.46f, 0.08f)), Painted("C89A5E", 0.012f), on);
        // The label keeps to the straight part of the bottle, -0.36 to 0.08, and stands only 0.007
        // off it. Both have 11 facets, so the flats line up; with another count the glass could
        // poke through.
        it.Carry(Shape.Turned(11, new(-0.28f, 0.207f), new(0.0f, 0.207f)), Painted("F8F2E2", 0.01f), on);
        it.Carry(Shape.Prism(0.03f, new(0, 0.12f), new(0.075f, 0), new(0.06f, -0.07f), new(0, -0.1f), new(-0.06f, -0.07f), new(-0.075f, 0)), Painted("C0342A"),
            At(0, -0.14f, -0.205f) * on);
        var spoon = TurnZ(-24) * At(0.22f, 0, -0.24f);
        it.Carry(Shape.Turned(6, new(-0.4f, 0.024f), new(0.22f, 0.02f)), Metal("D4DCE0", 0.008f), spoon);
        // Moved up the handle first and then given the spoon's frame, so the bowl stays in line
        // with the handle at whatever slant.
        it.Carry(Shape.Ball(8, 3, new(0.085f, 0.12f, 0.03f)), Metal("D4DCE0", 0.014f), At(0, 0.3f, 0) * spoon);
    }

    /// <summary>The smith who mended the sky left it here, and a note that he would be back for it.</summary>
    public static void Anvil(this Figurine it)
    {
        var iron = Metal("3A4147", 0.02f);
        var on = TurnZ(4) * At(0, -0.02f, -0.17f);
        it.Carry(Shape.Prism(0.22f, new(-0.46f, 0.17f), new(-0.26f, 0.04f), new(-0.14f, 0.02f), new(-0.1f, -0.12f), new(-0.24f, -0.2f), new(-0.24f, -0.3f),
            new(0.24f, -0.3f), new(0.24f, -0.2f), new(0.1f, -0.12f), new(0.14f, 0.02f), new(0.34f, 0.05f), new(0.34f, 0.19f), new(-0.2f, 0.19f)), iron, on);
        // The plate covers -0.2 to 0.34, the flat top of the outline, and leaves the horn bare. It
        // sinks slightly into the iron, so no gap shows.
        it.Carry(Shape.Box(0.54f, 0.035f, 0.23f), Metal("A9B1B6", 0.012f), At(0.07f, 0.2f, 0) * on);
    }
}
