namespace Korvessa.Content;

/// <summary>Flat ground from its place towards +x and +z, at the height of the soles.</summary>
public abstract class Ground : Piece
{
    public float width, depth;
    /// <summary>Where it lies, in metres of its own axes; null is everywhere.</summary>
    public Func<float, float, bool>? covers;

    /// <summary>Paving is this thick: its top is where one stands.</summary>
    protected const float Thickness = 0.06f;

    protected bool Covers(float x, float z) => covers == null || covers(x, z);

    /// <summary>Below 0.2 the cobbles are gone and mud shows.</summary>
    protected static float Wear(Bench bench, float x, float z) => bench.Noise(new(x, 0, z), 0.55f, shift: 40);
}

/// <summary>The earth below all paving, which carries whoever walks there.</summary>
public sealed class Earth : Ground
{
    /// <summary>Where nothing was ever paved: yards and graves.</summary>
    public Func<float, float, bool> bare = (_, _) => false;

    public override void Build(Bench bench)
    {
        bench.Cover(Math.Max(2, (int)(width * 1.6f)), Math.Max(2, (int)(depth * 1.6f)),
            (u, v) =>
            {
                float x = u * width, z = v * depth;
                return new(x, -Thickness - 0.02f + 0.03f * bench.Noise(new(x, 0, z), 1.3f), z);
            },
            at => PaintAt(bench, at), Finish.Plaster);
        bench.Floor(new(width / 2, 0, depth / 2), width, depth, thickness: 0.5f);
    }

    Color PaintAt(Bench bench, Vector3 at)
    {
        var mud = Color.Mix(Palette.Mud, Palette.DryMud, bench.Noise(at, 0.9f));
        if (bare(at.X, at.Z)) return mud;
        return Color.Mix(mud, Palette.Joints, Math.Clamp((Wear(bench, at.X, at.Z) - 0.17f) * 12, 0, 1));
    }
}

/// <summary>Cobbles in bent rows; here and there some are missing.</summary>
public sealed class Cobbles : Ground
{
    const float Row = 0.36f;

    public override void Build(Bench bench)
    {
        int row = 0;
        for (float z = Row / 2; z < depth; z += Row * 0.97f, row++)
            for (float x = row % 2 * -0.17f; x < width;)
            {
                float wide = bench.Chance.Range(0.27f, 0.5f), middle = x + wide / 2;
                x += wide + 0.02f;
                if (middle - wide / 2 > -0.05f && middle + wide / 2 < width + 0.1f && Covers(middle, z)) Lay(bench, middle, z, wide);
            }
    }

    static void Lay(Bench bench, float x, float z, float wide)
    {
        float wear = Wear(bench, x, z);
        if (wear < 0.16f || wear < 0.24f && bench.Chance.Happens(0.5f)) return;
        float dirt = bench.Noise(new(x, 0, z), 0.35f, shift: 3);
        var color = Color.Mix(bench.Chance.Pick(Palette.Cobbles), Palette.DryMud.Toned(0.9f), Math.Clamp(dirt * 1.7f - 0.7f, 0, 0.6f));
        float bend = 0.1f * MathF.Sin(x * 0.8f);
        bench.Chip(TurnY(bench.Chance.Either(3)) * At(x, -Thickness, z + bend),
            new(wide, Thickness - 0.01f + bench.Chance.Range(0, 0.02f), Row * 0.9f),
            new(color.Toned(0.68f + 0.2f * dirt), Finish.Stone, 0.07f, 0.09f));
    }
}

/// <summary>Square slabs: large and pale on quays, smaller and worn on streets.</summary>
public sealed class Slabs : Ground
{
    public float slab = 0.98f;
    /// <summary>How much of the cobbles' dark colour they have.</summary>
    public float worn = 0.45f;

    public override void Build(Bench bench)
    {
        for (float z = slab / 2; z < depth; z += slab)
            for (float x = slab / 2; x < width; x += slab)
            {
                if (!Covers(x, z) || bench.Noise(new(x, 0, z), 1.7f, shift: 50) < 0.12f) continue;
                var color = Color.Mix(bench.Chance.Pick(Palette.Stones), bench.Chance.Pick(Palette.Cobbles), worn);
                bench.Chip(TurnY(bench.Chance.Either(1.2f)) * At(x, -Thickness, z),
                    new(slab - 0.05f, Thickness + bench.Chance.Range(0, 0.025f), slab - 0.05f),
                    new(color.Toned(0.9f), Finish.Stone, 0.05f, 0.09f));
            }
    }
}

/// <summary>A row of narrow stones along its x, between a street and what lies beside it.</summary>
public sealed class Kerb : Piece
{
    public float length;

    public override void Build(Bench bench)
    {
        var (stones, each) = Measures.Divided(length, 0.62f);
        for (int i = 0; i < stones; i++)
            bench.Chip(At((i + 0.5f) * each, -0.06f, 0), new(each - 0.03f, 0.09f, 0.2f),
                new(bench.Chance.Pick(Palette.Cobbles).Toned(0.95f), Finish.Stone, 0.05f, 0.09f), skirts: 2 | 8);
    }
}
