namespace Korvessa.Content;

/// <summary>Small things that nobody has to walk round.</summary>
public sealed class Trifle(string kind) : Piece
{
    static readonly Color[] flowers = [Color.Hex("C9BFA6"), Color.Hex("B4503A"), Color.Hex("C99A3C"), Color.Hex("A86A62")];

    /// <summary>What lies about on each kind of ground.</summary>
    public static string[] On(string ground, string path) => (ground, path) switch
    {
        ("cobbles", _) => ["basket", "bucket", "straw", "cabbages", "rope"],
        ("ash", _) => ["candles", "beam", "bones", "beam"],
        ("grass", "earth") => ["cross", "flowers", "candles", "cross", "mound"],
        ("grass", _) => ["flowers", "flowers", "flowers", "bucket"],
        _ => ["ore", "beam", "pick", "ore", "rope"],
    };

    public override void Build(Bench bench)
    {
        switch (kind)
        {
            case "basket":
                bench.Add(Shape.Turned(8, new(0, 0.13f), new(0.2f, 0.18f), new(0.21f, 0.14f)), Vector3.Zero,
                    new(Palette.Rope.Toned(0.8f), Finish.WoodAlongX));
                Heap(bench, 0.09f, 0.2f, 5, 0.06f, bench.Chance.Pick(flowers));
                break;
            case "bucket":
                bench.Add(Shape.Turned(8, new(0, 0.11f), new(0.24f, 0.15f), new(0.24f, 0.12f), new(0.14f, 0.11f)), Vector3.Zero,
                    new(bench.Chance.Pick(Palette.Planks), Finish.WoodUp));
                bench.Trim(Shape.Turned(8, new(0.15f, 0.148f), new(0.19f, 0.15f)), Vector3.Zero, Bench.Iron());
                break;
            case "straw":
                for (int i = 0; i < 12; i++) Lie(bench, 0.42f, new(0.34f, 0.015f, 0.05f), Color.Hex("A58E58"), 0.03f);
                break;
            case "cabbages": Heap(bench, 0.2f, 0.05f, 6, 0.1f, Color.Hex("66733F")); break;
            case "rope":
                for (int i = 0; i < 3; i++)
                    bench.Trim(Shape.Turned(9, new(0, 0.21f - i * 0.02f), new(0.025f, 0.235f - i * 0.02f), new(0.05f, 0.21f - i * 0.02f)),
                        new Vector3(0, i * 0.045f, 0), new(Palette.Rope.Toned(0.9f - i * 0.05f), Finish.Plaster));
                break;
            case "candles":
                for (int i = 0; i < 4; i++)
                {
                    var at = new Vector3(bench.Chance.Either(0.16f), 0, bench.Chance.Either(0.16f));
                    float high = bench.Chance.Range(0.08f, 0.2f);
                    bench.Trim(Shape.Turned(6, new(0, 0.04f), new(high, 0.032f)), at, new(Color.Hex("CFC3A2"), Finish.Varnish, 0.01f));
                    bench.Trim(Shape.Turned(4, new(0, 0.012f), new(0.03f, 0.02f), new(0.08f, 0.002f)), at with { Y = high },
                        new(Color.Hex("FFC060"), Finish.Fire, 0.005f));
                }
                break;
            case "beam":
                Lie(bench, 0.1f, new(bench.Chance.Range(0.5f, 1), 0.11f, 0.12f), bench.Chance.Pick(Palette.Timber).Toned(0.8f), 0.05f);
                Lie(bench, 0.3f, new(0.45f, 0.07f, 0.09f), bench.Chance.Pick(Palette.Timber).Toned(0.8f), 0.04f);
                break;
            case "bones":
                for (int i = 0; i < 5; i++) Lie(bench, 0.25f, new(0.22f, 0.035f, 0.035f), Color.Hex("B9AE94"), 0.02f);
                bench.Trim(Shape.Ball(7, 4, new(0.08f, 0.08f, 0.1f)), new Vector3(0.05f, 0.07f, 0), new(Color.Hex("C4B99F"), Finish.Varnish));
                break;
            case "cross":
                var lean = Matrix4x4.CreateRotationZ(bench.Chance.Either(0.2f));
                bench.Add(Shape.Box(0.08f, 0.62f, 0.06f), At(0, 0.28f, 0) * lean,
                    new(bench.Chance.Pick(Palette.Planks), Finish.WoodUp));
                bench.Trim(Shape.Box(0.34f, 0.07f, 0.05f), At(0, 0.42f, -0.02f) * lean,
                    new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX));
                goto case "mound";
            case "mound":
                bench.Trim(Shape.Loft(8, 0.3f, [new(-0.05f, 0.26f, 0.5f), new(0.07f, 0.2f, 0.42f), new(0.11f, 0.08f, 0.25f)]),
                    new Vector3(0, 0, -0.5f), new(Color.Hex("5A4C3A"), Finish.Plaster, 0.03f));
                break;
            case "flowers":
                var color = bench.Chance.Pick(flowers);
                for (int i = 0; i < 9; i++)
                {
                    var at = new Vector3(bench.Chance.Either(0.34f), 0, bench.Chance.Either(0.34f));
                    float high = bench.Chance.Range(0.1f, 0.24f);
                    bench.Trim(Shape.Turned(3, new(0, 0.035f), new(high, 0.008f)), at, new(Color.Hex("4D5A33"), Finish.Plaster));
                    bench.Trim(Shape.Turned(5, new(0, 0.012f), new(0.035f, 0.055f)), at with { Y = high }, new(color, Finish.Plaster, 0.01f, 0.12f));
                }
                break;
            case "ore": Heap(bench, 0.24f, 0.04f, 7, 0.1f, Color.Hex("7D5140")); break;
            case "pick":
                Lie(bench, 0.02f, new(0.62f, 0.04f, 0.045f), Palette.Ladder, 0.03f);
                bench.Trim(Shape.Box(0.05f, 0.05f, 0.4f), new Vector3(0.28f, 0.045f, 0), Bench.Iron());
                break;
        }
    }

    static void Heap(Bench bench, float spread, float height, int count, float size, Color color)
    {
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = spread * MathF.Sqrt(i / (float)count);
            bench.Trim(Shape.Ball(6, 3, new Vector3(size, size * 0.85f, size)).Worn(bench.Chance, size * 0.14f),
                new Vector3(cos * away, height + size * 0.6f, sin * away), new(color, Finish.Plaster, 0.02f, 0.16f));
        }
    }

    static void Lie(Bench bench, float spread, Vector3 size, Color color, float height) =>
        bench.Trim(Shape.Box(size), TurnY(bench.Chance.Range(0f, 180f)) * At(bench.Chance.Either(spread), height, bench.Chance.Either(spread)), new(color, Finish.WoodAlongX, 0.015f, 0.1f));
}
