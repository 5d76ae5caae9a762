namespace Korvessa.Content;

/// <summary>Builds water, planked ground, and what one sees where higher ground ends: steps, retaining walls, rock.</summary>
public sealed class MapEdges(MapPlan plan, Site site)
{
    const float WaterWall = 1.3f;
    static readonly (int x, int y)[] ways = [(0, -1), (0, 1), (-1, 0), (1, 0)];

    public void Build(MapFloor tile)
    {
        foreach (var (area, height) in MapBlocks.Areas<int>(tile, place => tile[place.column, place.row] is { Ground: MapCell.Water } cell ? cell.Height : null))
            site.Put(new Water { width = (area.right - area.left) * Measures.Cell, depth = (area.bottom - area.top) * Measures.Cell },
                MapGround.X(area.left), MapGround.Z(area.bottom), y: height * Measures.Step);
        foreach (var (area, height) in MapBlocks.Areas<int>(tile, place => tile[place.column, place.row] is { Ground: '=' } cell ? cell.Height : null))
            site.Put(new Deck { width = (area.right - area.left) * Measures.Cell, depth = (area.bottom - area.top) * Measures.Cell, raised = false, worn = 0.05f },
                MapGround.X(area.left), MapGround.Z(area.bottom), y: height * Measures.Step);
        foreach (var way in ways)
            foreach (var (stretch, (height, drop, isPlanked)) in Stretch.Along(tile, way, Sort))
                site.Put(Face(stretch.Length, drop, isPlanked), stretch.Place with { Y = height * Measures.Step });
    }

    /// <returns>How high the ground is, how many steps lower it is beyond, and whether it is a deck.</returns>
    (int height, int drop, bool isPlanked)? Sort((int column, int row) cell, (int column, int row) beyond)
    {
        if (beyond.column is < 0 or >= MapPlan.Size || beyond.row is < 0 or >= MapPlan.Size) return null;
        var (here, there) = (plan.Bottom[cell.column, cell.row], plan.Bottom[beyond.column, beyond.row]);
        if (!here.IsFloor || there.Ground == MapCell.House) return null;
        if (there.Ground == MapCell.Water) return (here.Height, 0, here.Ground == '=');
        return here.Height > there.Height ? (here.Height, here.Height - there.Height, here.Ground == '=') : null;
    }

    Piece Face(float length, int drop, bool isPlanked)
    {
        float height = drop == 0 ? WaterWall : drop * Measures.Step;
        return drop switch
        {
            1 => new Treads { length = length, ofWood = isPlanked },
            >= 4 when isPlanked => WallBelowDeck(length, height),
            _ when isPlanked => new PlankFace { length = length, height = height },
            >= 2 when plan.ground is "earth" => new RockFace { length = length, height = height },
            _ => new Ledge { length = length, height = height },
        };
    }

    Piece WallBelowDeck(float length, float height)
    {
        int windows = (int)(length / (2 * Measures.Cell));
        Opening[] openings = [.. Enumerable.Range(0, windows).Select(i => Opening.Window((i + 0.5f) * length / windows, i % 3 == 1 ? Filling.LitGlass : Filling.DarkGlass, 0.62f, 0.95f, 1.7f))];
        return new Lowered(height, plan.walls == "stone" ? new StoneWall { length = length, height = height - 0.05f, thickness = 0.26f, blind = true, openings = openings }
            : new FrameWall { length = length, height = height - 0.05f, blind = true, openings = openings });
    }

    /// <summary>A wall that hangs from its place, not stands on it.</summary>
    sealed class Lowered(float by, Piece piece) : Piece
    {
        public override void Build(Bench bench) => bench.Put(piece, 0, 0.1f, y: -by);
    }
}
