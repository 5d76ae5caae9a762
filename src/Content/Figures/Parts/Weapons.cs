/*
 * Builds hand weapons from simple shapes and hangs them on a figurine's Bone.Held, with heights
 * measured along y from the fist. The weapon methods pass their parts through Hold, the shafted
 * ones after laying a Haft. In a product of placements the leftmost acts first. BothHands, Halberd
 * and Crossbow also write the figurine's stance, so the last one called decides it: BothHands
 * after Halberd turns "polearm" into "long_sword".
 */
using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

/// <summary>What the right hand holds: upright, the fist at the origin, the edge towards z.</summary>
static class Weapons
{
    static void Hold(this Figurine it, Shape shape, Paint paint, Matrix4x4? place = null) => it.Add(Bone.Held, shape, paint, place);

    /// <summary>Turned a little in the fist, so that from no side one sees only its edge.</summary>
    public static void Sword(this Figurine it, float length, string blade = "B7BCBE", string hilt = Brass, float width = 0.05f, bool curved = false)
    {
        // Offset of the tip; the two sections before it take 0.2 and 0.6 of this, so a curved
        // blade drifts by 0.02, 0.06, then 0.1.
        float bend = curved ? 0.1f : 0;
        var turned = TurnY(30);
        it.Hold(Shape.Loft(4, 0,
        [
            new(0.10f, width, 0.017f), new(length * 0.55f, width * 0.86f, 0.014f, bend * 0.2f),
            new(length * 0.88f, width * (curved ? 1.1f : 0.7f), 0.011f, bend * 0.6f), new(length, 0.004f, 0.004f, bend),
        ], turn: 0), Metal(blade, 0.011f), turned);
        // The guard shares the blade's turn, or it would stand askew to it; grip and pommel are
        // centred on the axis and go without.
        it.Hold(Shape.Box(0.25f, 0.04f, 0.045f), Metal(hilt), At(0, 0.09f, 0) * turned);
        it.Hold(Shape.Turned(6, new(-0.12f, 0.022f), new(0.08f, 0.024f)), Painted("4A2E22"));
        it.Hold(Shape.Ball(7, 3, new(0.036f)), Metal(hilt), At(0, -0.14f, 0));
    }

    /// <summary>The left hand takes hold too, this far up or, if negative, down.</summary>
    public static void BothHands(this Figurine it, float at) => (it.secondGrip, it.stance) = (new(0, at, 0), "long_sword");

    /// <summary>
    /// Both lengths count from the fist: 0.22 below and 0.7 above make a shaft of 0.92.
    /// </summary>
    public static void Haft(this Figurine it, float below, float above, string wood = Ash, float radius = 0.024f) =>
        it.Hold(Shape.Turned(6, new(-below, radius), new(above, radius * 0.95f)), Painted(wood, 0.007f));

    /// <param name="big">1 for one hand.</param>
    public static void Axe(this Figurine it, float length, float big = 1, string steel = "A9AFB2", bool twoBlades = false)
    {
        it.Haft(0.22f, length);
        var blade = Shape.Prism(0.05f * big,
            new(-0.02f * big, -0.05f * big), new(0.06f * big, -0.055f * big), new(0.17f * big, -0.17f * big), new(0.235f * big, -0.09f * big),
            new(0.25f * big, 0.02f * big), new(0.23f * big, 0.12f * big), new(0.16f * big, 0.2f * big), new(0.06f * big, 0.065f * big), new(-0.02f * big, 0.06f * big));
        // The drop from the haft's top grows with the head: at length 0.7 and big 1 the middle
        // sits at 0.6 and the upper horn reaches 0.8.
        var on = At(0, length - 0.1f * big, 0);
        // The outline is drawn towards x; -90 degrees brings that to z, and 90 puts a second blade
        // behind.
        it.Hold(blade, Metal(steel, 0.014f), TurnY(-90) * on);
        if (twoBlades) it.Hold(blade, Metal(steel, 0.014f), TurnY(90) * on);
        else it.Hold(Shape.Box(0.05f * big, 0.08f * big, 0.1f * big), Metal(steel), At(0, 0, -0.06f * big) * on);
    }

