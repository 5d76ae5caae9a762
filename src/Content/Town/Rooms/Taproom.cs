namespace Korvessa.Content;

public sealed class Mug : Piece
{
    public bool filled = true;

    public override void Build(Bench bench)
    {
        var clay = bench.Chance.Happens(0.5f) ? Palette.Brick : bench.Chance.Pick(Palette.Planks);
        bench.Trim(Shape.Turned(8, new(0, 0.06f), new(0.17f, 0.065f), new(0.17f, 0.05f), new(0.13f, 0.05f)), Vector3.Zero, new(clay, Finish.Varnish, 0.012f));
        bench.Trim(Shape.Box(0.02f, 0.09f, 0.05f), new Vector3(0.085f, 0.09f, 0), new(clay, Finish.Varnish, 0.01f));
        if (filled) bench.Trim(Shape.Turned(7, new(0.15f, 0.055f), new(0.19f, 0.045f)), Vector3.Zero, new(Color.Hex("E6DABC"), Finish.Plaster, 0.01f));
    }
}

/// <summary>A long bar with mugs on it; guests stand at its -z side.</summary>
public sealed class Bar : Piece
{
    public float length = 4;

    public override void Build(Bench bench)
    {
        const float high = 1.12f, deep = 0.7f;
        var (panels, each) = Measures.Divided(length, 0.8f);
        bench.Trim(Shape.Box(length - 0.1f, high, deep - 0.12f), new Vector3(0, high / 2, 0), new(Palette.Timber[1], Finish.WoodAlongX, 0.02f));
        for (int i = 0; i < panels; i++)
        {
            float x = (i + 0.5f) * each - length / 2;
            bench.Trim(Shape.Box(each - 0.16f, high - 0.42f, 0.05f), new Vector3(x, high / 2, -deep / 2 + 0.04f),
                new(bench.Chance.Pick(Palette.Planks).Toned(0.95f), Finish.WoodUp, 0.04f));
            bench.Lath(new(x - each / 2, 0, -deep / 2), new(x - each / 2, high, -deep / 2), 0.12f, 0.1f, Palette.Timber[0]);
        }
        bench.Add(Shape.Box(length + 0.2f, 0.09f, deep + 0.2f), new Vector3(0, high + 0.04f, 0), new(Palette.Planks[2], Finish.WoodAlongX, 0.035f));
        bench.Lath(new(-length / 2, 0.22f, -deep / 2 - 0.16f), new(length / 2, 0.22f, -deep / 2 - 0.16f), 0.06f, 0.06f, Palette.Brass);
        for (float x = -length / 2 + 0.3f; x < length / 2 - 0.2f; x += bench.Chance.Range(0.25f, 0.8f))
            bench.Put(new Mug(), x, bench.Chance.Either(0.22f), bench.Chance.Range(0f, 360f), high + 0.085f);
        bench.Cast(Shape.Box(length, high, deep), new Vector3(0, high / 2, 0));
    }
}

/// <summary>Kegs that lie on a rack, two below and one above, with their taps towards -z.</summary>
public sealed class KegRack : Piece
{
    public int kegs = 3;

    public override void Build(Bench bench)
    {
        const float each = 0.98f;
        float half = kegs * each / 2;
        foreach (float z in new[] { -0.3f, 0.3f })
            foreach (float y in new[] { 0.5f, 1.5f }) bench.Beam(new(-half, y, z), new(half, y, z), 0.1f, 0.14f, Palette.Timber[0]);
        foreach (int side in Sides)
            foreach (float z in new[] { -0.3f, 0.3f }) bench.Beam(new(side * half, 0, z), new(side * half, 2.3f, z), 0.12f, 0.12f, Palette.Timber[1]);
        for (int row = 0; row < 2; row++)
            for (int i = 0; i < kegs; i++)
            {
                float x = (i + 0.5f) * each - half, y = row + 0.58f;
                bench.Put(new Barrel { fallen = true, size = 1.15f }, new Place(x, 0, 90, y));
                bench.Trim(Shape.Turned(6, new(0, 0.035f), new(0.17f, 0.03f)), TurnX(-90) * At(x, y + 0.24f, -0.5f), new(Palette.Brass, Finish.Steel, 0.01f));
                bench.Trim(Shape.Box(0.12f, 0.03f, 0.03f), new Vector3(x, y + 0.31f, -0.63f), new(Palette.Brass, Finish.Steel, 0.01f));
            }
    }
}

