namespace Korvessa.Content;

/// <summary>Builds water, planked ground, and what one sees where higher ground ends: steps, retaining walls, rock.</summary>
public sealed class MapEdges(MapPlan plan, Site site)
{
    const float WaterWall = 1.3f;

    readonly MapGround ground = new(plan);

    public void Build(MapFloor tile)
    {
        foreach (var (area, height) in tile.AreasOf(MapCell.Water))
            site.Put(new Water { width = area.Width, depth = area.Depth }, area.Corner(height));
        foreach (var (area, height) in tile.AreasOf('=')) site.Put(Planks(area), area.Corner(height));
        foreach (var way in MapWays.sides)
            foreach (var (stretch, edge) in Stretch.Along(tile, way, (cell, beyond) => Sort(tile[cell.column, cell.row], cell, beyond)))
            {
                var place = stretch.Place with { Y = edge.Height * Measures.Step };
                site.Put(Face(stretch.Length, edge), place);
                if (edge.Drop >= MapPlan.HeadRoom && stretch.Cells.All(cell => tile[cell.column, cell.row].Thing == 'f'))
                    site.Put(new FurnaceMouth(), place.ToSite(new Place(stretch.Length / 2, 0, Y: -edge.Drop * Measures.Step)));
            }
    }

    /// <summary>On dwellings the planks bear shingles; in works they are trodden bare.</summary>
    Piece Planks(CellArea area) => plan.IsLivedIn && plan.Roofs.At((area.Left, area.Top)) != MapRoofs.None
        ? new FlatRoof(plan.Roofs.At((area.Left, area.Top))) { width = area.Width, depth = area.Depth }
        : new Deck { width = area.Width, depth = area.Depth, raised = false, worn = 0.05f, tone = plan.Char };

    /// <summary>A side of higher ground.</summary>
    /// <param name="Drop">How many steps lower the ground or the quay of the water beyond lies.</param>
    /// <param name="IsBeside">It is a side of a flight of stairs that leads another way.</param>
    record struct Edge(int Height, int Drop, char Here, char There, bool IsBeside);

    Edge? Sort(MapCell here, (int column, int row) cell, (int column, int row) beyond)
    {
        if (beyond.column is < 0 or >= MapPlan.Size || beyond.row is < 0 or >= MapPlan.Size) return null;
        var there = plan.Bottom[beyond.column, beyond.row];
        if (!here.IsFloor || there.Ground == MapCell.House) return null;
        if (there.Ground == MapCell.Water) return new(here.Height, here.Height - there.Height, here.Ground, there.Ground, false);
        if (here.Height <= there.Height)
        {
            // Steps beside a roof have a side too, for whoever looks through that.
            bool isSeen = here.Height > plan.Bottom.level && plan.Roofs.At(beyond) != MapRoofs.None && plan.Roofs.At(cell) == MapRoofs.None;
            return isSeen ? new(here.Height, here.Height - plan.Bottom.level, here.Ground, there.Ground, true) : null;
        }
        var way = (beyond.column - cell.column, beyond.row - cell.row);
        bool isBeside = IsFlight(cell) && !LeadsDown(cell, way) || IsFlight(beyond) && !LeadsDown(beyond, way);
        return new(here.Height, here.Height - there.Height, here.Ground, there.Ground, isBeside);
    }

    /// <summary>Whether a cell is a landing of stairs: one step below the ground behind it and above that before it.</summary>
    bool IsFlight((int column, int row) cell) => MapWays.sides.Any(way => LeadsDown(cell, way));

    bool LeadsDown((int column, int row) cell, (int x, int y) way)
    {
        int height = plan.Bottom[cell.column, cell.row].Height;
        return plan.Bottom[cell.column - way.x, cell.row - way.y] is { IsFloor: true } behind && behind.Height == height + 1
            && plan.Bottom[cell.column + way.x, cell.row + way.y] is { IsFloor: true } before && before.Height == height - 1;
    }

    Piece Face(float length, Edge edge)
    {
        float height = edge.Drop * Measures.Step + (edge.There == MapCell.Water ? WaterWall : 0);
        bool isPlanked = edge.Here == '=';
        return edge.Drop switch
        {
            _ when edge.There == MapCell.Water && !isPlanked => new Ledge { length = length, height = height },
            _ when edge.There == MapCell.Water => new PlankFace { length = length, height = height },
            1 when edge.Here == ',' && plan.path == "rubble" => new Bank(Soil.Of(plan.path)) { length = length },
            1 when edge.IsBeside && !isPlanked => plan.ground == "earth" ? new RockFace { length = length, height = height }
                : new Ledge { length = length, height = height },
            1 when edge.IsBeside => new PlankFace { length = length, height = height },
            1 when isPlanked || edge.There == '=' => new Treads { length = length, ofWood = true },
            1 when edge.Here == '_' || edge.There == '_' => new Treads { length = length },
            1 => new Bank(ground.SoilOf(new(edge.Here, ' ', 0))) { length = length },
            >= 4 when isPlanked => WallBelowDeck(length, height),
            _ when isPlanked => new PlankFace { length = length, height = height },
            >= 2 when plan.ground is "earth" => new RockFace { length = length, height = height },
            _ => new Ledge { length = length, height = height },
        };
    }

    Piece WallBelowDeck(float length, float height)
    {
        int windows = (int)(length / (2 * Measures.Cell));
        var openings = new Opening[windows];
        for (int i = 0; i < windows; i++)
            openings[i] = Opening.Window((i + 0.5f) * length / windows, i % 3 == 1 ? Filling.LitGlass : Filling.DarkGlass, 0.62f, 0.95f, 1.7f);
        Piece wall = plan.walls == "stone"
            ? new StoneWall { length = length, height = height - 0.05f, thickness = 0.26f, blind = true, openings = openings }
            : new FrameWall { length = length, height = height - 0.05f, blind = true, openings = openings };
        return new Moved(wall, new(0, 0.1f, Y: -height)); // it hangs from the edge
    }
}
