/*
 * Dresses a Figurine by adding shapes to its bones; the methods change the figure they are given
 * and return nothing. ClanMarks lays on the common kit, scaled by it.build, and slings a bow on
 * the back unless told not to. The private HillBow models that bow and passes each part to a
 * callback, so the slung bow and the one in the fist share one model at two lengths. The public
 * HillBow, Crook and Ram fill the hands, so whoever holds the bow should be given slung: false.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Clans of Carrowfell: one huge woolly shoulder, a bow above the head, a ram's horn on a strap.</summary>
static class ClanDress
{
    const string Horn = "E0C48C", Fleece = "F0E4C8";

    /// <param name="slung">A bow on the back, for whoever has something else in hand.</param>
    public static void ClanMarks(this Figurine it, float woolly = 1.2f, bool slung = true)
    {
        var b = it.build;
        it.Wool(Bone.Torso, new(-0.25f, 0.88f * b.torsoHeight + 0.03f, -0.01f), new Vector3(0.18f, 0.15f, 0.19f) * woolly, 12, 0.086f * woolly);
        it.Strap(Painted("5A3D28"), 0.06f, fromSide: -1);
        it.Add(Bone.Pelvis, Outlines.CurledHorn(0.11f, 1.05f, 0.05f, 0.3f), Painted("C79C5A", 0.008f), TurnX(20) * TurnY(14) * At(0.235f, 0.08f, 0.05f));
        it.Sash(Team());
        it.AddPair(Bone.ShinR, Shape.Turned(8, new(-0.36f * b.shin, 0.098f * b.limbs), new(-0.22f * b.shin, 0.126f * b.limbs),
            new(-0.04f * b.shin, 0.12f * b.limbs)),
            Painted("EBE2CE", 0.018f));
        // Each part is placed within the bow first and then turned onto the back as a whole, so
        // place must stay leftmost.
        if (slung) HillBow((shape, paint, place) => it.Carry(shape, paint, place * TurnY(90) * TurnZ(-6) * At(0.2f, 0.08f, -0.05f)), 1.04f, 0.66f);
    }

    /// <summary>Its upper half is the longer one, so it can be shot from behind a wall, or a sheep.</summary>
    static void HillBow(Action<Shape, Paint, Matrix4x4> put, float upper, float lower)
    {
        foreach (int end in Sides)
        {
            float half = end > 0 ? upper : lower;
            // Both limbs are drawn upwards, and Grown with end = -1 flips the lower one down. The
            // last ring sits 0.24 back.
            put(Shape.Loft(6, 0.2f, [new(0, 0.046f, 0.04f), new(0.4f * half, 0.046f, 0.038f, 0, 0.05f), new(0.75f * half, 0.04f, 0.032f, 0, -0.04f),
                new(half, 0.022f, 0.022f, 0, -0.24f)]), Painted("C08A4C", 0.009f), Grown(1, end, 1));
            put(Shape.Turned(5, new(-0.08f, 0.04f), new(0.07f, 0.028f)), Painted(Fleece), At(0, end * (half - 0.03f), -0.23f));
        }
        put(Shape.Turned(6, new(-0.08f, 0.042f), new(0.08f, 0.042f)), Painted(Madder), Matrix4x4.Identity);
        // The string runs from tip to tip, 2.29 long for the held bow (0.74 + 1.55). Its -0.24
        // must match the last ring of the limbs, or it hangs loose.
        put(Shape.Turned(4, new(-lower, 0.008f), new(upper, 0.008f)), Ground("E2D8BC"), At(0, 0, -0.24f));
    }

    public static void HillBow(this Figurine it)
    {
        (it.fist, it.stance, it.covers) = (Bone.HeldL, "bow", ["hand"]);
        it.Shoots("bow", "arrow", "hunting_volley hunting_arrows");
        HillBow((shape, paint, place) => it.Hold(shape, paint, place), 1.55f, 0.74f);
    }

    public static void Crook(this Figurine it)
    {
        it.Staff(0.8f, "8A6238", "8A6238");
        it.Hold(Shape.Tube(6, 9, along =>
        {
            // The angle runs from -π to π/2, three quarters of a turn. At 0 the point is (0, 0.8,
            // 0), right on top of the 0.8 staff; at a third it peaks at 0.99, and it ends at 0.61,
            // curled under. Change the staff's height and this 0.8 goes with it.
            var (sin, cos) = MathF.SinCos(MathF.PI * (1.5f * along - 1));
            return new(0, 0.8f - 0.19f * sin, 0.17f * (1 + cos));
        }, along => 0.042f - 0.014f * along), Painted("9A7040", 0.008f), TurnY(70));
    }

    /// <summary>Half a tree, with a handle.</summary>
    public static void Ram(this Figurine it)
    {
        it.Strikes(Arms.Sweeps);
        it.Haft(0.48f, 0.86f, "6E4E33", 0.03f);
        var on = TurnX(90) * At(0, 0.84f, 0);
        it.Hold(Shape.Turned(9, new(-0.28f, 0.12f), new(-0.22f, 0.14f), new(0.22f, 0.14f), new(0.28f, 0.12f)), Painted("8A6A42", 0.016f), on);
        // The hoops have radius 0.15 against the log's 0.14, so they stand 0.01 proud of it.
        foreach (int end in Sides) it.Hold(Shape.Turned(9, new(end * 0.17f - 0.03f, 0.15f), new(end * 0.17f + 0.03f, 0.15f)), Metal(Iron), on);
        it.BothHands(-0.34f);
    }

    /// <summary>They stay on under every helmet, for people who don't knock.</summary>
    public static void RamHorns(this Figurine it, float size = 0.17f)
    {
        // Grown comes after At, so it mirrors the horn's offset too: 0.115 becomes -0.115.
        foreach (int side in Sides)
            it.OnHead(Outlines.HeadHorn(size, 0.46f * size), Painted(Horn, 0.012f), At(0.115f, 0.21f, -0.01f) * Grown(side, 1, 1));
    }

    /// <summary>Seven sheep gave it, and have asked after it since.</summary>
    public static void FleeceCoat(this Figurine it)
    {
        const int sides = 14;
        // The rings below are measured for a shoulder of 0.27 and a torso of 0.44, where w and h
        // are 1.
        float w = it.build.shoulder / 0.27f, d = it.build.depth, h = it.build.torsoHeight / 0.44f;
        Ring[] rings = [new(-0.05f, 0.2f, 0.165f), new(0.06f, 0.215f, 0.18f), new(0.17f, 0.235f, 0.195f), new(0.28f, 0.25f, 0.195f),
            new(0.38f, 0.225f, 0.175f), new(0.46f, 0.12f, 0.115f)];
        var coat = Shape.Turned(sides, rings);
        for (int i = 0; i < coat.corners.Length; i++)
        {
            // Corners go in and out by turns, and i / sides shifts the pattern by one on each
            // ring: corner 0 gets 1.07, corner 14 above it 0.93. Without the shift, 14 being even,
            // the curls would line up as upright ribs. An odd number of sides would break the
            // alternation where the ring closes.
            float curl = (i / sides + i) % 2 == 0 ? 1.07f : 0.93f;
            coat.corners[i] *= new Vector3(curl * w, h, curl * d);
        }
        it.Add(Bone.Torso, coat, Painted(Fleece, 0.02f));
        it.Skirt(Painted("E2D4B4"), 0.3f, 0.09f, folds: 9, torn: 0.05f);
    }
}
