namespace Korvessa.Content;

/// <summary>What stands on the line between two cells.</summary>
public enum Border { None, Low, Window, Wall }

/// <summary>One square of a sheet, as it was drawn: what one stands on, what stands there, and how high it lies.</summary>
public readonly record struct MapCell(char Ground, char Thing, int Height)
{
    public const char Air = ' ', Plain = '.', Water = '~', House = '#', Roof = '^';

    /// <summary>Whether it carries a warrior, if nothing stands there.</summary>
    public bool IsFloor => Ground is not (Air or Water or House or Roof);
}

/// <summary>
/// One sheet of squared paper: a floor of a map, or what is added to a map at one of its locations. Columns run from
/// west to east, rows from north to south, both counted from the map's own corner.
/// </summary>
public sealed class MapFloor(int left, int top, int columns, int rows)
{
    readonly MapCell[,] cells = new MapCell[columns, rows];
    readonly Border[,] norths = new Border[columns, rows + 1], wests = new Border[columns + 1, rows];

    public readonly int left = left, top = top, right = left + columns, bottom = top + rows;

    /// <summary>The height of cells that name none, in steps.</summary>
    public int level;
    /// <summary>The line of the text on which its first row of dots stands.</summary>
    public int line;
    /// <summary>The corners that bear a lamp.</summary>
    public readonly List<(int column, int row)> lamps = [];

    public bool Holds(int column, int row) => column >= left && column < right && row >= top && row < bottom;

    public MapCell this[int column, int row]
    {
        get => Holds(column, row) ? cells[column - left, row - top] : new(MapCell.Air, ' ', level);
        set => cells[column - left, row - top] = value;
    }

    /// <summary>Every cell's column and row, from the north-west, row by row.</summary>
    public IEnumerable<(int column, int row)> Places =>
        from row in Enumerable.Range(top, bottom - top) from column in Enumerable.Range(left, right - left) select (column, row);

    /// <summary>What stands on the northern side of a cell; the row below the last one has one too.</summary>
    public Border NorthOf(int column, int row) =>
        column >= left && column < right && row >= top && row <= bottom ? norths[column - left, row - top] : Border.None;

    /// <summary>What stands on the western side of a cell; the column after the last one has one too.</summary>
    public Border WestOf(int column, int row) =>
        column >= left && column <= right && row >= top && row < bottom ? wests[column - left, row - top] : Border.None;

    internal void SetNorth(int column, int row, Border border) => norths[column - left, row - top] = border;

    internal void SetWest(int column, int row, Border border) => wests[column - left, row - top] = border;

    /// <summary>What one crosses on the way from a cell to one of its four neighbours.</summary>
    public Border Towards(int column, int row, (int x, int y) way) => way switch
    {
        (0, -1) => NorthOf(column, row),
        (0, 1) => NorthOf(column, row + 1),
        (-1, 0) => WestOf(column, row),
        _ => WestOf(column + 1, row),
    };

    /// <summary>Joins cells of an equal sort to rectangles, as wide and then as deep as they go.</summary>
    public IEnumerable<(CellArea area, T sort)> Areas<T>(Func<(int column, int row), T?> sort) where T : struct
    {
        var taken = new HashSet<(int, int)>();
        T? At(int column, int row) => column >= right || row >= bottom || taken.Contains((column, row)) ? null : sort((column, row));
        foreach (var (first, top) in Places)
        {
            if (At(first, top) is not { } here) continue;
            int end = first + 1, below = top + 1;
            while (here.Equals(At(end, top))) end++;
            while (Enumerable.Range(first, end - first).All(column => here.Equals(At(column, below)))) below++;
            var area = new CellArea(first, top, end, below);
            taken.UnionWith(area.Cells);
            yield return (area, here);
        }
    }

    /// <summary>Areas of one kind of ground, each with its height.</summary>
    public IEnumerable<(CellArea area, int height)> AreasOf(char ground) =>
        Areas<int>(place => this[place.column, place.row] is var cell && cell.Ground == ground ? cell.Height : null);

    /// <summary>A part of this sheet. A wall on its southern or eastern side belongs to the next part, if there is one.</summary>
    public MapFloor Part(int fromColumn, int fromRow, int toColumn, int toRow)
    {
        var part = new MapFloor(fromColumn, fromRow, toColumn - fromColumn, toRow - fromRow) { level = level, line = line };
        foreach (var (column, row) in part.Places) part[column, row] = this[column, row];
        for (int column = fromColumn; column < toColumn; column++)
            for (int row = fromRow; row < toRow || row == toRow && row == bottom; row++) part.SetNorth(column, row, NorthOf(column, row));
        for (int row = fromRow; row < toRow; row++)
            for (int column = fromColumn; column < toColumn || column == toColumn && column == right; column++)
                part.SetWest(column, row, WestOf(column, row));
        part.lamps.AddRange(lamps.Where(lamp => lamp.column >= fromColumn && lamp.row >= fromRow
            && (lamp.column < toColumn || lamp.column == right) && (lamp.row < toRow || lamp.row == bottom)));
        return part;
    }
}
