namespace Korvessa.Content;

/// <summary>A drawn plan of the city, of which one corner curls up: somebody builds after it.</summary>
public sealed class StreetPlan : Piece
{
    public float width = 11, depth = 8;

    static readonly Color sheet = Color.Hex("8E7A58"), ink = Color.Hex("3B2C20"), river = Color.Hex("4E6468");
    static readonly Color[] roofs = [Color.Hex("7A3F31"), Color.Hex("8A5A38"), Color.Hex("7C6A42"), Color.Hex("5F6049")];

    public override void Build(Bench bench)
    {
        bench.Cover(14, 10, (u, v) => On(u, v, 0.04f), at => sheet.Toned(0.82f + 0.36f * bench.Noise(at, 0.5f)), Finish.Paint);
        const int across = 9, along = 6;
        for (int i = 0; i < across; i++)
            for (int j = 0; j < along; j++)
            {
                // Its river runs between the third and the fourth row.
                if (j == 3 || bench.Chance.Happens(0.16f)) continue;
                float left = (i + 0.72f) / (across + 0.6f), near = (j + 0.72f) / (along + 0.6f);
                float wide = bench.Chance.Range(0.05f, 0.085f), deep = bench.Chance.Range(0.07f, 0.12f);
                Draw(bench, left, near, left + wide, near + deep, ink);
                Draw(bench, left + 0.008f, near + 0.011f, left + wide - 0.008f, near + deep - 0.011f, bench.Chance.Pick(roofs), above: 0.08f);
            }
        for (int i = 0; i < 10; i++)
        {
            float bend = 0.03f * MathF.Sin(i * 0.9f), next = 0.03f * MathF.Sin((i + 1) * 0.9f), from = 0.05f + 0.09f * i;
            bench.Cover(1, 1, (u, v) => On(from + 0.09f * u, 0.555f + bend + (next - bend) * u + 0.07f * v, 0.06f), _ => river, Finish.Paint);
        }
    }

    void Draw(Bench bench, float left, float near, float right, float far, Color color, float above = 0.06f) =>
        bench.Cover(1, 1, (u, v) => On(left + (right - left) * u, near + (far - near) * v, above), _ => color, Finish.Paint);

    Vector3 On(float u, float v, float above)
    {
        float curl = MathF.Max(0, u + v - 1.7f);
        return new((u - 0.5f) * width - curl * 2, above + 6 * curl * curl * 3, (v - 0.5f) * depth - curl * 2);
    }
}

/// <summary>The thick book of rules, closed, with brass at its corners.</summary>
public sealed class RuleBook : Piece
{
    public const float Height = Thick + 0.32f;

    const float Width = 5.4f, Depth = 7.4f, Thick = 1.1f;

    public override void Build(Bench bench)
    {
        var leather = new Paint(Color.Hex("47231D"), Finish.Varnish, 0.08f, 0.05f);
        bench.Trim(Shape.Box(Width, 0.16f, Depth), new Vector3(0, 0.08f, 0), leather);
        bench.Trim(Shape.Box(Width - 0.5f, Thick, Depth - 0.4f), new Vector3(0.1f, 0.16f + Thick / 2, 0), new(Color.Hex("A8946C"), Finish.Paint, 0.03f, 0.08f));
        bench.Add(Shape.Box(Width, 0.16f, Depth), new Vector3(0, 0.24f + Thick, 0), leather);
        bench.Trim(Shape.Box(0.2f, Thick + 0.3f, Depth), new Vector3(-Width / 2, 0.16f + Thick / 2, 0), leather);
        var brass = new Paint(Palette.Brass, Finish.Steel, 0.04f);
        foreach (int x in Sides)
            foreach (int z in Sides)
                bench.Trim(Shape.Box(0.9f, 0.08f, 0.9f), new Vector3(x * (Width / 2 - 0.42f), 0.34f + Thick, z * (Depth / 2 - 0.42f)), brass);
        bench.Trim(Shape.Turned(6, new(0, 1.15f), new(0.1f, 1)), new Vector3(0, 0.3f + Thick, 0), brass);
        bench.Trim(Shape.Turned(6, new(0, 0.75f), new(0.05f, 0.7f)), new Vector3(0, 0.38f + Thick, 0), new(Color.Hex("2F4A48"), Finish.Varnish, 0.02f));
    }
}

/// <summary>What is left of a candle, on a brass plate.</summary>
public sealed class CandleEnd : Piece
{
    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(14, new(0, 1.5f), new(0.12f, 1.9f), new(0.3f, 1.95f), new(0.2f, 1.5f)), Vector3.Zero,
            new(Palette.Brass.Toned(0.6f), Finish.Steel, 0.05f));
        bench.Add(Shape.Turned(10, new(0, 1.05f), new(0.25f, 0.85f), new(1.7f, 0.78f), new(1.8f, 0.6f)), new Vector3(0, 0.15f, 0),
            new(Color.Hex("D8B478"), Finish.Varnish, 0.06f, 0.05f));
        // Its own flame shines through what it has melted.
        bench.Trim(Shape.Turned(10, new(0, 0.77f), new(0.35f, 0.72f), new(0.42f, 0.55f)), new Vector3(0, 1.6f, 0),
            new(Color.Hex("E89A4A"), Finish.Fire, 0.03f));
        bench.Trim(Shape.Turned(7, new(0, 0.1f), new(0.35f, 0.27f), new(1.35f, 0.03f)), new Vector3(0, 2, 0),
            new(Color.Hex("FF8830"), Finish.Fire, 0.02f));
        bench.Light(new(0, 3.5f, 0), 17, 4);
    }
}
