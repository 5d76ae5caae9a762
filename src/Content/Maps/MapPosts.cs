namespace Korvessa.Content;

/// <summary>The posts on which the outer corners of upper floors rest, where nothing else carries them.</summary>
public static class MapPosts
{
    public const float Width = 0.3f; // units
    const int LeastHeight = 3;

    public record struct Post(int Column, int Row, int Foot, int Head);

    /// <param name="floor">One of the floors above the first.</param>
    public static IEnumerable<Post> Under(MapPlan plan, MapFloor floor)
    {
        for (int column = floor.left; column <= floor.right; column += 1)
            for (int row = floor.top; row <= floor.bottom; row++)
            {
                var around = new[] { (column - 1, row - 1), (column, row - 1), (column - 1, row), (column, row) };
                var above = around.Select(cell => floor[cell.Item1, cell.Item2]).Where(cell => cell.IsFloor).ToArray();
                if (above is not [var corner] || plan.floors.Any(other => other != floor && CarriesAt(other, column, row, corner.Height))) continue;
                int foot = around.SelectMany(cell => plan.Standing(cell.Item1, cell.Item2)).Select(place => place.height).Where(height => height < corner.Height).DefaultIfEmpty(corner.Height).Max();
                if (corner.Height - foot >= LeastHeight && column % 2 == 0) yield return new(column, row, foot, corner.Height);
            }
    }

    /// <summary>Whether a wall ends at this corner, or the ground beside it is as high.</summary>
    static bool CarriesAt(MapFloor floor, int column, int row, int height) =>
        floor.NorthOf(column, row) > Border.Low || floor.NorthOf(column - 1, row) > Border.Low
        || floor.WestOf(column, row) > Border.Low || floor.WestOf(column, row - 1) > Border.Low
        || new[] { floor[column - 1, row - 1], floor[column, row - 1], floor[column - 1, row], floor[column, row] }.Any(cell => cell.Ground != MapCell.Air && cell.Height == height);
}
