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

    /// <summary>All that was asked so far, word for word. It hangs from a seal behind the belt, and nobody has ever read its end.</summary>
    public static void Protocol(this Figurine it)
    {
        const int lines = 13;
        var paper = Shape.Sheet(1, lines, 0.012f, (across, down) =>
        {
            // Outside every cloak, and rolled up where it would drag.
            float rolled = Math.Max(0, down - 0.8f) * 5, away = 0.3f + 0.09f * down + 0.08f * MathF.Sin(rolled * 2.6f);
            float low = 0.4f + 0.68f * Math.Min(down, 0.86f) - 0.07f * Math.Max(0, rolled - 0.3f);
            return new((across - 0.5f) * 0.24f + 0.05f * down, -low, -away * it.build.depth - 0.02f);
        });
        for (int line = 1; line < lines; line += 2)
            foreach (int side in new[] { 0, 1 }) paper.Tint(2 * line + side, Color.Hex("A08F74"));
        it.Add(Bone.Cloak, paper, Painted("F2E8CE", 0.006f));
        it.Add(Bone.Cloak, Shape.Turned(9, new(0, 0.085f), new(0.03f, 0.07f)), Painted(Madder, 0.01f), TurnX(-90) * At(0, -0.42f, -0.33f * it.build.depth));
    }
}
