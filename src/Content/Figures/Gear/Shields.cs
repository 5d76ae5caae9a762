/*
 * Carves what is strapped to the left arm, adding shapes to the Shield bone. Round shapes are
 * built around y and turned by 90 degrees about x, so that their height becomes distance towards
 * z. RoundShield and Bedpan set the stance only where none is set yet, while Lid, KiteShield and
 * Tray replace it. The small bell is the exception: it goes into the left fist.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the left arm carries: flat around the origin, its face towards z.</summary>
static class Shields
{
    /// <summary>
    /// GearWorkshop puts these names into one dictionary with weapons and pouch things, where an
    /// equal name would replace the earlier one. So small_bell_left must differ from small_bell.
    /// </summary>
    public static readonly SortedDictionary<string, Action<Figurine>> all = new(StringComparer.Ordinal)
    {
        ["small_bell_left"] = it => it.RingersBell(),
        ["buckler"] = it => it.RoundShield(0.17f, Metal("8A9298")),
        ["barrel_lid"] = it => Lid(it, 0.25f, "866A4B"),
        ["round_shield"] = it => it.RoundShield(0.28f, Team(), quarters: Painted("D8CBA8")),
        ["kite_shield"] = KiteShield,
        ["tray"] = Tray,
        ["dwarf_wall"] = it => it.BrickShield(),
        ["sister_bedpan"] = it => it.Bedpan(),
        ["orc_lid"] = it => it.LidOfHonour(),
        ["grivnak_lid"] = it => Lid(it, 0.21f, "6E6248", "7E7A5E"),
    };

    /// <param name="quarters">Paint of every second quarter, if it is parted.</param>
    public static void RoundShield(this Figurine it, float radius, Paint face, Paint? quarters = null, Paint? metal = null)
    {
        const int sides = 16;
        var rim = metal ?? Metal("6F757A", 0.01f);
        var front = TurnX(90);
        it.stance = it.stance == "" ? "shield" : it.stance;
        it.Add(Bone.Shield, Shape.Turned(sides, new(-0.02f, 0.97f * radius), new(0.02f, radius), new(0.045f, 0.72f * radius),
            new(0.06f, 0.2f * radius)), face, front);
        // Two opposite quarters are painted and the face shows through between them. The half turn
        // about y comes before front, while the shield still lies flat.
        if (quarters is { } paint)
            for (int quarter = 0; quarter < 2; quarter++)
                it.Add(Bone.Shield, Quarter(radius), paint, TurnY(180 * quarter) * front);
        // The rim reaches beyond the face on both sides, 1.06 of the radius against 1, and so
        // covers its edge.
        it.Add(Bone.Shield, Shape.Turned(sides, new(-0.028f, 1.05f * radius), new(0.03f, 1.06f * radius), new(0.038f, 0.95f * radius)), rim, front);
        it.Add(Bone.Shield, Shape.Ball(9, 4, new(0.3f * radius, 0.06f, 0.3f * radius)), rim, At(0, 0.05f, 0) * front);
    }

    /// <summary>A thin layer of paint over one quarter of a round shield.</summary>
    static Shape Quarter(float radius) => Shape.Sheet(4, 3, 0.012f, (round, outwards) =>
    {
        // The first input runs through a quarter circle, the second from 0.2 to 0.98 of the
        // radius.
        var (sin, cos) = MathF.SinCos(round * MathF.PI / 2);
        float reach = radius * (0.2f + 0.78f * outwards);
        // Follows the slope of the face in RoundShield from 0.003 to 0.005 above it, with the bend
        // near 0.72 of the radius: at 0.2 it gives 0.064 over 0.06. If that profile changes, these
        // numbers must too, or the paint sinks in.
        float height = outwards < 0.67f ? 0.064f - 0.021f * outwards : 0.05f - 0.075f * (outwards - 0.67f);
        return new(cos * reach, height, sin * reach);
    });

    /// <summary>Boards, two battens and a hoop. It still smells of plums.</summary>
    static void Lid(Figurine it, float radius, string wood, string hoop = Iron)
    {
        const int boards = 5;
        float width = 2 * radius / boards;
        for (int i = 0; i < boards; i++)
        {
            // Board lengths follow a circle, with the 1.1 shortening the outer ones. At radius
            // 0.25 the outermost lies at x -0.2 and has a half length of 0.136. Max keeps the root
            // from a negative number, which many narrow boards would bring.
            float x = (i - (boards - 1) / 2f) * width, half = MathF.Sqrt(Math.Max(0, radius * radius - x * x * 1.1f));
            it.Add(Bone.Shield, Shape.Box(width * 0.96f, 2 * half, 0.034f), Painted(wood, 0.01f) with { Variation = 0.1f }, At(x, 0, 0));
        }
        it.Add(Bone.Shield, Shape.Box(1.7f * radius, 0.055f, 0.02f), Painted("5F4A38"), TurnZ(8) * At(0, 0.42f * radius, 0.024f));
        it.Add(Bone.Shield, Shape.Box(1.7f * radius, 0.055f, 0.02f), Painted("5F4A38"), TurnZ(-5) * At(0, -0.42f * radius, 0.024f));
        it.Add(Bone.Shield, Shape.Box(0.1f, 0.1f, 0.02f), Team(), TurnZ(45) * At(0, 0, 0.024f));
        it.Add(Bone.Shield, Shape.Turned(14, new(-0.02f, 1.04f * radius), new(0.006f, 1.05f * radius)), Metal(hoop, 0.008f), TurnX(90));
        it.stance = "shield";
    }

    static void KiteShield(Figurine it)
    {
        ReadOnlySpan<Vector2> outline = [new(0, 0.3f), new(0.17f, 0.27f), new(0.22f, 0.14f), new(0.17f, -0.12f), new(0, -0.42f), new(-0.17f, -0.12f),
            new(-0.22f, 0.14f), new(-0.17f, 0.27f)];
        // Bends the sides back towards the bearer: by 0.063 at x 0.22, and not at all in the
        // middle.
        Vector3 Bowed(Vector3 at) => at with { Z = at.Z - at.X * at.X * 1.3f };
        it.Add(Bone.Shield, Shape.Prism(0.03f, outline).Bent(Bowed), Metal("6F757A"));
        // Shrunk before it is bent, so it takes the curve of the metal beneath, then moved 0.012
        // forward. The metal is left showing as a border. The outline is a span, which a lambda
        // may not capture, so it is only passed along.
        it.Add(Bone.Shield, Shape.Prism(0.03f, outline).Bent(at => Bowed(at * new Vector3(0.9f, 0.92f, 1)) + new Vector3(0, 0, 0.012f)), First());
        it.Add(Bone.Shield, Shape.Box(0.07f, 0.6f, 0.02f), Team(), At(0, -0.05f, 0.028f));
        // This bar reaches x 0.17 and needs the bend to follow the face; the upright one is narrow
        // enough to stay flat.
        it.Add(Bone.Shield, Shape.Box(0.34f, 0.07f, 0.02f).Bent(Bowed), Team(), At(0, 0.1f, 0.03f));
        it.stance = "shield";
    }

    /// <summary>Silver, polished daily for a century, with a dent from the last guest.</summary>
    static void Tray(Figurine it)
    {
        // The stretching follows the turn and so works on the upright tray, making it taller than
        // wide. Its edge comes to 0.299, which is why the handles sit at 0.3.
        var front = TurnX(90) * Grown(0.9f, 1.15f, 1);
        it.Add(Bone.Shield, Shape.Turned(14, new(-0.008f, 0.25f), new(0.012f, 0.26f)), Metal("AEB6BA"), front);
        it.Add(Bone.Shield, Shape.Turned(14, new(0.012f, 0.2f), new(0.02f, 0.19f)), Metal("C9D0D4"), front);
        foreach (int side in Sides) it.Add(Bone.Shield, Shape.Box(0.12f, 0.03f, 0.03f), Metal(Brass), At(0, side * 0.3f, 0));
        it.stance = "shield";
    }
}
