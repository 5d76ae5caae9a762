/*
 * Furnishes a house for eyes that look in from outside. Build lays the floor first, then lets the
 * look choose the things on it; a look it doesn't know gets tables and a bed, as a home would.
 * Everything is measured from the corner of the house, with Wall kept free along the sides where
 * it matters. LaidTable and Bed are built round their own middles at floor height, so Build places
 * them by their centres.
 */
namespace Korvessa.Content;

/// <summary>
/// What one sees of a house whose walls let the eye through, from its place towards +x and +z: a floor, and things as
/// they were left on the night when everybody went. A candle still burns.
/// </summary>
public sealed class Interior(string look) : Piece
{
    const float Wall = 0.3f;

    public float width, depth;

    public override void Build(Bench bench)
    {
        var (wide, deep, middle) = (width - 2 * Wall, depth - 2 * Wall, new Vector3(width / 2, 0, depth / 2));
        Floor(bench);
        switch (look)
        {
            case "warehouse":
                // A house 6 wide gets four pairs, at 0.9, 2.05, 3.2 and 4.35; the next, at 5.5,
                // would be past 5.4.
                for (float x = 0.9f; x < width - 0.6f; x += 1.15f)
                {
                    bench.Put(new Crate { size = 0.72f }, x, depth * 0.3f, bench.Chance.Either(14));
                    bench.Put(new Bale { width = 0.8f, depth = 0.6f, height = 0.5f }, x, depth * 0.7f, bench.Chance.Either(9));
                }
                break;
            case "crypt": bench.Put(new Tomb { width = 0.8f, depth = 1.1f }, middle.X, middle.Z); break;
            case "burnt": bench.Put(new Rubble { radius = Math.Min(wide, deep) * 0.4f, height = 0.3f }, middle.X, middle.Z); break;
            default:
                // One table at 1.7 for a width of 6, a second at 5.1 for a width of 7, and none at
                // 2 or less.
                for (float x = Math.Min(width / 2, 1.7f); x < width - 1; x += 3.4f) bench.Put(new LaidTable(), x, middle.Z, bench.Chance.Either(10));
                // Half the bed is 0.4 by 0.75, which leaves 0.1 and 0.05 free before the walls.
                bench.Put(new Bed(), width - Wall - 0.5f, depth - Wall - 0.8f);
                break;
        }
        if (look != "burnt") bench.Candle(middle with { Y = 1.5f }, Math.Max(wide, deep) * 0.8f, 4);
    }

    /// <summary>In small squares, for the candle's light is worked out at their corners.</summary>
    void Floor(Bench bench)
    {
        const float square = 0.35f;
        var woods = look is "crypt" or "burnt" ? Palette.Stones : Palette.Planks;
        bench.Cover(1, 1, (u, v) => new(u * width, -0.07f, v * depth), _ => Palette.Mud, Finish.Plaster);
        for (float z = 0.1f; z < depth - 0.1f; z += square)
        {
            // Taken once for each strip: the functions below would otherwise share the loop's
            // changing z, and a colour picked inside them could differ from corner to corner.
            var (from, color) = (z, bench.Chance.Pick(woods).Toned(bench.Chance.Range(0.85f, 1.05f)));
            bench.Cover(Measures.Parts(width, square), 1, (u, v) => new(0.1f + u * (width - 0.2f), 0.02f,
                from + v * (Math.Min(square, depth - 0.1f - from) - 0.02f)),
                _ => color, Finish.WoodAlongX);
        }
    }
}

/// <summary>Supper for three, and one light.</summary>
sealed class LaidTable : Piece
{
    public override void Build(Bench bench)
    {
        const float top = 0.72f;
        bench.Trim(Shape.Box(1.2f, 0.07f, 0.72f), new Vector3(0, top, 0), new(Palette.Planks[2], Finish.WoodAlongX, 0.03f));
        foreach (int x in Sides)
            foreach (int z in Sides) bench.Lath(new(x * 0.5f, 0, z * 0.28f), new(x * 0.5f, top, z * 0.28f), 0.08f, 0.08f, Palette.Timber[0]);
        foreach (var (x, z) in new[] { (-0.35f, 0.2f), (0.35f, 0.2f), (0.05f, -0.2f) })
        {
            // The table's top face is at 0.755, as its board is centred on top, so dishes and
            // candle stand just clear of it.
            bench.Trim(Shape.Turned(7, new(0, 0.08f), new(0.03f, 0.13f)), new Vector3(x, top + 0.04f, z), new(Palette.Plaster, Finish.Varnish));
            bench.Trim(Shape.Box(0.34f, 0.4f, 0.3f), new Vector3(x, 0.2f, z * 3.4f), new(Palette.Planks[1], Finish.WoodUp, 0.03f));
        }
        bench.Trim(Shape.Turned(5, new(0, 0.035f), new(0.2f, 0.03f)), new Vector3(-0.05f, top + 0.04f, 0.05f), new(Palette.Plaster, Finish.Plaster));
        bench.Trim(Shape.Turned(5, new(0, 0.03f), new(0.1f, 0.005f)), new Vector3(-0.05f, top + 0.25f, 0.05f), new(Color.Hex("FFC070"), Finish.Fire));
    }
}

/// <summary>A made bed, its pillow towards +z.</summary>
sealed class Bed : Piece
{
    static readonly Color[] blankets = [Color.Hex("7E3B2C"), Color.Hex("4D6158"), Color.Hex("8A7340")];

    public override void Build(Bench bench)
    {
        bench.Trim(Shape.Box(0.8f, 0.34f, 1.5f), new Vector3(0, 0.17f, 0), new(Palette.Timber[1], Finish.WoodAlongZ, 0.03f));
        // Reaches from 0.31 to 0.45, sunk a little into the frame, whose top is at 0.34, so that
        // no gap shows.
        bench.Trim(Shape.Box(0.72f, 0.14f, 1.1f), new Vector3(0, 0.38f, -0.14f), new(bench.Chance.Pick(blankets), Finish.Plaster, 0.05f));
        bench.Trim(Shape.Box(0.6f, 0.16f, 0.3f), new Vector3(0, 0.4f, 0.55f), new(Palette.Plaster, Finish.Plaster, 0.06f));
    }
}
