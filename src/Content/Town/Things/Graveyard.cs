/*
 * Builds what stands in a burial ground: leaning stones, a dead tree, grass and tombs. Shapes vary
 * through bench.Chance, so the order of draws decides how a piece looks. The tree grows by
 * recursion, while Tomb picks one of two forms and gives both the same stopping box. Grass is the
 * one piece here that stops nobody.
 */
namespace Korvessa.Content;

/// <summary>A sunken, leaning stone; its face looks towards -z.</summary>
public sealed class Gravestone : Piece
{
    public override void Build(Bench bench)
    {
        var lean = Matrix4x4.CreateFromYawPitchRoll(bench.Chance.Either(0.2f), bench.Chance.Either(0.15f), bench.Chance.Either(0.12f));
        // The stone leans about its foot first and is then sunk by 0.06, so the edge that the lean
        // raises stays in the ground.
        bench.Add(Shape.Prism(0.13f, new(-0.27f, 0), new(0.27f, 0), new(0.27f, 0.66f), new(0.14f, 0.86f), new(-0.14f, 0.86f), new(-0.27f, 0.66f)),
            lean * At(0, -0.06f, 0), Bench.Masonry(bench.Chance.Pick(Palette.Stones)));
        bench.Stop(new(0, 0.4f, 0), new(0.54f, 0.8f, 0.2f));
    }
}

/// <summary>A dead tree without a leaf.</summary>
public sealed class BareTree : Piece
{
    public float size = 1;

    public override void Build(Bench bench)
    {
        Branch(bench, Vector3.Zero, Vector3.Normalize(new(0.1f, 1, 0.05f)), 0.2f * size, 1.7f * size, forks: 3);
        // The box covers only the trunk's surroundings; branches spread beyond it.
        bench.Stop(new(0, size, 0), new(0.5f * size, 2 * size, 0.5f * size));
    }

    /// <summary>
    /// Draws a limb of three bent segments, then calls itself with thinner, shorter limbs until
    /// forks is 0. Starting at 3 this makes 1 + 4 + 12 + 36 = 53 limbs. Forks must not be negative,
    /// or the recursion would miss its end.
    /// </summary>
    static void Branch(Bench bench, Vector3 from, Vector3 way, float radius, float length, int forks)
    {
        var knees = new Vector3[4];
        knees[0] = from;
        for (int i = 0; i < 3; i++)
        {
            // Way is kept at length 1, so that knees lie a third of the length apart, and it
            // carries over: the limb's branches follow its last bend.
            way = Vector3.Normalize(way + new Vector3(bench.Chance.Either(0.3f), bench.Chance.Range(-0.05f, 0.13f), bench.Chance.Either(0.3f)));
            knees[i + 1] = knees[i] + way * length / 3;
            float thick = radius * (1 - i * 0.22f), half = length / 6;
            // A segment ends as thick as the next begins: 0.2, 0.156, 0.112, 0.068 for the trunk.
            // It starts a little early to close the gap at the bend.
            bench.Add(Shape.Turned(3 + forks, new(-half - thick * 0.2f, thick), new(half, radius * (0.78f - i * 0.22f))),
                Between(knees[i], knees[i + 1]), new(Color.Hex("584B40"), Finish.WoodUp));
        }
        if (forks == 0) return;
        int branches = forks == 3 ? 4 : 3;
        for (int i = 0; i < branches; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / branches + bench.Chance.Range(0f, 1f));
            // Even branches leave from the tip, odd ones from the knee before it.
            Branch(bench, knees[i % 2 == 0 ? 3 : 2], Vector3.Normalize(way * 0.8f + new Vector3(cos, 0.35f, sin)), radius * 0.42f, length * 0.66f,
                forks - 1);
        }
    }
}

/// <summary>Tufts scattered over bare earth, from its place towards +x and +z.</summary>
public sealed class Grass : Piece
{
    static readonly Topology bladeFaces = new(4, [[0, 1, 2], [0, 3, 1], [1, 3, 2], [2, 3, 0]]);

