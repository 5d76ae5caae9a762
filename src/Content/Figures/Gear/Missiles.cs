/*
 * Carves missiles by name, in one of two ways. Arrows, balls and stones add their shapes straight
 * to the Body bone, while knives, benches, harpoons and axes borrow the carver of the held thing
 * through Flies.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What flies, its point towards z. For the blink of an eye in which one sees it, it is twice as thick as it should be.</summary>
static class Missiles
{
    public static readonly SortedDictionary<string, Action<Figurine>> all = new(StringComparer.Ordinal)
    {
        ["missile_arrow"] = it => Arrow(it, 0.85f, "E9DFC6", "A9AFB2"),
        ["missile_silver_arrow"] = it => Arrow(it, 0.95f, "FFFFFF", "E8F4FA"),
        ["missile_bolt"] = it => Arrow(it, 0.5f, "B0332A", "8E979C"),
        ["missile_ball"] = it => it.Add(Bone.Body, Shape.Ball(6, 3, new(0.06f)), Metal("5E666C")),
        ["missile_stone"] = it => it.Add(Bone.Body, Shape.Ball(6, 3, new(0.08f, 0.07f, 0.085f)), new Paint(Color.Hex("8D887C"), Finish.Stone)),
        ["missile_knife"] = it => it.Flies(() => it.Dagger(0.34f)),
        ["missile_bench"] = it => it.Flies(it.Bench),
        ["missile_harpoon"] = it => it.Flies(() => it.Spear(0.8f, "B4BCC0", barbed: true)),
        ["missile_axe"] = it => it.Flies(() => it.Axe(0.34f, 0.62f, below: 0.14f)),
    };

    /// <summary>
    /// Held things are carved onto the bone in fist, so that is set to Body while carve runs.
    /// Afterwards the fist goes back to Held and attacks and effects are emptied, since a missile
    /// must not keep those of the weapon.
    /// </summary>
    static void Flies(this Figurine it, Action carve)
    {
        it.fist = Bone.Body;
        carve();
        (it.fist, it.attacks, it.effects) = (Bone.Held, [], []);
    }

    static void Arrow(Figurine it, float length, string feathers, string tip)
    {
        // Shapes are built along y; this lays them along z and so comes last in each product.
        var on = TurnX(90);
        it.Add(Bone.Body, Shape.Turned(5, new(-length / 2, 0.018f), new(length / 2, 0.018f)), Painted("9A7C55", 0.005f), on);
        // The head begins where the shaft ends and adds 0.13, so an arrow of 0.85 measures 0.98.
        it.Add(Bone.Body, Shape.Turned(4, new(length / 2, 0.045f), new(length / 2 + 0.13f, 0.003f)), Metal(tip, 0.006f), on);
        foreach (int turn in new[] { 0, 90 })
            it.Add(Bone.Body, Shape.Box(0.13f, 0.17f, 0.012f), Painted(feathers, 0.005f), TurnY(turn + 45) * At(0, 0.1f - length / 2, 0) * on);
    }
}
