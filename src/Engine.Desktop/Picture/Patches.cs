namespace Korvessa.Engine.Desktop;

/// <summary>
/// The parts of a picture that have to be drawn anew: where something is that may have moved, and where it was a
/// frame ago. All else stays as it is.
/// </summary>
sealed class Patches(int width, int height)
{
    const int Square = 16;

    readonly int columns = (width + Square - 1) / Square, rows = (height + Square - 1) / Square;
    readonly List<Area> areas = [];
    bool[] now = new bool[((width + Square - 1) / Square) * ((height + Square - 1) / Square)];
    bool[] before = new bool[((width + Square - 1) / Square) * ((height + Square - 1) / Square)];

    /// <summary>Begins a frame.</summary>
    /// <param name="all">Whether nothing of the last one can be kept.</param>
    public void Begin(bool all)
    {
        (now, before) = (before, now);
        Array.Clear(now);
        if (all) Array.Fill(before, true);
    }

    public void Add(Area area)
    {
        if (area.Size == 0) return;
        int right = Math.Min(columns - 1, (area.X + area.Width) / Square), top = Math.Min(rows - 1, (area.Y + area.Height) / Square);
        for (int row = area.Y / Square; row <= top; row++) now.AsSpan(row * columns + area.X / Square, right - area.X / Square + 1).Fill(true);
    }

    /// <summary>The touched parts as rectangles that don't overlap.</summary>
    /// <param name="margin">How many squares around are touched too.</param>
    public ReadOnlySpan<Area> Areas(int margin = 0)
    {
        areas.Clear();
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int start = column;
                while (column < columns && IsTouched(column, row, margin)) column++;
                if (column > start) AddRun(start * Square, row * Square, Math.Min(width, column * Square), Math.Min(height, (row + 1) * Square));
            }
        return areas.AsSpan();
    }

    bool IsTouched(int column, int row, int margin)
    {
        for (int y = Math.Max(0, row - margin); y <= Math.Min(rows - 1, row + margin); y++)
            for (int x = Math.Max(0, column - margin); x <= Math.Min(columns - 1, column + margin); x++)
                if (now[y * columns + x] || before[y * columns + x]) return true;
        return false;
    }

    /// <summary>Makes the rectangle below higher if it is as wide.</summary>
    void AddRun(int left, int bottom, int right, int top)
    {
        foreach (ref var area in areas.AsSpan())
        {
            if (area.X != left || area.Width != right - left || area.Y + area.Height != bottom) continue;
            area = area with { Height = top - area.Y };
            return;
        }
        areas.Add(new(left, bottom, right - left, top - bottom));
    }
}
