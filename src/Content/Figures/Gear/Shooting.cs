/*
 * Carves bows, crossbows, guns and throwing knives into the hand, with the shot going up along y.
 * Each weapon also calls Shoots with its kind of attack and missile. The two-handed ones set a
 * second grip, a stance and what they cover; Pistol, HandCrossbow and ThrownKnives leave these as
 * they are. Both crossbows share BowLimbs, which builds limbs and string at one size and lets the
 * caller place and scale them.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Weapons that strike from afar. Their far end is up, as with all others.</summary>
static class Shooting
{
    /// <summary>Held in the left hand; the string lies towards the archer.</summary>
    public static void Bow(this Figurine it, float length, string wood = "8A6238", string tips = Linen)
    {
        (it.fist, it.stance, it.covers) = (Bone.HeldL, "bow", ["hand"]);
        it.Shoots("bow", "arrow", "hunting_volley hunting_arrows");
        float half = length / 2;
        foreach (int end in Sides)
        {
            // Sections drift back along z to -0.34 of the half length. The nocks and the string
            // below use the same share, so all three must change together.
            var limb = Shape.Loft(6, 0.2f, [new(0, 0.024f, 0.022f), new(0.45f * half, 0.022f, 0.016f, 0, -0.04f * half),
                new(0.8f * half, 0.016f, 0.012f, 0, -0.2f * half), new(half, 0.008f, 0.008f, 0, -0.34f * half)]);
            // One limb is carved and mirrored in y for the lower end.
            it.Hold(limb, Painted(wood, 0.009f), Grown(1, end, 1));
            it.Hold(Shape.Ball(5, 2, new(0.016f)), Painted(tips, 0.005f), At(0, end * half, -0.34f * half));
        }
        it.Hold(Shape.Turned(6, new(-0.07f, 0.028f), new(0.07f, 0.028f)), Painted(Leather));
        it.Hold(Shape.Turned(4, new(-half, 0.005f), new(half, 0.005f)), Ground("D9CDAA"), At(0, 0, -0.34f * half));
    }

    public static void Crossbow(this Figurine it, float big = 1.28f, string wood = "94693C", bool repeater = false)
    {
        // Stands last in each placement, so it scales distances from the hand as well as shapes.
        // The second grip is no shape and has its height multiplied by hand: 0.265 becomes 0.339
        // at 1.28.
        var size = Grown(big);
        it.Shoots("shoot", "bolt");
        it.Hold(Shape.Box(new Vector3(0.075f, 0.66f, 0.09f), 0.9f, 0.8f), Painted(wood, 0.012f), At(0, 0.15f, 0.01f) * size);
        it.Hold(Shape.Box(0.08f, 0.2f, 0.13f), Painted("6E4A2C", 0.016f), TurnX(12) * At(0, -0.2f, 0.03f) * size);
        if (repeater) it.Hold(Shape.Box(0.07f, 0.2f, 0.1f), Painted("6E4A2C", 0.012f), At(0, 0.16f, -0.09f) * size);
        it.BowLimbs(size);
        it.Hold(Shape.Turned(5, new(0.2f, 0.014f), new(0.5f, 0.014f), new(0.58f, 0.004f)), Metal("B9BDBE", 0.003f), At(0, 0, -0.055f) * size);
        (it.secondGrip, it.stance, it.covers) = (new(-0.02f, 0.265f * big, 0.02f), "double_ranged", ["hand"]);
    }

    public static void HandCrossbow(this Figurine it)
    {
        it.Shoots("pistol", "bolt");
        it.Hold(Shape.Box(new Vector3(0.05f, 0.34f, 0.06f), 0.9f, 0.8f), Painted("6E4A2C", 0.01f), At(0, 0.13f, -0.05f));
        it.Hold(Shape.Box(0.045f, 0.06f, 0.14f), Painted("5A3A24", 0.01f), TurnX(-14) * At(0, -0.02f, 0.02f));
        // Brings the nut from height 0.16 down to the origin, shrinks everything around it and
        // lifts it to 0.1. Thus the nut stays at 0.1 whatever the scale, and the limbs' root comes
        // to 0.267, still on the stock.
        it.BowLimbs(At(0, -0.16f, 0) * Grown(0.62f) * At(0, 0.1f, -0.05f));
    }

    static void BowLimbs(this Figurine it, Matrix4x4 place)
    {
        foreach (int end in Sides)
        {
            // A turn of 106 degrees sweeps the limbs 16 degrees back from level, towards the
            // shooter.
            it.Hold(Shape.Loft(5, 0.3f, [new(0, 0.046f, 0.034f), new(0.2f, 0.038f, 0.028f), new(0.38f, 0.018f)]), Metal("8E979C"),
                TurnZ(-end * 106) * At(end * 0.01f, 0.43f, -0.02f) * place);
            // The tip repeats by hand where the limb ends: 0.38 long, turned by 106 degrees and
            // moved from height 0.43, it comes to about (0.375, 0.325). A change to the limb needs
            // a new tip, or the string hangs loose.
            Vector3 tip = new(end * 0.37f, 0.325f, -0.02f), nut = new(0, 0.16f, -0.05f);
            // Each half of the string runs from the nut to a tip, which shows the bow drawn. Its
            // length is measured before place, which then scales it with the rest.
            it.Hold(Shape.Turned(4, new(0, 0.007f), new(Vector3.Distance(nut, tip), 0.007f)), Ground("C9BD9B"), From(nut, tip) * place);
        }
    }

    public static void Pistol(this Figurine it, string wood = "6E4A2C", string metal = Steel, string trim = Brass)
    {
        it.Shoots("pistol", "ball", "powder");
        it.Hold(Shape.Turned(8, new(-0.02f, 0.026f), new(0.36f, 0.021f), new(0.365f, 0.027f), new(0.4f, 0.027f)), Metal(metal), At(0, 0, -0.055f));
        it.Hold(Shape.Box(new Vector3(0.044f, 0.3f, 0.05f), 0.8f, 0.8f), Painted(wood, 0.01f), At(0, 0.1f, -0.025f));
        // The grip is bent by the shifts of its sections and then leaned back by 48 degrees, away
        // from the line of the barrel.
        it.Hold(Shape.Loft(6, 0.3f, [new(-0.14f, 0.034f, 0.04f, 0, 0.04f), new(-0.03f, 0.024f, 0.03f, 0, 0.01f),
            new(0.04f, 0.024f, 0.034f, 0, -0.02f)]), Painted(wood, 0.01f), TurnX(-48) * At(0, -0.015f, 0));
        it.Hold(Shape.Ball(6, 2, new(0.038f)), Metal(trim), At(0, -0.125f, 0.105f));
        // Turned by 90 degrees about z, the disc lies flat against the side of the stock.
        it.Hold(Shape.Turned(8, new(-0.012f, 0.036f), new(0.012f, 0.036f)), Metal(trim), TurnZ(90) * At(0.032f, 0.03f, -0.045f));
    }

    /// <summary>
    /// The second hand holds at height 0.32 whatever the length, while the stock ends at 0.64 of
    /// it. A gun shorter than 0.5 would leave that hand beyond the wood.
    /// </summary>
    public static void Handgun(this Figurine it, float length = 0.95f, string wood = "7A5230", bool revolving = false, bool trumpet = false)
    {
        it.Shoots("shoot", "ball", "powder");
        float mouth = trumpet ? 0.075f : 0.03f;
        // Only the last 0.1 widens, so length must be more than that for the sections to stay in
        // order. A trumpet goes from 0.024 through 0.053 to 0.075, a plain barrel just to 0.03.
        it.Hold(Shape.Turned(8, new(0, 0.032f), new(length - 0.1f, 0.024f), new(length - 0.06f, mouth * 0.7f), new(length, mouth)),
            Metal(trumpet ? Brass : "7B8186"), At(0, 0, -0.045f));
        it.Hold(Shape.Box(new Vector3(0.05f, length * 0.72f, 0.06f), 0.8f, 0.7f), Painted(wood, 0.011f), At(0, length * 0.28f, -0.01f));
        it.Hold(Shape.Loft(6, 0.5f, [new(-0.36f, 0.034f, 0.085f, 0, 0.06f), new(-0.12f, 0.028f, 0.045f, 0, 0.02f),
            new(0.02f, 0.028f, 0.04f, 0, -0.01f)]), Painted(wood, 0.014f));
        it.Hold(Shape.Box(0.02f, 0.1f, 0.05f), Metal(Brass), At(0.035f, 0.05f, -0.05f));
        // The drum shares the barrel's axis at z -0.045 and surrounds it, so both offsets must
        // move together.
        if (revolving) it.Hold(Shape.Turned(6, new(0.06f, 0.062f), new(0.2f, 0.062f)), Metal(Iron), At(0, 0, -0.045f));
        (it.secondGrip, it.stance, it.covers) = (new(-0.02f, 0.32f, 0.02f), "double_ranged", ["hand"]);
    }

    /// <summary>A fan of three, one ready to go.</summary>
    public static void ThrownKnives(this Figurine it, string steel = "A9AFB2")
    {
        for (int i = 0; i < 3; i++)
        {
            // Tips the knives by -16, 0 and 16 degrees and twists them by 0, 20 and 40. Blade and
            // handle share it, and overlap by 0.01 at the guard.
            var at = TurnX(16 * i - 16) * TurnY(20 * i);
            it.Hold(Shape.Loft(4, 0, [new(0.05f, 0.022f, 0.009f), new(0.2f, 0.026f, 0.009f), new(0.3f, 0.003f, 0.003f)], turn: 0),
                Metal(steel, 0.008f), at);
            it.Hold(Shape.Turned(5, new(-0.07f, 0.013f), new(0.06f, 0.013f)), Painted("4A2E22", 0.006f), at);
        }
        it.Shoots("throw", "knife", "thrown");
    }
}
