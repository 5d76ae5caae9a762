namespace Korvessa.Content;

/// <summary>A ring of stones with a windlass and a bucket over the water.</summary>
public sealed class Well : Piece
{
    /// <summary>Quellite has grown up through its water.</summary>
    public bool glows;

    public override void Build(Bench bench)
    {
        for (int row = 0; row < 3; row++)
            Ring(bench, 11, row % 2 * 0.5f, 0.86f, 0.15f + row * 0.27f, new(0.3f, 0.26f, 0.49f));
        Ring(bench, 10, 0.3f, 0.87f, 0.89f, new(0.42f, 0.11f, 0.56f));
        bench.Cast(Shape.Turned(10, new(0, 1.02f), new(0.94f, 1.02f)), Vector3.Zero);
        bench.Water(new(-0.75f, 0.45f, -0.75f), 1.5f, 1.5f);
        if (glows) bench.Put(new Quellite { size = 0.62f, spread = 0.8f }, 0, 0, y: 0.42f);
        Windlass(bench);
        bench.Stop(new(0, 0.5f, 0), new(1.9f, 1, 1.9f));
    }

    static void Ring(Bench bench, int stones, float offset, float radius, float height, Vector3 size)
    {
        for (int i = 0; i < stones; i++)
        {
            float angle = (i + offset) * MathF.Tau / stones;
            var (sin, cos) = MathF.SinCos(angle);
            bench.Course(new(cos * radius, height, sin * radius), size, bench.Chance.Pick(Palette.Stones), -float.RadiansToDegrees(angle));
        }
    }

    static void Windlass(Bench bench)
    {
        foreach (int side in Sides)
            bench.Beam(new(side * 0.95f, 0.85f, 0), new(side * 0.95f, 2.35f, 0), 0.15f, 0.15f, bench.Chance.Pick(Palette.Timber));
        bench.Beam(new(-1.15f, 1.95f, 0), new(1.15f, 1.95f, 0), 0.13f, 0.13f, Palette.Planks[0]);
        bench.Beam(new(-1.25f, 2.36f, 0), new(1.25f, 2.36f, 0), 0.14f, 0.14f, bench.Chance.Pick(Palette.Timber));
        bench.Add(Shape.Turned(8, new(-0.34f, 0.16f), new(0.34f, 0.16f)),
            TurnZ(90) * At(0, 1.95f, 0), new(Palette.Rope, Finish.WoodUp));
        bench.Beam(new(1.15f, 1.95f, 0), new(1.15f, 1.6f, 0), 0.05f, 0.05f, Palette.Iron);
        bench.Beam(new(1.15f, 1.6f, 0), new(1.4f, 1.6f, 0), 0.05f, 0.05f, Palette.Iron);
        bench.Lath(new(0, 1.95f, 0), new(0, 1.35f, 0), 0.03f, 0.03f, Palette.Rope, 0.005f);
        bench.Add(Shape.Turned(9, new(0, 0.13f), new(0.26f, 0.17f)), new Vector3(0, 1.1f, 0), new(bench.Chance.Pick(Palette.Planks), Finish.WoodUp));
    }
}
