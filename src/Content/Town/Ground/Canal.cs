/*
 * Builds a canal's surface and the stone edge above it. Water lays one sheet and strews it with
 * things at random spots, while Quay sets a row of stones over a wall. Both work from their own
 * origin and take their variety from the bench's Chance.
 */
namespace Korvessa.Content;

/// <summary>Water from its place towards +x and +z, with drifting wood and lilies.</summary>
public sealed class Water : Piece
{
    public float width, depth;

    public override void Build(Bench bench)
    {
        bench.Water(new(0, Measures.WaterLevel, 0), width, depth);
        // One thing floats per 5 of area, rounded down: 10 by 4 gives 8, where i = 6 and 3 become
        // wood and the other six lilies. An area below 5 stays empty.
        for (int i = (int)(width * depth / 5); i > 0; i--)
        {
            var at = new Vector3(bench.Chance.Range(0.4f, width - 0.4f), Measures.WaterLevel, bench.Chance.Range(0.3f, depth - 0.3f));
            if (i % 3 == 0) Driftwood(bench, at);
            else Lilies(bench, at);
        }
    }

    static void Driftwood(Bench bench, Vector3 at) => bench.Trim(
        Shape.Box(bench.Chance.Range(0.5f, 1.1f), 0.06f, 0.14f), TurnY(bench.Chance.Range(0f, 180f)) * At(at),
        new(bench.Chance.Pick(Palette.Planks).Toned(0.8f), Finish.WoodAlongX));

    static void Lilies(Bench bench, Vector3 at)
    {
        for (int i = 0; i < 3; i++)
            bench.Trim(Shape.Turned(6, new(0, 0.13f), new(0.02f, 0.12f)),
                at + new Vector3(bench.Chance.Either(0.35f), 0, bench.Chance.Either(0.2f)), new(Palette.Moss.Toned(0.85f), Variation: 0.12f));
    }
}

/// <summary>The edge of a street above water: edge stones along x, a wall below them that looks towards +z.</summary>
public sealed class Quay : Piece
{
    public float length;

    public override void Build(Bench bench)
    {
        // Whole stones share the length evenly: 7.4 gives 7 of about 1.06. The minimum of one
        // keeps a very short edge from dividing by zero.
        int stones = Math.Max(1, (int)MathF.Round(length));
        float each = length / stones;
        for (int i = 0; i < stones; i++)
            bench.Course(new((i + 0.5f) * each, -0.06f, -0.2f), new(each - 0.03f, 0.24f, 0.5f), bench.Chance.Pick(Palette.Stones), bench.Chance.Either(0.8f));
        // The wall rises from -1.3 to -0.1 and the stones reach down to -0.18, so the two overlap
        // and leave no gap.
        bench.Put(new StoneWall { length = length, height = 1.2f, thickness = 0.3f, row = 0.4f, sunken = true }, new Place(0, -0.13f, 0, -1.3f));
    }
}
