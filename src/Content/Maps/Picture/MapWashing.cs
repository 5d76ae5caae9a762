namespace Korvessa.Content;

/// <summary>
/// Hangs the washing of those who live under flat roofs: along their walls, and on a line from roof to roof where nobody
/// ever stands, above the border between two cells of an alley.
/// </summary>
public sealed class MapWashing(MapPlan plan, Site site)
{
    const int Longest = 3; // cells
    const float Share = 0.45f, Aside = 0.3f, BelowEdge = 0.12f;

    /// <param name="roof">The sheet of one of the map's roofs.</param>
    public void Build(MapFloor roof)
    {
        foreach (var way in MapWays.sides)
            foreach (var (wall, height) in Stretch.Along<int>(roof, way, (cell, beyond) =>
                roof[cell.column, cell.row].IsFloor && IsAlley(beyond) ? roof[cell.column, cell.row].Height : null))
                if (wall.Cells.Count > 1 && Noise.Speck(wall.Cells[0].column * 3 + way.x, wall.Cells[0].row * 5 + way.y) < Share)
                    site.Put(new Moved(new WashingLine { length = Math.Min(wall.Length, Longest * Measures.Cell) - 0.5f }, new(0.25f, -Aside, Y: -BelowEdge)),
                        wall.Place with { Y = height * Measures.Step });
        foreach (var (column, row) in roof.Places)
        {
            Cross(roof, (column, row - 1), (column, row), (1, 0));
            Cross(roof, (column - 1, row), (column, row), (0, 1));
        }
    }

    /// <summary>A line from the roof's edge between two cells, over an alley that is one cell wide.</summary>
    void Cross(MapFloor roof, (int column, int row) one, (int column, int row) other, (int x, int y) way)
    {
        (int column, int row) Ahead((int column, int row) cell, int steps) => (cell.column + steps * way.x, cell.row + steps * way.y);
        if (!roof[one.column, one.row].IsFloor || !roof[other.column, other.row].IsFloor || !IsAlley(Ahead(one, 1)) || !IsAlley(Ahead(other, 1))) return;
        if (plan.Roofs.At(Ahead(one, 2)) is var beyond && (beyond == MapRoofs.None || beyond != plan.Roofs.At(Ahead(other, 2)))) return;
        var (from, to) = (Ahead(other, 1), Ahead(other, 2));
        float foot = roof[other.column, other.row].Height * Measures.Step;
        site.Put(new WashingLine { length = Measures.Cell, rise = plan.Bottom[to.column, to.row].Height * Measures.Step - foot, pole = 1.25f },
            new Place(MapGround.X(from.column), MapGround.Z(from.row), way.x == 1 ? 0 : 90, foot));
    }

    /// <summary>Nobody climbs there, and no planks lie above.</summary>
    bool IsAlley((int column, int row) place) =>
        plan.Bottom.Holds(place.column, place.row) && plan.Bottom[place.column, place.row] is { IsFloor: true } cell && cell.Height == plan.Bottom.level
        && !MapLegend.IsWay(cell.Thing) && plan.floors.Skip(1).All(floor => floor[place.column, place.row].Ground == MapCell.Air);
}
