namespace Korvessa.Content;

/// <summary>The posts on which the outer corners of upper floors rest, where nothing else carries them.</summary>
public static class MapPosts
{
    public const float Width = 0.3f; // units
    const int LeastHeight = 3;

    /// <param name="Head">The height of the floor, in steps.</param>
    /// <param name="OfStone">The floor is.</param>
    public record struct Post(int Column, int Row, int Foot, int Head, bool OfStone);

    /// <param name="floor">One of the floors above the first.</param>
    public static IEnumerable<Post> Under(MapPlan plan, MapFloor floor)
    {
        for (int column = floor.left; column <= floor.right; column++)
            for (int row = floor.top; row <= floor.bottom; row++)
            {
                if (column % 2 != 0 || CellsAround(floor, column, row).Where(cell => cell.IsFloor).ToArray() is not [var above]) continue;
                if (plan.floors.Any(other => other != floor && Carries(other, column, row, above.Height))) continue;
                int foot = CellsBelow(plan, column, row, above.Height).DefaultIfEmpty(above.Height).Max();
                if (above.Height - foot >= LeastHeight) yield return new(column, row, foot, above.Height, above.Ground == '_');
            }
    }

    static IEnumerable<MapCell> CellsAround(MapFloor floor, int column, int row) =>
        [floor[column - 1, row - 1], floor[column, row - 1], floor[column - 1, row], floor[column, row]];

    static IEnumerable<int> CellsBelow(MapPlan plan, int column, int row, int height) =>
        from floor in plan.floors
        from cell in CellsAround(floor, column, row)
        where cell.IsFloor && cell.Height < height
        select cell.Height;

    /// <summary>Whether a wall ends at this corner, or the ground beside it is as high.</summary>
    static bool Carries(MapFloor floor, int column, int row, int height) =>
        floor.NorthOf(column, row) > Border.Low || floor.NorthOf(column - 1, row) > Border.Low
        || floor.WestOf(column, row) > Border.Low || floor.WestOf(column, row - 1) > Border.Low
        || CellsAround(floor, column, row).Any(cell => cell.Ground != MapCell.Air && cell.Height == height);
}
