namespace Korvessa.Content;

/// <summary>A small thing that nobody has to walk round.</summary>
public abstract class Trifle : Piece
{
    protected static readonly Color[] Petals = [Color.Hex("C9BFA6"), Color.Hex("B4503A"), Color.Hex("C99A3C"), Color.Hex("A86A62")];

    /// <summary>Round things, one beside and above the other.</summary>
    protected static void Heap(Bench bench, float spread, float height, int count, float size, Color color)
    {
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = spread * MathF.Sqrt(i / (float)count);
            bench.Trim(Shape.Ball(6, 3, new Vector3(size, size * 0.85f, size)).Worn(bench.Chance, size * 0.14f),
                new Vector3(cos * away, height + size * 0.6f, sin * away), new(color, Finish.Plaster, 0.02f, 0.16f));
        }
    }

    /// <summary>Something long that lies as it fell.</summary>
    protected static void Lie(Bench bench, float spread, Vector3 size, Color color, float height) => bench.Trim(Shape.Box(size),
        TurnY(bench.Chance.Range(0f, 180f)) * At(bench.Chance.Either(spread), height, bench.Chance.Either(spread)),
            new(color, Finish.WoodAlongX, 0.015f, 0.1f));
}

public sealed class Basket : Trifle
{
    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(8, new(0, 0.13f), new(0.2f, 0.18f), new(0.21f, 0.14f)), Vector3.Zero, new(Palette.Rope.Toned(0.8f), Finish.WoodAlongX));
        Heap(bench, 0.09f, 0.2f, 5, 0.06f, bench.Chance.Pick(Petals));
    }
}

public sealed class Bucket : Trifle
{
    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(8, new(0, 0.11f), new(0.24f, 0.15f), new(0.24f, 0.12f), new(0.14f, 0.11f)), Vector3.Zero,
            new(bench.Chance.Pick(Palette.Planks), Finish.WoodUp));
        bench.Trim(Shape.Turned(8, new(0.15f, 0.148f), new(0.19f, 0.15f)), Vector3.Zero, Bench.Iron());
    }
}

public sealed class Straw : Trifle
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 12; i++) Lie(bench, 0.42f, new(0.34f, 0.015f, 0.05f), Color.Hex("A58E58"), 0.03f);
    }
}

public sealed class Cabbages : Trifle
{
    public override void Build(Bench bench) => Heap(bench, 0.2f, 0.05f, 6, 0.1f, Color.Hex("66733F"));
}

public sealed class RopeCoil : Trifle
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 3; i++)
            bench.Trim(Shape.Turned(9, new(0, 0.21f - i * 0.02f), new(0.025f, 0.235f - i * 0.02f), new(0.05f, 0.21f - i * 0.02f)),
                new Vector3(0, i * 0.045f, 0), new(Palette.Rope.Toned(0.9f - i * 0.05f), Finish.Plaster));
    }
}

public sealed class FallenBeams : Trifle
{
    public override void Build(Bench bench)
    {
        Lie(bench, 0.1f, new(bench.Chance.Range(0.5f, 1), 0.11f, 0.12f), bench.Chance.Pick(Palette.Timber).Toned(0.8f), 0.05f);
        Lie(bench, 0.3f, new(0.45f, 0.07f, 0.09f), bench.Chance.Pick(Palette.Timber).Toned(0.8f), 0.04f);
    }
}

/// <summary>Drums of a column, sunk so deep that one steps over them.</summary>
public sealed class FallenColumn : Trifle
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 3; i++)
            bench.Trim(Shape.Turned(9, new(-0.17f, 0.2f), new(0.17f, 0.195f)),
                TurnZ(90) * TurnY(bench.Chance.Either(9)) * At(0.38f * (i - 1) + bench.Chance.Either(0.03f), -0.03f, bench.Chance.Either(0.04f)),
                Bench.Masonry(bench.Chance.Pick(Palette.Stones)));
    }
}

/// <summary>The lowest stones of a wall that stood here.</summary>
public sealed class Footing : Trifle
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 5; i++)
            bench.Course(new((i % 3 - 1) * 0.36f, 0.05f - i / 3 * 0.02f, i / 3 * 0.3f), new(0.34f, bench.Chance.Range(0.14f, 0.24f), 0.28f),
                Color.Mix(bench.Chance.Pick(Palette.Stones), Color.Hex("5B534C"), 0.35f), bench.Chance.Either(4));
    }
}

public sealed class OreHeap : Trifle
{
    public override void Build(Bench bench) => Heap(bench, 0.24f, 0.04f, 7, 0.1f, Color.Hex("7D5140"));
}

public sealed class LostPick : Trifle
{
    public override void Build(Bench bench)
    {
        Lie(bench, 0.02f, new(0.62f, 0.04f, 0.045f), Palette.Ladder, 0.03f);
        bench.Trim(Shape.Box(0.05f, 0.05f, 0.4f), new Vector3(0.28f, 0.045f, 0), Bench.Iron());
    }
}
