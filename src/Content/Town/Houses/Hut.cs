/*
 * Builds a log hut through the steps it overrides in Dwelling: Wall gives a LogWall for a stretch
 * of wall, and Roof lays boards, weighs them down with stones and poles, and adds a StovePipe.
 * Rise, Run and Eaves place these on the slopes, so they move with the roof. LogWall lays its
 * rows, broken at openings, before the wall's body and the frames.
 */
namespace Korvessa.Content;

/// <summary>Logs laid round a stove, under boards that stones hold down.</summary>
public sealed class Hut : Dwelling
{
    protected override float Rise => Math.Min(4 * Measures.Step, Run * 1.05f);

    protected override Piece Wall(float length, Opening[] openings) => new LogWall { length = length, height = Eaves, openings = openings };

    protected override void Roof(Bench bench)
    {
        GableRoof(bench, Roofing.Boards, () => new BoardGable { width = GableWidth, height = GableHeight });
        float pitch = Rise / Run;
        foreach (int side in Sides)
            for (float x = 0.3f; x < width; x += bench.Chance.Range(0.7f, 1.1f))
            {
                // The share up the slope, from eaves to ridge, sets both z and height, which keeps
                // the stone on the boards: at 0.25 it lies 0.75 of Run out from the ridge and a
                // quarter of Rise above the eaves.
                float up = bench.Chance.Range(0.25f, 0.8f), z = depth / 2 + side * Run * (1 - up), size = bench.Chance.Range(0.2f, 0.32f);
                bench.Trim(Shape.Box(size * 1.3f, size * 0.7f, size).Worn(bench.Chance, size * 0.16f),
                    TurnX(side * float.RadiansToDegrees(MathF.Atan(pitch))) * At(x, Eaves + Rise * up + 0.15f, z),
                        Bench.Masonry(bench.Chance.Pick(Palette.Stones)));
            }
        foreach (int side in Sides)
            bench.Lath(new(-0.1f, Eaves + Rise * 0.4f + 0.12f, depth / 2 + side * Run * 0.6f),
                new(width + 0.1f, Eaves + Rise * 0.4f + 0.12f, depth / 2 + side * Run * 0.6f),
                0.1f, 0.1f, Palette.Timber[1]);
        // The foot starts under the boards: with Run half the depth, the roof here is at 0.76 of
        // Rise.
        bench.Put(new StovePipe(), new Place(width * bench.Chance.Range(0.25f, 0.75f), depth * 0.62f, 0, Eaves + Rise * 0.5f));
    }
}

/// <summary>A crooked iron pipe with a hat.</summary>
public sealed class StovePipe : Piece
{
    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(7, new(0, 0.12f), new(0.8f, 0.12f)), Vector3.Zero, Bench.Iron(0.03f));
        // Leaning by 9 degrees, this length ends near x -0.09 and y 1.44, just under the hat.
        bench.Add(Shape.Turned(7, new(0, 0.12f), new(0.7f, 0.12f)), TurnZ(9) * At(0.02f, 0.75f, 0), Bench.Iron(0.03f));
        bench.Add(Shape.Turned(7, new(0, 0.22f), new(0.14f, 0.03f)), TurnZ(9) * At(-0.1f, 1.5f, 0), Bench.Iron(0.03f));
    }
}

/// <summary>Round logs one on the other, their ends standing out at the corners; nobody sees its +z side.</summary>
public sealed class LogWall : Piece
{
    const float Thickness = 0.26f;

    public float length, height = Measures.Storey;
    public Opening[] openings = [];

    public override void Build(Bench bench)
    {
        var crest = new Crest(length, height, null, bench.Chance, 0);
        var (logs, each) = Measures.Divided(height, 0.28f);
        for (int i = 0; i < logs; i++)
        {
            float middle = (i + 0.5f) * each, from = -0.18f;
            // Openings must come from left to right, since each piece of log starts where the last
            // opening ended.
            foreach (var opening in openings.Where(opening => middle > opening.Sill && middle < opening.Head).OrderBy(opening => opening.Middle))
            {
                Log(bench, from, opening.Left, middle, each);
                from = opening.Right;
            }
            Log(bench, from, length + 0.18f, middle, each);
        }
        WallBody.Build(bench, crest, Thickness, openings);
        foreach (var opening in openings) OpeningFrame.Build(bench, opening, Thickness, ofStone: false);
    }

    static void Log(Bench bench, float from, float to, float middle, float each)
    {
        // Drops slivers, and negative lengths where openings overlap.
        if (to - from < 0.1f) return;
        bench.Trim(Shape.Turned(6, new(0, each * 0.56f), new(to - from, each * 0.52f)), From(new(from, middle, 0), new(to, middle, 0)),
            new(bench.Chance.Pick(bench.Chance.Happens(0.5f) ? Palette.Planks : Palette.Timber).Toned(1.05f), Finish.WoodUp, 0.03f, 0.1f));
    }
}
