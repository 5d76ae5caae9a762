/*
 * Gives the shared house plan its heaviest variant and defines the gable that closes its roof.
 * Crypt replaces the wall, opening, corner and roof steps that Dwelling.Build calls. Its Roof
 * first runs a Cornice along the four walls, then has GableRoof fetch a StoneGable for each end.
 */
namespace Korvessa.Content;

/// <summary>A house of the dead: dressed stone, one door, heavy slabs, and bars before the windows, as if somebody might leave.</summary>
public sealed class Crypt : Dwelling
{
    /// <summary>
    /// Flatter than the base roof: a depth of 4 allows at most 2.05 instead of 2.7.
    /// </summary>
    protected override float Rise => Math.Min(4 * Measures.Step, Run * 0.95f);

    protected override Piece Wall(float length, Opening[] openings) =>
        new StoneWall { length = length, height = Eaves, thickness = 0.26f, row = 0.5f, blind = true, openings = openings };

    /// <summary>
    /// One centred opening per wall, whatever its length. The window count is left alone, so the
    /// share of lights has no effect here.
    /// </summary>
    protected override Opening[] Openings(Bench bench, float length, ref int window, bool hasDoor) =>
        hasDoor ? [new(length / 2, 0.9f, 0, 1.9f, Filling.Door)] : [Opening.Window(length / 2, Filling.Bars, 0.42f, 1.15f, 1.8f)];

    protected override void Corner(Bench bench, Place place) => bench.Put(new Quoin { thickness = 0.3f, height = Eaves, row = 0.5f }, place);

    protected override void Roof(Bench bench)
    {
        foreach (var (wall, length) in Walls())
            bench.Put(new Cornice { length = length }, wall with { Y = Eaves - 0.12f });
        GableRoof(bench, Roofing.Slabs, () => new StoneGable { width = GableWidth, height = GableHeight });
    }

    /// <summary>A moulding below the eaves.</summary>
    sealed class Cornice : Piece
    {
        public float length;

        /// <summary>
        /// It reaches 0.15 past both ends, so that neighbouring mouldings overlap at the corners.
        /// </summary>
        public override void Build(Bench bench) =>
            bench.Course(new(length / 2, 0, -0.06f), new(length + 0.3f, 0.16f, 0.34f), Palette.Stones[2].Toned(1.05f));
    }
}

/// <summary>A stone triangle above a wall along x, with a round relief.</summary>
public sealed class StoneGable : Piece
{
    public float width, height;

    public override void Build(Bench bench)
    {
        bench.Trim(Shape.Prism(0.2f, new(0, 0), new(width, 0), new(width / 2, height)), new Vector3(0, 0, 0.04f), Bench.Masonry(Palette.Stones[1]));
        // Radius and centre both follow the height, so the relief keeps between 0.14 and 0.62 of
        // it on any gable.
        bench.Trim(Shape.Turned(10, new(0, height * 0.24f), new(0.07f, height * 0.2f)), TurnX(-90) * At(width / 2, height * 0.38f, -0.04f),
            Bench.Masonry(Palette.Stones[2]));
        foreach (int side in Sides)
            bench.Lath(new(width / 2 + side * width / 2, 0.02f, -0.08f), new(width / 2, height + 0.02f, -0.08f), 0.12f, 0.16f, Palette.Stones[0]);
    }
}
