namespace Korvessa.Content;

/// <summary>Builds the things that stand about on a floor, and the ladders, rings and planks of its ways.</summary>
public sealed class MapThings(MapPlan plan, Site site)
{
    public void Build(MapFloor floor)
    {
        foreach (var (area, (letter, height, _)) in MapBlocks.ThingsOn(plan, floor))
        {
            bool isInWater = plan.Bottom[area.left, area.top].Ground == MapCell.Water;
            var (columns, rows) = (area.right - area.left, area.bottom - area.top);
            float x = MapGround.X((area.left + area.right) / 2f), z = MapGround.Z((area.top + area.bottom) / 2f), y = height * Measures.Step;
            float aside = Measures.Cell - MapLegend.WidthOf(letter) / Carving.Metre;
            float wide = columns * Measures.Cell - aside, deep = rows * Measures.Cell - aside;
            if (IsOnePiece(letter))
            {
                // Long pieces are made along their own x.
                bool isTurned = deep > wide;
                if (isTurned) (wide, deep) = (deep, wide);
                site.Put(OnePiece(letter, wide, deep, MapBlocks.TopOf(plan, area, letter, height) / Carving.Metre - y), x, z, isTurned ? 90 : 0, y);
                continue;
            }
            for (int column = area.left; column < area.right; column++)
                for (int row = area.top; row < area.bottom; row++)
                    foreach (var (piece, place) in Group(letter, column * 7 + row * 3, isInWater))
                        site.Put(piece, new Place(MapGround.X(column + 0.5f), MapGround.Z(row + 0.5f), 0, y).ToSite(place));
        }
        foreach (var way in MapWays.All(plan).Where(way => way.Floor == plan.FloorOf(floor) && Holds(floor, way))) PutWay(way);
    }

    /// <summary>Puts small things where four open cells meet, so that nobody ever stands in one.</summary>
    public void Strew(MapFloor tile)
    {
        string[] kinds = Trifle.On(plan.ground, plan.path);
        foreach (var (column, row) in tile.Places)
        {
            int number = (int)(Noise.Speck(column, row * 3 + plan.name.Length) * 1000);
            if (number > 170 || !IsOpen(column, row)) continue;
            float away = 0.12f * Measures.Cell;
            site.Put(new Trifle(kinds[number % kinds.Length]), MapGround.X(column) + away * (number % 3 - 1), MapGround.Z(row) + away * (number % 5 / 2f - 1), number * 7, plan.Bottom[column, row].Height * Measures.Step);
        }
    }

    bool IsOpen(int column, int row)
    {
        if (column == 0 || row == 0 || plan.Bottom.lamps.Contains((column, row))) return false;
        var here = plan.Bottom[column, row];
        foreach (var (x, y) in new[] { (column, row), (column - 1, row), (column, row - 1), (column - 1, row - 1) })
            if (plan.Bottom[x, y] is var cell && (!cell.IsFloor || cell.Height != here.Height || cell.Thing != ' ' || cell.Ground == '=')) return false;
        return plan.Bottom.NorthOf(column, row) == Border.None && plan.Bottom.NorthOf(column - 1, row) == Border.None
            && plan.Bottom.WestOf(column, row) == Border.None && plan.Bottom.WestOf(column, row - 1) == Border.None;
    }

    static bool Holds(MapFloor part, MapWays.Way way) =>
        way.From.column >= part.left && way.From.column < part.right && way.From.row >= part.top && way.From.row < part.bottom;

    static bool IsOnePiece(char letter) => letter is 'G' or 'A' or 'R' or 'M' or 'o' or 's' or 'h' or 'P';

    static Piece OnePiece(char letter, float wide, float deep, float high) => letter switch
    {
        'G' => new Centred(new Hedge { width = wide, depth = deep, height = high }, wide, deep),
        'A' => new Booth { width = wide, depth = deep, height = high },
        'R' => new Boulder { width = wide, depth = deep, height = high },
        'M' => new Crib { width = wide, depth = deep, height = high },
        'o' => new Barge { length = wide + 0.12f },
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
            case 'f': yield return (new Brazier(), new(0, 0, yaw)); break;
            case 'g':
                yield return (new Crate { size = 0.56f }, new(0, 0));
                yield return (new Centred(new Hedge { width = 0.86f, depth = 0.86f, height = 0.66f }, 0.86f, 0.86f), new(0, 0, 0, 0.5f));
                break;
            case 'k': yield return (new Barrow(), new(0, 0, yaw + number % 4 * 90)); break;
            case 't': yield return (new Tomb(), new(0, 0, number % 2 * 90)); break;
            case 'w': yield return (new Well(), new(0, 0, yaw, 0, 0.5f)); break;
            case 'S': yield return (new Statue(), new(0, 0, number % 4 * 90)); break;
            case 'T': yield return (plan.ground switch
            {
                "ash" or "earth" => new BareTree { size = 1.35f },
                _ => new LeafyTree { isYew = plan.path == "earth" },
            }, new(0, 0, yaw * 5)); break;
        }
    }

    void PutWay(MapWays.Way way)
    {
        var (x, z) = (way.To.column - way.From.column, way.To.row - way.From.row);
        var direction = Vector3.Normalize(new Vector3(x, 0, -z));
        float yaw = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
        var from = new Vector3(MapGround.X(way.From.column + 0.5f), way.FromHeight * Measures.Step, MapGround.Z(way.From.row + 0.5f));
        var edge = from + direction * (Measures.Cell / 2);
        float rise = (way.ToHeight - way.FromHeight) * Measures.Step;
        switch (way.Kind)
        {
            case LinkKind.Ladder:
                var foot = edge - direction * 0.48f;
                site.Put(new Ladder { height = rise, lean = 0.26f }, foot.X, foot.Z, yaw, foot.Y);
                break;
            case LinkKind.Climb:
                site.Put(new IronRing(), edge.X, edge.Z, yaw, edge.Y + rise - 0.2f);
                break;
            default:
                // A worn board shows where others have jumped.
                site.Put(new Springboard(), edge.X, edge.Z, yaw, edge.Y);
                break;
        }
    }

    /// <summary>A piece that begins at its corner, put down by its middle.</summary>
    sealed class Centred(Piece piece, float wide, float deep) : Piece
    {
        public override void Build(Bench bench) => bench.Put(piece, -wide / 2, -deep / 2);
    }

    /// <summary>A board over an edge, towards +z.</summary>
    sealed class Springboard : Piece
    {
        public override void Build(Bench bench)
        {
            foreach (int side in new[] { -1, 1 })
                bench.Trim(Shape.Box(0.24f, 0.06f, 0.9f), Bench.Turned(side * 2, new(side * 0.13f, 0.03f, -0.12f)), new(bench.Chance.Pick(Palette.Planks).Toned(1.1f), Finish.WoodAlongZ, 0.02f));
        }
    }
}
