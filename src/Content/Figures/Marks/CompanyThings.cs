/*
 * Models badges and loads for a Figurine out of simple solids, hung at negative z, which is the
 * side of its back. A method works out a placement matrix, mostly called on, then hands shapes to
 * Carry one by one, each with a paint and a matrix. Matrices act from left to right, so At(...) *
 * on places a part within the badge before the whole badge is tilted and pushed back. SwornHand
 * and ReachingArm borrow Hand, and Target borrows BullsEye. Nothing is kept here between calls;
 * the result lives in the Figurine.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the Company of Vandmark carries to work. All of it is on the bill.</summary>
static class CompanyThings
{
    /// <summary>It went up when somebody asked for volunteers. Nobody has said that it may come down.</summary>
    public static void SwornHand(this Figurine it)
    {
        var on = TurnX(10) * At(0, 0, -0.09f);
        it.Carry(Cloth(1), Painted("F2ECDC", 0.014f), on);
        // The red cloth has the same thickness as the pale one, so it needs the extra 0.02
        // outwards to show in front. At 0.86 of the size its half width is 0.267 against 0.31,
        // which leaves a pale border of about 0.043.
        it.Carry(Cloth(0.86f), Painted("A8302A", 0.01f), At(0, 0, -0.02f) * on);
        it.Hand(Painted("F8F2E4", 0.012f), Grown(1.15f) * At(0.01f, -0.25f, -0.07f) * on);

        // Size scales the outline but not the 0.045 thickness, so both cloths stay equally thick.
        static Shape Cloth(float size) => Shape.Prism(0.045f, new Vector2(-0.31f, 0.33f) * size, new Vector2(0.31f, 0.33f) * size,
            new Vector2(0.31f, -0.3f) * size, new Vector2(0, -0.44f) * size, new Vector2(-0.31f, -0.3f) * size);
    }

    /// <summary>A hand that shows its palm, or points; its wrist is at the origin.</summary>
    internal static void Hand(this Figurine it, Paint paint, Matrix4x4 on, bool points = false)
    {
        // The palm is 0.22 high and raised by half of that, so its lower edge rests on the origin.
        // Callers can therefore scale and turn the hand about its wrist.
        it.Carry(Shape.Box(new Vector3(0.17f, 0.22f, 0.07f), 1.35f), paint, At(0, 0.11f, 0) * on);
        for (int finger = 0; finger < 4; finger++)
        {
            // An open hand gets lengths 0.168, 0.198, 0.192 and 0.162: measuring from 1.4 rather
            // than 1.5 makes the second finger the longest. A pointing hand keeps finger 0 long at
            // 0.32 and cuts the others to stubs of 0.07.
            float length = points ? finger == 0 ? 0.32f : 0.07f : 0.21f - 0.03f * Math.Abs(finger - 1.4f), thick = points ? 0.042f : 0.034f;
            // Open fingers fan out by 19.5, 6.5, -6.5 and -19.5 degrees from the top of the palm.
            // When pointing there is no fan, and the three stubs move 0.03 outwards so that they
            // look folded over the palm.
            it.Carry(Shape.Turned(6, new(-0.02f, thick), new(length, 0.9f * thick), new(length + 0.03f, 0.5f * thick)), paint,
                TurnZ(points ? 0 : 13 * (1.5f - finger)) * At(0.068f * (finger - 1.5f), 0.21f, points && finger > 0 ? -0.03f : 0) * on);
        }
        it.Carry(Shape.Turned(6, new(0, 0.044f), new(0.17f, 0.034f), new(0.2f, 0.018f)), paint, TurnZ(points ? 24 : 52) * At(-0.08f, 0.07f, -0.01f) * on);
    }

    /// <summary>For high shelves, and for whoever has climbed onto them.</summary>
    public static void ReachingArm(this Figurine it)
    {
        const int sides = 10, stripes = 8;
        Vector3 shoulder = new(0.2f, -0.4f, -0.12f), wrist = new(-0.2f, 0.56f, -0.14f);
        float length = Vector3.Distance(shoulder, wrist);
        var rings = new Ring[stripes + 1];
        // Eight bands need nine rings. Their radius alternates between 0.08 and 0.11, which puffs
        // the sleeve.
        for (int i = 0; i <= stripes; i++) rings[i] = new(length * i / stripes, 0.08f + 0.03f * (i % 2));
        var sleeve = Shape.Turned(sides, rings);
        // This counts on side faces being numbered band by band, ten to a band. Dividing by sides
        // gives the band, and halving that pairs the bands: faces 0 to 19 turn red, 20 to 39 keep
        // the sleeve's paint, and so on.
        for (int face = 0; face < sides * stripes; face++) if (face / sides / 2 % 2 == 0) sleeve.Tint(face, Color.Hex("8C2F27"));
        var on = From(shoulder, wrist);
        it.Carry(sleeve, Painted("E0AC3E", 0.014f), on);
        it.Carry(Shape.Turned(sides, new(-0.03f, 0.1f), new(0.03f, 0.13f)), Painted("F4EEDE"), At(0, length, 0) * on);
        // The hand is placed from the wrist point and not through on, so it doesn't follow the
        // sleeve by itself. The 22 degrees match the sleeve's lean, 0.4 across for 0.96 up; move
        // shoulder or wrist and this turn has to be changed too.
        it.Hand(Painted("E8B894"), Grown(0.85f) * TurnZ(22) * At(wrist + new Vector3(-0.01f, 0.02f, 0)));
    }

    /// <summary>It has served longer than he has, and sleeps better.</summary>
    public static void StuffedBear(this Figurine it)
    {
        Paint fur = Painted("8A5028", 0.02f), pale = Painted("F0D6A4", 0.014f);
        var on = Grown(1.2f) * At(0, -0.03f, -0.15f);
        it.Carry(Shape.Ball(9, 4, new(0.16f, 0.19f, 0.12f)), fur, At(0, -0.12f, 0) * on);
        it.Carry(Shape.Ball(8, 3, new(0.1f, 0.12f, 0.04f)), pale, At(0, -0.13f, -0.1f) * on);
        it.Carry(Shape.Ball(10, 5, new(0.155f, 0.14f, 0.13f)), fur, At(0, 0.15f, -0.01f) * on);
        it.Carry(Shape.Ball(8, 3, new(0.072f, 0.056f, 0.06f)), pale, At(0, 0.12f, -0.13f) * on);
        it.Carry(Shape.Ball(6, 2, new(0.028f, 0.022f, 0.02f)), Ground("17130F"), At(0, 0.145f, -0.19f) * on);
        it.Carry(Shape.Turned(9, new(-0.025f, 0.12f), new(0.025f, 0.12f)), Painted("C0392C"), At(0, 0.03f, -0.01f) * on);
        foreach (int side in Sides)
        {
            it.Carry(Shape.Ball(7, 3, new(0.066f, 0.066f, 0.04f)), fur, At(side * 0.125f, 0.27f, 0) * on);
            it.Carry(Shape.Ball(6, 2, new(0.036f, 0.036f, 0.02f)), pale, At(side * 0.125f, 0.27f, -0.035f) * on);
            it.Carry(Shape.Ball(6, 2, new(0.02f)), Ground("17130F"), At(side * 0.062f, 0.19f, -0.12f) * on);
            // Multiplying both the x offset and the turn by side mirrors the limb. At 118 degrees
            // from upright the arms point outwards and a little down; the legs below, at 150, hang
            // steeper.
            it.Carry(Shape.Turned(7, new(0, 0.055f), new(0.16f, 0.06f), new(0.2f, 0.03f)), fur, TurnZ(-side * 118) * At(side * 0.12f, -0.02f, -0.03f) * on);
            it.Carry(Shape.Turned(7, new(0, 0.065f), new(0.16f, 0.07f), new(0.2f, 0.04f)), fur, TurnZ(-side * 150) * At(side * 0.08f, -0.22f, -0.05f) * on);
        }
    }

    /// <summary>Three stripes. A fourth was promised, in another war.</summary>
    public static void Chevrons(this Figurine it)
    {
        var on = TurnX(10) * At(0, 0, -0.08f);
        it.Carry(Shape.Box(0.6f, 0.66f, 0.04f), Painted("E2B23C", 0.014f), on);
        it.Carry(Shape.Box(0.53f, 0.59f, 0.04f), Painted("1E2A34", 0.01f), At(0, 0, -0.02f) * on);
        // The stripes sit at heights 0.13, -0.035 and -0.2. Each is 0.1 tall, so a step of 0.165
        // leaves a gap of 0.065 between them.
        for (int stripe = 0; stripe < 3; stripe++)
            it.Carry(Shape.Prism(0.03f, new(-0.22f, 0.03f), new(0, -0.11f), new(0.22f, 0.03f), new(0.22f, 0.13f), new(0, -0.01f), new(-0.22f, 0.13f)),
                Painted("F6C646", 0.01f), At(0, 0.13f - 0.165f * stripe, -0.05f) * on);
    }

    /// <summary>The second arrow had nowhere else to go.</summary>
    public static void Target(this Figurine it)
    {
        var on = TurnX(12) * At(0, 0, -0.08f);
        it.BullsEye(on);
        foreach (int side in Sides)
        {
            var arrow = TurnX(-62) * TurnY(side * 16) * At(side * 0.02f, 0, -0.04f) * on;
            it.Carry(Shape.Turned(5, new(0, 0.018f), new(0.36f, 0.018f)), Painted("8A6A48", 0.005f), arrow);
            // Two flat vanes, at 45 and 135 degrees, make a cross. The turn comes before the shift
            // along the shaft and the arrow's own matrix, so they cross on the shaft whichever way
            // it leans.
            foreach (int turn in new[] { 0, 90 }) it.Carry(Shape.Box(0.1f, 0.15f, 0.014f), Painted("F4F0E6", 0.006f),
                TurnY(turn + 45) * At(0, 0.3f, 0) * arrow);
        }
    }

    /// <summary>
    /// The board is turned like a plate lying flat, then TurnX(-90) stands it up so that ring
    /// heights become depth, away from the back. Radius scales the rings but not those depths.
    /// </summary>
    internal static void BullsEye(this Figurine it, Matrix4x4 on, float radius = 0.34f)
    {
        const int sides = 16;
        var board = Shape.Turned(sides, new(-0.03f, radius), new(0.02f, radius), new(0.026f, 0.8f * radius), new(0.032f, 0.5f * radius),
            new(0.038f, 0.24f * radius));
        // Band 0 is the rim and band 1 the outer pale ring, so band 2, faces 32 to 47, is the red
        // one between 0.8 and 0.5 of the radius. A ring added before it would shift these numbers.
        for (int face = 2 * sides; face < 3 * sides; face++) board.Tint(face, Color.Hex("C0342A"));
        it.Carry(board, Painted("F6F0E2", 0.014f), TurnX(-90) * on);
        it.Carry(Shape.Turned(9, new(0.03f, 0.28f * radius), new(0.046f, 0.25f * radius)), Painted("C0342A"), TurnX(-90) * on);
    }

    /// <summary>Everything is there, and has been signed for.</summary>
    public static void Supplies(this Figurine it)
    {
        it.Belts(Painted(DarkLeather));
        var on = At(0, 0, -0.2f);
        it.Carry(Shape.Box(0.5f, 0.26f, 0.26f), Painted("A8743C", 0.018f), At(0, -0.2f, 0) * on);
        // The straps are 0.01 taller and 0.015 deeper than the crate, so they stand just proud of
        // it instead of sharing its faces.
        foreach (int side in Sides) it.Carry(Shape.Box(0.05f, 0.27f, 0.275f), Painted("6A4426", 0.01f), At(side * 0.2f, -0.2f, 0) * on);
        it.Carry(Shape.Turned(13, new(-0.08f, 0.21f), new(0.08f, 0.21f)), Painted("F2BC2E", 0.02f), TurnZ(4) * At(-0.01f, 0.02f, 0) * on);
        var sack = TurnZ(-9) * At(0.01f, 0.24f, 0) * on;
        it.Carry(Shape.Turned(9, new(-0.14f, 0.13f), new(-0.06f, 0.18f), new(0.06f, 0.16f), new(0.15f, 0.05f), new(0.24f, 0.1f)), Painted("B98A58", 0.02f),
            sack);
        // The tie uses the sack's own matrix and sits around its narrowest ring, at height 0.15,
        // so it stays on the neck if the sack is moved or turned.
        it.Carry(Shape.Turned(8, new(0.125f, 0.068f), new(0.165f, 0.068f)), Painted("C0392C"), sack);
    }
}
