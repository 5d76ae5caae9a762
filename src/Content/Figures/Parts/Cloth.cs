/*
 * Adds small pieces of clothing and armour to a Figurine's trunk, hips and shoulders. The methods
 * work on their own, in whatever combination a suit needs, and take their measures from the
 * figurine's build: heights as fractions of torsoHeight, widths against a shoulder of 0.26,
 * distances to the front against depth. Chest gives the curve of the breast, on which Buttons and
 * Studs are set.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Smaller things that a suit is made of.</summary>
static class Cloth
{
    /// <summary>Where the front of the chest is, this far up the trunk.</summary>
    static float Chest(this Figurine it, float up) => it.build.depth * (0.135f + 0.028f * MathF.Sin(MathF.PI * Math.Clamp(up, 0, 1)));

    public static void Waistcoat(this Figurine it, Paint paint)
    {
        float h = it.build.torsoHeight, w = it.build.shoulder / 0.26f;
        // Turning a panel by 14 degrees towards its own side wraps it round the chest. Centred at
        // 0.085 and only 0.1 wide, the two stay apart in the middle.
        foreach (int side in Sides)
            it.Add(Bone.Torso, Shape.Box(new Vector3(0.1f * w, 0.86f * h, 0.03f), 1.2f), paint,
                TurnY(side * 14) * At(side * 0.085f * w, 0.42f * h, 0.147f * it.build.depth));
    }

    public static void Buttons(this Figurine it, Paint metal)
    {
        float h = it.build.torsoHeight;
        // The same fraction goes into the height and into Chest, or a button would float or sink.
        // The four sit at 0.12, 0.31, 0.5 and 0.69 of the trunk; at 0.5 and a depth of 1, the
        // button lies at 0.163 + 0.022.
        for (int i = 0; i < 4; i++)
            it.Add(Bone.Torso, Shape.Ball(6, 2, new(0.017f)), metal, At(0, (0.12f + 0.19f * i) * h, it.Chest(0.12f + 0.19f * i) + 0.022f));
    }

    public static void Studs(this Figurine it, Paint metal)
    {
        float h = it.build.torsoHeight, w = it.build.shoulder / 0.26f;
        // Three rows of two, at 0.2, 0.42 and 0.64 of the trunk. The quarter turn points the studs
        // forwards, and 0.002 sinks their foot into the cloth.
        for (int row = 0; row < 3; row++)
            foreach (int side in Sides)
                it.Add(Bone.Torso, Shape.Turned(5, new(0, 0.016f), new(0.016f, 0.006f)), metal,
                    TurnX(90) * At(side * 0.09f * w, (0.2f + 0.22f * row) * h, it.Chest(0.2f + 0.22f * row) - 0.002f));
    }

    /// <summary>A strip in front and behind, so that friends can be told from foes in the dark.</summary>
    public static void Tabard(this Figurine it, Paint paint)
    {
        float h = it.build.torsoHeight, w = it.build.shoulder / 0.26f, d = it.build.depth;
        // Here side chooses between front and back, not left and right.
        foreach (int side in Sides)
            it.Add(Bone.Torso, Shape.Box(new Vector3(0.2f * w, 0.92f * h, 0.024f), 1.15f), paint, At(0, 0.44f * h, side * 0.16f * d));
        it.Apron(paint, 0.2f * w, 0.34f, tilt: -9, outwards: 0.035f);
    }

    public static void Scales(this Figurine it, Paint metal)
    {
        float h = it.build.torsoHeight, w = it.build.shoulder / 0.26f, d = it.build.depth;
        for (int row = 0; row < 5; row++)
        {
            // The sine makes the middle hoop the widest, 0.24 against 0.2 at the waist, so the
            // rows follow a chest.
            float y = (0.02f + 0.17f * row) * h, bulge = 0.2f + 0.04f * MathF.Sin(0.75f * row);
            // A hoop is wider below than above, so that its lower edge hangs over the top of the
            // row beneath.
            var hoop = Shape.Loft(16, 0.28f, [new(y - 0.035f, (bulge + 0.018f) * w, (bulge * 0.72f + 0.022f) * d),
                new(y + 0.15f * h, (bulge - 0.012f) * w, (bulge * 0.72f - 0.002f) * d)]);
            // Lifting one corner in two by 0.022 turns a smooth edge into a row of points. The 16
            // has to match the number of sides given to Loft.
            for (int i = 0; i < 16; i += 2) hoop.corners[i].Y += 0.022f;
            it.Add(Bone.Torso, hoop, metal);
        }
    }

    /// <summary>Plates over the hips.</summary>
    public static void Tassets(this Figurine it, Paint metal)
    {
        var b = it.build;
        // The order matters: the plate is hung from near its upper edge, flared by 15 degrees,
        // moved out to the front and only then swung round the hips. Five plates 38 degrees apart
        // reach from -76 to 76 and leave the back open.
        for (int plate = -2; plate <= 2; plate++)
            it.Add(Bone.Pelvis, Shape.Box(new Vector3(0.105f * b.hip / 0.11f, 0.17f, 0.026f), 0.86f), metal with { Bevel = 0.014f },
                At(0, -0.075f, 0) * TurnX(-15) * At(0, 0.03f, 0.178f * b.depth) * TurnY(38 * plate));
    }

    /// <summary>Coat tails, split behind for riding, or for running away in comfort.</summary>
    public static void Tails(this Figurine it, Paint paint)
    {
        var b = it.build;
        // The tail is first lowered so that it turns about its top; the 12 degrees then carry the
        // lower end backwards, away from the legs.
        foreach (int side in Sides)
            it.Add(Bone.Pelvis, Shape.Box(new Vector3(0.15f, 0.44f, 0.034f), 1.15f), paint with { Bevel = 0.014f },
                At(0, -0.2f, 0) * TurnX(12) * At(side * 0.082f, 0.06f, -0.16f * b.depth));
        it.Skirt(paint, 0.12f, 0.02f);
    }

    public static void Cravat(this Figurine it)
    {
        var b = it.build;
        it.Collar(Painted("E2DCC8"), height: 0.045f, width: 0.12f);
        it.Add(Bone.Torso, Shape.Box(new Vector3(0.085f, 0.13f, 0.03f), 0.6f), Painted("E2DCC8"), At(0, 0.82f * b.torsoHeight, 0.15f * b.depth));
    }

    public static void Epaulettes(this Figurine it, Paint metal) =>
        it.AddPair(Bone.ArmR, Shape.Loft(8, 0.3f,
            [new(-0.03f, 0.11f * it.build.limbs, 0.11f * it.build.limbs), new(0.075f, 0.095f * it.build.limbs, 0.1f * it.build.limbs),
                new(0.1f, 0.05f, 0.06f)]), metal);
}
