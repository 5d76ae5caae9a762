using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What everybody in the Company of Vandmark wears: puffed sleeves, a neckcloth, a brass lantern.</summary>
static class VandmarkDress
{
    /// <summary>Cuts in a puffed sleeve through which the lining shows.</summary>
    public static void Slashes(this Figurine it, Paint lining)
    {
        for (int i = 0; i < 4; i++)
            it.AddPair(Bone.ArmR, Shape.Box(new Vector3(0.028f, 0.16f, 0.02f), 0.5f), lining, At(0, -0.11f, 0.112f) * TurnY(90 * i + 45));
    }

    public static void BeltLantern(this Figurine it)
    {
        var at = TurnZ(8) * At(-0.235f, -0.06f, 0.03f);
        it.Add(Bone.Pelvis, Shape.Turned(6, new(-0.075f, 0.042f), new(-0.06f, 0.048f), new(-0.055f, 0.036f)), Metal(Brass), at);
        it.Add(Bone.Pelvis, Shape.Turned(6, new(-0.06f, 0.034f), new(0.02f, 0.034f)), Painted("F2C86A", 0.004f), at);
        it.Add(Bone.Pelvis, Shape.Turned(6, new(0.015f, 0.036f), new(0.022f, 0.05f), new(0.05f, 0.022f), new(0.075f, 0.008f)), Metal(Brass), at);
    }
}
