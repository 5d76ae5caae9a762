namespace Korvessa.Content;

/// <summary>Frame and washed plaster under red tiles, with the sign of a trade above the street.</summary>
public sealed class Townhouse : Dwelling
{
    static readonly Color[] washes = [Color.Hex("C79A5A"), Color.Hex("B97F66"), Color.Hex("8FA08C"), Palette.Plaster, Color.Hex("9FA6AC")];

    Color wash;

    public override void Build(Bench bench)
    {
        wash = bench.Chance.Pick(washes);
        base.Build(bench);
        bench.Put(new TradeSign(), new Place(width * 0.5f, Inset, 0, 1.95f));
        bench.Put(new TradeSign(), new Place(width * 0.5f, depth - Inset, 180, 1.95f));
    }

    protected override Piece Wall(float length, Opening[] openings) =>
        new FrameWall { length = length, height = Eaves, blind = true, openings = openings, wash = wash };

    protected override void Roof(Bench bench)
    {
        GableRoof(bench, Roofing.Tiles, () => new GableWall { width = GableWidth, height = GableHeight, wash = wash });
        bench.Put(new Chimney { height = 2.1f }, new Place(width * bench.Chance.Range(0.2f, 0.8f), depth * 0.5f + 0.35f, 0, Eaves + Rise * 0.55f, 0.8f));
        if (width > 3) bench.Put(new Dormer { roofing = Roofing.Tiles },
            new Place(width * bench.Chance.Range(0.35f, 0.65f), depth * 0.16f, 0, Eaves + Rise * 0.3f));
    }
}

/// <summary>A painted board on an iron arm, high above all hats. It hangs from a wall whose outside is towards -z.</summary>
public sealed class TradeSign : Piece
{
    static readonly Color[] paints = [Color.Hex("7E3B2C"), Color.Hex("4D6158"), Color.Hex("8A7340"), Color.Hex("51566E")];

    public override void Build(Bench bench)
    {
        bench.Trim(Shape.Box(0.04f, 0.04f, 0.62f), new Vector3(0, 0.5f, -0.36f), Bench.Iron());
        var paint = bench.Chance.Pick(paints);
        if (bench.Chance.Happens(0.5f)) bench.Trim(Shape.Box(0.05f, 0.4f, 0.42f), new Vector3(0, 0.25f, -0.4f), new(paint, Finish.WoodUp, 0.03f));
        else bench.Trim(Shape.Turned(9, new(-0.03f, 0.22f), new(0.03f, 0.22f)), TurnZ(90) * At(0, 0.24f, -0.4f), new(paint, Finish.WoodUp, 0.03f));
        bench.Trim(Shape.Box(0.07f, 0.12f, 0.12f), TurnX(45) * At(0, 0.24f, -0.4f), new(Palette.Brass, Finish.Steel));
    }
}

/// <summary>A window with a small roof of its own, in a slope that rises towards +z.</summary>
public sealed class Dormer : Piece
{
    public Roofing roofing = Roofing.Slates;

    public override void Build(Bench bench)
    {
        const float wide = 0.62f, high = 0.6f, deep = 0.9f;
        bool isLit = bench.Chance.Happens(0.5f);
        bench.Add(Shape.Box(wide, high, deep), new Vector3(0, high / 2, deep / 2), new(Palette.Plaster.Toned(0.85f), Finish.Plaster, 0.03f));
        bench.Trim(Shape.Box(0.36f, 0.38f, 0.06f), new Vector3(0, high * 0.52f, -0.01f),
            new(isLit ? Palette.LitGlass : Palette.Glass, isLit ? Finish.Fire : Finish.Varnish, 0.01f));
        bench.Trim(Shape.Box(0.04f, 0.42f, 0.09f), new Vector3(0, high * 0.52f, -0.01f), new(Palette.Timber[0], Finish.WoodUp, 0.01f));
        foreach (int side in Sides)
        {
            bench.Lath(new(side * wide / 2, 0, 0), new(side * wide / 2, high, 0), 0.08f, 0.08f, Palette.Timber[0]);
            bench.Trim(Shape.Box(0.52f, 0.05f, deep + 0.2f), TurnZ(side * -38) * At(side * 0.2f, high + 0.14f, deep / 2 - 0.06f),
                new(bench.Chance.Pick(roofing.Colors), roofing.Finish, 0.03f));
        }
        bench.Trim(Shape.Prism(0.08f, new(-wide / 2, high - 0.02f), new(wide / 2, high - 0.02f), new(0, high + 0.28f)), new Vector3(0, 0, 0.03f),
            new(Palette.StainedPlaster, Finish.Plaster, 0.02f));
    }
}
