namespace Korvessa.Content;

/// <summary>Logs that burn on the floor; whoever builds round them sets the light.</summary>
public sealed class LogFire : Piece
{
    public float size = 1;

    public override void Build(Bench bench)
    {
        for (int i = 0; i < 5; i++)
            bench.Trim(Shape.Turned(6, new(-0.42f * size, 0.08f * size), new(0.42f * size, 0.07f * size)),
                TurnZ(90) * TurnY(i * 40 + bench.Chance.Either(9)) * At(0, (0.08f + i / 2 * 0.1f) * size, 0),
                    new(Palette.Timber[i % 3].Toned(0.6f), Finish.WoodUp, 0.02f));
        for (int i = 0; i < 10; i++) Brazier.Coal(bench, Spread(i, 0.1f * i) * size, burnt: i % 3 == 2);
        for (int i = 0; i < 9; i++) Brazier.Flame(bench, (Spread(i, 0.08f * i) + new Vector3(0, 0.1f, 0)) * size, (0.75f - i * 0.045f) * size);
    }

    static Vector3 Spread(int number, float share)
    {
        var (sin, cos) = MathF.SinCos(number * 2.4f);
        return new(cos * share * 0.45f, 0.12f, sin * share * 0.3f);
    }
}

/// <summary>An open fireplace against a wall behind it, with a hood up to the ceiling; it warms whoever stands at its -z side.</summary>
public sealed class Hearth : Piece
{
    public float height = 4.4f;

    public override void Build(Bench bench)
    {
        const float half = 1.25f, deep = 0.9f, mantel = 1.6f;
        bench.Stone(new(0, 0.07f, -0.65f), new(2 * half + 0.9f, 0.14f, 1.5f), Palette.Stones[3].Toned(0.8f));
        foreach (int side in Sides)
            for (int row = 0; row < 4; row++)
                bench.Stone(new(side * (half + bench.Chance.Either(0.02f)), 0.31f + row * 0.36f, -deep / 2), new(0.46f, 0.34f, deep),
                    bench.Chance.Pick(Palette.Stones));
        bench.Trim(Shape.Box(2 * half, mantel, 0.06f), new Vector3(0, mantel / 2, -0.06f), new(Color.Hex("241C18"), Finish.Stone, 0.02f));
        bench.Beam(new(-half - 0.5f, mantel + 0.1f, -deep * 0.62f), new(half + 0.5f, mantel + 0.1f, -deep * 0.62f), 0.3f, 0.85f, Palette.Timber[1].Toned(1.2f));
        bench.Add(Shape.Loft(4, 1, [new(mantel + 0.24f, half + 0.2f, deep * 0.5f), new(height * 0.72f, 0.62f, 0.4f), new(height, 0.56f, 0.38f)]),
            new Vector3(0, 0, -0.42f),
            new(Palette.StainedPlaster.Toned(0.95f), Finish.Plaster, 0.05f));
        bench.Put(new LogFire { size = 1.15f }, 0, -0.5f, y: 0.14f);
        for (int i = 0; i < 7; i++)
            bench.Put(new Mug { filled = false }, -half + 0.1f + i * 0.4f, -deep * 0.75f, bench.Chance.Range(0f, 360f), mantel + 0.26f);
        bench.Light(new(0, 1, -1.7f), 9, 5);
    }
}

/// <summary>A cauldron on a chain between three poles, over its own fire.</summary>
public sealed class Cauldron : Piece
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            bench.Beam(new(cos * 1.05f, 0, sin * 1.05f), new(cos * -0.1f, 2.3f, sin * -0.1f), 0.09f, 0.09f, bench.Chance.Pick(Palette.Timber));
        }
        bench.Lath(new(0, 1.2f, 0), new(0, 2.1f, 0), 0.03f, 0.03f, Palette.Iron);
        bench.Add(Shape.Turned(12, new(0.62f, 0.12f), new(0.72f, 0.34f), new(0.95f, 0.46f), new(1.18f, 0.4f), new(1.24f, 0.46f), new(1.24f, 0.38f),
            new(1.14f, 0.36f)),
            Vector3.Zero, Bench.Iron(0.03f).Toned(0.55f));
        bench.Trim(Shape.Turned(10, new(1.13f, 0.37f), new(1.17f, 0.35f)), Vector3.Zero, new(Color.Hex("8A6A32"), Finish.Varnish, 0.02f));
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            bench.Trim(Shape.Ball(6, 3, new(0.07f, 0.05f, 0.07f)), new Vector3(cos * 0.2f, 1.18f, sin * 0.2f),
                new(Color.Hex(i % 2 == 0 ? "A8562E" : "6C7A3C"), Finish.Varnish));
        }
        bench.Put(new LogFire(), 0, 0);
        bench.Light(new(0, 0.9f, -1.1f), 8, 4.4f);
    }
}

