/*
 * Builds a boat from flat outlines laid level, with its heights counted from Measures.WaterLevel;
 * this is why the piece itself belongs at street height. Hull and Level work as a pair: one cuts
 * the shape, the other lays it down and lifts it.
 */
namespace Korvessa.Content;

/// <summary>A rowing boat on the water, its bow towards x. Put it at street height.</summary>
public sealed class Boat : Piece
{
    static readonly Vector2[] outline =
    [
        new(-1.45f, -0.34f), new(-1.5f, 0), new(-1.45f, 0.34f), new(-0.6f, 0.52f), new(0.5f, 0.5f),
        new(1.2f, 0.26f), new(1.62f, 0), new(1.2f, -0.26f), new(0.5f, -0.5f), new(-0.6f, -0.52f),
    ];

    public override void Build(Bench bench)
    {
        float water = Measures.WaterLevel;
        Shape Hull(float thickness, float size) => Shape.Prism(thickness, [.. outline.Select(point => point * size)]);
        Matrix4x4 Level(float height) => TurnX(-90) * At(0, water + height, 0);
        bench.Add(Hull(0.34f, 1), Level(0.05f), new(Palette.Planks[3].Toned(0.95f), Finish.WoodAlongX, 0.04f));
        // The hull is solid. This smaller dark sheet lies just above its top, at 0.225 against
        // 0.22, and passes for the hollow inside.
        bench.Trim(Hull(0.02f, 0.87f), Level(0.225f), new(Color.Hex("2C2119"), Finish.WoodAlongX));
        // The seat at 0.8 is shorter because the outline narrows towards the bow.
        foreach (float seat in new[] { -0.8f, 0.1f, 0.8f })
            bench.Trim(Shape.Box(0.2f, 0.05f, seat > 0.5f ? 0.62f : 0.9f), new Vector3(seat, water + 0.25f, 0),
                new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongZ, 0.025f));
        var oar = TurnY(11) * At(-0.1f, water + 0.3f, 0.1f);
        bench.Trim(Shape.Box(1.9f, 0.05f, 0.06f), oar, new(Palette.Ladder, Finish.WoodAlongX, 0.015f));
        // The blade is moved along the oar before the oar's own matrix applies, so it stays on the
        // end when the angle changes.
        bench.Trim(Shape.Box(0.5f, 0.04f, 0.16f), At(-1, 0, 0) * oar, new(Palette.Ladder, Finish.WoodAlongX, 0.015f));
        bench.Stop(new(0, water + 0.1f, 0), new(3, 0.4f, 1));
    }
}
