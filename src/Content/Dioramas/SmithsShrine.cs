namespace Korvessa.Content;

/// <summary>The Office of Questions sits in a shrine of Tovrin: his hammer on its anvil, three high chairs, one low stool, and every answer on file.</summary>
public sealed class SmithsShrine : Hall
{
    static readonly Color ink = Color.Hex("3A4A52");

    protected override void Floor(Bench bench)
    {
        bench.Put(new Earth { width = Width, depth = Depth }, 0, 0);
        bench.Put(new Slabs { width = Width, depth = Depth, slab = 0.86f, worn = 0.5f }, 0, 0);
    }

    protected override Piece Wall(float length, bool isBack) => new StoneWall
    {
        length = length, height = Height, thickness = 0.34f, blind = true, wash = Color.Hex("7C7364"),
        openings = isBack ? [.. new[] { 4.4f, 12.6f }.Select(x => new Opening(x, 0.9f, 1.5f, 3.8f, Filling.LitGlass))]
            : [new(length * 0.36f, 0.9f, 1.5f, 3.6f, Filling.LitGlass), new(length * 0.74f, 0.9f, 1.5f, 3.6f, Filling.LitGlass)],
    };

    protected override void Furnish(Bench bench)
    {
        bench.Put(new Steps { width = 5, height = 0.28f }, Middle, Depth - 3.1f);
        bench.Stone(new(Middle, 0.14f, Depth - 1.4f), new(5, 0.28f, 2.3f), Palette.Stones[0]);
        bench.Put(new GreatHammer(), new Place(Middle, Depth - 1.35f, 0, 0.28f));
        foreach (int side in Sides)
        {
            bench.Put(new Brazier(), new Place(Middle + side * 2, Depth - 1.5f, 0, 0.28f));
            bench.Put(new Pillar { height = Height }, Middle + side * 3, Depth - 0.9f);
            bench.Put(new Banner { cloth = ink, height = 2.6f }, Middle + side * 5.6f, Depth - 0.34f, y: 4.1f);
            bench.Put(new Candelabrum(), Middle + side * 3.2f, 6.9f);
        }
        bench.Put(new FileShelves { width = 2.7f }, 1.9f, Depth - 0.55f);
        bench.Put(new FileShelves { width = 2.7f }, 15.1f, Depth - 0.55f);
        bench.Put(new FileShelves { width = 3.2f }, new Place(0.6f, 5.4f, -90));
        Court(bench, new(13.7f, 7.4f, -14));
        bench.Put(new Settle { length = 2.2f }, 3.3f, 6.8f, 12);
        bench.Put(new Settle { length = 2.2f }, 3.1f, 5.6f, 12);
        Hang(bench, new Lantern(), 12.4f, 5.9f, 2.9f);
        Beams(bench, 6);
    }

    /// <summary>Whoever sits on the stool has the lamp in his eyes.</summary>
    static void Court(Bench bench, Place place)
    {
        bench.Put(new Bench3(), place);
        var stool = place.ToSite(new Vector3(-0.2f, 0, -1.9f));
        bench.Add(Shape.Turned(9, new(0.34f, 0.19f), new(0.4f, 0.2f)), stool, new(Palette.Planks[0], Finish.WoodAlongX));
        foreach (var (x, z) in new[] { (0.12f, 0.1f), (-0.12f, 0.1f), (0, -0.14f) }) bench.Lath(stool + new Vector3(x * 1.3f, 0, z * 1.3f),
            stool + new Vector3(x, 0.35f, z), 0.05f, 0.05f, Palette.Timber[0]);
    }

    /// <summary>A high desk with three backs behind it, open files and a seal.</summary>
    sealed class Bench3 : Piece
    {
        public override void Build(Bench bench)
        {
            var oak = Palette.Timber[1].Toned(1.15f);
            bench.Add(Shape.Box(3.1f, 1.05f, 0.6f), new Vector3(0, 0.53f, 0), new(oak, Finish.WoodAlongX, 0.03f));
            for (int i = -1; i <= 1; i++)
            {
                bench.Trim(Shape.Box(0.84f, 0.72f, 0.05f), new Vector3(i * 1, 0.52f, -0.31f), new(Palette.Planks[3], Finish.WoodUp, 0.05f));
                bench.Add(Shape.Prism(0.08f, new(-0.34f, 0), new(0.34f, 0), new(0.34f, 1.75f), new(0, 2.2f + (i == 0 ? 0.3f : 0)),
                    new(-0.34f, 1.75f)), new Vector3(i, 0, 0.85f), new(oak, Finish.WoodUp, 0.04f));
                bench.Trim(Shape.Box(0.42f, 0.03f, 0.32f), TurnY(bench.Chance.Either(12)) * At(i, 1.1f, -0.04f), new(Palette.Plaster, Finish.Plaster, 0.01f));
                bench.Put(new Candle(), i + 0.42f, 0.1f, y: 1.1f);
            }
            bench.Trim(Shape.Box(3.3f, 0.06f, 0.76f), new Vector3(0, 1.07f, 0), new(oak.Toned(1.15f), Finish.WoodAlongX, 0.03f));
            bench.Light(new(0, 1.7f, -0.5f), 5, 1.8f);
        }
    }
}

