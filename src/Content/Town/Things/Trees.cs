namespace Korvessa.Content;

/// <summary>A tree in leaf, with a crown of a few round masses.</summary>
public sealed class LeafyTree : Piece
{
    public float height = 3.6f;
    /// <summary>A slim dark evergreen, as they stand among graves.</summary>
    public bool isYew;

    public override void Build(Bench bench)
    {
        var trunk = new Paint(Color.Hex("4E4032"), Finish.WoodUp, 0.03f);
        if (isYew) Yew(bench, trunk);
        else Crown(bench, trunk);
        bench.Stop(new(0, height / 2, 0), new(0.5f, height, 0.5f));
    }

    void Crown(Bench bench, Paint trunk)
    {
        bench.Add(Shape.Turned(7, new(-0.05f, 0.3f), new(0.25f, 0.2f), new(height * 0.55f, 0.14f, 0.14f, 0.05f)), Vector3.Zero, trunk);
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + bench.Chance.Range(0f, 1f));
            float away = i == 0 ? 0 : 0.42f, size = bench.Chance.Range(0.42f, 0.6f);
            Leaves(bench, new(cos * away, height * (i == 0 ? 0.86f : bench.Chance.Range(0.58f, 0.76f)), sin * away), new(size, size * 0.78f, size),
                Color.Hex("3F4A2A"), Color.Hex("6B7340"));
        }
    }

    void Yew(Bench bench, Paint trunk)
    {
        bench.Add(Shape.Turned(6, new(-0.05f, 0.2f), new(0.6f, 0.15f)), Vector3.Zero, trunk);
        for (int i = 0; i < 4; i++)
        {
            float share = i / 3f, wide = 0.5f - 0.3f * share;
            Leaves(bench, new(bench.Chance.Either(0.05f), height * (0.26f + 0.58f * share), bench.Chance.Either(0.05f)),
                new(wide, height * 0.2f, wide), Color.Hex("232D22"), Color.Hex("42503A"));
        }
    }

    static void Leaves(Bench bench, Vector3 at, Vector3 half, Color dark, Color light)
    {
        var mass = Shape.Ball(9, 5, half).Worn(bench.Chance, half.X * 0.13f);
        for (int face = 0; face < 47; face++) mass.Tint(face, Color.Mix(dark, light, bench.Chance.Range(0f, 1f) * (0.35f + 0.65f * (face / 9) / 5f)));
        bench.Add(mass, at, new(light, Finish.Plaster, 0.05f, 0.08f));
    }
}
