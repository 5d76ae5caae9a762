/*
 * Carves a body of bare bones from simple shapes and hangs each on the bone of the Figurine that
 * moves it. Folk.Wear calls Skeleton where it would otherwise carve flesh, after the base and
 * before the suit; Skeleton shapes most of the limbs with LongBone and leaves the rest to Trunk.
 * The head is a separate step: Skull carves it and also changes the figure's skin colour.
 * ServiceBell and Napkin are additions that need nothing carved before them.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Late Household: daylight between the ribs, straight as a butler.</summary>
static class UndeadDress
{
    public static void Skeleton(this Figurine it)
    {
        var bone = Painted(OldBone);
        var b = it.build;
        it.AddPair(Bone.LegR, LongBone(b.thigh, 0.042f), bone);
        it.AddPair(Bone.ShinR, LongBone(b.shin, 0.038f), bone);
        it.AddPair(Bone.FootR, Shape.Loft(6, 0.6f,
            [new(-b.footHeight, 0.055f, 0.12f, 0, 0.06f), new(-b.footHeight / 2, 0.05f, 0.11f, 0, 0.05f), new(0, 0.035f, 0.045f)]), bone);
        it.AddPair(Bone.ArmR, LongBone(b.upperArm, 0.035f), bone);
        it.AddPair(Bone.ForeR, LongBone(b.foreArm, 0.031f), bone);
        it.AddPair(Bone.HandR, Shape.Loft(6, 0.5f, [new(-0.13f, 0.032f, 0.045f, 0, 0.005f), new(-0.06f, 0.042f, 0.055f), new(0, 0.025f, 0.03f)]),
            bone);
        Trunk(it, bone);
    }

    /// <summary>
    /// Measured downwards from the joint at zero, and a little past both ends, 0.03 above and 0.01
    /// below, so that neighbours overlap. A length of 0.4 with a radius of 0.04 gives a shaft of
    /// 0.03 at -0.24, between knobs of about 0.05. Under a length of 0.1125 the rings would no
    /// longer climb in order.
    /// </summary>
    static Shape LongBone(float length, float radius) => Shape.Turned(7,
        new(-length - 0.01f, 1.3f * radius, 1.35f * radius), new(0.045f - length, 1.25f * radius), new(-0.6f * length, 0.75f * radius),
        new(-0.3f * length, 0.8f * radius), new(-0.03f, 1.25f * radius), new(0.03f, radius));

    static void Trunk(Figurine it, Paint bone)
    {
        it.Add(Bone.Pelvis, Shape.Loft(8, 0.3f, [new(-0.09f, 0.08f, 0.06f), new(0, 0.15f, 0.095f), new(0.06f, 0.14f, 0.08f, 0, -0.01f)]), bone);
        it.Add(Bone.Torso, Shape.Turned(7, new(-0.05f, 0.035f, 0.035f, 0, -0.03f), new(0.2f, 0.032f, 0.034f, 0, -0.06f),
            new(0.46f, 0.03f, 0.03f, 0, -0.02f)), bone);
        float[] ribs = [0.135f, 0.16f, 0.185f, 0.19f];
        // Each hoop is 0.035 high and the next starts 0.078 further up, which leaves a gap of
        // 0.043: the first fills 0.13 to 0.165, the last 0.364 to 0.399.
        for (int i = 0; i < ribs.Length; i++)
            it.Add(Bone.Torso, Shape.Loft(12, 0.1f, [new(0.13f + 0.078f * i, ribs[i], 0.105f), new(0.165f + 0.078f * i, 1.04f * ribs[i], 0.11f)]),
                bone with { Bevel = 0.01f }, TurnX(8));
        it.Add(Bone.Torso, Shape.Box(0.045f, 0.27f, 0.03f), bone, At(0, 0.28f, 0.115f));
        it.Add(Bone.Torso, Shape.Loft(8, 0.3f, [new(0.37f, 0.255f, 0.05f, 0, -0.01f), new(0.412f, 0.245f, 0.045f, 0, -0.01f)]), bone);
        // Between the ribs it is dark.
        it.Add(Bone.Torso, Shape.Loft(9, 0.2f, [new(0.12f, 0.09f, 0.06f, 0, 0.015f), new(0.37f, 0.13f, 0.07f, 0, 0.03f)]), Ground("2A221C"));
    }

    public static void Skull(this Figurine it)
    {
        var bone = Painted(OldBone);
        // Finish hands this on as the figure's fourth colour. Folk.Colours writes the same field,
        // so it has to run before the skull is carved.
        it.skinColor = bone.Color;
        it.OnHead(Shape.Loft(10, 0.15f, [new(-0.02f, 0.05f, 0.04f, 0, 0.05f), new(0.03f, 0.075f, 0.07f, 0, 0.045f),
            new(0.075f, 0.078f, 0.08f, 0, 0.03f)]), bone);
        it.OnHead(Shape.Loft(12, 0.1f,
        [
            new(0.07f, 0.085f, 0.085f, 0, 0.025f), new(0.13f, 0.112f, 0.118f, 0, 0.008f), new(0.21f, 0.125f, 0.135f, 0, -0.005f),
            new(0.29f, 0.105f, 0.115f, 0, -0.01f), new(0.335f, 0.05f, 0.06f, 0, -0.01f),
        ]), bone);
        foreach (int side in Sides)
            it.OnHead(Shape.Turned(7, new(0, 0.032f, 0.036f), new(0.02f, 0.03f, 0.034f)), Ground("17110D"),
                TurnX(82) * TurnY(side * 20) * At(side * 0.046f, 0.158f, 0.102f));
        it.OnHead(Shape.Prism(0.02f, new(-0.018f, 0), new(0.018f, 0), new(0, 0.04f)), Ground("17110D"), At(0, 0.095f, 0.112f));
        // The outermost sit 0.008 further back than the middle one, to follow the curve of the
        // jaw.
        for (int tooth = -2; tooth <= 2; tooth++)
            it.OnHead(Shape.Box(0.008f, 0.028f, 0.01f), Ground("2A1E16"), At(0.02f * tooth, 0.06f, 0.112f - 0.004f * Math.Abs(tooth)));
    }

    /// <summary>It still rings when somebody wants something.</summary>
    public static void ServiceBell(this Figurine it)
    {
        var at = At(0.14f, -0.03f, 0.06f);
        it.Add(Bone.Pelvis, Shape.Turned(8, new(-0.05f, 0.045f), new(-0.035f, 0.036f), new(0.01f, 0.026f), new(0.025f, 0.01f)), Metal(Brass), at);
        // Its own shift comes before the bell's, so the clapper goes along wherever the bell is
        // moved.
        it.Add(Bone.Pelvis, Shape.Ball(5, 2, new(0.012f)), Metal(Iron), At(0, -0.056f, 0) * at);
    }

    /// <summary>A cloth over the forearm, in case somebody spills something.</summary>
    public static void Napkin(this Figurine it) =>
        it.Add(Bone.ForeL, Shape.Box(new Vector3(0.15f, 0.2f, 0.13f), 0.9f, 0.9f), Team(), At(0, -0.13f, 0));
}
