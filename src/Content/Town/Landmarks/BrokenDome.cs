namespace Korvessa.Content;

/// <summary>Ribs of a dome over the crossing of a temple. The fire took what lay between them; gold still clings to the ring.</summary>
public sealed class BrokenDome : Landmark
{
    const float Half = 4 * Measures.Cell, Foot = MapBlocks.WallHeight / Carving.Metre, Crown = 8.6f;

    public override (int columns, int rows) Cells => (8, 8);

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk =>
        [(new(3.7f, 5, 5), new(2.6f, 4, 2.4f)), (new(-3.9f, 5, 4.6f), new(1.8f, 4, 1.8f)), (new(0, 8.2f, 1.2f), new(3, 1.4f, 2.8f)),
        (new(2.4f, 7.2f, 3), new(2, 1.6f, 2.4f))];

    public override void Build(Bench bench)
    {
        // How much stands of each rib, from the north-west round by the north.
        foreach (var (x, z, standing) in new[] { (-1, 1, 1f), (1, 1, 1f), (1, -1, 0.36f), (-1, -1, 0.2f) })
        {
            bench.Stone(new(x * Half, Foot + 0.25f, z * Half), new(0.9f, 0.5f, 0.9f), Palette.Stones[2]);
            bench.Stone(new(x * Half, Foot + 0.62f, z * Half), new(0.7f, 0.26f, 0.7f), Palette.Stones[0]);
            const int stones = 12;
            for (int i = 0; i < stones * standing; i++)
            {
                Vector3 a = Rib(x, z, i / (float)stones), b = Rib(x, z, (i + 1f) / stones);
                bench.Add(Shape.Box(0.5f, Vector3.Distance(a, b) * 0.98f, 0.42f).Worn(bench.Chance, 0.03f), Between(a, b),
                    Sooty(bench));
            }
        }
        Shell(bench);
        Ring(bench);
    }

    static Vector3 Rib(float x, float z, float share)
    {
        var (sin, cos) = MathF.SinCos(share * MathF.PI / 2 * 0.86f);
        return new(x * Half * cos, Foot + 0.75f + (Crown - Foot - 0.75f) * sin, z * Half * cos);
    }

    /// <summary>Beside the whole ribs some of the shell holds on.</summary>
    static void Shell(Bench bench)
    {
        const int across = 12, rows = 11;
        const float each = 0.98f / rows;
        for (int row = 0; row < rows; row++)
            for (int i = 0; i < across; i++)
            {
                float share = 0.02f + row * each, side = (i + 0.5f) / across * 2 - 1;
                float held = (side > 0 ? 0.42f : 0.24f) - 0.05f * row + 0.25f * Noise.At(i * 0.9f, row * 0.7f);
                if (1 - Math.Abs(side) > held) continue;
                Vector3 at = Bulged(side, share), above = Bulged(side, share + each), beside = Bulged(side + 1f / across, share);
                Vector3 up = Vector3.Normalize(above - at), right = Vector3.Normalize(beside - at);
                bench.Add(Shape.Box(Vector3.Distance(at, beside) * 1.97f, Vector3.Distance(at, above) * 0.98f, 0.22f).Worn(bench.Chance, 0.02f),
                    Axes(right, up, Vector3.Cross(right, up), (at + above) / 2), Sooty(bench));
            }
    }

    /// <summary>A point of the shell between the two northern ribs.</summary>
    static Vector3 Bulged(float side, float share)
    {
        var rib = Rib(side, 1, share);
        return rib with { Z = rib.Z * MathF.Sqrt(2 - side * side) };
    }

    static Paint Sooty(Bench bench) =>
        Bench.Masonry(Color.Mix(bench.Chance.Pick(Palette.Stones), Color.Hex("5B534C"), bench.Chance.Range(0.1f, 0.5f)));

    /// <summary>A part of the ring that closed the dome.</summary>
    static void Ring(Bench bench)
    {
        float radius = Math.Abs(Rib(1, 1, 1).X) * 1.42f, height = Rib(1, 1, 1).Y + 0.1f;
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (0.1f + i * 0.1f));
            bench.Add(Shape.Box(0.62f, 0.4f, 0.36f), TurnY(90 - float.RadiansToDegrees(MathF.Atan2(sin, cos))) * At(cos * radius, height, sin * radius),
                new(Palette.Brass, Finish.Steel, 0.04f, 0.1f));
        }
    }
}
