namespace Korvessa.Content;

/// <summary>A basin of coals on three legs. Its flames flicker in the game; these are the ones that stay.</summary>
public sealed class Brazier : Piece
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.4f);
            bench.Beam(new(cos * 0.34f, 0, sin * 0.34f), new(cos * 0.12f, 0.95f, sin * 0.12f), 0.06f, 0.06f, Palette.Iron);
        }
        bench.Add(Shape.Turned(10, new(0.72f, 0.17f), new(0.86f, 0.33f), new(1.02f, 0.37f), new(1.03f, 0.31f)), Vector3.Zero,
            Bench.Iron(0.03f).Toned(0.9f));
        for (int i = 0; i < 16; i++) Coal(bench, Spiral(i, MathF.Sqrt(i / 16f) * 0.27f, 1.06f), burnt: i % 4 == 3);
        for (int i = 0; i < 5; i++) Flame(bench, Spiral(i, 0.12f, 1.08f), 0.34f + 0.1f * (i % 3));
        bench.Light(new(0, 1.75f, 0), 6.5f, 3.6f);
        bench.Mark("fire", new(0, 1.1f, 0));
        bench.Stop(new(0, 0.52f, 0), new(0.74f, 1.04f, 0.74f));
    }

    static Vector3 Spiral(int number, float radius, float height)
    {
        var (sin, cos) = MathF.SinCos(number * 2.4f);
        return new(cos * radius, height, sin * radius);
    }

    internal static void Coal(Bench bench, Vector3 at, bool burnt)
    {
        var ember = Color.Mix(Color.Hex("E8622A"), Color.Hex("FFC45E"), bench.Chance.Range(0f, 1f));
        bench.Trim(Shape.Box(0.13f, 0.11f, 0.12f).Worn(bench.Chance, 0.03f), TurnY(bench.Chance.Range(0f, 90f)) * At(at),
            burnt ? new(Color.Hex("3A2018"), Finish.Stone) : new(ember, Finish.Fire));
    }

    internal static void Flame(Bench bench, Vector3 at, float height) => bench.Trim(
        Shape.Turned(5, new(0, 0.08f), new(0.14f, 0.07f, 0.07f, 0.02f), new(height, 0.008f, 0.008f, -0.03f, 0.02f)).Tint(0, Color.Hex("FFD070")),
        at, new(Color.Hex("FFA040"), Finish.Fire));
}

/// <summary>A post with a lantern that hangs out towards its x.</summary>
public sealed class StreetLamp : Piece
{
    public float height = 2.7f;

    public override void Build(Bench bench)
    {
        var wood = Palette.Timber[0];
        bench.Add(Shape.Turned(8, new(0, 0.2f), new(0.12f, 0.2f), new(0.2f, 0.1f)), Vector3.Zero, Bench.Masonry(Palette.Stones[3]));
        bench.Beam(new(0, 0.1f, 0), new(0, height, 0), 0.11f, 0.11f, wood);
        bench.Beam(new(0, height - 0.1f, 0), new(0.55f, height - 0.1f, 0), 0.08f, 0.08f, wood);
        bench.Beam(new(0, height - 0.55f, 0), new(0.4f, height - 0.12f, 0), 0.06f, 0.06f, wood);
        bench.Put(new Lantern(), 0.5f, 0, y: height - 0.62f);
        bench.Stop(new(0, height / 2, 0), new(0.3f, height, 0.3f));
    }
}

/// <summary>Six panes round a flame. Its foot is its place.</summary>
public sealed class Lantern : Piece
{
    public override void Build(Bench bench)
    {
        bench.Trim(Shape.Turned(6, new(0, 0.1f), new(0.28f, 0.13f)), Vector3.Zero, new(Color.Hex("FFC070"), Finish.Fire, 0.01f));
        bench.Trim(Shape.Turned(6, new(0.27f, 0.19f), new(0.42f, 0.03f)), Vector3.Zero, Bench.Iron(0.02f));
        bench.Trim(Shape.Turned(6, new(-0.05f, 0.13f), new(0.01f, 0.13f)), Vector3.Zero, Bench.Iron(0.02f));
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 3);
            bench.Trim(Shape.Box(0.025f, 0.3f, 0.025f), new Vector3(cos * 0.125f, 0.14f, sin * 0.125f), Bench.Iron(0.004f));
        }
        bench.Light(new(0, 0.12f, 0), 6.5f, 3.4f);
    }
}