    public static void Hammer(this Figurine it, float length, float big = 1, string steel = "A9AFB2", string trim = "C09A50")
    {
        it.Haft(0.3f, length, "5A4030", 0.026f);
        var on = At(0, length - 0.02f, 0);
        it.Hold(Shape.Box(0.17f * big, 0.17f * big, 0.36f * big), Metal(steel, 0.02f), on);
        foreach (int end in Sides)
            it.Hold(Shape.Box(0.21f * big, 0.21f * big, 0.075f * big), Metal(trim, 0.016f), At(0, 0, end * 0.155f * big) * on);
        it.Hold(Shape.Turned(6, new(0, 0.05f), new(0.14f * big, 0.012f)), Metal(trim), At(0, 0.08f * big, 0) * on);
    }

    public static void Spear(this Figurine it, float length, string tip = "9E9A8C")
    {
        it.Haft(0.55f, length, "75603F", 0.019f);
        // Heights here already count from the fist, so no place is needed; the tip starts 0.02
        // below the haft's end to overlap it.
        it.Hold(Shape.Loft(4, 0,
            [new(length - 0.02f, 0.02f, 0.012f), new(length + 0.07f, 0.062f, 0.018f), new(length + 0.3f, 0.004f)], turn: 0), Metal(tip));
    }

    /// <summary>A spike to keep them off, a blade to bring them down, a hook to bring them back.</summary>
    public static void Halberd(this Figurine it, float length)
    {
        it.Haft(0.9f, length, "6E4E33", 0.022f);
        var on = At(0, length - 0.16f, 0);
        it.Hold(Shape.Prism(0.035f, new(-0.03f, -0.1f), new(0.05f, -0.09f), new(0.2f, -0.17f), new(0.235f, 0), new(0.2f, 0.15f), new(0.05f, 0.07f), new(-0.03f, 0.08f)),
            Metal("A3AAAE", 0.013f), TurnY(-90) * on);
        it.Hold(Shape.Prism(0.03f, new(0.02f, 0.05f), new(0.02f, -0.04f), new(0.17f, -0.1f)), Metal("A3AAAE", 0.01f), TurnY(90) * on);
        it.Hold(Shape.Loft(4, 0, [new(length - 0.1f, 0.02f, 0.03f), new(length + 0.04f, 0.016f, 0.035f), new(length + 0.32f, 0.004f)], turn: 0), Metal("A3AAAE"));
        it.stance = "polearm";
    }

    public static void Crossbow(this Figurine it)
    {
        // Multiplied in last, so it enlarges offsets as well as shapes. The secondGrip set below
        // is not multiplied and has to follow by hand if this factor changes.
        var big = Grown(1.28f);
        it.Hold(Shape.Box(new Vector3(0.075f, 0.66f, 0.09f), 0.9f, 0.8f), Painted("94693C", 0.012f), At(0, 0.15f, 0.01f) * big);
        it.Hold(Shape.Box(0.08f, 0.2f, 0.13f), Painted("6E4A2C", 0.016f), TurnX(12) * At(0, -0.2f, 0.03f) * big);
        // Leaning 106 degrees from upright, a limb of 0.38 that starts at height 0.43 ends near x
        // 0.37, y 0.325.
        foreach (int end in Sides)
            it.Hold(Shape.Loft(5, 0.3f, [new(0, 0.046f, 0.034f), new(0.2f, 0.038f, 0.028f), new(0.38f, 0.018f)]),
                Metal("8E979C"), TurnZ(-end * 106) * At(end * 0.01f, 0.43f, -0.02f) * big);
        foreach (int end in Sides)
        {
            // The tip repeats where the limb ends, so a change to the limb's angle, length or
            // place must be carried over here, or the string comes loose.
            Vector3 tip = new(end * 0.37f, 0.325f, -0.02f), nut = new(0, 0.16f, -0.05f);
            it.Hold(Shape.Turned(4, new(0, 0.007f), new(Vector3.Distance(nut, tip), 0.007f)), Ground("C9BD9B"), From(nut, tip) * big);
        }
        it.Hold(Shape.Turned(5, new(0.2f, 0.014f), new(0.5f, 0.014f), new(0.58f, 0.004f)), Metal("B9BDBE", 0.003f), At(0, 0, -0.055f) * big);
        (it.secondGrip, it.stance) = (new(-0.02f, 0.34f, 0.02f), "double_ranged");
    }
}
