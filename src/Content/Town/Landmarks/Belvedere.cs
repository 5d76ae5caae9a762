namespace Korvessa.Content;

/// <summary>An iron cupola over the top of a garden tower. Roses have found it.</summary>
public sealed class Belvedere : Landmark
{
    const float Half = 2 * Measures.Cell;

    static readonly Color copper = Color.Hex("5E8274"), leaf = Color.Hex("3F5230");

    public override (int columns, int rows) Cells => (4, 4);

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk =>
    [
        (new(0, 4.2f, 0), new(2 * Half, 3.6f, 2 * Half)),
        // Any wider, and nobody could come to the corners of the floor between them.
        .. from x in Sides from z in Sides select (new Vector3(x * Half, 1.5f, z * Half), new Vector3(0.4f, 3, 0.4f)),
    ];

    public override void Build(Bench bench)
    {
        const float crown = 5.4f, eaves = 2.5f;
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            var foot = new Vector3(MathF.Sign(MathF.Round(cos, 3)), 0, MathF.Sign(MathF.Round(sin, 3))) * Half;
            Vector3 Rib(float share) => new(foot.X * MathF.Cos(share * 1.5f), eaves + (crown - eaves) * MathF.Sin(share * MathF.PI / 2),
                foot.Z * MathF.Cos(share * 1.5f));
            Bend(bench, 0.11f, 0.11f, copper, ofWood: false, Rib(0), Rib(0.25f), Rib(0.5f), Rib(0.75f), Rib(1));
            if (i % 2 == 1) Bend(bench, 0.13f, 0.13f, copper, ofWood: false, foot, Rib(0)); // only the corners stand on the parapet
            if (i % 2 == 1) Roses(bench, foot, Rib);
        }
        foreach (int side in Sides)
        {
            Bend(bench, 0.13f, 0.13f, copper, false, new(-Half, eaves, side * Half), new(Half, eaves, side * Half));
            Bend(bench, 0.13f, 0.13f, copper, false, new(side * Half, eaves, -Half), new(side * Half, eaves, Half));
        }
        var paint = new Paint(copper, Finish.Steel, 0.03f);
        bench.Add(Shape.Turned(10, new(-0.1f, 0.5f), new(0.1f, 0.56f), new(0.45f, 0.4f), new(0.75f, 0.14f), new(1.7f, 0.03f)), new Vector3(0, crown, 0), paint);
        Weathercock(bench, new(0, crown + 1.5f, 0));
    }

    static void Roses(Bench bench, Vector3 foot, Func<float, Vector3> rib)
    {
        for (int i = 0; i < 13; i++)
        {
            float share = i / 16f;
            var at = i < 6 ? foot with { Y = 0.3f + i * 0.42f } : rib((i - 6) / 14f);
            float size = bench.Chance.Range(0.16f, 0.27f) * (1.2f - share);
            at += new Vector3(bench.Chance.Either(0.1f), 0, bench.Chance.Either(0.1f));
            bench.Trim(Shape.Ball(6, 3, new(size, size * 0.8f, size)).Worn(bench.Chance, size * 0.2f), at,
                new(leaf.Toned(bench.Chance.Range(0.8f, 1.2f)), Finish.Plaster, 0.03f));
            if (i % 2 == 0)
                bench.Trim(Shape.Ball(5, 2, new(0.07f, 0.06f, 0.07f)), at + new Vector3(MathF.Sign(foot.X), 0.3f, MathF.Sign(foot.Z)) * size * 0.7f,
                    new(Color.Hex("B4503A"), Finish.Plaster, 0.01f, 0.15f));
        }
    }

    static void Weathercock(Bench bench, Vector3 at)
    {
        var gold = new Paint(Palette.Brass, Finish.Steel, 0.02f);
        var turn = TurnY(bench.Chance.Range(0f, 180f));
        bench.Add(Shape.Prism(0.06f, new(-0.42f, 0.25f), new(-0.3f, -0.02f), new(0.1f, -0.08f), new(0.3f, 0.12f), new(0.44f, 0.42f),
            new(0.24f, 0.44f), new(0.1f, 0.18f), new(-0.16f, 0.16f)),
            turn * At(at + new Vector3(0, 0.15f, 0)), gold);
    }
}
