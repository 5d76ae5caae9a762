namespace Korvessa.Content;

/// <summary>A die of bone on the table, with this number up.</summary>
public sealed class Die : Piece
{
    public int up = 5;
    const float Size = 1.5f;

    static readonly Vector2[][] pips =
    [
        [new(0, 0)], [new(-1, -1), new(1, 1)], [new(-1, 1), new(0, 0), new(1, -1)], [new(-1, -1), new(1, 1), new(-1, 1), new(1, -1)],
        [new(-1, -1), new(1, 1), new(-1, 1), new(1, -1), new(0, 0)], [new(-1, -1), new(-1, 0), new(-1, 1), new(1, -1), new(1, 0), new(1, 1)],
    ];

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Box(new Vector3(Size)), new Vector3(0, Size / 2, 0), new(Color.Hex("CDBE9C"), Finish.Varnish, Size * 0.09f, 0.02f));
        // Opposite faces add up to seven; of the others it does not matter which is which.
        int side = up is 1 or 6 ? 2 : 1, front = up is 3 or 4 ? 5 : 3;
        Face(bench, up, Matrix4x4.Identity);
        Face(bench, side, TurnX(90));
        Face(bench, 7 - side, TurnX(-90));
        Face(bench, front, TurnZ(90));
        Face(bench, 7 - front, TurnZ(-90));
    }

    static void Face(Bench bench, int number, Matrix4x4 turn)
    {
        foreach (var pip in pips[number - 1])
            bench.Trim(Shape.Turned(7, new(-0.01f, 0.09f * Size), new(0.012f, 0.08f * Size)),
                At(pip.X * Size / 4, Size / 2, pip.Y * Size / 4) * turn * At(0, Size / 2, 0),
                new(Color.Hex("4A1F1A"), Finish.Varnish, 0.004f));
    }
}

/// <summary>A pile of brass coins.</summary>
public sealed class Coins : Piece
{
    public int coins = 6;

    public override void Build(Bench bench)
    {
        for (int i = 0; i < coins; i++)
            bench.Add(Shape.Turned(14, new(0, 0.75f), new(0.15f, 0.75f)), new Vector3(bench.Chance.Either(0.1f), i * 0.16f, bench.Chance.Either(0.1f)),
                new(Palette.Brass, Finish.Steel, 0.04f));
    }
}

/// <summary>An open pot of red paint.</summary>
public sealed class PaintPot : Piece
{
    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(12, new(0, 1.3f), new(1.5f, 1.35f), new(1.6f, 1.2f), new(1.9f, 1.2f)), Vector3.Zero,
            new(Color.Hex("7A7468"), Finish.Varnish, 0.06f));
        bench.Trim(Shape.Turned(12, new(1.88f, 1), new(1.92f, 1)), Vector3.Zero, new(Color.Hex("7E2F25"), Finish.Varnish));
    }
}

/// <summary>A brush that lies on the table, its tip at its place.</summary>
public sealed class Brush : Piece
{
    public override void Build(Bench bench) => bench.Add(
        Shape.Turned(8, new(0, 0.05f), new(0.9f, 0.2f), new(1.4f, 0.2f), new(1.45f, 0.24f), new(2.3f, 0.24f), new(2.35f, 0.2f), new(4.5f, 0.3f),
            new(9.5f, 0.1f)),
        TurnX(90) * At(0, 0.3f, 0), new(Color.Hex("8A5A35"), Finish.Varnish, 0.03f));
}
