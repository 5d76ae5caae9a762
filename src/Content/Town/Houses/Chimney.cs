/*
 * Stacks a square shaft of bricks in whole rows, then sets the slab and pots by the height those
 * rows reach, not by the height asked for.
 */
namespace Korvessa.Content;

/// <summary>Bricks with a slab and two pots on top.</summary>
public sealed class Chimney : Piece
{
    public float height = 2.2f;

    public override void Build(Bench bench)
    {
        const float row = 0.24f;
        // Rounded down: 2.2 gives 9 rows and a top at 2.16. Below 0.24 there are no bricks, but
        // slab and pots are still placed.
        int rows = (int)(height / row);
        for (int i = 0; i < rows; i++)
            foreach (int side in Sides)
            {
                // Each row lies across the one below.
                var size = i % 2 == 0 ? new Vector3(0.37f, row - 0.01f, 0.74f) : new(0.74f, row - 0.01f, 0.37f);
                var middle = i % 2 == 0 ? new Vector3(side * 0.185f, 0, 0) : new(0, 0, side * 0.185f);
                var color = Color.Mix(Palette.Brick, bench.Chance.Pick(Palette.Stones), bench.Chance.Range(0.2f, 0.55f));
                bench.Course(middle with { Y = (i + 0.5f) * row }, size, color, wear: 0.01f);
            }
        float top = rows * row;
        bench.Cast(Shape.Box(0.74f, top, 0.74f), new Vector3(0, top / 2, 0));
        // It spans top - 0.005 to top + 0.125 and the pots start at top + 0.12, so each sinks
        // slightly into what bears it.
        bench.Stone(new(0, top + 0.06f, 0), new(0.92f, 0.13f, 0.92f), Palette.Stones[0]);
        foreach (int side in Sides)
            bench.Add(Shape.Turned(8, new(0, 0.13f), new(0.34f, 0.1f)), new Vector3(side * 0.2f, top + 0.12f, 0), new(Palette.Brick, Finish.Stone));
    }
}
