/*
 * Carves small things by name, each built upright along y around the hand at the origin. All
 * shapes go through Hold and so land on the bone that fist names at that moment. HoldUp picks the
 * left hand and then runs the carver; called directly, as GearWorkshop does, a carver uses the
 * fist as it finds it. In each placement the leftmost matrix works first, so turning before moving
 * spins a shape on the spot, and moving before turning carries it round the middle.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What fits into a pouch, as it is held up when it is used.</summary>
static class PouchThings
{
    /// <summary>
    /// Entries are set by index, so a name written twice would silently keep the later carver.
    /// Ordinal order keeps the listing the same under every culture.
    /// </summary>
    public static readonly SortedDictionary<string, Action<Figurine>> all = new(StringComparer.Ordinal)
    {
        ["herb"] = it => Plant(it, "6E8A4A", "8FA85A", 5, 0.2f),
        ["mandrake"] = Mandrake,
        ["crimson_cap"] = it => Mushroom(it, "A8342A"),
        ["lotus"] = it => Plant(it, "2E2A33", "4A4252", 7, 0.13f),
        ["garlic"] = Garlic,
        ["ale"] = Mug,
        ["phial"] = it => Phial(it, "A9C4CC"),
        ["powder_horn"] = Horn,
        ["quiver"] = it => Arrows(it, "5A3D28", "C0472F"),
        ["silver_arrows"] = it => Arrows(it, "6F757A", "D8E2E6"),
        ["rope"] = it => { foreach (int coil in new[] { 0, 1, 2 }) Ring(it, 0.085f - 0.006f * coil, 0.022f, "B9A27A",
            At(0, 0.02f + 0.034f * coil, 0)); },
        ["cook_book"] = it => Book(it, "8C5A2F", "D9B45A"),
        ["household_book"] = it => Book(it, "3A2B33", "B08A45"),
        ["small_bell"] = it => it.SmallBell(),
        ["map"] = Scroll,
        ["coin"] = it => it.Hold(Shape.Turned(12, new(0, 0.05f), new(0.014f, 0.048f)), Metal("D9B45A", 0.006f), TurnX(70) * At(0, 0.05f, 0)),
        ["die"] = Die,
        ["ember"] = it =>
        {
            it.Hold(Shape.Ball(6, 3, new(0.055f, 0.045f, 0.05f)), Ground("2A1E16"), At(0, 0.05f, 0));
            // Centred 0.025 higher than the dark lump, so that the glow shows above it.
            it.Hold(Shape.Ball(5, 2, new(0.04f, 0.05f, 0.036f)), new Paint(Color.Hex("FF9A3A"), Finish.Fire), At(0, 0.075f, 0));
        },
        ["lantern"] = Lantern,
        ["candle"] = Candle,
        ["chained_cup"] = it =>
        {
            it.Hold(Shape.Turned(9, new(-0.1f, 0.045f), new(-0.08f, 0.014f), new(-0.02f, 0.016f), new(0.02f, 0.05f), new(0.13f, 0.066f)),
                Metal("D9B45A", 0.006f));
            it.Hold(Shape.Turned(8, new(0.11f, 0.052f), new(0.125f, 0.05f)), Ground("4A1418"));
            // Every link is a quarter turn from the last, as in a real chain, and hangs 0.032
            // lower and 0.004 further out. The seventh ends at height -0.152.
            for (int link = 0; link < 7; link++)
                it.Hold(Shape.Ball(5, 2, new(0.013f, 0.019f, 0.008f)), Metal("8A7F60", 0.003f),
                    TurnY(90 * link) * At(0.07f + 0.004f * link, 0.04f - 0.032f * link, 0));
        },
        ["door_knocker"] = it =>
        {
            it.Hold(Shape.Turned(10, new(0, 0.06f), new(0.02f, 0.055f)), Metal("8A7A4A", 0.006f), TurnX(90) * At(0, 0.12f, -0.01f));
            // The ring's centre is at 0.05 and its radius 0.075, so it reaches up to 0.125, in
            // front of the plate's middle, and down to -0.025, where the ball sits. Change one and
            // the others must follow.
            Ring(it, 0.075f, 0.014f, "B08A45", TurnX(90) * At(0, 0.05f, 0.02f));
            it.Hold(Shape.Ball(6, 3, new(0.026f)), Metal("B08A45", 0.004f), At(0, -0.025f, 0.02f));
        },
        ["spyglass"] = it => it.Hold(Shape.Turned(8, new(-0.1f, 0.03f), new(0.02f, 0.03f), new(0.02f, 0.036f), new(0.12f, 0.036f), new(0.12f, 0.044f),
            new(0.24f, 0.046f)), Metal(Brass)),
        ["long_glove"] = it =>
        {
            it.Hold(Shape.Turned(8, new(-0.16f, 0.052f), new(-0.12f, 0.04f), new(0.06f, 0.03f), new(0.12f, 0.045f), new(0.17f, 0.04f)), Painted("F2EEE4"));
            // Finger 0 is the longest at 0.1; each step away from it takes off 0.012, so the last
            // has 0.076. The turns run from 10 to -11 degrees and spread the tips apart.
            for (int finger = -1; finger <= 2; finger++) // the little one last
                it.Hold(Shape.Turned(5, new(0, 0.013f), new(0.1f - 0.012f * Math.Abs(finger), 0.009f)), Painted("F2EEE4"),
                    TurnZ(-7 * finger + 3) * At(0.022f * finger - 0.011f, 0.16f, 0));
            // The thumb leans towards negative x, the side on which the fingers begin.
            it.Hold(Shape.Turned(5, new(0, 0.015f), new(0.08f, 0.01f)), Painted("F2EEE4"), TurnZ(48) * At(-0.035f, 0.09f, 0));
        },
        ["soles"] = it => { foreach (int side in Sides) it.Hold(Shape.Loft(8, 0.5f, [new(0, 0.045f, 0.1f), new(0.02f, 0.045f, 0.1f)]),
            Painted("8A7F6A"), TurnZ(side * 8) * At(side * 0.03f, 0.05f, 0)); },
    };

    /// <summary>Shows it in the left hand.</summary>
    public static void HoldUp(this Figurine it, string thing)
    {
        // Must come before the carver, which reads the fist while it adds shapes. It stays on the
        // left hand afterwards, and a name that is not in the table throws.
        it.fist = Bone.HeldL;
        all[thing](it);
    }

    static void Plant(Figurine it, string stalk, string leaf, int leaves, float length)
    {
        it.Hold(Shape.Turned(5, new(-0.06f, 0.01f), new(0.1f, 0.008f)), Painted(stalk, 0.004f));
        // Each leaf is first tipped by 42 degrees and then turned about the stalk; the other way
        // round all would lean to the same side. The float division keeps the spacing even: seven
        // leaves stand 51.4 degrees apart.
        for (int i = 0; i < leaves; i++)
            it.Hold(Shape.Turned(4, new(0, 0.008f, 0.004f), new(0.5f * length, 0.04f, 0.008f), new(length, 0.003f)), Painted(leaf, 0.006f),
                TurnX(42) * TurnY(360f / leaves * i) * At(0, 0.06f, 0));
    }

    static void Mandrake(Figurine it)
    {
        var root = Painted("B98C5A");
        it.Hold(Shape.Turned(7, new(-0.1f, 0.012f), new(0, 0.045f), new(0.1f, 0.04f), new(0.14f, 0.02f)), root);
        // A turn of 110 degrees takes the arms past level, so they droop by 20 degrees, one to
        // each side.
        foreach (int side in Sides) it.Hold(Shape.Turned(5, new(0, 0.018f), new(0.1f, 0.005f)), root,
            TurnZ(-side * 110) * At(side * 0.02f, 0.07f, 0));
        it.Hold(Shape.Turned(4, new(0, 0.02f), new(0.1f, 0.003f)), Painted("6E8A4A"), At(0, 0.13f, 0));
    }

    static void Mushroom(Figurine it, string cap)
    {
        // The stem ends at 0.08, inside the cap that begins at 0.06, so no gap shows between them.
        it.Hold(Shape.Turned(7, new(-0.04f, 0.026f), new(0.08f, 0.02f)), Painted(Linen));
        it.Hold(Shape.Turned(10, new(0.06f, 0.08f), new(0.09f, 0.074f), new(0.13f, 0.03f)), Painted(cap));
        for (int i = 0; i < 5; i++) it.Hold(Shape.Ball(5, 2, new(0.012f)), Painted(Linen, 0.004f),
            TurnY(72 * i) * At(0, 0.1f, 0) * At(MathF.Cos(1.26f * i) * 0.05f, 0, MathF.Sin(1.26f * i) * 0.05f));
    }

    static void Garlic(Figurine it)
    {
        // Here the move comes before the turn, which sets the cloves in a circle of 0.026. They
        // are up to 0.032 in radius and so grow into one bulb.
        for (int i = 0; i < 5; i++) it.Hold(Shape.Turned(5, new(-0.03f, 0.01f), new(0.01f, 0.032f), new(0.07f, 0.008f)), Painted("E2DCC8"),
            At(0.026f, 0, 0) * TurnY(72 * i) * At(0, 0.04f, 0));
        it.Hold(Shape.Turned(5, new(0.08f, 0.012f), new(0.18f, 0.008f)), Painted("C9BD8A"));
    }

    static void Mug(Figurine it)
    {
        it.Hold(Shape.Turned(10, new(-0.02f, 0.06f), new(0.11f, 0.054f)), Painted("866A4B"));
        // Hoops are a little wider than the wood, 0.063 against at most 0.06, or they would vanish
        // in it.
        foreach (float hoop in new[] { 0.005f, 0.085f }) it.Hold(Shape.Turned(10, new(hoop, 0.063f), new(hoop + 0.016f, 0.062f)),
            Metal(Iron, 0.004f));
        it.Hold(Shape.Ball(8, 2, new(0.052f, 0.03f, 0.052f)), Painted("EDE3C6"), At(0, 0.112f, 0));
        it.Hold(Shape.Box(0.02f, 0.08f, 0.02f), Painted("6E4E33"), At(0.085f, 0.045f, 0));
    }

    static void Phial(Figurine it, string glass)
    {
        it.Hold(Shape.Turned(8, new(-0.02f, 0.04f), new(0.05f, 0.046f), new(0.09f, 0.016f), new(0.13f, 0.018f)), Metal(glass, 0.006f));
        // The cork starts at 0.125, just inside the neck that ends at 0.13.
        it.Hold(Shape.Turned(6, new(0.125f, 0.014f), new(0.155f, 0.016f)), Painted("8A6A48"));
    }

    static void Horn(Figurine it)
    {
        // The fourth number of a section shifts it sideways. Growing from 0.01 to 0.1 towards the
        // narrow end, it gives the horn its curve.
        it.Hold(Shape.Turned(8, new(-0.08f, 0.05f), new(0.02f, 0.045f, 0.045f, 0.01f), new(0.12f, 0.028f, 0.028f, 0.045f),
            new(0.2f, 0.01f, 0.01f, 0.1f)), Painted("C9B585"));
        it.Hold(Shape.Turned(8, new(-0.095f, 0.052f), new(-0.075f, 0.054f)), Metal(Brass));
    }

    static void Arrows(Figurine it, string leather, string feathers)
    {
        it.Hold(Shape.Loft(7, 0.3f, [new(-0.2f, 0.045f, 0.05f), new(0.12f, 0.06f, 0.065f)]), Painted(leather));
        // The tufts spread from -0.035 to 0.035 across the quiver, and the second and fourth stand
        // 0.02 forward, so that they do not form a straight row.
        for (int i = 0; i < 5; i++) it.Hold(Shape.Box(0.03f, 0.1f, 0.012f), Painted(feathers, 0.004f),
            TurnY(70 * i) * At(0.026f * (i - 2) / 1.5f, 0.18f, 0.02f * (i % 2)));
    }

    /// <summary>
    /// A ring lying flat around y, made of eight straight rods; thick is the radius of a rod. All
    /// chords are equally long, so the first one gives the length for all: 0.065 at a radius of
    /// 0.085. The last rod ends at point 8, a full turn, which closes the ring. The place is
    /// applied to the finished ring, so callers may tilt it.
    /// </summary>
    static void Ring(Figurine it, float radius, float thick, string paint, Matrix4x4 place)
    {
        const int parts = 8;
        for (int i = 0; i < parts; i++)
        {
            Vector3 Point(int at) { var (sin, cos) = MathF.SinCos(at * MathF.Tau / parts); return new(cos * radius, 0, sin * radius); }
            it.Hold(Shape.Turned(5, new(0, thick), new(Vector3.Distance(Point(0), Point(1)), thick)), Painted(paint, 0.006f),
                From(Point(i), Point(i + 1)) * place);
        }
    }

    static void Book(Figurine it, string cover, string clasp)
    {
        it.Hold(Shape.Box(0.15f, 0.2f, 0.05f), Painted(cover), At(0, 0.06f, 0));
        // Smaller than the cover in height and thickness but pushed 0.008 along x, so the pages
        // show only at the side that opens.
        it.Hold(Shape.Box(0.15f, 0.184f, 0.034f), Painted("E2D8C0", 0.004f), At(0.008f, 0.06f, 0));
        // Thicker than the cover, 0.056 against 0.05, so that the clasp grips it from both sides.
        it.Hold(Shape.Box(0.04f, 0.03f, 0.056f), Metal(clasp, 0.006f), At(0.07f, 0.06f, 0));
    }

    static void Scroll(Figurine it)
    {
        it.Hold(Shape.Turned(8, new(-0.13f, 0.03f), new(0.13f, 0.03f)), Painted("D9CBA4"), TurnZ(90) * At(0, 0.03f, 0));
        // The ribbon shares the turn and height of the roll and is 0.004 wider in radius, so it
        // lies on top.
        it.Hold(Shape.Turned(8, new(-0.016f, 0.034f), new(0.016f, 0.034f)), Painted(Madder, 0.005f), TurnZ(90) * At(0, 0.03f, 0));
    }

    static void Die(Figurine it)
    {
        var tilted = TurnX(35) * TurnZ(35) * At(0, 0.07f, 0);
        it.Hold(Shape.Box(0.08f, 0.08f, 0.08f), Painted("E5DABB", 0.01f), tilted);
        // The pips are placed on the upright die, centred on its face at z 0.04, half the side,
        // and only then tilted with it. They stand out by 0.003.
        for (int i = -1; i <= 1; i++) it.Hold(Shape.Box(0.014f, 0.014f, 0.006f), Ground("2A1E16"), At(0.022f * i, 0.022f * i, 0.04f) * tilted);
    }

    static void Lantern(Figurine it)
    {
        it.Hold(Shape.Turned(6, new(-0.15f, 0.055f), new(-0.13f, 0.06f)), Metal(Brass));
        // The glowing part is narrower than the base and roof, and reaches 0.005 into the roof,
        // which hides the joint. Nearly all of the lantern lies below the origin, so it hangs from
        // the hand.
        it.Hold(Shape.Turned(6, new(-0.13f, 0.044f), new(-0.03f, 0.044f)), new Paint(Color.Hex("FFC86A"), Finish.Fire));
        it.Hold(Shape.Turned(6, new(-0.035f, 0.062f), new(0, 0.03f), new(0.02f, 0.01f)), Metal(Brass));
        it.Hold(Shape.Turned(4, new(0.01f, 0.006f), new(0.06f, 0.006f)), Metal(Iron, 0.003f));
    }

    static void Candle(Figurine it)
    {
        it.Hold(Shape.Turned(7, new(-0.08f, 0.028f), new(0.1f, 0.024f)), Painted("E5DABB"));
        it.Hold(Shape.Turned(5, new(0.1f, 0.008f), new(0.125f, 0.016f), new(0.17f, 0.002f)), new Paint(Color.Hex("FFC86A"), Finish.Fire));
    }
}
