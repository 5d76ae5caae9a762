using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

/// <summary>What the left arm carries: flat around the origin, its face towards z.</summary>
static class Shields
{
    /// <param name="quarters">Paint of every second quarter, if it is parted.</param>
    public static void RoundShield(this Figurine it, float radius, Paint face, Paint? quarters = null, Paint? metal = null)
    {
        const int sides = 16;
        var rim = metal ?? Metal("6F757A", 0.01f);
        var front = TurnX(90);
        Ring[] dome = [new(-0.02f, 0.97f * radius), new(0.02f, radius), new(0.045f, 0.72f * radius), new(0.06f, 0.2f * radius)];
        it.Add(Bone.Shield, Shape.Turned(sides, dome), face, front);
        if (quarters is { } paint)
            for (int quarter = 0; quarter < 2; quarter++)
                it.Add(Bone.Shield, Quarter(radius), paint, TurnY(180 * quarter) * front);
        it.Add(Bone.Shield, Shape.Turned(sides, new(-0.028f, 1.05f * radius), new(0.03f, 1.06f * radius), new(0.038f, 0.95f * radius)), rim, front);
        it.Add(Bone.Shield, Shape.Ball(9, 4, new(0.085f, 0.06f, 0.085f)), rim, At(0, 0.05f, 0) * front);
    }

    /// <summary>A thin layer of paint over one quarter of a round shield.</summary>
    static Shape Quarter(float radius) => Shape.Sheet(4, 3, 0.012f, (round, outwards) =>
    {
        var (sin, cos) = MathF.SinCos(round * MathF.PI / 2);
        float reach = radius * (0.2f + 0.78f * outwards);
        float height = outwards < 0.67f ? 0.064f - 0.021f * outwards : 0.05f - 0.075f * (outwards - 0.67f);
        return new(cos * reach, height, sin * reach);
    });
}