/// <summary>The smith who mended the sky left it here: a hammer as high as a man, upright on a split anvil.</summary>
public sealed class GreatHammer : Piece
{
    public override void Build(Bench bench)
    {
        var iron = new Paint(Color.Hex("6A6F74"), Finish.Steel, 0.035f);
        bench.Stone(new(0, 0.2f, 0), new(1.5f, 0.4f, 1), Palette.Stones[3]);
        bench.Add(Shape.Loft(4, 1, [new(0.4f, 0.42f, 0.3f), new(0.62f, 0.26f, 0.2f), new(0.85f, 0.3f, 0.22f), new(1, 0.62f, 0.32f),
            new(1.25f, 0.62f, 0.32f)]), Vector3.Zero, iron);
        bench.Add(Shape.Turned(7, new(0, 0.28f), new(0.62f, 0.03f)), TurnZ(90) * At(-0.58f, 1.12f, 0), iron);
        var at = TurnZ(-4) * At(0, 1.25f, 0);
        bench.Add(Shape.Box(1.25f, 0.62f, 0.58f), At(0, 0.31f, 0) * at, new(Palette.Brass, Finish.Steel, 0.05f));
        foreach (int side in Sides) bench.Add(Shape.Box(0.14f, 0.74f, 0.7f), At(side * 0.6f, 0.31f, 0) * at, iron);
        bench.Add(Shape.Turned(8, new(0.6f, 0.1f), new(2.25f, 0.085f), new(2.3f, 0.13f), new(2.42f, 0.1f)), at, new(Palette.Planks[0], Finish.WoodUp, 0.02f));
        for (int i = 0; i < 4; i++) bench.Trim(Shape.Turned(8, new(1.3f + i * 0.2f, 0.105f), new(1.4f + i * 0.2f, 0.105f)), at,
            new(Color.Hex("6E2A26"), Finish.Plaster, 0.015f));
        bench.Trim(Shape.Turned(10, new(0, 0.2f), new(0.03f, 0.2f)), TurnX(-90) * At(0, 0.31f, -0.29f) * at, new(Color.Hex("F0D48A"), Finish.Steel, 0.02f));
    }
}

/// <summary>Rows of bound and sealed papers, from the floor to higher than anybody reaches; they look towards -z.</summary>
public sealed class FileShelves : Piece
{
    static readonly Color[] covers = [Color.Hex("8C7A58"), Color.Hex("6B5B42"), Color.Hex("B3A27C"), Color.Hex("5A3B2E"), Color.Hex("44565A")];

    public float width = 2.5f;

    public override void Build(Bench bench)
    {
        const float shelf = 0.52f, deep = 0.42f;
        const int rows = 6;
        bench.Trim(Shape.Box(width, rows * shelf, 0.04f), new Vector3(0, rows * shelf / 2, deep / 2), new(Palette.Timber[0].Toned(0.7f), Finish.WoodUp, 0.02f));
        foreach (int side in Sides) bench.Beam(new(side * width / 2, 0, 0), new(side * width / 2, rows * shelf + 0.1f, 0), 0.08f, deep, Palette.Timber[1]);
        for (int row = 0; row <= rows; row++)
        {
            bench.Trim(Shape.Box(width, 0.05f, deep), new Vector3(0, row * shelf + 0.03f, 0), new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.02f));
            if (row == rows) break;
            for (float x = -width / 2 + 0.1f; x < width / 2 - 0.14f;)
            {
                float thick = bench.Chance.Range(0.06f, 0.15f), high = bench.Chance.Range(0.28f, 0.42f);
                if (bench.Chance.Happens(0.88f))
                    bench.Trim(Shape.Box(thick, high, 0.3f), TurnZ(bench.Chance.Either(4)) * At(x + thick / 2, row * shelf + 0.06f + high / 2,
                        -0.02f), new(bench.Chance.Pick(covers), Finish.Varnish, 0.012f, 0.12f));
                x += thick + 0.012f;
            }
        }
        bench.Cast(Shape.Box(width, rows * shelf, deep), new Vector3(0, rows * shelf / 2, 0));
    }
}
