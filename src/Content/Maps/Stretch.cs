namespace Korvessa.Content;

/// <summary>A straight row of cells' sides that all face one way.</summary>
public readonly record struct Stretch((int x, int y) Way, IReadOnlyList<(int column, int row)> Cells)
{
    public float Length => Cells.Count * Measures.Cell;

    /// <summary>The sides of cells that face one way, joined as long as they are of one sort.</summary>
    /// <param name="sort">Asked for each cell and the neighbour beyond its side; null where nothing is to be built.</param>
    public static IEnumerable<(Stretch stretch, T sort)> Along<T>(MapFloor area, (int x, int y) way,
        Func<(int column, int row), (int column, int row), T?> sort) where T : struct
    {
        bool isRow = way.x == 0;
        var (lines, cells) = isRow ? (area.bottom - area.top, area.right - area.left) : (area.right - area.left, area.bottom - area.top);
        for (int line = 0; line < lines; line++)
        {
            var run = new List<(int column, int row)>();
            T? current = null;
            for (int i = 0; i <= cells; i++)
            {
                (int column, int row) cell = isRow ? (area.left + i, area.top + line) : (area.left + line, area.top + i);
                T? next = i == cells ? null : sort(cell, (cell.column + way.x, cell.row + way.y));
                if (run.Count > 0 && !Equals(next, current))
                {
                    yield return (new(way, run), current!.Value);
                    run = [];
                }
                current = next;
                if (next != null) run.Add(cell);
            }
        }
    }

    /// <summary>The walls of a floor, joined as long as they are of one sort.</summary>
    /// <param name="sort">Asked for each border and the cells on both sides of it; null where nothing is to be built.</param>
    public static IEnumerable<(Stretch stretch, T sort)> AlongBorders<T>(MapFloor floor,
        Func<Border, (int column, int row), (int column, int row), T?> sort) where T : struct
    {
        // Each border belongs to the cell south or east of it, so cells beyond the last row and column are asked too.
        var around = new MapFloor(floor.left, floor.top, floor.right - floor.left + 1, floor.bottom - floor.top + 1);
        return new[] { (0, -1), (-1, 0) }.SelectMany(way => Along(around, way, (cell, beyond) =>
            sort(floor.Towards(cell.column, cell.row, way), cell, beyond)));
    }

    /// <summary>Where a piece begins that runs along x with its outside towards this way.</summary>
    public Place Place
    {
        get
        {
            var (first, last) = (Cells[0], Cells[^1]);
            return Way switch
            {
                (0, -1) => new(MapGround.X(last.column + 1), MapGround.Z(first.row), 180),
                (0, 1) => new(MapGround.X(first.column), MapGround.Z(first.row + 1)),
                (1, 0) => new(MapGround.X(first.column + 1), MapGround.Z(last.row + 1), -90),
                _ => new(MapGround.X(first.column), MapGround.Z(first.row), 90),
            };
        }
    }
}
