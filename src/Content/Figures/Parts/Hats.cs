/*
 * Puts hats, helmets and their ornaments on a Figurine through OnHead, so they share the units and
 * the enlargement of the face beneath. BrimHat and Helmet build their parts round one common
 * placement, while Feather and Crest are placed by fixed numbers and do not follow a hat's tilt or
 * a helmet's size.
 */
using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

static class Hats
{
    /// <param name="narrowing">Width of the crown's top against its foot.</param>
    public static void BrimHat(this Figurine it, Paint felt, Paint band, float crown, float brim, float tilt = -6, float narrowing = 0.8f)
    {
        // The tilt comes before the lift, so the hat leans about its own foot. Brim, crown and
        // band share this placement and stay together.
        var on = TurnZ(tilt) * At(0, 0.235f, -0.005f);
        // Bending by the square of X curls up the sides and leaves front and back level: 0.3 out
        // from the middle, the brim rises by about 0.05.
        it.OnHead(Shape.Turned(16, new(-0.012f, 0.96f * brim, brim), new(0.016f, brim, 1.04f * brim), new(0.03f, 0.14f, 0.145f))
            .Bent(at => at with { Y = at.Y + 0.55f * at.X * at.X }), felt with { Bevel = 0.014f }, on);
        it.OnHead(Shape.Turned(12, new(0, 0.138f, 0.146f), new(crown * 0.5f, 0.13f, 0.135f),
            new(crown, 0.138f * narrowing, 0.142f * narrowing), new(crown + 0.025f, 0.1f * narrowing, 0.1f * narrowing)), felt, on);
        // It is 0.005 wider than the foot of the crown, just enough to lie on top of the felt.
        it.OnHead(Shape.Turned(12, new(0.02f, 0.143f, 0.151f), new(0.065f, 0.14f, 0.147f)), band with { Bevel = 0.008f }, on);
    }

    /// <summary>Rises from one side of a hat and bends back in the wind that it makes itself.</summary>
    public static void Feather(this Figurine it, string quill, string tip, float length, int side = -1)
    {
        var feather = Shape.Sheet(8, 2, 0.02f, (along, across) =>
        {
            // Half the width at this point, negative on one edge: about 0.037 at the root, 0.103
            // near the middle and 0.035 at the tip.
            float width = (2 * across - 1) * (0.028f + 0.075f * MathF.Sin(MathF.PI * Math.Min(1, 0.93f * along + 0.04f)));
            // The cubic term makes the height peak at about nine tenths of the way, so the tip
            // nods over, while the square term sweeps it backwards.
            return new(side * (0.02f + 0.07f * along) + 0.55f * width, 0.05f + length * (0.95f * along - 0.38f * along * along * along),
                -0.02f - 0.95f * length * along * along + 0.75f * width);
        });
        // The sheet has 8 by 2 patches with two faces each, so face / 4 is the step along the
        // feather, 0 to 7. Steps 0 to 2 keep the quill's colour, step 3 mixes in a fifth of the
        // tip's and step 7 is all tip. Another sheet size needs other numbers here.
        for (int face = 0; face < 32; face++)
            feather.Tint(face, Color.Mix(Color.Hex(quill), Color.Hex(tip), Math.Clamp(face / 4 / 7f * 1.4f - 0.4f, 0, 1)));
        it.OnHead(feather, Painted(quill, 0.01f), At(side * 0.105f, 0.25f, 0.03f));
    }

    /// <summary>A plain iron cap; a wide rim makes a kettle hat of it.</summary>
    public static void Helmet(this Figurine it, Paint metal, float rim = 0, bool nasal = false, float big = 1)
    {
        // Moving down by 0.19, growing and moving back makes the helmet grow about its lower edge,
        // so a bigger one still sits at the brow.
        var on = At(0, -0.19f, 0) * Grown(big) * At(0, 0.19f, -0.004f);
        it.OnHead(Shape.Loft(12, 0.05f,
            [new(0.185f, 0.142f, 0.148f), new(0.25f, 0.14f, 0.146f), new(0.315f, 0.108f, 0.112f), new(0.37f, 0.035f, 0.036f)]), metal, on);
        it.OnHead(Shape.Loft(12, 0.05f,
            [new(0.18f, 0.15f + rim, 0.156f + rim), new(0.205f, 0.15f + 0.95f * rim, 0.156f + 0.95f * rim), new(0.235f, 0.142f, 0.148f)]), metal, on);
        if (nasal) it.OnHead(Shape.Box(new Vector3(0.034f, 0.13f, 0.025f), 1.1f), metal, At(0, 0.155f, 0.158f) * on);
    }

    /// <summary>A comb along the top of a helmet.</summary>
    public static void Crest(this Figurine it, Paint paint) => it.OnHead(
        Shape.Prism(0.035f, new(-0.15f, 0.26f), new(0.16f, 0.25f), new(0.13f, 0.40f), new(0.02f, 0.46f), new(-0.12f, 0.42f)), paint, TurnY(-90));
}
