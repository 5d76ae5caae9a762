namespace Korvessa.Content;

/// <summary>A rectangle of a map's cells. The right column and the bottom row are the first beyond it.</summary>
public readonly record struct CellArea(int Left, int Top, int Right, int Bottom)
{
    /// <summary>In metres.</summary>
    public float Width => (Right - Left) * Measures.Cell;
    public float Depth => (Bottom - Top) * Measures.Cell;

    public IEnumerable<(int column, int row)> Cells
    {
        get
        {
            for (int row = Top; row < Bottom; row++)
                for (int column = Left; column < Right; column++) yield return (column, row);
        }
    }

    /// <summary>Where a piece begins that covers the area towards +x and +z.</summary>
    public Place Corner(int height) => new(MapGround.X(Left), MapGround.Z(Bottom), 0, height * Measures.Step);
}
