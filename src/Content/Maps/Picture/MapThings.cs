namespace Korvessa.Content;

/// <summary>Builds the things that stand about on a floor.</summary>
public sealed class MapThings(MapPlan plan, Site site)
{
    /// <summary>Where the wells are, crystals burn instead of fires.</summary>
    bool HasQuellite => plan.light == "quellite";

    /// <param name="withHiders">Also those that can be taken away for the eye.</param>
    public void Build(MapFloor floor, bool withHiders = true)
    {
        foreach (var (area, (letter, height, _)) in MapBlocks.ThingsOn(plan, floor))
            if (withHiders || !MapLegend.Hides(letter)) Put(area, letter, height);
    }

    public void Put(CellArea area, char letter, int height)
    {
        if (IsOnePiece(letter) || letter == 'f' && area is not { Width: Measures.Cell, Depth: Measures.Cell }) PutOne(area, letter, height);
        else
            foreach (var (column, row) in area.Cells)
                foreach (var (piece, place) in Group(letter, column * 7 + row * 3, plan.Bottom[column, row].Ground == MapCell.Water))
                    site.Put(piece, new Place(MapGround.X(column + 0.5f), MapGround.Z(row + 0.5f), 0, height * Measures.Step).ToSite(place));
    }

    void PutOne(CellArea area, char letter, int height)
    {
        float aside = Measures.Cell - MapLegend.WidthOf(letter) / Carving.Metre, foot = height * Measures.Step;
        float wide = area.Width - aside, deep = area.Depth - aside, high = MapBlocks.TopOf(plan, area, letter, height) / Carving.Metre - foot;
        var middle = new Place(MapGround.X((area.Left + area.Right) / 2f), MapGround.Z((area.Top + area.Bottom) / 2f), 0, foot);
        bool isInWater = plan.Bottom[area.Left, area.Top].Ground == MapCell.Water;
        // Long pieces are made along their own x.
        if (deep > wide) site.Put(OnePiece(letter, deep, wide, high, isInWater), middle with { Yaw = 90 });
        else site.Put(OnePiece(letter, wide, deep, high, isInWater), middle);
    }

    static bool IsOnePiece(char letter) => letter is 'G' or 'A' or 'R' or 'M' or 'o' or 's' or 'h' or 'P';

    Piece OnePiece(char letter, float wide, float deep, float high, bool isInWater) => letter switch
    {
        'G' => Centred(new Hedge { width = wide, depth = deep, height = high }, wide, deep),
        'A' => new Booth { width = wide, depth = deep, height = high },
        'R' when plan.ground == "ash" => new DomeShard { width = wide, depth = deep, height = high },
        'R' when HasQuellite => new CrystalRock { width = wide, depth = deep, height = high },
        'R' => new Boulder { width = wide, depth = deep, height = high },
        'M' when isInWater => new MooringPiles { width = Math.Min(wide, deep), height = high },
        'M' when plan.houses == "hut" => new PitTimber { width = wide, depth = deep, height = high },
        'M' => new Crib { width = wide, depth = deep, height = high },
        'f' => new EmberBed { width = wide, depth = deep, height = high },
        'o' => new Barge { length = wide + 0.12f },
        's' when plan.ground == "ore" => new CastersBench { width = wide, depth = deep },
        's' => new Counter { width = wide, depth = deep },
        'h' => new RubbleHeap { width = wide, depth = deep, height = high },
        _ => new Pillar { height = high },
    };

    /// <summary>What stands in one cell, seen from its middle.</summary>
    IEnumerable<(Piece, Place)> Group(char letter, int number, bool isInWater)
    {
        float yaw = number * 37 % 24 - 12;
        switch (letter)
        {
            case 'b':
                if (isInWater) yield return (new Barge(), new(0, 0, number % 2 * 90));
                else
                {
                    yield return (new Barrel { size = 1.12f }, new(-0.12f, 0.1f, yaw));
                    yield return (new Barrel { size = 0.74f }, new(0.26f, -0.25f, yaw));
                }
                break;
            case 'c':
                yield return (new Crate { size = 0.78f }, new(-0.04f, 0.03f, yaw));
                yield return (new Crate { size = 0.42f }, new(0.05f, 0, -2 * yaw, 0.77f));
                break;
            case 'C':
                yield return (new Crate { size = 0.96f }, new(0, 0, yaw * 0.3f));
                yield return (new Crate { size = 0.96f }, new(0, 0, -yaw * 0.4f, 0.95f));
                yield return (new Crate { size = 0.86f }, new(0.02f, 0, yaw, 1.9f));
                break;
            case 'f' when HasQuellite: yield return (new Quellite { size = 0.82f, spread = 0.62f }, new(0, 0, yaw * 9)); break;
            case 'f': yield return (new Brazier(), new(0, 0, yaw)); break;
            case 'g':
                yield return (new Crate { size = 0.56f }, new(0, 0));
                yield return (Centred(new Hedge { width = 0.86f, depth = 0.86f, height = 0.66f }, 0.86f, 0.86f), new(0, 0, 0, 0.5f));
                break;
            case 'k': yield return (new Barrow(), new(0, 0, yaw + number % 4 * 90)); break;
            case 't': yield return (new Tomb(), new(0, 0, number % 2 * 90)); break;
            case 'w': yield return (new Well { glows = HasQuellite }, new(0, 0, yaw, 0, 0.5f)); break;
            case 'S': yield return (new Statue(), new(0, 0, number % 4 * 90)); break;
            case 'T': yield return (plan.ground switch
            {
                "ash" or "earth" => new BareTree { size = 1.35f },
                _ => new LeafyTree { isYew = plan.path == "earth" },
            }, new(0, 0, yaw * 5)); break;
        }
    }

    /// <summary>A piece that begins at its corner, put down by its middle.</summary>
    static Moved Centred(Piece piece, float wide, float deep) => new(piece, new(-wide / 2, -deep / 2));
}
