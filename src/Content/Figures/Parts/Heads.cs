/*
 * Builds human heads from shapes on the head bone. Face is the way in: it makes neck, skull and
 * nose, then calls Eyes, Mouth and, for the old, Wrinkles, guided by a Features record. Hair,
 * Moustache, Goatee and Beard are added separately. These shapes end in OnHead, which enlarges
 * them, and PairOnHead adds a mirrored twin for what comes in twos.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class Heads
{
    /// <summary>Heads and hats are drawn 0.34 high and carved larger: at the game's distance a face needs it.</summary>
    const float Carved = 0.39f / 0.34f;

    /// <summary>
    /// The placement acts first and the growth last, so offsets are enlarged with the shapes:
    /// something placed at 0.17 ends up at 0.195. A shape added straight to the head bone would
    /// miss this and not fit the rest.
    /// </summary>
    public static void OnHead(this Figurine it, Shape shape, Paint paint, Matrix4x4? place = null) =>
        it.Add(Bone.Head, shape, paint, (place ?? Matrix4x4.Identity) * Grown(Carved));

    /// <summary>
    /// Takes the placement for the side where X is positive. Mirroring after it reflects turns and
    /// offsets too, so callers give one angle and both sides match.
    /// </summary>
    static void PairOnHead(this Figurine it, Shape shape, Paint paint, Matrix4x4 place)
    {
        it.OnHead(shape, paint, place);
        it.OnHead(shape, paint, place * Grown(-1, 1, 1));
    }

    public static void Face(this Figurine it, Paint skin, Paint brows, Features? its = null)
    {
        its ??= new();
        // The skin colour is also kept on the figurine, besides being painted here.
        it.skinColor = skin.Color;
        float jaw = its.Jaw, nose = its.Nose;
        it.OnHead(Shape.Loft(10, 0.12f, [new(-0.05f, 0.06f, 0.062f, 0, -0.01f), new(0, 0.062f, 0.066f)]), skin);
        // Jaw narrows only the two lowest profiles. From 0.13 upwards the skull is the same for
        // everybody, so hair and hats fit every face.
        it.OnHead(Shape.Loft(12, 0.12f,
        [
            new(0, 0.062f * jaw, 0.062f, 0, 0.035f), new(0.055f, 0.098f * jaw, 0.105f, 0, 0.016f), new(0.13f, 0.118f, 0.126f, 0, 0.004f),
            new(0.2f, 0.122f, 0.13f), new(0.275f, 0.108f, 0.115f, 0, -0.006f), new(0.325f, 0.06f, 0.066f, 0, -0.01f),
        ]), skin with { Bevel = 0.012f });
        it.OnHead(Shape.Box(new Vector3(0.034f * nose, 0.085f * nose, 0.055f * nose), 0.55f, 0.35f), skin with { Bevel = 0.008f },
            TurnX(-10) * At(0, 0.135f, 0.138f));
        it.Eyes(skin, its);
        // A positive Brow lifts the outer end and sinks the one at the nose; the mirrored twin
        // does the same.
        it.PairOnHead(Shape.Box(0.058f, 0.02f * its.BrowWeight, 0.03f), brows with { Bevel = 0.006f },
            TurnZ(its.Brow) * TurnY(20) * At(0.052f, 0.203f + its.Surprise, 0.12f));
        if (its.Ears) it.PairOnHead(Shape.Box(0.03f, 0.065f, 0.045f), skin with { Bevel = 0.008f }, TurnY(15) * At(0.125f, 0.15f, -0.005f));
        it.Mouth(its);
        if (its.IsOld) it.Wrinkles(skin);
    }

    static void Eyes(this Figurine it, Paint skin, Features its)
    {
        // Glowing eyes are a single block per side. Returning here leaves out iris and lid, so
        // Eyes, Open and Lashes have no effect on them.
        if (its.Glow != "")
        {
            it.PairOnHead(Shape.Box(0.038f, 0.026f, 0.02f), Ground(its.Glow), TurnY(20) * At(0.05f, 0.168f, 0.117f));
            return;
        }
        float open = 0.03f * its.Open;
        it.PairOnHead(Shape.Box(0.047f, open, 0.02f), Ground("D9D0C0"), TurnY(20) * At(0.051f, 0.169f, 0.116f));
        // As tall as the white but set further forwards, so that its front stands about 0.005
        // proud and is not swallowed.
        it.PairOnHead(Shape.Box(0.024f, open, 0.012f), Ground(its.Eyes), TurnY(16) * At(0.048f, 0.169f, 0.125f));
        // A lid in the shade of the brow: without it everybody stares.
        it.PairOnHead(Shape.Box(0.054f, its.Lashes ? 0.012f : 0.008f, 0.026f), its.Lashes ? Ground("1E1512") : skin.Toned(0.5f) with { Bevel = 0.004f },
            TurnZ(its.Lashes ? -7 : 0) * TurnY(20) * At(0.052f, 0.173f + open / 2, 0.117f));
    }

    static void Mouth(this Figurine it, Features its)
    {
        float half = 0.029f * its.Wide;
        // Each half is as wide as its centre is far from the middle times two, so the halves meet
        // at X = 0. A smile turns them about their own centres, which sinks the inner ends; the
        // small lift makes up for it. With Woman's 6 degrees both come to 0.0012.
        it.PairOnHead(Shape.Box(half, 0.011f * its.Lips, 0.02f), Ground(its.LipColour),
            TurnZ(its.Smile) * TurnY(8) * At(half / 2, 0.062f + its.Smile * 0.0002f, 0.116f));
    }

    static void Wrinkles(this Figurine it, Paint skin)
    {
        // Without variation and with a tiny bevel, lines only 0.006 thick stay even and keep their
        // shape.
        var shade = skin.Toned(0.74f) with { Bevel = 0.003f, Variation = 0 };
        foreach (float up in new[] { 0.236f, 0.254f }) it.OnHead(Shape.Box(0.09f, 0.006f, 0.012f), shade, At(0, up, 0.118f));
        it.PairOnHead(Shape.Box(0.008f, 0.055f, 0.012f), shade, TurnZ(24) * TurnY(24) * At(0.047f, 0.088f, 0.118f));
        it.PairOnHead(Shape.Box(0.04f, 0.006f, 0.012f), shade, TurnZ(-8) * TurnY(22) * At(0.053f, 0.145f, 0.118f));
    }

    /// <param name="down">How far it falls down the neck.</param>
    public static void Hair(this Figurine it, Paint paint, float down = 0.1f) => it.OnHead(Shape.Loft(12, 0.12f,
    [
        new(0.15f - down, 0.112f, 0.08f, 0, -0.055f), new(0.15f, 0.132f, 0.1f, 0, -0.045f), new(0.22f, 0.134f, 0.13f, 0, -0.018f),
        new(0.3f, 0.115f, 0.118f, 0, -0.01f), new(0.345f, 0.055f, 0.06f, 0, -0.012f),
    ]), paint);

    public static void Moustache(this Figurine it, Paint paint)
    {
        paint = paint with { Bevel = 0.005f };
        // Turning by -100 degrees lays the piece outwards with its thin end 10 degrees below
        // level. The thick ends of the two halves meet under the nose.
        it.PairOnHead(Shape.Turned(5, new(-0.005f, 0.022f, 0.02f), new(0.05f, 0.016f, 0.014f), new(0.085f, 0.004f, 0.004f, 0, 0.006f)),
            paint, TurnZ(-100) * At(0.008f, 0.083f, 0.128f));
    }

    public static void Goatee(this Figurine it, Paint paint) => it.OnHead(
        Shape.Turned(6, new(-0.055f, 0.008f, 0.008f, 0, 0.02f), new(0, 0.034f, 0.025f), new(0.02f, 0.03f, 0.02f)),
        paint with { Bevel = 0.005f }, At(0, 0.028f, 0.09f));

    public static void Beard(this Figurine it, Paint paint, float length, float wide = 1)
    {
        // The part below 0 follows length and wide; the two upper profiles are fixed, as they have
        // to lie along the cheeks. Length should be above 0, or the lower profiles fall together.
        it.OnHead(Shape.Loft(10, 0.25f,
        [
            new(-length, 0.03f * wide, 0.03f, 0, 0.105f), new(-length * 0.6f, 0.085f * wide, 0.06f, 0, 0.105f),
            new(0, 0.118f * wide, 0.08f, 0, 0.08f), new(0.07f, 0.128f, 0.075f, 0, 0.06f), new(0.115f, 0.126f, 0.05f, 0, 0.055f),
        ]), paint with { Bevel = 0.014f });
        // Only a beard longer than 0.2 gets these two drooping strands; at exactly 0.2 there are
        // none.
        if (length > 0.2f) it.PairOnHead(Shape.Turned(6, new(-0.12f, 0.012f), new(-0.04f, 0.034f, 0.03f), new(0.05f, 0.03f, 0.028f)),
            paint with { Bevel = 0.008f }, TurnZ(32) * At(0.055f, 0.06f, 0.142f));
    }
}
