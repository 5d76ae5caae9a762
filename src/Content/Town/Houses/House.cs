namespace Korvessa.Content;

/// <summary>
/// A whole house that nobody enters, from its place towards +x and +z: stone below, a jutting frame floor above, a
/// slate roof with its ridge along x. Its front looks towards -z.
/// </summary>
public sealed class House : Piece
{
    const float Upper = 2.06f, Stone = 0.32f;

    public float width, depth;
    public float jetty = 0.35f;
    /// <summary>Where the door is, along the front.</summary>
    public float? door;
    /// <summary>The share of windows behind which somebody has a light.</summary>
    public float lit = 0.3f;
    /// <summary>Where the front slope of the roof has fallen in, by shares of its length and height.</summary>
    public Vector2? hole;

    float Eaves => Measures.Storey + 0.1f + Upper;
    /// <summary>The roof lies on the plates of the walls, not in them.</summary>
    float RoofFoot => Eaves + 0.2f;
    float RunOfRoof => depth / 2 + jetty;
    float Rise => RunOfRoof * 1.05f;

    public override void Build(Bench bench)
    {
        foreach (var (wall, length, isFront) in Sides(0))
        {
            Opening[] openings = isFront && door is float at ? [Opening.Doorway(at, Filling.Door)] : [];
            bench.Put(new StoneWall
            {
                length = length, thickness = Stone, blind = true,
                openings = [.. openings, .. Windows(bench, length, at => Opening.Window(at, Filling.Bars, 0.62f, 1.05f, 1.75f))
                    .Where(window => Clear(window, openings))],
            }, wall);
            bench.Put(new Quoin { thickness = Stone }, wall with { Yaw = 0 });
        }
        int window = 0;
        foreach (var (wall, length, _) in Sides(jetty))
        {
            JoistEnds(bench, wall, length);
            bench.Put(new FrameWall
            {
                length = length, height = Upper, blind = true,
                openings = Windows(bench, length, at => Opening.Window(at, IsLit(window++) ? Filling.LitGlass : Filling.DarkGlass, sill: 0.72f, head: 1.52f)),
            }, wall with { Y = Measures.Storey + 0.1f });
        }
        if (door is float step) bench.Put(new Steps { width = 1.7f, height = 0.14f }, step, -0.45f);
        Roof(bench);
        bench.Stop(new(width / 2, Eaves / 2, depth / 2), new(width, Eaves, depth));
    }

    /// <summary>Spread evenly, so that every house shows some light.</summary>
    bool IsLit(int window) => (int)((window + 1.4f) * lit) > (int)((window + 0.4f) * lit);

    static bool Clear(Opening window, Opening[] others) => others.All(other => window.Left > other.Right + 0.3f || window.Right < other.Left - 0.3f);

    /// <summary>The walls in their order round the house, each standing out by this much.</summary>
    IEnumerable<(Place wall, float length, bool isFront)> Sides(float outwards)
    {
        float low = -outwards, right = width + outwards, far = depth + outwards;
        yield return (new(low, low, 0), right - low, true);
        yield return (new(right, low, -90), far - low, false);
        yield return (new(right, far, 180), right - low, false);
        yield return (new(low, far, 90), far - low, false);
    }

    static Opening[] Windows(Bench bench, float length, Func<float, Opening> window)
    {
        int count = (int)(length / 2.1f);
        return [.. Enumerable.Range(0, count).Select(i => window((i + 0.5f) * length / count + bench.Chance.Either(0.12f)))];
    }

    /// <summary>The beams on which the upper floor juts out.</summary>
    void JoistEnds(Bench bench, Place wall, float length)
    {
        for (float along = 0.3f; along < length; along += 0.62f)
        {
            Vector3 end = wall.ToSite(new Vector3(along, Measures.Storey, -0.1f)), inside = wall.ToSite(new Vector3(along, Measures.Storey, jetty + 0.3f));
            bench.Lath(end, inside, 0.14f, 0.16f, bench.Chance.Pick(Palette.Timber));
        }
    }

