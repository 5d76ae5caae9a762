using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the quiet one becomes by humming. The shawl is still its own, and far too small.</summary>
[Kind("other_cousin")]
sealed class OtherCousin() : Outfitted(outgrown, "grivnak_rags", "grivnak_3", right: "great_claw")
{
    static readonly Folk outgrown = Folk.Grivnak with
    {
        Build = Builds.Hunched with
        {
            thigh = 0.37f, shin = 0.35f, footHeight = 0.12f, footLength = 0.40f, footWidth = 0.18f,
            hip = 0.17f, pelvisHeight = 0.20f, torsoHeight = 0.60f, shoulder = 0.39f,
            upperArm = 0.43f, foreArm = 0.44f, hand = 0.22f, headSize = 1.05f, neckForward = 0.16f,
            stoop = 42, limbs = 1.55f, depth = 1.45f, baseRadius = 0.50f,
        },
        HairColor = "2B2422",
    };

    public override void Mark(Figurine it)
    {
        Mane(it);
        foreach (int side in Sides) // the wells look out of its eyes
            it.OnHead(Shape.Ball(7, 4, new(0.030f, 0.026f, 0.024f)), Ground("9BE05A"), At(side * 0.07f, 0.168f, 0.118f));
    }

    /// <summary>It stands on end, from the neck to the tail.</summary>
    static void Mane(Figurine it)
    {
        const int tufts = 7;
        float height = it.build.torsoHeight, back = 0.13f * it.build.depth;
        for (int i = 0; i < tufts; i++)
            foreach (int side in Sides)
                it.Add(Bone.Torso, Shape.Turned(5, new(-0.04f, 0.055f), new(0.2f + 0.02f * i, 0.005f)), Third(0.6f + 0.05f * (i % 2)),
                    TurnX(-62 + 4 * i) * TurnY(side * 16) * At(side * 0.045f, (0.16f + 0.13f * i) * height, -back));
    }
}
