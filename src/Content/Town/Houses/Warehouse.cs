namespace Korvessa.Content;

/// <summary>Brick below, tarred boards above, and a hoist over each gable's loading door.</summary>
public sealed class Warehouse : Dwelling
{
    public Warehouse() => lit = 0.2f;

    protected override Piece Wall(float length, Opening[] openings) => new BrickWall { length = length, height = Eaves, openings = openings };

    protected override void Roof(Bench bench)
    {
        GableRoof(bench, Roofing.Shingles, () => new BoardGable { width = GableWidth, height = GableHeight });
        bench.Put(new Hoist(), new Place(-Overhang, depth / 2, 90, Eaves + Rise - 0.22f));
        bench.Put(new Hoist(), new Place(width + Overhang, depth / 2, -90, Eaves + Rise - 0.22f));
    }
}

/// <summary>Bricks in long courses with strong timbers at its ends; nobody sees its +z side.</summary>
public sealed class BrickWall : Piece
{
    const float Thickness = 0.26f;

    public float length, height = Measures.Storey;
    public Opening[] openings = [];

    public override void Build(Bench bench)
    {
        var crest = new Crest(length, height, null, bench.Chance, 0);
        foreach (var panel in WallPanel.Around(openings, crest))
        {
            int rows = Measures.Parts(panel.Head - panel.Foot, 0.21f);
            float high = (panel.Head - panel.Foot) / rows;
            for (int row = 0; row < rows; row++) LayRow(bench, panel, panel.Foot + (row + 0.5f) * high, high, row % 2 == 1);
        }
        foreach (float end in new[] { 0.02f, length - 0.02f })
            bench.Lath(new(end, 0, 0), new(end, height, 0), 0.22f, Thickness + 0.1f, bench.Chance.Pick(Palette.Timber));
        bench.Lath(new(0, height - 0.08f, 0), new(length, height - 0.08f, 0), Thickness + 0.08f, 0.16f, bench.Chance.Pick(Palette.Timber));
        WallBody.Build(bench, crest, Thickness, openings);
        foreach (var opening in openings) OpeningFrame.Build(bench, opening, Thickness, ofStone: true);
    }

    static void LayRow(Bench bench, WallPanel panel, float middle, float high, bool isShifted)
    {
        const float brick = 0.62f; // two of them side by side, for from afar one sees no more
        for (float from = panel.From; from < panel.To - 0.02f;)
        {
            float to = Math.Min(panel.To, from + (isShifted && from == panel.From ? brick / 2 : brick));
            if (panel.To - to < 0.15f) to = panel.To;
            var color = Color.Mix(bench.Chance.Pick(Palette.Bricks), Palette.Mud, Math.Clamp(0.5f - middle * 0.5f, 0, 0.5f));
            bench.Trim(Shape.Box(new Vector3(to - from - 0.015f, high - 0.015f, Thickness),
                BoxSides.Back | BoxSides.Below | BoxSides.Above | BoxSides.Left | BoxSides.Right),
                new Vector3((from + to) / 2, middle, bench.Chance.Either(0.008f)), new(color, Finish.Stone, 0.025f, 0.08f));
            from = to;
        }
    }
}

/// <summary>A triangle of upright boards above a wall along x, with a door through which bales come and go.</summary>
public sealed class BoardGable : Piece
{
    public float width, height;

    public override void Build(Bench bench)
    {
        var (boards, each) = Measures.Divided(width, 0.3f);
        for (int i = 0; i < boards; i++)
        {
            float x = (i + 0.5f) * each, share = 1 - Math.Abs(2 * x / width - 1), high = height * share;
            if (high < 0.06f) continue;
            bench.Trim(Shape.Box(new(each - 0.02f, high, 0.07f), BoxSides.Back | BoxSides.Below), new Vector3(x, high / 2, -0.02f),
                new(bench.Chance.Pick(Palette.Shingles).Toned(0.8f), Finish.WoodUp, 0.02f, 0.1f));
        }
        bench.Trim(Shape.Box(width * 0.26f, height * 0.56f, 0.08f), new Vector3(width / 2, height * 0.3f, -0.05f), new(Palette.Door, Finish.WoodUp, 0.03f));
        bench.Lath(new(0, -0.02f, -0.06f), new(width, -0.02f, -0.06f), 0.14f, 0.16f, Palette.Timber[1]);
    }
}

/// <summary>A beam with a wheel, a rope and a bale that somebody left hanging. It reaches out towards -z.</summary>
public sealed class Hoist : Piece
{
    public override void Build(Bench bench)
    {
        bench.Beam(new(0, 0, 0.5f), new(0, 0, -0.5f), 0.14f, 0.16f, Palette.Timber[0]);
        bench.Trim(Shape.Turned(8, new(-0.04f, 0.13f), new(0.04f, 0.13f)), TurnZ(90) * At(0, -0.18f, -0.38f), Bench.Iron());
        float drop = bench.Chance.Range(0.5f, 1.1f);
        bench.Trim(Shape.Box(0.03f, drop, 0.03f), new Vector3(0, -0.2f - drop / 2, -0.5f), new(Palette.Rope, Finish.WoodUp));
        if (bench.Chance.Happens(0.6f)) bench.Put(new Bale { width = 0.34f, depth = 0.3f, height = 0.3f }, 0, -0.5f, y: -0.5f - drop);
        else bench.Trim(Shape.Box(0.1f, 0.14f, 0.04f), new Vector3(0, -0.24f - drop, -0.5f), Bench.Iron());
    }
}
