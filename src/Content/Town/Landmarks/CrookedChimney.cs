namespace Korvessa.Content;

/// <summary>
/// A chimney that grew a storey whenever a neighbour built higher, and never straight. Irons and a prop hold it up, and
/// on its top storks have nested. It rises from a house of two by three cells.
/// </summary>
public sealed class CrookedChimney : Landmark
{
    const float Row = 0.22f, Foot = 2.6f;

    /// <summary>Where its middle lies at some heights, and how wide it is there.</summary>
    static readonly (float height, float x, float z, float wide)[] bends =
    [
        (Foot, 0, 0.1f, 1.1f), (4.4f, 0.05f, 0.1f, 1.04f), (5.6f, 0.5f, 0.25f, 0.92f),
        (7, 0.42f, -0.12f, 0.84f), (8.4f, 0.95f, -0.2f, 0.74f), (9.4f, 0.85f, 0, 0.7f),
    ];

    public override (int columns, int rows) Cells => (2, 3);

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk => [(new(0.4f, 6.8f, 0), new(1.5f, 4.4f, 1.2f))];

    public override void Build(Bench bench)
    {
        float top = bends[^1].height;
        int rows = (int)((top - Foot) / Row);
        for (int i = 0; i < rows; i++)
        {
            var (middle, wide) = At(Foot + (i + 0.5f) * Row);
            var (ahead, _) = At(Foot + (i + 1.5f) * Row);
            // Every row lies square to the way on which it grows, two bricks across the two below.
            var turn = Between(middle, ahead + new Vector3(0, 0.001f, 0));
            foreach (int side in Sides)
            {
                var size = i % 2 == 0 ? new Vector3(wide / 2 - 0.01f, Row - 0.015f, wide) : new(wide, Row - 0.015f, wide / 2 - 0.01f);
                var aside = i % 2 == 0 ? new Vector3(side * wide / 4, 0, 0) : new(0, 0, side * wide / 4);
                bench.Add(Shape.Box(size).Worn(bench.Chance, 0.015f), Places.At(aside) * turn, new(Brick(bench, i / (float)rows), Finish.Stone, 0.03f, 0.08f));
            }
        }
        foreach (float height in new[] { 4.9f, 6.3f, 7.7f }) Band(bench, height);
        var (held, _) = At(7.4f);
        bench.Beam(new(-1, 3.7f, 0.2f), held + new Vector3(-0.35f, 0, 0), 0.13f, 0.13f, Palette.Timber[1]);
        Nest(bench, At(top).middle with { Y = top });
    }

    static Color Brick(Bench bench, float share) =>
        // Each age had other bricks.
        Color.Mix(bench.Chance.Pick(Palette.Bricks), bench.Chance.Pick(Palette.Stones), share is > 0.25f and < 0.5f ? 0.55f : share > 0.8f ? 0.3f : 0.12f);

    static (Vector3 middle, float wide) At(float height)
    {
        int next = Math.Clamp(Array.FindIndex(bends, bend => bend.height >= height), 1, bends.Length - 1);
        var (from, to) = (bends[next - 1], bends[next]);
        float share = Easing.Smooth(Math.Clamp((height - from.height) / (to.height - from.height), 0, 1));
        return (new(from.x + (to.x - from.x) * share, height, from.z + (to.z - from.z) * share), from.wide + (to.wide - from.wide) * share);
    }

    static void Band(Bench bench, float height)
    {
        var (middle, wide) = At(height);
        bench.Trim(Shape.Box(wide + 0.07f, 0.09f, wide + 0.07f), Between(middle, At(height + 0.2f).middle), Bench.Iron(0.02f));
    }

    static void Nest(Bench bench, Vector3 at)
    {
        bench.Stone(at + new Vector3(0, 0.06f, 0), new(0.95f, 0.14f, 0.95f), Palette.Stones[0]);
        for (int i = 0; i < 26; i++)
        {
            float angle = i * 2.4f, away = 0.34f + 0.16f * (i % 3);
            var turn = TurnZ(bench.Chance.Either(14)) * TurnY(float.RadiansToDegrees(angle) + 90 + bench.Chance.Either(25));
            var twig = at + new Vector3(MathF.Cos(angle) * away, 0.18f + 0.06f * (i % 4), -MathF.Sin(angle) * away);
            bench.Trim(Shape.Box(0.62f, 0.05f, 0.05f), turn * Places.At(twig),
                new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.01f, 0.12f));
        }
        bench.Cast(Shape.Turned(8, new(0, 0.5f), new(0.35f, 0.62f)), at + new Vector3(0, 0.12f, 0));
        Stork(bench, at + new Vector3(0.05f, 0.3f, 0));
    }

    static void Stork(Bench bench, Vector3 at)
    {
        Paint white = new(Color.Hex("D8D2C2"), Finish.Plaster, 0.02f), black = new(Color.Hex("2B2A2C"), Finish.Plaster, 0.02f), red = new(Color.Hex("A8452F"));
        foreach (int side in Sides) bench.Trim(Shape.Box(0.03f, 0.5f, 0.03f), at + new Vector3(0, 0.25f, side * 0.06f), red);
        bench.Add(Shape.Ball(8, 4, new(0.3f, 0.17f, 0.16f)), TurnZ(14) * Places.At(at + new Vector3(0, 0.6f, 0)), white);
        bench.Trim(Shape.Ball(6, 3, new(0.22f, 0.1f, 0.175f)), TurnZ(14) * Places.At(at + new Vector3(-0.16f, 0.58f, 0)), black);
        Vector3 breast = at + new Vector3(0.24f, 0.7f, 0), head = at + new Vector3(0.36f, 1.1f, 0);
        bench.Add(Shape.Box(0.07f, Vector3.Distance(breast, head), 0.07f), Between(breast, head), white);
        bench.Trim(Shape.Ball(6, 3, new(0.09f, 0.075f, 0.07f)), head, white);
        bench.Add(Shape.Box(new Vector3(0.05f, 0.38f, 0.05f), 0.2f, 0.2f), Between(head + new Vector3(0.05f, 0, 0), head + new Vector3(0.42f, -0.06f, 0)), red);
    }
}
