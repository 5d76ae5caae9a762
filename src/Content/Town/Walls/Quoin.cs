/*
 * Stacks a corner pillar around its origin, turning every second stone so that long and short ends
 * alternate.
 */
namespace Korvessa.Content;

/// <summary>Strong stones, laid crosswise, where stone walls meet.</summary>
public sealed class Quoin : Piece
{
    public float height = Measures.Storey, thickness = 0.42f, row = 0.34f;

    public override void Build(Bench bench)
    {
        int rows = Measures.Parts(height, row);
        // With thickness 0.42 the stones measure 0.66 by 0.48, so they jut out past the walls and
        // the Stop box.
        float high = height / rows, wide = thickness + 0.06f, length = thickness + 0.24f;
        for (int i = 0; i < rows; i++)
            bench.Course(new(0, (i + 0.5f) * high, 0), i % 2 == 0 ? new(length, high - 0.02f, wide) : new(wide, high - 0.02f, length),
                bench.Chance.Pick(Palette.Stones).Toned(1.04f), hidden: i < rows - 1 ? BoxSides.Below : BoxSides.None);
        bench.Stop(new(0, height / 2, 0), new(thickness, height, thickness));
    }
}
