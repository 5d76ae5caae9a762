namespace Korvessa;

/// <summary>
/// Where the ground ends that somebody can reach: lines along the borders of its cells, with round corners. What merely stands
/// about inside, such as a crate or a house, gets none.
/// </summary>
public static class ReachOutline
{
    const float Cell = BattleGrid.Cell, Rounding = 1;

    static readonly (int x, int z)[] sides = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    /// <summary>A border of one cell, which lies to the right of the way along it.</summary>
    /// <param name="IsOpen">One could stand beyond it, if that were not too far.</param>
    readonly record struct Border(Vector3 From, Vector3 To, bool IsOpen);

    /// <param name="cells">All around, those that are too far away too.</param>
    /// <param name="reach">How long the way to a cell may be.</param>
    public static List<Vector3[]> Around(IEnumerable<MoveCell> cells, float reach)
    {
        var ground = cells.ToLookup(cell => ((int)MathF.Floor(cell.position.X / Cell), (int)MathF.Floor(cell.position.Z / Cell)));
        var borders = new Dictionary<(int, int), List<Border>>();
        foreach (var column in ground)
            foreach (var cell in column)
                if (cell.length <= reach)
                    foreach (var side in sides) AddBorder(cell, side);
        var lines = new List<Vector3[]>();
        while (borders.Count > 0)
            if (TakeLine(borders) is var line && (line.Exists(border => border.IsOpen) || IsOuter(line))) lines.Add(Round(line));
        return lines;

        void AddBorder(MoveCell cell, (int x, int z) side)
        {
            var (x, z) = ((int)MathF.Floor(cell.position.X / Cell), (int)MathF.Floor(cell.position.Z / Cell));
            bool isOpen = false;
            foreach (var next in ground[(x + side.x, z + side.z)])
                if (Math.Abs(next.position.Y - cell.position.Y) < Floors.Step)
                    if (next.length <= reach) return;
                    else isOpen = true;
            Vector3 middle = cell.position + new Vector3(side.x, 0, side.z), along = new(side.z, 0, -side.x);
            var border = new Border(middle - along, middle + along, isOpen);
            if (!borders.TryGetValue(Corner(border.From), out var list)) borders[Corner(border.From)] = list = [];
            list.Add(border);
        }
    }

    static (int, int) Corner(Vector3 point) => ((int)MathF.Round(point.X), (int)MathF.Round(point.Z));

    /// <summary>Goes from border to border, on the same floor where there are several, until no other follows.</summary>
    static List<Border> TakeLine(Dictionary<(int, int), List<Border>> borders)
    {
        List<Border> line = [];
        for (var at = borders.First().Value[0].From; borders.TryGetValue(Corner(at), out var next); at = line[^1].To)
        {
            var border = next.MinBy(border => Math.Abs(border.From.Y - at.Y));
            next.Remove(border);
            if (next.Count == 0) borders.Remove(Corner(at));
            line.Add(border);
        }
        return line;
    }

    /// <summary>Whether what can be reached lies inside.</summary>
    static bool IsOuter(List<Border> line) => line.Sum(border => border.From.Z * border.To.X - border.From.X * border.To.Z) > 0;

    static Vector3[] Round(List<Border> line)
    {
        List<Vector3> corners = [];
        for (int i = 0; i < line.Count; i++)
        {
            var (border, next) = (line[i], line[(i + 1) % line.Count]);
            if (border.To != next.From || border.To - border.From != next.To - next.From) corners.Add(border.To);
        }
        List<Vector3> points = [];
        for (int i = 0; i < corners.Count; i++)
        {
            var corner = corners[i];
            Vector3 before = Near(corners[(i + corners.Count - 1) % corners.Count]), after = Near(corners[(i + 1) % corners.Count]);
            points.AddRange([before, (before + 2 * corner + after) / 4, after]);

            Vector3 Near(Vector3 other) => corner + (other - corner) * (Rounding / Vector3.Distance(corner, other));
        }
        points.Add(points[0]);
        return [.. points];
    }
}
