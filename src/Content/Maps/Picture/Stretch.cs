namespace Korvessa.Content;

/// <summary>A straight row of cells' sides. What is built along it has its outside towards -z of the place.</summary>
public readonly record struct Stretch(Place Place, IReadOnlyList<(int column, int row)> Cells)
{
    public float Length => Cells.Count * Measures.Cell;

    /// <summary>The sides of cells that face one way, joined as long as they are of one sort.</summary>
    /// <param name="sort">Asked for each cell and the neighbour beyond its side; null where nothing is to be built.</param>
    public static IEnumerable<(Stretch stretch, T sort)> Along<T>(MapFloor area, (int x, int y) way, Func<(int column, int row),
        (int column, int row), T?> sort)
        where T : struct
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
                    yield return (new(PlaceOf(run, way), run), current!.Value);
                    run = [];
                }
                current = next;
                if (next != null) run.Add(cell);
            }
        }
    }

    /// <summary>Where a piece begins that runs along x with its outside towards this way.</summary>
    static Place PlaceOf(List<(int column, int row)> run, (int x, int y) way)
    {
        var (first, last) = (run[0], run[^1]);
        return way switch
        {
            (0, -1) => new(MapGround.X(last.column + 1), MapGround.Z(first.row), 180),
            (0, 1) => new(MapGround.X(first.column), MapGround.Z(first.row + 1)),
            (1, 0) => new(MapGround.X(first.column + 1), MapGround.Z(last.row + 1), -90),
            _ => new(MapGround.X(first.column), MapGround.Z(first.row), 90),
        };
    }
}
