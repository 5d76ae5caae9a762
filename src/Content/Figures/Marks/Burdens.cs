/*
 * Builds the loads a figurine wears on its back. Carry takes a shape placed around the point
 * between the shoulder blades, scales it to the bearer and adds it to the torso bone; Belts adds
 * to that bone directly, because its straps must fit the shoulders themselves. The item methods
 * are runs of Carry calls, several of them sharing one placement matrix. A part's own offset
 * stands to the left of that matrix, so the part is moved within the item first and the whole is
 * turned and set down afterwards.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>
/// What people carry on their backs, over whatever suit: from behind and above it tells one kind from the next. So
/// everything is big, and has an outline of its own. Carved around the place between the shoulder blades, back towards -z.
/// </summary>
static class Burdens
{
    /// <summary>Fastens something between the shoulder blades, as large as the bearer's shoulders want it.</summary>
    public static void Carry(this Figurine it, Shape shape, Paint paint, Matrix4x4? place = null)
    {
        var b = it.build;
        // Matrices apply from left to right, so offsets inside the caller's place are scaled
        // together with the shape. A shoulder of 0.27 gives a factor of 1, and 0.135 gives 0.35 +
        // 0.325 = 0.675, so a slight bearer keeps a load that is large for them. The final move
        // follows the torso's measures and is not scaled.
        it.Add(Bone.Torso, shape, paint,
            (place ?? Matrix4x4.Identity) * Grown(0.35f + 0.65f * b.shoulder / 0.27f) * At(0, 0.62f * b.torsoHeight, -0.19f * b.depth));
    }

    /// <summary>Two belts over the shoulders that hold it all.</summary>
    internal static void Belts(this Figurine it, Paint leather)
    {
        var b = it.build;
        // Unlike Carry's loads, the straps scale in full with the shoulders, or they would leave
        // the body: at 0.27 they sit 0.13 from the middle, at 0.135 only 0.065.
        foreach (int side in Sides)
            it.Add(Bone.Torso, Shape.Loft(8, 0.4f, [new(-0.02f, 0.03f, 0.15f), new(0.02f, 0.03f, 0.14f)]), leather,
                Grown(b.shoulder / 0.27f, 1, b.depth) * At(side * 0.13f * b.shoulder / 0.27f, b.torsoHeight * 0.93f, 0));
    }

    public static void Quiver(this Figurine it, string feathers, string leather = "5A3D28", float lean = -24)
    {
        var on = Grown(1.25f) * TurnZ(-lean) * At(0.02f, 0.02f, -0.1f);
        it.Carry(Shape.Loft(8, 0.3f, [new(-0.34f, 0.055f, 0.05f), new(0.16f, 0.082f, 0.075f)]), Painted(leather), on);
        it.Carry(Shape.Loft(8, 0.3f, [new(0.12f, 0.09f, 0.083f), new(0.17f, 0.09f, 0.083f)]), Painted(Ochre), on);
        for (int i = 0; i < 5; i++)
        {
            // Five arrows turn by 14, 7, 0, -7 and -14 degrees at x from -0.048 to 0.048. Even and
            // odd ones lean and stand apart in z, which gives the bunch depth.
            var arrow = TurnZ(7 * (2 - i)) * TurnX(i % 2 == 0 ? -5 : 5) * At(0.024f * (i - 2), 0.15f, 0.02f * (i % 2 * 2 - 1)) * on;
            it.Carry(Shape.Box(0.014f, 0.2f, 0.014f), Painted("8A6A48", 0.004f), At(0, 0.06f, 0) * arrow);
            foreach (int turn in new[] { 0, 90 }) it.Carry(Shape.Box(0.062f, 0.13f, 0.012f), Painted(feathers, 0.006f),
                TurnY(turn + 45) * At(0, 0.16f, 0) * arrow);
        }
    }

    /// <summary>A blanket rolled up, across the back.</summary>
    public static void Roll(this Figurine it, Paint cloth, float up = -0.06f, float length = 0.56f, float thick = 0.095f, Paint? ends = null)
    {
        // Moving back by the roll's own radius keeps its near side at z -0.03 for whatever
        // thickness: at 0.095 the axis lies at -0.125.
        var lies = TurnZ(90) * At(0, up, -0.03f - thick);
        it.Carry(Shape.Turned(10, new(-length / 2, thick), new(length / 2, thick)), cloth, lies);
        it.Carry(Shape.Turned(10, new(-length / 2 - 0.012f, 0.62f * thick), new(length / 2 + 0.012f, 0.62f * thick)), ends ?? cloth.Toned(0.6f), lies);
        foreach (int side in Sides)
            it.Carry(Shape.Turned(10, new(-0.02f, 1.07f * thick), new(0.02f, 1.07f * thick)), Painted(DarkLeather), At(0, side * length * 0.29f, 0) * lies);
    }

    public static void Keg(this Figurine it)
    {
        it.Belts(Painted(DarkLeather));
        var lies = TurnZ(90) * At(0, -0.02f, -0.2f);
        it.Carry(Shape.Turned(12, new(-0.25f, 0.145f), new(-0.12f, 0.18f), new(0.12f, 0.18f), new(0.25f, 0.145f)), Painted("9A6E3E", 0.016f), lies);
        foreach (float hoop in new[] { -0.2f, -0.07f, 0.07f, 0.2f })
            it.Carry(Shape.Turned(12, new(hoop - 0.018f, 0.184f - 0.12f * Math.Abs(hoop)), new(hoop + 0.018f, 0.184f - 0.12f * Math.Abs(hoop))),
                Metal(Iron, 0.006f), lies);
        // Placed without lies, so these are upright back coordinates. Its root at z -0.36 is
        // inside the keg, whose belly reaches -0.2 - 0.18 = -0.38, and leaves no gap.
        it.Carry(Shape.Turned(6, new(0, 0.02f), new(0.09f, 0.026f)), Metal(Brass), TurnX(-100) * At(0.05f, -0.06f, -0.36f));
    }

    public static void Chest(this Figurine it, string wood = "5E3E28", string trim = Brass)
    {
        it.Belts(Painted(DarkLeather));
        it.Carry(Shape.Box(0.42f, 0.26f, 0.22f), Painted(wood, 0.016f), At(0, -0.08f, -0.13f));
        it.Carry(Shape.Loft(10, 0.1f, [new(-0.215f, 0.075f, 0.115f), new(0.215f, 0.075f, 0.115f)]), Painted(wood, 0.016f).Toned(0.85f),
            TurnZ(90) * At(0, 0.05f, -0.13f));
        foreach (int side in Sides) it.Carry(Shape.Box(0.045f, 0.36f, 0.235f), Metal(trim, 0.01f), At(side * 0.14f, -0.04f, -0.13f));
        it.Carry(Shape.Box(0.075f, 0.09f, 0.03f), Metal(trim), At(0, 0, -0.25f));
    }

    /// <summary>Something to look up to when one can no longer see one's friends.</summary>
    public static void Banner(this Figurine it, Paint cloth, Paint sign, float high = 0.98f)
    {
        Vector3 foot = new(0.1f, -0.2f, -0.05f), top = new(0.16f, high, -0.16f);
        it.Carry(Shape.Turned(6, new(0, 0.02f), new(Vector3.Distance(foot, top), 0.017f)), Painted(Ash, 0.006f), From(foot, top));
        it.Carry(Shape.Ball(6, 3, new(0.04f, 0.055f, 0.04f)), Metal(Brass), At(top));
        it.Carry(Shape.Turned(5, new(-0.02f, 0.014f), new(0.42f, 0.012f)), Painted(Ash, 0.005f), TurnZ(90) * At(top.X + 0.04f, top.Y - 0.05f, top.Z));
        // The cloth hangs from the crossbar and is 0.46 long in the middle but 0.37 at the edges,
        // which makes a point. The ripple is multiplied by down, so it is zero at the top edge and
        // the cloth stays on the bar.
        it.Carry(Shape.Sheet(4, 4, 0.022f, (across, down) => new(top.X - 0.02f - 0.36f * across,
            top.Y - 0.06f - (0.46f - 0.09f * Math.Abs(2 * across - 1)) * down,
            top.Z - 0.05f * MathF.Sin(3 * down + 2 * across) * down)), cloth with { Bevel = 0.012f });
        it.Carry(Shape.Box(0.11f, 0.11f, 0.05f), sign, TurnZ(45) * At(top.X - 0.2f, top.Y - 0.25f, top.Z - 0.03f));
    }

    /// <param name="fill">What lies in it, from its rim upwards.</param>
    public static void Basket(this Figurine it, Action<Matrix4x4> fill, string wicker = "8A6A42")
    {
        it.Belts(Painted(DarkLeather));
        var on = At(0, -0.14f, -0.16f);
        it.Carry(Shape.Loft(10, 0.3f, [new(-0.17f, 0.13f, 0.1f), new(0.15f, 0.19f, 0.14f)]), Painted(wicker, 0.014f), on);
        foreach (float hoop in new[] { -0.08f, 0.02f, 0.13f })
            it.Carry(Shape.Loft(10, 0.3f, [new(hoop - 0.018f, 0.168f + 0.19f * hoop, 0.125f + 0.13f * hoop),
                new(hoop + 0.018f, 0.175f + 0.19f * hoop, 0.13f + 0.13f * hoop)]),
                Painted(wicker, 0.008f).Toned(0.66f), on);
        // The callback runs once, after the basket is built. It should put its own offsets to the
        // left of this matrix and hand the product to Carry; the origin is then the middle of the
        // rim, at 0.15 in the basket's height.
        fill(At(0, 0.15f, 0) * on);
    }
}
