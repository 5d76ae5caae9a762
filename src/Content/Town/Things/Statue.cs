namespace Korvessa.Content;

/// <summary>Somebody of merit on a plinth, a sword before him. He looks towards -z; his name is worn off.</summary>
public sealed class Statue : Piece
{
    public float height = 2.8f;

    public override void Build(Bench bench)
    {
        const float plinth = 0.95f;
        float size = (height - plinth) / 1.85f;
        var stone = Bench.Masonry(Color.Mix(Palette.Stones[2], Palette.Moss, 0.15f));
        bench.Stone(new(0, 0.11f, 0), new(0.84f, 0.22f, 0.84f), Palette.Stones[3]);
        bench.Stone(new(0, 0.52f, 0), new(0.62f, 0.64f, 0.62f), Palette.Stones[0]);
        bench.Stone(new(0, 0.89f, 0), new(0.76f, 0.12f, 0.76f), Palette.Stones[2]);
        var at = Grown(size) * Matrix4x4.CreateRotationY(bench.Chance.Either(0.15f)) * At(0, plinth, 0);
        // A robe to the ground, shoulders, a hooded head.
        bench.Add(Shape.Loft(8, 0.15f, [new(0, 0.3f, 0.26f), new(0.12f, 0.27f, 0.24f), new(0.75f, 0.2f, 0.17f), new(1.1f, 0.25f, 0.17f),
            new(1.36f, 0.27f, 0.16f), new(1.46f, 0.13f, 0.12f)]), at, stone);
        bench.Trim(Shape.Turned(7, new(1.42f, 0.1f), new(1.52f, 0.15f, 0.16f), new(1.68f, 0.15f, 0.17f), new(1.8f, 0.07f, 0.09f)), at, stone);
        foreach (int side in Sides)
        {
            var (shoulder, elbow, hand) = (new Vector3(side * 0.26f, 1.32f, 0), new Vector3(side * 0.3f, 1.02f, -0.08f),
                new Vector3(side * 0.05f, 0.9f, -0.27f));
            bench.Trim(Shape.Turned(6, new(-0.17f, 0.085f), new(0.17f, 0.07f)), Between(shoulder, elbow) * at, stone);
            bench.Trim(Shape.Turned(6, new(-0.17f, 0.075f), new(0.17f, 0.05f)), Between(elbow, hand) * at, stone);
        }
        bench.Trim(Shape.Box(0.07f, 0.86f, 0.03f), At(0, 0.46f, -0.29f) * at, stone);
        bench.Trim(Shape.Box(0.28f, 0.05f, 0.05f), At(0, 0.86f, -0.29f) * at, stone);
        bench.Stop(new(0, height / 2, 0), new(0.8f, height, 0.8f));
    }
}

/// <summary>A stone pillar with foot and head.</summary>
public sealed class Pillar : Piece
{
    public float height = 2.86f;

    public override void Build(Bench bench)
    {
        bench.Stone(new(0, 0.13f, 0), new(0.76f, 0.26f, 0.76f), bench.Chance.Pick(Palette.Stones));
        int drums = Measures.Parts(height - 0.5f, 0.5f);
        float each = (height - 0.48f) / drums;
        for (int i = 0; i < drums; i++)
            bench.Trim(Shape.Turned(10, new(0.01f, 0.28f - i * 0.008f), new(each - 0.01f, 0.275f - i * 0.008f)),
                TurnY(bench.Chance.Range(0f, 30f)) * At(0, 0.26f + i * each, 0),
                Bench.Masonry(bench.Chance.Pick(Palette.Stones)));
        bench.Stone(new(0, height - 0.11f, 0), new(0.74f, 0.22f, 0.74f), bench.Chance.Pick(Palette.Stones).Toned(1.05f));
        bench.Cast(Shape.Turned(6, new(0, 0.26f), new(height - 0.2f, 0.24f)), Vector3.Zero);
        bench.Stop(new(0, height / 2, 0), new(0.74f, height, 0.74f));
    }
}

/// <summary>A boulder that no cart could move.</summary>
public sealed class Boulder : Piece
{
    public float width = 1, depth = 1, height = 2.8f;

    public override void Build(Bench bench)
    {
        var color = Color.Mix(Palette.Stones[4], Color.Hex("6E5B45"), 0.6f);
        int lumps = Math.Max(2, (int)MathF.Round((width + depth) * 1.2f));
        for (int i = 0; i < lumps; i++)
        {
            float share = lumps == 1 ? 0 : i / (lumps - 1f), high = height * (i == lumps / 2 ? 1 : bench.Chance.Range(0.5f, 0.85f));
            var at = new Vector3((share - 0.5f) * (width - 0.7f), 0, (bench.Chance.Range(0f, 1f) - 0.5f) * Math.Max(0.1f, depth - 0.8f));
            float wide = Math.Min(0.66f, Math.Min(width, depth) * 0.58f);
            var rock = Shape.Turned(7, new(-0.1f, wide), new(high * 0.25f, wide * 1.02f, wide * 0.95f),
                new(high * 0.6f, wide * 0.92f, wide * 0.86f, 0.04f),
                new(high * 0.88f, wide * 0.72f, wide * 0.62f, 0.06f), new(high, wide * 0.42f, wide * 0.36f, 0.08f)).Worn(bench.Chance, 0.1f);
            bench.Add(rock, TurnY(bench.Chance.Range(0f, 360f)) * At(at),
                new(color.Toned(bench.Chance.Range(0.88f, 1.1f)), Finish.Stone, 0.06f, 0.12f));
        }
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}