    /// <summary>
    /// Both must exceed 0.2, because tufts keep 0.1 away from the edges on either side.
    /// </summary>
    public float width, depth;

    public override void Build(Bench bench)
    {
        for (int i = (int)(width * depth * 4); i > 0; i--)
        {
            var at = new Vector3(bench.Chance.Range(0.1f, width - 0.1f), -0.07f, bench.Chance.Range(0.1f, depth - 0.1f));
            // Skips places where the noise is low, so that grass grows in patches with bare earth
            // between; the count above is therefore an upper limit.
            if (bench.Noise(at, 0.8f, shift: 3) < 0.42f) continue;
            for (int blade = 0; blade < 4; blade++) Blade(bench, at + new Vector3(bench.Chance.Either(0.1f), 0, bench.Chance.Either(0.1f)));
        }
    }

    /// <summary>
    /// A blade is a thin pyramid: three points at the foot and a random tip. The points must keep
    /// this order, since bladeFaces refers to them by index.
    /// </summary>
    static void Blade(Bench bench, Vector3 at)
    {
        const float half = 0.03f;
        var tip = new Vector3(bench.Chance.Either(0.09f), bench.Chance.Range(0.12f, 0.3f), bench.Chance.Either(0.09f));
        bench.Trim(new([new(-half, 0, -half), new(half, 0, -half), new(0, 0, half), tip], bladeFaces), at,
            new(Color.Mix(Color.Hex("5E6240"), Color.Hex("8A8152"), bench.Chance.Range(0f, 1f)), Variation: 0.1f));
    }
}

/// <summary>A stone chest with a heavy lid, or two old headstones, breast-high.</summary>
public sealed class Tomb : Piece
{
    public float width = 0.86f, depth = 0.86f;

    public override void Build(Bench bench)
    {
        if (bench.Chance.Happens(0.45f)) Headstones(bench);
        else Chest(bench);
        bench.Stop(new(0, 0.57f, 0), new(width, 1.14f, depth));
    }

    void Chest(Bench bench)
    {
        var stone = bench.Chance.Pick(Palette.Stones);
        bench.Stone(new(0, 0.08f, 0), new(width, 0.16f, depth), stone.Toned(0.85f));
        bench.Stone(new(0, 0.48f, 0), new(width * 0.8f, 0.66f, depth * 0.72f), stone);
        // The layers overlap slightly: the body ends at 0.81 and the lid begins at 0.805, so no
        // slit shows even though the lid lies askew.
        bench.Stone(new(bench.Chance.Either(0.05f), 0.88f, 0), new(width, 0.15f, depth * 0.9f), stone.Toned(1.08f), bench.Chance.Either(5));
        bench.Add(Shape.Loft(4, 1, [new(0, width * 0.3f, depth * 0.3f), new(0.14f, width * 0.16f, depth * 0.1f)]), new Vector3(0, 0.95f, 0),
            Bench.Masonry(stone));
    }

    void Headstones(Bench bench)
    {
        foreach (int side in Sides)
        {
            float high = bench.Chance.Range(0.95f, 1.2f), wide = width * 0.23f;
            var lean = Matrix4x4.CreateFromYawPitchRoll(bench.Chance.Either(0.12f), bench.Chance.Either(0.1f), bench.Chance.Either(0.07f));
            // Half a stone is 0.23 of the width and its centre 0.25 out, which leaves a narrow gap
            // between the two. The slab below hides their sunken feet.
            bench.Add(Shape.Prism(0.2f, new(-wide, 0), new(wide, 0), new(wide, high * 0.78f), new(wide * 0.5f, high), new(-wide * 0.5f, high),
                new(-wide, high * 0.78f)),
                lean * At(side * width * 0.25f, -0.05f, bench.Chance.Either(0.12f)),
                    Bench.Masonry(bench.Chance.Pick(Palette.Stones)));
        }
        bench.Stone(new(0, 0.09f, 0), new(width, 0.18f, depth * 0.85f), Palette.Stones[3].Toned(0.8f));
    }
}
