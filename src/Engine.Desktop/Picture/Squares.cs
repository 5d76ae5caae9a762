namespace Korvessa.Engine.Desktop;

/// <summary>Parts of a picture, noted in small squares and told as rectangles.</summary>
sealed class Squares(int width, int height)
{
    const int Side = 16;

    readonly int columns = (width + Side - 1) / Side, rows = (height + Side - 1) / Side;
    readonly bool[] marked = new bool[((width + Side - 1) / Side) * ((height + Side - 1) / Side)];
    readonly List<Area> areas = [];

    public void Clear() => Array.Clear(marked);

    public void Fill() => Array.Fill(marked, true);

    public void Add(Area area)
    {
        if (area.Size == 0) return;
        int right = Math.Min(columns - 1, (area.X + area.Width) / Side), top = Math.Min(rows - 1, (area.Y + area.Height) / Side);
        for (int row = area.Y / Side; row <= top; row++) marked.AsSpan(row * columns + area.X / Side, right - area.X / Side + 1).Fill(true);
    }

    /// <summary>Adds those of another picture of this size.</summary>
    public void Add(Squares others)
    {
        for (int i = 0; i < marked.Length; i++) marked[i] |= others.marked[i];
    }

    /// <summary>Becomes what others are, with all squares that touch one of them.</summary>
    public void Surround(Squares others)
    {
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++) marked[row * columns + column] = others.IsNear(column, row);
    }

    bool IsNear(int column, int row)
    {
        for (int y = Math.Max(0, row - 1); y <= Math.Min(rows - 1, row + 1); y++)
            for (int x = Math.Max(0, column - 1); x <= Math.Min(columns - 1, column + 1); x++)
                if (marked[y * columns + x]) return true;
        return false;
    }

    /// <summary>As rectangles that don't overlap.</summary>
    public ReadOnlySpan<Area> Areas() => Areas(null, false);

    /// <summary>The same of those that others have marked too, or have not.</summary>
    public ReadOnlySpan<Area> Areas(Squares? others, bool areMarked)
    {
        areas.Clear();
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int start = column;
                while (column < columns && IsWanted(row * columns + column)) column++;
                if (column > start) AddRun(start * Side, row * Side, Math.Min(width, column * Side), Math.Min(height, (row + 1) * Side));
            }
        return areas.AsSpan();

        bool IsWanted(int square) => marked[square] && (others == null || others.marked[square] == areMarked);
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
