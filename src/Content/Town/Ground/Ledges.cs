namespace Korvessa.Content;

/// <summary>
/// A retaining wall below the edge of higher ground, with edge stones on top. It runs along x at the edge's height,
/// its outside towards -z.
/// </summary>
public sealed class Ledge : Piece
{
    public float length, height = 1.2f;

    public override void Build(Bench bench)
    {
        const float coping = 0.13f;
        var (stones, each) = Measures.Divided(length, 0.8f);
        for (int i = 0; i < stones; i++)
            bench.Course(new((i + 0.5f) * each, -coping / 2, 0.13f), new(each - 0.025f, coping + 0.02f, 0.36f),
                bench.Chance.Pick(Palette.Stones).Toned(0.95f), bench.Chance.Either(0.8f));
        bench.Put(new StoneWall { length = length, height = height - coping, thickness = 0.26f, blind = true }, new Place(0, 0.15f, 0, -height));
    }
}

/// <summary>Bare earth and rock below an edge. It runs along x at the edge's height, its outside towards -z.</summary>
public sealed class RockFace : Piece
{
    public float length, height;

    public override void Build(Bench bench)
    {
        int across = Measures.Parts(length, 0.38f, least: 2), up = Measures.Parts(height, 0.36f, least: 2);
        Vector3 Point(float u, float v)
        {
            var flat = new Vector3(u * length, (v - 1) * height, 0);
            // Its ends meet other faces, so they stay where they are.
            float free = Math.Min(1, Math.Min(u, 1 - u) * length * 1.6f);
            return flat with { Y = flat.Y - (v > 0.99f ? 0.05f : 0), Z = -free * (0.2f * bench.Noise(flat, 1.5f) * (1.1f - v * 0.7f)) + 0.04f };
        }
        bench.Cover(across, up, Point, at =>
        {
            float layer = Noise.At(at.Y * 4.2f, bench.Noise(at, 0.3f) * 2);
            return Color.Mix(Color.Hex("4A3D32"), Color.Hex("7C6852"), layer * 0.8f + 0.2f * bench.Noise(at, 2.3f));
        }, Finish.Stone);
        bench.Cast(Shape.Box(length, height, 0.1f), new Vector3(length / 2, -height / 2, 0.08f));
        for (int i = (int)(length * height * 0.9f); i > 0; i--)
        {
            float size = bench.Chance.Range(0.16f, 0.4f);
            var at = new Vector3(bench.Chance.Range(0.2f, length - 0.2f), -height * bench.Chance.Range(0.1f, 1), 0);
            bench.Trim(Shape.Box(size * 1.4f, size, size).Worn(bench.Chance, size * 0.2f),
                Matrix4x4.CreateFromYawPitchRoll(bench.Chance.Either(0.6f), bench.Chance.Either(0.5f),
                    bench.Chance.Either(0.4f)) * At(at with { Z = -0.02f }),
                Bench.Masonry(Color.Mix(bench.Chance.Pick(Palette.Stones), Color.Hex("6B5946"), 0.6f)));
        }
    }
}

/// <summary>Upright boards below the edge of a deck. They run along x at its height, their outside towards -z.</summary>
public sealed class PlankFace : Piece
{
    public float length, height;

    public override void Build(Bench bench)
    {
        var (planks, each) = Measures.Divided(length, 0.29f);
        for (int i = 0; i < planks; i++)
        {
            float shorter = bench.Chance.Range(0, 0.06f);
            bench.Trim(Shape.Box(new(each - 0.02f, height - shorter, 0.07f), BoxSides.Back | BoxSides.Below),
                new Vector3((i + 0.5f) * each, (shorter - height) / 2 - 0.02f, 0.04f),
                new(bench.Chance.Pick(Palette.Planks).Toned(0.82f), Finish.WoodUp, 0.02f, 0.1f));
        }
        bench.Lath(new(0, -0.1f, 0), new(length, -0.1f, 0), 0.09f, 0.18f, bench.Chance.Pick(Palette.Timber));
        bench.Cast(Shape.Box(length, height, 0.08f), new Vector3(length / 2, -height / 2, 0.08f));
    }
}

/// <summary>Steps along the whole edge of ground that is one step higher. They run along x at that height and lead down towards -z.</summary>
public sealed class Treads : Piece
{
    const int Count = 3;
    const float Tread = 0.2f;

    public float length, height = Measures.Step;
    public bool ofWood;

    public override void Build(Bench bench)
    {
        for (int i = 0; i < Count; i++)
        {
            float top = -i * height / Count, high = height + top, middle = (0.5f - i) * Tread;
            var (blocks, each) = Measures.Divided(length, i % 2 == 0 ? 0.95f : 1.15f);
            for (int block = 0; block < blocks; block++)
            {
                Vector3 at = new((block + 0.5f) * each, top - high / 2 + 0.01f, middle), size = new(each - 0.02f, high, Tread + 0.02f);
                if (ofWood) bench.Trim(Shape.Box(size, BoxSides.Below | BoxSides.Back), at,
                    new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.02f, 0.08f));
                else bench.Course(at, size, Color.Mix(bench.Chance.Pick(Palette.Stones), bench.Chance.Pick(Palette.Cobbles), 0.35f),
                    hidden: BoxSides.Below | BoxSides.Back);
            }
        }
    }
}

/// <summary>A slope of loose earth below the edge of ground that is one step higher. It runs along x at that height, its foot towards -z.</summary>
public sealed class Bank(Soil soil) : Piece
{
    const float Reach = 0.5f;

    public float length, height = Measures.Step;

    public override void Build(Bench bench)
    {
        Color Earth(Vector3 at) => soil.At(bench.Noise(at, 0.9f) * 0.8f + 0.1f).Toned(0.92f);
        // The foot is longer than the edge, so that banks meet round a corner.
        Vector3 Point(float u, float v) => new(u * length + (2 * u - 1) * Reach * (1 - v), -(height + 0.06f) * (1 - v) - 0.05f,
            0.06f - (Reach + 0.06f) * (1 - v));
        bench.Cover(Math.Max(2, (int)(length * 2)), 2, (u, v) =>
        {
            var at = Point(u, v);
            return at with { Y = at.Y + (v is > 0.3f and < 0.7f ? bench.Noise(at, 2.1f) * 0.12f : 0) };
        }, Earth, Finish.Plaster);
        foreach (int end in new[] { 0, 1 })
        {
            Vector3 top = Point(end, 1), foot = Point(end, 0), inside = foot with { Z = 0.06f };
            var (from, to) = end == 0 ? (inside, foot) : (foot, inside);
            bench.Cover(1, 1, (u, v) => top + (from + (to - from) * u - top) * (1 - v), Earth, Finish.Plaster);
        }
        for (int i = (int)(length * soil.Density * 1.6f); i > 0; i--)
        {
            float size = bench.Chance.Range(0.12f, 0.3f);
            bench.Trim(Shape.Box(size * 1.3f, size * 0.8f, size).Worn(bench.Chance, size * 0.16f),
                Matrix4x4.CreateFromYawPitchRoll(i, bench.Chance.Either(0.6f),
                    bench.Chance.Either(0.6f)) * At(Point(bench.Chance.Range(0f, 1f), bench.Chance.Range(0f, 0.9f))),
                Bench.Masonry(Color.Mix(bench.Chance.Happens(0.15f) ? Palette.Brick : bench.Chance.Pick(Palette.Stones), soil.Light,
                    0.35f).Toned(0.9f)));
        }
    }
}
