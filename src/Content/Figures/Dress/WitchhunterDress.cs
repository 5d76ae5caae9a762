using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class WitchhunterDress
{
    public static void OfficialDress(this Figurine it)
    {
        it.Cape(Second(0.85f));
        it.Collar(First(0.85f), width: 0.14f, flare: 1.3f);
        it.Warrant();
    }

    /// <summary>A paper that allows what is about to happen, sealed.</summary>
    public static void Warrant(this Figurine it)
    {
        var at = TurnZ(-6) * At(0.11f, 0.24f, 0.165f * it.build.depth);
        it.Add(Bone.Torso, Shape.Box(0.1f, 0.13f, 0.016f), Painted("E2D8C0", 0.006f), at);
        for (int line = 0; line < 3; line++)
            it.Add(Bone.Torso, Shape.Box(0.066f, 0.007f, 0.004f), Ground("5A4A3A"), At(0, 0.036f - 0.022f * line, 0.0085f) * at);
        it.Add(Bone.Torso, Shape.Turned(8, new(0, 0.024f), new(0.014f, 0.018f)), Painted(Madder, 0.006f),
            TurnX(90) * At(0.02f, -0.055f, 0.006f) * at);
    }
}
