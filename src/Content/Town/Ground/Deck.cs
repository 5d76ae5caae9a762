namespace Korvessa.Content;

/// <summary>Planks along x over joists, from its place towards +x and +z; soles stand at its own height.</summary>
public sealed class Deck : Piece
{
    const float Plank = 0.3f;

    public float width, depth;
    /// <summary>The share of planks that are missing or broken off.</summary>
    public float worn = 0.12f;
    /// <summary>Below 1 the wood is darker, as after a fire.</summary>
    public float tone = 1;
    /// <summary>High enough to throw a shadow and to show its joists.</summary>
    public bool raised = true;

    public override void Build(Bench bench)
    {
        var (planks, each) = Measures.Divided(depth, Plank);
        for (int i = 0; i < planks; i++) Lay(bench, (i + 0.5f) * each, each);
        if (raised)
        {
            int joists = Measures.Parts(width, 1.1f);
            for (int i = 0; i <= joists; i++)
            {
                float x = Math.Clamp(i * width / joists, 0.08f, width - 0.08f);
                bench.Lath(new(x, -0.14f, 0), new(x, -0.14f, depth), 0.14f, 0.14f, bench.Chance.Pick(Palette.Timber));
            }
            bench.Cast(Shape.Box(width, 0.1f, depth), new Vector3(width / 2, -0.07f, depth / 2));
        }
        else bench.Cover(1, 1, (u, v) => new(u * width, -0.085f, v * depth), _ => Palette.Mud.Toned(0.7f), Finish.Plaster); // seen where planks are missing
        bench.Floor(new(width / 2, 0, depth / 2), width, depth, thickness: 0.14f);
    }

    void Lay(Bench bench, float at, float each)
    {
        float from = 0, to = width;
        if (bench.Chance.Happens(worn))
        {
            float gap = bench.Chance.Range(0.3f, 0.9f), gapAt = bench.Chance.Range(0.2f, Math.Max(0.2f, width - gap));
            Board(bench, at, each, from, gapAt);
            from = gapAt + gap;
        }
        Board(bench, at, each, from, to);
    }

    void Board(Bench bench, float at, float each, float from, float to)
    {
        const float thickness = 0.07f;
        if (to - from < 0.15f) return;
        bench.Trim(Shape.Box(to - from, thickness, each - 0.025f).Worn(bench.Chance, 0.008f),
            TurnY(bench.Chance.Either(0.4f)) * At((from + to) / 2, -thickness / 2, at),
            new(bench.Chance.Pick(Palette.Planks).Toned(0.9f * tone), Finish.WoodAlongX, 0.02f, 0.09f));
    }
}
