using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Builders of the Deep Gate: as wide as high, a beard to the belt, a plumb line.</summary>
static class DwarfDress
{
    static readonly Paint steel = Metal("8E979D", 0.02f), brass = Metal("C09A50");

    /// <summary>Nothing is upright until this says so.</summary>
    public static void PlumbLine(this Figurine it)
    {
        var at = At(0.2f, -0.02f, 0.13f);
        it.Add(Bone.Pelvis, Shape.Turned(4, new(-0.13f, 0.005f), new(0.04f, 0.005f)), Painted("D9CDAA", 0.003f), at);
        it.Add(Bone.Pelvis, Shape.Turned(6, new(-0.2f, 0.004f), new(-0.15f, 0.026f), new(-0.12f, 0.02f)), Metal(Brass), at);
    }

    /// <summary>Shoulders that were built with a level, and a beard that was not.</summary>
    public static void BuilderMarks(this Figurine it)
    {
        var on = TurnZ(-14) * At(0.035f, 0, 0);
        it.AddPair(Bone.ArmR, Shape.Loft(8, 0.75f, [new(-0.16f, 0.17f, 0.19f), new(0.02f, 0.175f, 0.195f, -0.01f), new(0.115f, 0.12f, 0.15f, -0.03f)]), steel,
            on);
        it.AddPair(Bone.ArmR, Shape.Loft(8, 0.75f, [new(-0.175f, 0.18f, 0.2f), new(-0.115f, 0.186f, 0.206f)]), brass, on);
        it.LongBeard();
        it.Apron(Team(), 0.2f, 0.34f, tilt: -12, outwards: 0.05f);
        it.BackCloth(Team(), 0.26f, 0.32f);
        var line = At(0.27f, 0.05f, 0.1f);
        it.Add(Bone.Pelvis, Shape.Turned(5, new(-0.22f, 0.01f), new(0.02f, 0.01f)), Painted("EBE2CE", 0.003f), line);
        it.Add(Bone.Pelvis, Shape.Turned(7, new(-0.38f, 0.004f), new(-0.28f, 0.05f), new(-0.22f, 0.045f), new(-0.2f, 0.016f)), Metal("D9B45A"), line);
    }

    /// <summary>Parted by work, held together by brass.</summary>
    static void LongBeard(this Figurine it, float length = 0.42f)
    {
        it.Beard(Third(), length, 1.3f);
        foreach (int side in Sides)
        {
            Vector3[] strand = [new(side * 0.09f, 0.05f, 0.1f), new(side * 0.13f, -0.1f, 0.15f), new(side * 0.1f, -0.72f * length, 0.16f)];
            it.OnHead(Shape.Tube(6, strand, along => 0.045f - 0.012f * along), Third(0.72f));
            it.OnHead(Shape.Turned(7, new(-0.02f, 0.042f), new(0.03f, 0.042f)), brass, At(side * 0.106f, -0.62f * length, 0.16f));
        }
    }
}
