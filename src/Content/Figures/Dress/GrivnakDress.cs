/*
 * Builds the Grivnak's looks from small shapes fixed to the head, torso, pelvis and tail bones.
 * GrivnakMarks hangs on the team cloth and calls the private Tail and DoorKey, while GrivnakFace
 * makes the head. Whiskers, Shawl and Pots are extras that a caller adds separately. Nothing is
 * kept between calls, so calling a method twice adds its shapes twice.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Grivnak: bent double, big ears, a tail, and somebody's door key on a string.</summary>
static class GrivnakDress
{
    public static void GrivnakMarks(this Figurine it)
    {
        it.Apron(Team(), 0.13f, 0.30f, tilt: -14, outwards: 0.03f);
        Tail(it, Painted(PaleSkin));
        DoorKey(it);
    }

    /// <param name="torn">One ear has met a dog.</param>
    public static void GrivnakFace(this Figurine it, float snout = 1, bool torn = false)
    {
        var fur = Third();
        // The loft is drawn upright and TurnX(90) lays it forward, so a ring's first number is its
        // reach. Only the last three rings stretch with snout, which leaves the skull alone. Below
        // about 0.43 the ring at 0.14 * snout would slip behind the one at 0.06.
        it.OnHead(Shape.Loft(10, 0.1f,
        [
            new(-0.10f, 0.06f, 0.07f), new(-0.04f, 0.105f, 0.10f), new(0.06f, 0.112f, 0.105f),
            new(0.14f * snout, 0.08f, 0.075f), new(0.25f * snout, 0.045f, 0.042f, 0, 0.018f), new(0.30f * snout, 0.028f, 0.026f, 0, 0.02f),
        ]), fur, TurnX(90) * At(0, 0.12f, 0));
        // Nose and teeth take the same factor, to stay at the tip: with a snout of 1.2 the tip is
        // at 0.36 and the nose at 0.372.
        it.OnHead(Shape.Ball(6, 3, new(0.026f, 0.022f, 0.024f)), Painted("C98A80"), At(0, 0.105f, 0.31f * snout));
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Box(0.03f, 0.03f, 0.03f), Ground("C4352A"), At(side * 0.068f, 0.165f, 0.115f));
            var ear = TurnX(78) * TurnY(side * 28) * At(side * 0.125f, 0.245f, -0.01f);
            float size = torn && side > 0 ? 0.6f : 1;
            it.OnHead(Shape.Turned(8, new(0, 0.085f * size), new(0.02f, 0.092f * size)), fur, ear);
            // The inner disc ends at 0.026, the ear at 0.02, so the lining shows in front instead
            // of being buried.
            it.OnHead(Shape.Turned(8, new(0.012f, 0.062f * size), new(0.026f, 0.058f * size)), Painted("C08A7C"), ear);
            it.OnHead(Shape.Box(0.014f, 0.05f, 0.014f), Painted("E5DABB"), At(side * 0.012f, 0.065f, 0.29f * snout));
        }
    }

    public static void Whiskers(this Figurine it)
    {
        // Multiplying the angles by side mirrors the fan, so the upper whisker rises outwards on
        // both cheeks.
        foreach (int side in Sides)
            for (int i = -1; i <= 1; i++)
                it.OnHead(Shape.Box(0.1f, 0.004f, 0.004f), Ground("3A3230"),
                    TurnZ(side * 12 * i) * TurnY(side * 24) * At(side * 0.085f, 0.115f + 0.014f * i, 0.25f));
    }

    static void Tail(Figurine it, Paint skin)
    {
        var from = Vector3.Zero;
        float radius = 0.034f;
        for (int joint = 0; joint < 6; joint++)
        {
            // The drop shrinks by 0.035 a joint, from -0.09 to +0.085: three joints sink, three
            // climb, and the tip ends 0.015 below the root and 0.78 behind it.
            var to = from + new Vector3(-0.05f * MathF.Sin(1.1f * joint), 0.035f * joint - 0.09f, -0.13f);
            // The extra 0.01 at either end overlaps the neighbours and closes the gaps at the
            // bends.
            it.Add(Bone.Tail, Shape.Turned(6, new(-0.01f, radius), new(Vector3.Distance(from, to) + 0.01f, 0.84f * radius)), skin, From(from, to));
            (from, radius) = (to, 0.84f * radius);
        }
    }

    static void DoorKey(Figurine it)
    {
        // Shaft, ring and bit are placed around the key's own middle and then moved by this, so
        // the key tilts as one piece.
        var at = TurnZ(12) * At(0.03f, 0.16f, 0.17f);
        it.Add(Bone.Torso, Shape.Box(0.016f, 0.11f, 0.016f), Metal(Brass, 0.006f), at);
        it.Add(Bone.Torso, Shape.Turned(8, new(0, 0.034f), new(0.014f, 0.034f)), Metal(Brass, 0.006f), TurnX(90) * At(0, 0.07f, -0.007f) * at);
        it.Add(Bone.Torso, Shape.Box(0.04f, 0.03f, 0.014f), Metal(Brass, 0.006f), At(0.024f, -0.042f, 0) * at);
    }

    /// <summary>A rag over the bent back, against damp.</summary>
    public static void Shawl(this Figurine it, Paint cloth) => it.Add(Bone.Torso,
        Shape.Loft(10, 0.2f, [new(0.24f, 0.22f, 0.17f), new(0.38f, 0.2f, 0.16f), new(0.48f, 0.1f, 0.1f, 0, 0.02f)]), cloth);

    /// <summary>Two lids and a ladle's worth of courage.</summary>
    public static void Pots(this Figurine it)
    {
        // Depth and height move the lids with the body, but their own size stays the same on any
        // build.
        float d = it.build.depth, h = it.build.torsoHeight;
        it.Add(Bone.Torso, Shape.Turned(12, new(0, 0.15f), new(0.02f, 0.155f), new(0.05f, 0.09f)), Metal("7E7A5E"),
            TurnX(90) * At(0, 0.5f * h, 0.14f * d));
        it.Add(Bone.Torso, Shape.Turned(12, new(0, 0.17f), new(0.02f, 0.175f), new(0.06f, 0.1f)), Metal("6E6A5A"),
            TurnX(-90) * At(0, 0.55f * h, -0.13f * d));
        it.AddPair(Bone.ArmR, Shape.Turned(9, new(-0.06f, 0.11f), new(0.03f, 0.105f), new(0.09f, 0.04f)), Metal("7E7A5E"));
    }
}
