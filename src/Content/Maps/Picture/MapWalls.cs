namespace Korvessa.Content;

/// <summary>Builds the walls, windows, low walls and lamps of a floor.</summary>
public sealed class MapWalls(MapPlan plan, Site site)
{
    public void Build(MapFloor floor)
    {
        foreach (var (stretch, sort) in Stretch.AlongBorders(floor, (border, cell, beyond) => Sort(floor, border, cell, beyond)))
            Put(stretch, sort, cell => floor.Towards(cell.column, cell.row, stretch.Way));
        FurnishRooms(floor);
        foreach (var lamp in floor.lamps)
        {
            int turn = 45 + 90 * ((lamp.column + lamp.row) % 4), foot = plan.FootOf(plan.FloorOf(floor), MapPlan.Around(lamp));
            site.Put(new StreetLamp { height = 2.5f }, MapGround.X(lamp.column), MapGround.Z(lamp.row), turn, foot * Measures.Step);
        }
    }

    /// <summary>Where a wall parts planks from anything else, somebody lived behind it.</summary>
    void FurnishRooms(MapFloor floor)
    {
        if (floor.level != plan.Bottom.level || plan.IsAddition(floor)) return;
        foreach (var way in MapWays.sides)
            foreach (var cell in floor.Places)
            {
                var (beyond, border) = ((cell.column + way.x, cell.row + way.y), floor.Towards(cell.column, cell.row, way));
                bool isInside = plan.Bottom[cell.column, cell.row] is { Ground: '=', Thing: not '>' and not '<' and not '^' and not 'v' };
                if (!isInside || border != Border.Wall || plan.Bottom[beyond.Item1, beyond.Item2].Ground == '='
                    || Noise.Speck(cell.column * 3 + way.x, cell.row * 5 + way.y) > 0.6f) continue;
                var wall = new Stretch(way, [cell]).Place;
                site.Put(new WallHanging(), wall.ToSite(new Place(Measures.Cell / 2, 0.16f, 180)) with { Y = plan.Bottom[cell.column,
                    cell.row].Height * Measures.Step });
            }
    }

    /// <returns>Whether the wall is low, on which height it stands, and whether on planks.</returns>
    (bool isLow, int height, bool onPlanks)? Sort(MapFloor floor, Border border, (int column, int row) one, (int column, int row) other)
    {
        if (border == Border.None) return null;
        var grounds = plan.GroundsBeside(floor, one, other).ToArray();
        int height = grounds.Select(cell => cell.Height).DefaultIfEmpty(floor.level).Max();
        return (border == Border.Low, height, grounds.Any(cell => cell.Ground == '=' && cell.Height == height));
    }

    void Put(Stretch stretch, (bool isLow, int height, bool onPlanks) sort, Func<(int column, int row), Border> border)
    {
        var place = stretch.Place with { Y = sort.height * Measures.Step };
        // Stretches that face east or north run backwards over their cells.
        var cells = place.Yaw is 180 or -90 ? stretch.Cells.Reverse() : stretch.Cells;
        site.Put(sort.isLow ? Low(stretch.Length, sort.onPlanks, plan.low == "hedge" && sort.height > MapPlan.HeadRoom ? "stone" : plan.low)
            : Whole(stretch.Length, [.. cells.Select(border)]), place);
    }

    Piece Whole(float length, Border[] borders)
    {
        Opening[] openings = [.. Enumerable.Range(0, borders.Length).Where(i => borders[i] == Border.Window)
            .Select(i => new Opening((i + 0.5f) * Measures.Cell, Measures.Cell * 0.8f, Measures.Low - 0.05f,
                MapBlocks.WindowHead / Carving.Metre - 0.1f))];
        if (plan.walls == "timber") return new FrameWall { length = length, openings = openings };
        return new StoneWall { length = length, openings = openings, thickness = 0.38f };
    }

    static Piece Low(float length, bool onPlanks, string look) => onPlanks ? new PlankFence { length = length } : look switch
    {
        "iron" => new IronFence { length = length },
        "timber" => new PlankFence { length = length },
        "hedge" => new Moved(new Hedge { width = length, depth = 0.4f }, new(0, -0.2f)),
        _ => new StoneWall { length = length, height = Measures.Low, thickness = 0.3f },
    };
}
