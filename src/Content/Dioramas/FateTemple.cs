namespace Korvessa.Content;

/// <summary>
/// The temple that sews with fate: a pale hand of stone asks for something, and the thread of everybody's story runs through
/// its fingers. The view "temple" leaves the right side free.
/// </summary>
public sealed class FateTemple : Hall
{
    static readonly Color thread = Color.Hex("7CC4B8");

    protected override void Floor(Bench bench)
    {
        bench.Put(new Earth { width = Width, depth = Depth }, 0, 0);
        bench.Put(new Slabs { width = Width, depth = Depth, slab = 1.2f, worn = 0.25f }, 0, 0);
    }

    protected override Piece Wall(float length, bool isBack) => new StoneWall
    {
        length = length, height = Height + 1, thickness = 0.34f, row = 0.46f, blind = true, wash = Color.Hex("8E9A98"),
        openings = [.. Enumerable.Range(0, 3).Select(i => new Opening(length * (0.17f + i * 0.33f), 0.8f, 2, 4.2f, Filling.LitGlass))],
    };

    protected override void Furnish(Bench bench)
    {
        const float x = 6.4f, z = 7.3f;
        for (int i = 0; i < 3; i++)
            bench.Add(Shape.Turned(24, new(0, 2.9f - i * 0.6f), new(0.17f, 2.85f - i * 0.6f)), new Vector3(x, i * 0.17f, z), Bench.Masonry(Palette.Stones[i]));
        bench.Put(new AskingHand(), x, z, y: 0.5f);
        foreach (float column in new[] { 1.2f, 4.2f, 8.6f, 11.8f, 15.8f }) bench.Put(new Pillar { height = Height + 0.6f }, column, Depth - 0.9f);
        for (int i = 0; i < 44; i++)
        {
            float angle = i * 2.39f, away = 1.95f + i % 3 * 0.52f;
            var at = new Vector3(x + MathF.Cos(angle) * away, (2 - i % 3) * 0.17f, z + MathF.Sin(angle) * away);
            bench.Put(new Candle { height = 0.26f }, at.X, at.Z, y: at.Y);
        }
        foreach (int side in Sides) bench.Light(new(x + side * 1.9f, 1, z - 1.5f), 7, 2.6f);
        bench.Put(new Spindle { colour = thread }, 9.5f, 6.9f);
        Threads(bench, new(x + 0.2f, 3.2f, z - 0.5f), new(9.5f, 2.05f, 6.9f));
        foreach (var (brazierX, brazierZ) in new[] { (2.4f, 5.4f), (13.4f, 6.4f) }) bench.Put(new Brazier(), brazierX, brazierZ);
        foreach (float banner in new[] { 2.7f, 10.2f, 13.8f }) bench.Put(new Banner { cloth = Color.Hex("34585A"), height = 2.8f }, banner, Depth - 0.36f, y: 4.6f);
        foreach (var (settle, row) in new[] { (14.6f, 4.2f), (14.6f, 2.9f) }) bench.Put(new Settle { length = 2.4f }, settle, row, 24);
        bench.Put(new Basket(), 3.7f, 4.8f);
        bench.Put(new Flowers(), 8.9f, 4.9f);
        bench.Put(new Flowers(), 4.2f, 4.6f);
    }

    /// <summary>From the hand to the spindle, and from there up to where nobody sees the end.</summary>
    static void Threads(Bench bench, Vector3 hand, Vector3 spindle)
    {
        for (int i = 0; i < 7; i++)
        {
            var from = hand + new Vector3((i - 3) * 0.22f, bench.Chance.Either(0.3f), bench.Chance.Either(0.2f));
            Vector3 up = new(1.5f + i * 2.2f, 5.2f, 8 + i % 3 * 0.7f), end = i % 2 == 0 ? spindle + new Vector3(0, i * 0.05f, 0) : up;
            var before = from;
            for (int part = 1; part <= 8; part++)
            {
                float share = part / 8f;
                var next = (from + (end - from) * share) - new Vector3(0, 0.5f * MathF.Sin(share * MathF.PI), 0);
                bench.Trim(Shape.Box(0.018f, Vector3.Distance(before, next), 0.018f), Between(before, next), new(thread, Finish.Fire, 0.002f, 0));
                before = next;
            }
        }
    }

    protected override void Marks(Bench bench) => View(bench, "temple", new(9.2f, 2.5f, -0.6f), new(8.5f, 1.75f, 7.3f));
}

