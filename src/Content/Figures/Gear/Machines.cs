/*
 * Carves the wheels that turn on buildings, looked up by name. A carver does nothing until it is
 * called with a figurine, and then adds its shapes to the Body bone around the origin. Around
 * gives points in the xy plane, so both wheels have z as their axle.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What turns on buildings: carved like figures, which may move while the town rests. A building marks where, as "turns winding_wheel".</summary>
static class Machines
{
    public static readonly SortedDictionary<string, Action<Figurine>> all = new(StringComparer.Ordinal)
    {
        ["tread_wheel"] = it => Wheel(it, 0.98f, 0.4f, "866A4B"),
        ["winding_wheel"] = it =>
        {
            const float radius = 1.75f;
            Wheel(it, radius, 0.26f, "8A5A3C");
            for (int i = 0; i < 16; i++)
            {
                float angle = i * MathF.Tau / 16;
                // Around takes radians and TurnZ degrees. A plank spans 0.72 along the rim, nearly
                // a sixteenth of the circle at radius 1.85 (0.727), so sixteen of them all but
                // close the tread.
                it.Add(Bone.Body, Shape.Box(0.07f, 0.72f, 0.34f), Metal(Iron, 0.02f), TurnZ(float.RadiansToDegrees(angle)) * At(Around(angle, radius + 0.1f)));
            }
        },
    };

    /// <summary>Upright and across z, with eight spokes.</summary>
    static void Wheel(Figurine it, float radius, float thickness, string wood)
    {
        const int parts = 16;
        for (int i = 0; i < parts; i++)
        {
            Vector3 a = Around(i * MathF.Tau / parts, radius), b = Around((i + 1) * MathF.Tau / parts, radius);
            // Straight pieces follow the chord from a to b; the extra 6 percent lets neighbours
            // overlap at the corners.
            it.Add(Bone.Body, Shape.Box(0.16f, Vector3.Distance(a, b) * 1.06f, thickness), Painted(wood, 0.03f), Between(a, b));
            if (i % 2 == 0) it.Add(Bone.Body, Shape.Box(0.1f, radius, 0.1f), Painted(wood, 0.03f).Toned(0.9f), Between(default, a));
        }
        it.Add(Bone.Body, Shape.Turned(8, new(-thickness, 0.2f), new(thickness, 0.2f)), Metal(Iron, 0.03f), TurnX(90));
    }

    static Vector3 Around(float angle, float radius) => new(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius, 0);
}
