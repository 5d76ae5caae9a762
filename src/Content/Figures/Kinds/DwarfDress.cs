/*
 * Hangs a plumb line at the hip; cord and bob share one placement on the pelvis and overlap by
 * 0.01, so they stay joined.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class DwarfDress
{
    /// <summary>Nothing is upright until this says so.</summary>
    public static void PlumbLine(this Figurine it)
    {
        var at = At(0.2f, -0.02f, 0.13f);
        it.Add(Bone.Pelvis, Shape.Turned(4, new(-0.13f, 0.005f), new(0.04f, 0.005f)), Painted("D9CDAA", 0.003f), at);
        it.Add(Bone.Pelvis, Shape.Turned(6, new(-0.2f, 0.004f), new(-0.15f, 0.026f), new(-0.12f, 0.02f)), Metal(Brass), at);
    }
}