/// <summary>Boards on a wall with jugs, plates and bottles; it hangs at its place and looks towards -z.</summary>
public sealed class Dresser : Piece
{
    static readonly Color[] glazes = [Color.Hex("7E3B2C"), Color.Hex("4D6158"), Color.Hex("A98B4C"), Color.Hex("51566E"), Color.Hex("C8BA9A")];

    public float width = 2.4f;

    public override void Build(Bench bench)
    {
        foreach (float height in new[] { 1.5f, 2.05f, 2.6f })
        {
            bench.Add(Shape.Box(width, 0.05f, 0.3f), new Vector3(0, height, -0.15f), new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX));
            for (float x = -width / 2 + 0.14f; x < width / 2 - 0.1f; x += bench.Chance.Range(0.2f, 0.34f)) Ware(bench, new(x, height + 0.025f, -0.15f));
        }
        foreach (int side in Sides) bench.Lath(new(side * width / 2, 1.4f, -0.15f), new(side * width / 2, 2.95f, -0.15f), 0.06f, 0.3f, Palette.Timber[1]);
    }

    static void Ware(Bench bench, Vector3 at)
    {
        var glaze = new Paint(bench.Chance.Pick(glazes), Finish.Varnish, 0.012f, 0.1f);
        switch (bench.Chance.Range(0, 3))
        {
            case 0: // a plate on its edge
                bench.Trim(Shape.Turned(10, new(0, 0.14f), new(0.03f, 0.15f), new(0.03f, 0.09f)), TurnX(-78) * At(at + new Vector3(0, 0.15f, 0.08f)), glaze);
                break;
            case 1:
                bench.Trim(Shape.Turned(7, new(0, 0.07f), new(0.1f, 0.09f), new(0.2f, 0.05f), new(0.26f, 0.065f)), at, glaze);
                break;
            default:
                bench.Trim(Shape.Turned(6, new(0, 0.055f), new(0.2f, 0.055f), new(0.26f, 0.02f), new(0.36f, 0.022f)), at,
                    glaze with { Color = glaze.Color.Toned(0.7f) });
                break;
        }
    }
}

/// <summary>A bench without a back, along x.</summary>
public sealed class Settle : Piece
{
    public float length = 1.6f;

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Box(length, 0.07f, 0.34f), new Vector3(0, 0.46f, 0), new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.03f));
        foreach (int side in Sides) bench.Trim(Shape.Box(0.09f, 0.43f, 0.3f), new Vector3(side * (length / 2 - 0.16f), 0.215f, 0),
            new(Palette.Timber[0], Finish.WoodUp, 0.02f));
    }
}

/// <summary>Whose owners sleep upstairs: a row along x, toes towards -z.</summary>
public sealed class RowOfBoots : Piece
{
    public int pairs = 5;

    public override void Build(Bench bench)
    {
        for (int i = 0; i < pairs; i++)
        {
            var leather = new Paint(Color.Mix(Color.Hex("4A3226"), Color.Hex("7A5636"), bench.Chance.Range(0f, 1f)), Finish.Varnish, 0.015f);
            float high = bench.Chance.Range(0.28f, 0.5f);
            foreach (int side in Sides)
            {
                var at = TurnY(bench.Chance.Either(9)) * At((i - (pairs - 1) / 2f) * 0.52f + side * 0.1f, 0, 0);
                bench.Add(Shape.Turned(7, new(0, 0.075f), new(high * 0.6f, 0.07f), new(high, 0.085f), new(high, 0.06f)), at, leather);
                bench.Trim(Shape.Box(new Vector3(0.13f, 0.11f, 0.26f), 0.85f, 0.8f), At(0, 0.055f, -0.11f) * at, leather);
            }
        }
    }
}
