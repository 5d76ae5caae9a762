/*
 * Models animal figures by adding painted shapes to the bones of a Figurine. Beast lays down base,
 * legs, trunk and forelimbs but no head; PonyHead, GoatHead, SheepHead or DogHead supplies one,
 * and Tail, PonyMane, DogCollar and DogCoat dress the result. Goose and GooseHead are a pair of
 * their own, with other legs and another trunk. Head shapes go through OnHead, which enlarges
 * them, so their numbers are in smaller units than those on the trunk.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Those on four legs. Built along the same bones as everybody else, only bent further.</summary>
static class Beasts
{
    /// <summary>From the base up to the neck, all of it in fur.</summary>
    public static void Beast(this Figurine it, string paws)
    {
        // The build gives the lengths of the limbs, and k scales only their thickness. Pelvis,
        // trunk and front paws have fixed measures, so they stay the same whatever the build.
        var b = it.build;
        float k = b.limbs;
        it.Base();
        it.Legs(Third(), Third());
        it.Boots(Painted(paws), cuffs: false);
        it.Add(Bone.Pelvis, Shape.Ball(10, 4, new(0.125f, 0.12f, 0.14f)), Third());
        // The profiles climb from hip to neck: height first, then two half-widths, then a shift
        // sideways and forwards. DogCollar, DogCoat and PonyMane are fitted to these heights, so a
        // change here has to be carried over to them.
        it.Add(Bone.Torso, Shape.Loft(10, 0.15f,
        [
            new(-0.04f, 0.10f, 0.10f), new(0.12f, 0.105f, 0.115f, 0, 0.01f), new(0.34f, 0.13f, 0.15f, 0, 0.03f),
            new(0.48f, 0.11f, 0.13f, 0, 0.015f), new(0.58f, 0.075f, 0.085f, 0, -0.02f),
        ]), Third());
        // An arm hangs from its joint at 0 down to minus its length. The profile above 0 reaches
        // into the trunk and closes the gap at the shoulder.
        it.AddPair(Bone.ArmR, Shape.Loft(8, 0.2f,
            [new(-b.upperArm, 0.055f * k, 0.06f * k), new(-0.08f, 0.085f * k, 0.11f * k), new(0.05f, 0.07f * k, 0.1f * k)]), Third());
        it.AddPair(Bone.ForeR, Shape.Loft(8, 0.2f, [new(-b.foreArm, 0.045f * k, 0.05f * k), new(0.02f, 0.056f * k, 0.062f * k)]), Third());
        it.AddPair(Bone.HandR, Shape.Loft(8, 0.6f,
            [new(-0.05f, 0.045f, 0.065f, 0, 0.03f), new(-0.015f, 0.042f, 0.055f, 0, 0.022f), new(0.02f, 0.03f, 0.032f)]), Painted(paws));
    }

    public static void Tail(this Figurine it, Paint paint, float thick, float length, float up)
    {
        const int joints = 5;
        var from = new Vector3(0, 0.05f, 0);
        for (int joint = 0; joint < joints; joint++)
        {
            // The climb grows by a quarter of up per joint, from up to 2 * up at the fifth, so the
            // tail curls; a negative up makes it droop. Normalising gives a piece the length
            // length / 5 whatever its direction, and the -1 keeps the vector from ever being zero.
            var to = from + Vector3.Normalize(new(0.12f * MathF.Sin(joint), up + 0.25f * joint * up, -1)) * length / joints;
            // Thickness falls from thick to 0.44 * thick at the last joint. From a ninth joint on
            // it would be negative, so joints cannot go past 8 without a smaller step.
            float thin = thick * (1 - 0.14f * joint);
            // The extra 0.01 at either end pushes neighbouring pieces into one another, which
            // hides the seams where the tail bends.
            it.Add(Bone.Tail, Shape.Turned(6, new(-0.01f, thin), new(Vector3.Distance(from, to) + 0.01f, 0.86f * thin)), paint, From(from, to));
            from = to;
        }
    }

    /// <summary>Small, square, and stronger than the argument.</summary>
    public static void PonyHead(this Figurine it)
    {
        // The loft is built upright and then tipped forwards. At 112 degrees the muzzle points 22
        // degrees below level, and the last number of a profile now lowers it instead of pushing
        // it forwards: that is how the nose sinks.
        it.OnHead(Shape.Loft(10, 0.3f, [new(-0.14f, 0.085f, 0.1f), new(-0.03f, 0.105f, 0.115f), new(0.1f, 0.085f, 0.085f, 0, 0.01f),
            new(0.24f, 0.066f, 0.062f, 0, 0.03f),
            new(0.29f, 0.045f, 0.045f, 0, 0.03f)]), Third(), TurnX(112) * At(0, 0.17f, 0.01f));
        it.OnHead(Shape.Loft(8, 0.3f, [new(-0.03f, 0.06f, 0.055f), new(0.035f, 0.052f, 0.05f)]), Painted("D8BCA0"), TurnX(112) * At(0, 0.06f, 0.25f));
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Box(0.02f, 0.036f, 0.036f), Ground("17120F"), At(side * 0.096f, 0.17f, 0.09f));
            // The minus sign leans the ear outwards on either side.
            it.OnHead(Shape.Turned(5, new(0, 0.04f, 0.02f), new(0.12f, 0.006f)), Third(0.74f), TurnZ(-side * 18) * At(side * 0.07f, 0.25f, -0.04f));
        }
    }

    /// <summary>Looks sideways at everything, and then eats it.</summary>
    public static void GoatHead(this Figurine it)
    {
        it.OnHead(Shape.Loft(9, 0.25f, [new(-0.12f, 0.075f, 0.085f), new(-0.02f, 0.095f, 0.1f), new(0.1f, 0.075f, 0.075f, 0, 0.01f),
            new(0.23f, 0.05f, 0.048f, 0, 0.03f),
            new(0.26f, 0.03f, 0.03f, 0, 0.03f)]), Third(), TurnX(104) * At(0, 0.16f, 0));
        it.OnHead(Shape.Turned(6, new(-0.16f, 0.006f), new(-0.05f, 0.035f), new(0.02f, 0.03f)), Third(0.7f), At(0, 0.055f, 0.17f));
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Box(0.022f, 0.02f, 0.042f), Ground("E0B040"), At(side * 0.088f, 0.17f, 0.07f));
            // Past 90 degrees an ear drops below level, so 104 leaves it hanging by 14.
            it.OnHead(Shape.Turned(5, new(0, 0.034f, 0.014f), new(0.13f, 0.01f)), Third(0.8f), TurnZ(-side * 104) * At(side * 0.08f, 0.19f, -0.03f));
            // The horn climbs, then bends back and down. With 1.1 instead of 1 the radius runs
            // from about 0.04 at the root to 0.004 at the tip and never reaches zero.
            it.OnHead(Shape.Tube(6, [new(side * 0.045f, 0.23f, -0.02f), new(side * 0.07f, 0.35f, -0.06f), new(side * 0.1f, 0.4f, -0.17f),
                new(side * 0.13f, 0.37f, -0.27f)],
                along => 0.036f * (1.1f - along)), Painted("A08A68", 0.01f));
        }
    }

    /// <summary>Thinks about one thing at a time, and then runs at it.</summary>
    public static void SheepHead(this Figurine it)
    {
        var face = Painted("3A3029");
        it.OnHead(Shape.Loft(9, 0.2f, [new(-0.1f, 0.08f, 0.08f), new(0, 0.1f, 0.1f), new(0.12f, 0.08f, 0.078f, 0, 0.01f), new(0.25f, 0.055f, 0.055f, 0, 0.03f),
            new(0.28f, 0.035f, 0.035f, 0, 0.03f)]), face, TurnX(100) * At(0, 0.15f, 0));
        it.Wool(Bone.Head, new(0, 0.28f, -0.01f), new(0.07f, 0.05f, 0.07f), 5, 0.055f);
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Box(0.024f, 0.03f, 0.03f), Ground("E0B040"), At(side * 0.09f, 0.17f, 0.07f));
            // The horn is turned and placed for one side, and the mirroring comes last, so that
            // the turn and the offset are reflected along with the shape.
            it.OnHead(Outlines.HeadHorn(0.115f, 0.054f), Painted("D8BC84", 0.012f), TurnY(-35) * At(0.07f, 0.2f, -0.05f) * Grown(side, 1, 1));
        }
    }

    /// <summary>From the brow down the neck, cut by somebody with a saw.</summary>
    public static void PonyMane(this Figurine it, Paint hair)
    {
        // Six tufts climb from 0.3 to 0.675 in steps of 0.075. At 0.13 high they overlap, and they
        // move forwards as they rise to follow the neck.
        for (int tuft = 0; tuft < 6; tuft++)
            it.Add(Bone.Torso, Shape.Box(new Vector3(0.07f, 0.13f, 0.11f), 0.8f, 0.9f), hair, TurnX(12) * At(0, 0.3f + 0.075f * tuft, -0.14f + 0.012f * tuft));
        it.OnHead(Shape.Box(new Vector3(0.1f, 0.14f, 0.06f), 0.8f), hair, TurnX(-24) * At(0, 0.24f, 0.09f));
    }

    /// <summary>With a bell, so that dinner is warned.</summary>
    public static void DogCollar(this Figurine it)
    {
        // At this height Beast's trunk is about 0.107 by 0.126 wide, so the ring clears it by
        // roughly 0.01. Make it narrower and it disappears into the fur.
        it.Add(Bone.Torso, Shape.Turned(12, new(0.49f, 0.118f, 0.135f, 0, 0.008f), new(0.535f, 0.11f, 0.125f)), Team());
        it.Add(Bone.Torso, Shape.Ball(6, 2, new(0.03f)), Metal(Brass), At(0, 0.5f, 0.15f));
    }

    /// <summary>Worn on duty.</summary>
    public static void DogCoat(this Figurine it) =>
        it.Add(Bone.Torso, Shape.Turned(12, new(0.2f, 0.126f, 0.14f, 0, 0.018f), new(0.36f, 0.14f, 0.16f, 0, 0.03f)), Team());

    /// <param name="snout">How long the nose is.</param>
    public static void DogHead(this Figurine it, float snout, bool hangingEars)
    {
        // The last two profiles move with snout, so only the nose grows and the skull keeps its
        // size. A snout of 0.1 puts them at 0.21 and 0.23. It has to be above 0, where two
        // profiles would fall on the same height.
        it.OnHead(Shape.Loft(10, 0.15f,
        [
            new(-0.13f, 0.07f, 0.08f), new(-0.05f, 0.115f, 0.11f), new(0.05f, 0.115f, 0.105f), new(0.12f, 0.075f, 0.072f, 0, 0.02f),
            new(0.12f + 0.9f * snout, 0.058f, 0.05f, 0, 0.035f), new(0.13f + snout, 0.036f, 0.032f, 0, 0.03f),
        ]), Third(), TurnX(90) * At(0, 0.13f, 0));
        // This follows the same snout as the loft, which keeps the tip of the nose just beyond its
        // end at 0.13 + snout.
        it.OnHead(Shape.Ball(7, 3, new(0.032f, 0.026f, 0.026f)), Ground("1E1814"), At(0, 0.118f, 0.135f + snout));
        foreach (int side in Sides)
        {
            it.OnHead(Shape.Box(0.03f, 0.026f, 0.02f), Ground("17120F"), At(side * 0.062f, 0.175f, 0.104f));
            // A hanging ear is drawn downwards from its root, so the turn has the opposite sign
            // from that of a pricked one: both swing their free end outwards.
            if (hangingEars) it.OnHead(Shape.Turned(6, new(-0.15f, 0.03f, 0.012f), new(-0.06f, 0.05f, 0.016f), new(0.02f, 0.026f, 0.016f)),
                Third(0.74f), TurnZ(side * 14) * At(side * 0.115f, 0.205f, -0.02f));
            else it.OnHead(Shape.Turned(4, new(0, 0.045f, 0.02f), new(0.11f, 0.006f)), Third(0.8f),
                TurnZ(-side * 16) * At(side * 0.08f, 0.215f, -0.03f));
        }
    }

    /// <summary>On two feet, with an opinion. What would be its arms stays folded.</summary>
    public static void Goose(this Figurine it)
    {
        var white = Painted("F4F0E6", 0.018f);
        var orange = Painted("E08A2E", 0.01f);
        var b = it.build;
        it.Base();
        // Legs and Boots would give it thick limbs, so thin ones are made here from the same build
        // lengths, which keeps the feet at the usual height.
        it.AddPair(Bone.LegR, Shape.Turned(6, new(-b.thigh, 0.03f), new(0.04f, 0.05f)), white);
        it.AddPair(Bone.ShinR, Shape.Turned(6, new(-b.shin, 0.02f), new(0.02f, 0.024f)), orange);
        // The outline is drawn standing up, heel at the bottom and toes at the top with a notch
        // between them. The quarter turn lays it flat with the toes in front, close to the sole's
        // level.
        it.AddPair(Bone.FootR, Shape.Prism(0.03f, new(-0.02f, -0.03f), new(0.02f, -0.03f), new(0.085f, 0.13f), new(0, 0.11f), new(-0.085f, 0.13f)), orange,
            TurnX(90) * At(0, 0.02f - b.footHeight, 0));
        it.Add(Bone.Torso, Shape.Turned(10, new(-0.3f, 0.03f), new(-0.17f, 0.12f, 0.1f), new(0.04f, 0.2f, 0.19f), new(0.22f, 0.175f, 0.17f),
            new(0.34f, 0.085f, 0.085f)), white);
        // The wings belong to the trunk and not to the arm bones, so moving the arms does not move
        // them.
        foreach (int side in Sides)
            it.Add(Bone.Torso, Shape.Loft(7, 0.2f, [new(-0.3f, 0.012f, 0.05f), new(-0.1f, 0.035f, 0.12f), new(0.14f, 0.04f, 0.12f), new(0.24f, 0.02f, 0.05f)]),
                Painted("DCD6C8", 0.016f), TurnZ(side * 6) * At(side * 0.185f, 0.02f, -0.03f));
        it.Add(Bone.Torso, Shape.Turned(10, new(0.25f, 0.15f, 0.145f), new(0.32f, 0.115f, 0.115f)), Team());
    }

    /// <summary>Most of it is neck.</summary>
    public static void GooseHead(this Figurine it)
    {
        var white = Painted("F4F0E6", 0.012f);
        // The neck starts below and behind the head's origin, to come out of the trunk, and thins
        // from 0.082 to 0.052 on its way up to the head.
        it.OnHead(Shape.Tube(8, [new(0, -0.12f, -0.1f), new(0, 0.02f, -0.02f), new(0, 0.17f, 0.02f), new(0, 0.34f, 0)], along => 0.082f - 0.03f * along),
            white);
        it.OnHead(Shape.Ball(9, 4, new(0.075f, 0.07f, 0.09f)), white, At(0, 0.37f, 0.03f));
        it.OnHead(Shape.Loft(6, 0.3f, [new(0, 0.045f, 0.04f), new(0.12f, 0.032f, 0.02f), new(0.14f, 0.015f, 0.012f)]), Painted("E08A2E", 0.01f),
            TurnX(98) * At(0, 0.365f, 0.1f));
        foreach (int side in Sides) it.OnHead(Shape.Box(0.016f, 0.028f, 0.028f), Ground("17120F"), At(side * 0.068f, 0.395f, 0.055f));
    }
}