    void Roof(Bench bench)
    {
        const float overhang = 0.35f;
        float pitch = Rise / RunOfRoof, length = width + 2 * jetty + 2 * overhang, lower = overhang * pitch;
        var front = new Place(-jetty - overhang, -jetty - overhang, 0, RoofFoot - lower);
        var back = new Place(width + jetty + overhang, depth + jetty + overhang, 180, RoofFoot - lower);
        bench.Put(new RoofSlope { length = length, run = RunOfRoof + overhang, rise = Rise + lower, hole = hole == null ? null : HasFallenIn }, front);
        bench.Put(new RoofSlope { length = length, run = RunOfRoof + overhang, rise = Rise + lower }, back);
        // The attic's floor, or one would see the street through the hole.
        bench.Cover(2, 2, (u, v) => new(u * width, Eaves, v * depth), _ => Palette.Timber[2].Toned(0.5f), Finish.WoodAlongX);
        Ridge(bench, front.X, length);
        Gable(bench, new Place(-jetty, depth + jetty, 90, Eaves + 0.12f));
        Gable(bench, new Place(width + jetty, -jetty, -90, Eaves + 0.12f));
        bench.Put(new Chimney { height = 2.3f }, width * 0.22f, depth * 0.62f, y: RoofFoot + Rise * 0.5f);
    }

    bool HasFallenIn(float along, float up)
    {
        if (hole is not { } middle) return false;
        float x = (along - middle.X) * 2.6f, y = (up - middle.Y) * 2.4f;
        return x * x + y * y < 0.12f + 0.1f * Noise.At(along * 14, up * 11);
    }

    void Ridge(Bench bench, float from, float length)
    {
        int tiles = (int)(length / 0.34f);
        for (int i = 0; i < tiles; i++)
            bench.Trim(Shape.Turned(6, new(-0.17f, 0.1f), new(0.19f, 0.115f)),
                TurnZ(90) * At(from + (i + 0.5f) * length / tiles, RoofFoot + Rise + 0.06f, depth / 2),
                new(bench.Chance.Pick(Palette.Slates).Toned(1.05f), Finish.Stone));
    }

    /// <summary>The plastered triangle between the slopes, with its timbers and barge boards.</summary>
    void Gable(Bench bench, Place place) => bench.Put(new GableWall { width = 2 * RunOfRoof, height = Rise }, place);
}

/// <summary>A triangle of frame and plaster above a wall along x; its outside towards -z.</summary>
public sealed class GableWall : Piece
{
    public float width, height;
    public Color wash = Palette.Plaster;

    public override void Build(Bench bench)
    {
        bench.Cover(8, 6, (u, v) => new(width / 2 + (u - 0.5f) * width * (1 - 0.98f * v), v * height, -0.03f),
            at => FrameWall.PlasterAt(bench, at with { Y = at.Y + 1 }, inside: false, wash), Finish.Plaster);
        Color Wood() => bench.Chance.Pick(Palette.Timber);
        foreach (float share in new[] { -0.5f, 0, 0.5f })
        {
            float x = width / 2 * (1 + share), top = height * (1 - Math.Abs(share)) - 0.1f;
            bench.Lath(new(x, 0, -0.06f), new(x, top, -0.06f), 0.13f, 0.13f, Wood());
        }
        bench.Lath(new(width * 0.225f, height * 0.45f, -0.06f), new(width * 0.775f, height * 0.45f, -0.06f), 0.12f, 0.13f, Wood());
        bench.Lath(new(0.1f, -0.04f, -0.06f), new(width - 0.1f, -0.04f, -0.06f), 0.16f, 0.28f, Wood());
        foreach (int side in Sides)
            bench.Beam(new(width / 2 + side * (width / 2 + 0.3f), -0.33f, -0.36f), new(width / 2, height + 0.02f, -0.36f), 0.07f, 0.2f, Palette.Planks[3]);
    }
}