/// <summary>A cartwheel under the ceiling with a candle on each spoke. Its place is its hub.</summary>
public sealed class Chandelier : Piece
{
    public float radius = 0.8f, rope = 1.4f;

    public override void Build(Bench bench)
    {
        const int candles = 8;
        for (int i = 0; i < candles; i++)
        {
            float from = i * MathF.Tau / candles, to = from + MathF.Tau / candles;
            Vector3 a = Rim(from), b = Rim(to);
            bench.Beam(a, b, 0.1f, 0.09f, Palette.Timber[1].Toned(1.2f));
            bench.Lath(default, a, 0.06f, 0.06f, Palette.Timber[0]);
            bench.Put(new Candle(), new Place(a.X, a.Z, 0, 0.05f));
            if (i % 2 == 0) bench.Lath(a, new(0, rope * 0.5f, 0), 0.025f, 0.025f, Palette.Iron);
        }
        bench.Lath(new(0, rope * 0.5f, 0), new(0, rope, 0), 0.03f, 0.03f, Palette.Iron);
        bench.Light(new(0, -0.15f, 0), 8, 3.6f);

        Vector3 Rim(float angle) => new(MathF.Cos(angle) * radius, 0, MathF.Sin(angle) * radius);
    }
}

/// <summary>One burning candle in its own wax.</summary>
public sealed class Candle : Piece
{
    public float height = 0.2f;

    public override void Build(Bench bench)
    {
        float high = height * bench.Chance.Range(0.7f, 1.15f);
        bench.Trim(Shape.Turned(7, new(0, 0.055f), new(0.02f, 0.036f), new(high, 0.032f)), Vector3.Zero, new(Color.Hex("D8CCA8"), Finish.Varnish, 0.01f));
        bench.Trim(Shape.Turned(5, new(0, 0.014f), new(0.035f, 0.026f), new(0.12f, 0.002f)), new Vector3(0, high + 0.01f, 0),
            new(Color.Hex("FFC868"), Finish.Fire, 0.005f));
    }
}

/// <summary>An iron stand as high as a man, with three arms and five candles.</summary>
public sealed class Candelabrum : Piece
{
    public float height = 1.7f;

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(8, new(0, 0.26f), new(0.06f, 0.2f), new(0.12f, 0.05f), new(height * 0.5f, 0.035f), new(height * 0.52f, 0.07f),
            new(height * 0.56f, 0.035f), new(height, 0.03f)),
            Vector3.Zero, new(Palette.Brass.Toned(0.8f), Finish.Steel, 0.012f));
        foreach (float reach in new[] { -0.42f, -0.21f, 0, 0.21f, 0.42f })
        {
            float top = height + 0.12f - Math.Abs(reach) * 0.35f;
            if (reach != 0) bench.Lath(new(0, height - 0.32f, 0), new(reach, top - 0.05f, 0), 0.03f, 0.03f, Palette.Brass.Toned(0.8f));
            bench.Trim(Shape.Turned(7, new(-0.05f, 0.02f), new(0, 0.075f)), new Vector3(reach, top, 0), new(Palette.Brass, Finish.Steel, 0.01f));
            bench.Put(new Candle { height = 0.26f }, reach, 0, y: top);
        }
        bench.Light(new(0, height + 0.2f, -0.25f), 6.5f, 3);
    }
}
