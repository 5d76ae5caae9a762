using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Larger things that give a whole people its outline, over whatever suit its warriors wear.</summary>
static class Outlines
{
    /// <summary>A heap of curls, as on sheep.</summary>
    public static void Wool(this Figurine it, Bone bone, Vector3 middle, Vector3 half, int curls, float size, string paint = "F0E4C8")
    {
        it.Add(bone, Shape.Ball(9, 4, 1.13f * half), Painted(paint, 0.018f).Toned(0.94f), At(middle));
        for (int i = 0; i < curls; i++)
        {
            float up = 1 - 2 * (i + 0.5f) / curls, out_ = MathF.Sqrt(1 - up * up);
            var (sin, cos) = MathF.SinCos(2.4f * i);
            it.Add(bone, Shape.Ball(5, 2, new(size)), Painted(paint, 0.016f).Toned(i % 3 == 0 ? 0.93f : 1),
                TurnX(47 * i) * TurnZ(31 * i) * At(middle + 0.97f * new Vector3(sin * out_, up, cos * out_) * half));
        }
    }

    /// <summary>A horn that winds itself up beside a head, thick at its root.</summary>
    /// <param name="turns">1.2 makes a ram, 0.3 a goat.</param>
    public static Shape CurledHorn(float size, float turns, float thick, float outwards = 0.5f) => Shape.Tube(6, 9, along =>
    {
        float reach = size * (1 - 0.55f * along), angle = along * turns * MathF.Tau;
        return new(outwards * size * along, reach * MathF.Cos(angle) - size, -reach * MathF.Sin(angle));
    }, along => thick * (1.05f - along));

    /// <summary>A ram's horn for the right side of a head, to be mirrored for the left: seen from in front it winds up beside the cheek.</summary>
    public static Shape HeadHorn(float size, float thick, float turns = 1.05f) => Shape.Tube(6, 10, along =>
    {
        var (sin, cos) = MathF.SinCos(2.5f - turns * MathF.Tau * along);
        float reach = size * (1 - 0.6f * along);
        return new(size * 0.85f + reach * cos, reach * sin, size * (0.75f * along - 0.15f));
    }, along => thick * (1.06f - along));

    /// <summary>A cloth round the waist, its ends at one side.</summary>
    /// <param name="ahead">Where its knot is; below 0 it shows from behind.</param>
    public static void Sash(this Figurine it, Paint cloth, float ends = 0.42f, int side = -1, float ahead = -0.1f)
    {
        var b = it.build;
        float w = b.hip / 0.11f, d = b.depth, h = b.pelvisHeight;
        it.Add(Bone.Pelvis, Shape.Loft(12, 0.2f, [new(0.12f * h, 0.194f * w, 0.162f * d), new(0.5f * h, 0.2f * w, 0.168f * d),
            new(0.95f * h, 0.186f * w, 0.152f * d)]),
            cloth with { Bevel = 0.016f });
        var knot = At(side * 0.17f * w, 0.4f * h, ahead * d);
        it.Add(Bone.Pelvis, Shape.Ball(7, 3, new(0.055f)), cloth, knot);
        foreach (int end in Sides)
            it.Add(Bone.Pelvis, Shape.Box(new Vector3(0.11f, ends * (1 + 0.12f * end), 0.026f), 0.6f), cloth with { Bevel = 0.012f },
                At(0, -ends / 2, 0) * TurnX(-MathF.Sign(ahead) * (14 + 6 * end)) * TurnZ(side * (10 + 12 * end)) * TurnY(side * MathF.Sign(ahead) * 24) * knot);
    }

    /// <summary>Hangs below the belt behind, where its owner's friends see it.</summary>
    public static void BackCloth(this Figurine it, Paint cloth, float width, float length) =>
        it.Add(Bone.Pelvis, Shape.Box(new Vector3(width, length, 0.03f), 0.85f), cloth,
            At(0, -length / 2, 0) * TurnX(10) * At(0, 0.05f, -0.2f * it.build.depth));
}
