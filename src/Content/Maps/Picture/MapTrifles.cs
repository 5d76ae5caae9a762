namespace Korvessa.Content;

/// <summary>Strews small things where four open cells meet, so that nobody ever stands in one.</summary>
public sealed class MapTrifles(MapPlan plan, Site site)
{
    const float Share = 0.17f;

    public void Build(MapFloor tile)
    {
        string[] kinds = Trifle.On(plan.ground, plan.path);
        foreach (var (column, row) in tile.Places)
        {
            float chance = Noise.Speck(column, row * 3 + plan.name.Length);
            if (chance > Share || !IsOpen(column, row)) continue;
            int number = (int)(chance * 1000);
            // Not quite on the corner, or one would see the squares.
            float x = MapGround.X(column + 0.12f * (number % 3 - 1)), z = MapGround.Z(row + 0.06f * (number % 5 - 2));
            site.Put(new Trifle(kinds[number % kinds.Length]), x, z, number * 7, plan.Bottom[column, row].Height * Measures.Step);
        }
    }

    bool IsOpen(int column, int row)
    {
        var (map, height) = (plan.Bottom, plan.Bottom[column, row].Height);
        return column > 0 && row > 0 && !map.lamps.Contains((column, row))
            && new CellArea(column - 1, row - 1, column + 1, row + 1).Cells.All(place =>
                map[place.column, place.row] is { IsFloor: true, Thing: ' ', Ground: not '=' } cell && cell.Height == height)
            && (map.NorthOf(column, row), map.NorthOf(column - 1, row)) == default
            && (map.WestOf(column, row), map.WestOf(column, row - 1)) == default;
    }
}
