/*
 * Checks a parsed map for what breaks the rules of building and yields each fault as a line of
 * text. Find tests the extent of the first floor and the count of each zone, then hands each cell
 * of the floors and added sheets to Look. Look returns the first fault of a cell or null, and At
 * puts the place in the text before it.
 */
namespace Korvessa.Content;

/// <summary>What can't be built of a map that is well drawn: each fault with its place in the text.</summary>
static class MapFaults
{
    public static IEnumerable<string> Find(MapPlan plan)
    {
        var bottom = plan.Bottom;
        // With 32 and 12 cells this gives 10 and 22, so a small map must fill exactly columns and
        // rows 10 to 21.
        int free = (MapPlan.Size - MapPlan.SmallSize) / 2, end = free + MapPlan.SmallSize;
        var sides = (bottom.left, bottom.top, bottom.right, bottom.bottom);
        if (sides != (0, 0, MapPlan.Size, MapPlan.Size) && sides != (free, free, end, end))
            yield return At(plan, bottom, 0, 0,
                $"the first floor has to cover {MapPlan.Size} by {MapPlan.Size} cells, or those from {free} to {end}, not {sides}");
        // Zones are summed over all floors, so one may lie on an upper floor; those on added
        // sheets don't count.
        foreach (char zone in MapLegend.Zones)
            if (plan.floors.Sum(floor => floor.Places.Count(place => floor[place.column, place.row].Thing == zone)) is var count and not 1)
                yield return At(plan, bottom, 0, 0, $"there are {count} zones {zone}, not one");

        foreach (var floor in plan.floors.Concat(plan.only.Select(change => change.sheet)))
            foreach (var (column, row) in floor.Places)
                if (Look(plan, floor, column, row) is { } fault) yield return At(plan, floor, column, row, fault);
    }

    /// <summary>
    /// A cell takes two lines and four characters of the text: the third column and second row of a
    /// sheet give line + 3 and character 11.
    /// </summary>
    static string At(MapPlan plan, MapFloor floor, int column, int row, string what) =>
        FormattableString.Invariant($"{plan.file}:{floor.line + 2 * (row - floor.top) + 1}:{4 * (column - floor.left) + 3}: {what}");

    static string? Look(MapPlan plan, MapFloor floor, int column, int row)
    {
        var cell = floor[column, row];
        if (column is < 0 or >= MapPlan.Size || row is < 0 or >= MapPlan.Size) return "this cell lies outside the map";
        if (plan.IsAddition(floor) && cell.Thing != ' ' && WhatIsAt(plan, column, row) is { } other) return $"'{cell.Thing}' would stand in {other}";
        if (cell is { Ground: MapCell.Air, Thing: not ' ' } && !plan.IsAddition(floor)) return $"expected a floor under '{cell.Thing}', found air";
        if (MapLegend.IsMark(cell.Thing) && !cell.IsFloor) return $"nobody can stand at the mark '{cell.Thing}'";
        if (MapLegend.IsWay(cell.Thing) && MapWays.Find(plan, floor, (column, row)) == null) return $"the way '{cell.Thing}' leads nowhere";
        if (cell.Ground == MapCell.Water
            && MapWays.sides.Any(side => floor[column + side.x, row + side.y] is { IsFloor: true } shore && shore.Height < cell.Height))
            return "this water would run off to the lower ground beside it";
        // Standing leaves out ground that a floor rests on, at most 2 steps above it. So a deck 2
        // steps up passes, one 3 steps up is a fault, and 4 is room enough.
        if (floor != plan.Bottom && cell.IsFloor)
            foreach (var (_, below) in plan.Standing(column, row))
                if (cell.Height - below is > 0 and < MapPlan.HeadRoom and var room) return $"the ceiling is {room} steps high, less than {MapPlan.HeadRoom}";
        return null;
    }

    /// <summary>What an addition may not stand in.</summary>
    static string? WhatIsAt(MapPlan plan, int column, int row)
    {
        var cell = plan.Bottom[column, row];
        if (!cell.IsFloor || cell.Thing != ' ') return cell.IsFloor ? $"the '{cell.Thing}' of the map" : "water or a house";
        // Both ends of a way must stay free, or the addition would block it.
        return MapWays.All(plan).Any(way => way.From == (column, row) || way.To == (column, row)) ? "the way of whoever climbs or leaps there" : null;
    }
}
