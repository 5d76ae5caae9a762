namespace Korvessa.Content;

/// <summary>Burning down where somebody was found.</summary>
public sealed class Candles : Trifle
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 4; i++)
        {
            var at = new Vector3(bench.Chance.Either(0.16f), 0, bench.Chance.Either(0.16f));
            float high = bench.Chance.Range(0.08f, 0.2f);
            bench.Trim(Shape.Turned(6, new(0, 0.04f), new(high, 0.032f)), at, new(Color.Hex("CFC3A2"), Finish.Varnish, 0.01f));
            bench.Trim(Shape.Turned(4, new(0, 0.012f), new(0.03f, 0.02f), new(0.08f, 0.002f)), at with { Y = high },
                new(Color.Hex("FFC060"), Finish.Fire, 0.005f));
        }
    }
}

public sealed class Bones : Trifle
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 5; i++) Lie(bench, 0.25f, new(0.22f, 0.035f, 0.035f), Color.Hex("B9AE94"), 0.02f);
        bench.Trim(Shape.Ball(7, 4, new(0.08f, 0.08f, 0.1f)), new Vector3(0.05f, 0.07f, 0), new(Color.Hex("C4B99F"), Finish.Varnish));
    }
}

/// <summary>A poor man's grave, with a cross at its head or without.</summary>
public sealed class Mound(bool hasCross) : Trifle
{
    public override void Build(Bench bench)
    {
        if (hasCross)
        {
            var lean = Matrix4x4.CreateRotationZ(bench.Chance.Either(0.2f));
            bench.Add(Shape.Box(0.08f, 0.62f, 0.06f), At(0, 0.28f, 0) * lean, new(bench.Chance.Pick(Palette.Planks), Finish.WoodUp));
            bench.Trim(Shape.Box(0.34f, 0.07f, 0.05f), At(0, 0.42f, -0.02f) * lean, new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX));
        }
        bench.Trim(Shape.Loft(8, 0.3f, [new(-0.05f, 0.26f, 0.5f), new(0.07f, 0.2f, 0.42f), new(0.11f, 0.08f, 0.25f)]),
            new Vector3(0, 0, -0.5f), new(Color.Hex("5A4C3A"), Finish.Plaster, 0.03f));
    }
}

public sealed class Flowers : Trifle
{
    public override void Build(Bench bench)
    {
        var color = bench.Chance.Pick(Petals);
        for (int i = 0; i < 9; i++)
        {
            var at = new Vector3(bench.Chance.Either(0.34f), 0, bench.Chance.Either(0.34f));
            float high = bench.Chance.Range(0.1f, 0.24f);
            bench.Trim(Shape.Turned(3, new(0, 0.035f), new(high, 0.008f)), at, new(Color.Hex("4D5A33"), Finish.Plaster));
            bench.Trim(Shape.Turned(5, new(0, 0.012f), new(0.035f, 0.055f)), at with { Y = high }, new(color, Finish.Plaster, 0.01f, 0.12f));
        }
    }
}

/// <summary>A stone over somebody, sunk into the grass and split by frost.</summary>
public sealed class GraveSlab : Trifle
{
    public override void Build(Bench bench)
    {
        var stone = bench.Chance.Pick(Palette.Stones).Toned(0.85f);
        foreach (int half in Sides)
            bench.Trim(Shape.Box(0.46f, 0.1f, 0.42f).Worn(bench.Chance, 0.03f),
                TurnZ(bench.Chance.Either(4)) * At(bench.Chance.Either(0.03f), 0.03f, half * 0.22f), Bench.Masonry(stone));
        bench.Trim(Shape.Box(0.2f, 0.03f, 0.2f), TurnY(45) * At(0, 0.09f, 0.2f), Bench.Masonry(stone.Toned(1.2f)));
    }
}

/// <summary>What grows first where nobody mows.</summary>
public sealed class Sprouts : Trifle
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float high = bench.Chance.Range(0.16f, 0.34f), away = 0.06f + 0.025f * i;
            bench.Trim(Shape.Turned(3, new(0, 0.05f), new(high, 0.01f)), TurnX(sin * 28) * TurnZ(cos * -28) * At(cos * away, -0.02f, sin * away),
                new(Color.Mix(Color.Hex("46522F"), Color.Hex("77803F"), bench.Chance.Range(0f, 1f)), Finish.Plaster, 0.02f));
        }
    }
}