/// <summary>Vethiss counts on it: a hand as large as a man, open, palm towards -z.</summary>
public sealed class AskingHand : Piece
{
    static readonly Paint marble = new(Color.Hex("CFCBBE"), Finish.Stone, 0.03f, 0.015f);

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(14, new(0, 0.62f), new(0.16f, 0.56f), new(0.26f, 0.4f)), Vector3.Zero, Bench.Masonry(Palette.Stones[2]));
        bench.Add(Shape.Turned(12, new(0.2f, 0.34f, 0.28f), new(0.7f, 0.29f, 0.23f), new(1, 0.33f, 0.24f)), Vector3.Zero, marble);
        bench.Add(Shape.Turned(12, new(0.66f, 0.34f, 0.28f), new(0.78f, 0.34f, 0.28f)), Vector3.Zero, new(Palette.Brass, Finish.Steel, 0.02f));
        var palm = TurnX(14) * At(0, 0.95f, 0);
        bench.Add(Shape.Loft(12, 0.45f, [new(0, 0.32f, 0.2f), new(0.3f, 0.5f, 0.24f), new(0.72f, 0.56f, 0.2f), new(0.9f, 0.53f, 0.16f), new(1, 0.46f, 0.1f)]), palm, marble);
        for (int i = 0; i < 4; i++)
        {
            float x = (i - 1.5f) * 0.27f, length = i switch { 0 => 0.86f, 1 => 1.08f, 2 => 1.14f, _ => 1.02f };
            Finger(bench, Vector3.Transform(new(x, 0.9f, 0), palm), new(x * 0.5f, 1, 0.12f), length, 0.125f);
        }
        Finger(bench, Vector3.Transform(new(0.44f, 0.32f, -0.04f), palm), new(1, 0.85f, -0.3f), 0.9f, 0.145f);
        // What somebody gave today.
        for (int i = 0; i < 3; i++)
            bench.Trim(Shape.Turned(10, new(0, 0.12f), new(0.025f, 0.12f)), TurnY(i * 40) * At(-0.35f + i * 0.34f, 0.265f, -0.47f + i % 2 * 0.05f), new(Palette.Brass, Finish.Steel, 0.01f));
    }

    /// <summary>Three bones, each bent a little more towards whoever stands before it.</summary>
    static void Finger(Bench bench, Vector3 from, Vector3 way, float length, float thick)
    {
        for (int bone = 0; bone < 3; bone++)
        {
            way = Vector3.Normalize(way + new Vector3(0, 0, -0.3f * bone - 0.04f));
            var to = from + way * length * (0.42f - bone * 0.08f);
            float thin = thick * (1 - bone * 0.1f);
            if (bone == 0) bench.Add(Shape.Ball(8, 5, new(thick * 1.12f)), from, marble);
            bench.Add(Shape.Turned(8, new(-0.03f, thin * 0.96f), new(0.06f, thin), new(Vector3.Distance(from, to), thin * 0.9f), new(Vector3.Distance(from, to) + thin * 0.45f, thin * 0.5f)), From(from, to), marble);
            from = to;
        }
    }
}

/// <summary>A tall spindle full of thread, in a stand of three legs.</summary>
public sealed class Spindle : Piece
{
    public Color colour;

    public override void Build(Bench bench)
    {
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
            bench.Beam(new(cos * 0.5f, 0, sin * 0.5f), new(cos * 0.08f, 0.75f, sin * 0.08f), 0.08f, 0.08f, Palette.Timber[1]);
        }
        bench.Add(Shape.Turned(10, new(0.6f, 0.05f), new(0.72f, 0.3f), new(0.8f, 0.3f), new(0.84f, 0.06f), new(2.3f, 0.04f), new(2.42f, 0.015f)), Vector3.Zero, new(Palette.Planks[2], Finish.WoodUp, 0.02f));
        var yarn = Shape.Turned(12, new(0.86f, 0.1f), new(1.15f, 0.34f), new(1.3f, 0.37f), new(1.45f, 0.35f), new(1.65f, 0.27f), new(2.05f, 0.09f));
        for (int face = 0; face < 60; face++) yarn.Tint(face, colour.Toned(0.75f + 0.12f * (face * 7 % 4)));
        bench.Add(yarn, Vector3.Zero, new(colour, Finish.Plaster, 0.02f));
        for (int i = 0; i < 9; i++)
            bench.Trim(Shape.Turned(12, new(0, 0.35f - MathF.Abs(i - 3) * 0.026f), new(0.025f, 0.35f - MathF.Abs(i - 3) * 0.026f)), TurnZ(8 * (i % 2 * 2 - 1)) * At(0, 1 + i * 0.095f, 0), new(colour.Toned(1.1f), Finish.Plaster, 0.008f));
    }
}
