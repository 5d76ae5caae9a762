namespace Korvessa.Content;

/// <summary>What is left of a chapel's front: an arch over the way in, and a bell that nobody has heard since.</summary>
public sealed class Belfry : Landmark
{
    public override (int columns, int rows) Cells => (2, 0);

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk =>
        [(new(-1.6f, 5.2f, 0), new(0.9f, 5.2f, 0.5f)), (new(1.6f, 4.1f, 0), new(0.9f, 3, 0.5f)), (new(0, 6.4f, 0), new(3, 1.4f, 0.5f))];

    public override void Build(Bench bench)
    {
        const float cell = Measures.Cell, foot = MapBlocks.WallHeight / Carving.Metre, gap = cell, thick = 0.44f;
        // Two piers on the ends of the wall, one of them broken off.
        foreach (int side in Sides)
        {
            float high = side < 0 ? 3.7f : 2.9f;
            var from = new Vector3(side < 0 ? -gap - 0.9f : gap, foot, 0);
            bench.Put(new StoneWall { length = 0.9f, height = high, thickness = thick, broken = side < 0 ? null : [high, high, high - 0.5f, high - 1.3f] },
                new Place(from.X, 0, 0, foot));
            bench.Course(new(from.X + 0.45f, foot + 0.06f, 0), new(1.1f, 0.14f, thick + 0.16f), Palette.Stones[2]);
        }
        Arch(bench, gap, foot + 1.7f, thick);
        bench.Put(new StoneWall { length = 2 * gap + 0.9f, height = 1.5f, thickness = thick, broken = [1.1f, 1.4f, 1.5f, 1.5f, 1, 0.5f, 0.1f] },
            new Place(-gap - 0.9f, 0, 0, foot + 3.7f));
        bench.Stone(new(-0.75f, foot + 5.5f, 0), new(0.34f, 0.7f, 0.34f), Palette.Stones[2]);
        bench.Add(Shape.Ball(8, 4, new(0.24f, 0.24f, 0.24f)), new Vector3(-0.75f, foot + 6.05f, 0), Bench.Masonry(Palette.Stones[0]));
        Bell(bench, foot + 3.1f);
    }

    static void Arch(Bench bench, float half, float spring, float thick)
    {
        const int stones = 11;
        for (int i = 0; i < stones; i++)
        {
            float angle = (i + 0.5f) * MathF.PI / stones;
            var (sin, cos) = MathF.SinCos(angle);
            var at = new Vector3(cos * (half + 0.13f), spring + sin * (half + 0.7f), 0);
            bench.Add(Shape.Box(0.42f, 0.46f, thick + 0.08f), TurnZ(float.RadiansToDegrees(angle)) * At(at),
                Bench.Masonry(bench.Chance.Pick(Palette.Stones).Toned(1.05f)));
        }
    }

    static void Bell(Bench bench, float top)
    {
        bench.Beam(new(-1.1f, top, 0), new(1.1f, top, 0), 0.16f, 0.16f, Palette.Timber[0]);
        bench.Put(new CastBell(), 0, 0, y: top - 0.08f);
    }
}

/// <summary>It hangs from its place.</summary>
public sealed class CastBell : Piece
{
    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(12, new(0, 0.5f), new(0.08f, 0.46f), new(0.35f, 0.32f), new(0.66f, 0.26f), new(0.78f, 0.12f)), new Vector3(0, -0.78f, 0),
            new(Palette.Brass.Toned(0.85f), Finish.Steel, 0.03f));
        bench.Trim(Shape.Turned(6, new(0, 0.09f), new(0.12f, 0.09f), new(0.3f, 0.03f)), new Vector3(0, -0.9f, 0), Bench.Iron());
    }
}
