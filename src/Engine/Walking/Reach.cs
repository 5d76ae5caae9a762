namespace Korvessa.Engine;

/// <summary>
/// The cells within a run, each with the exact length of the way to it. Keep one and have it filled again and again:
/// that makes no garbage.
/// </summary>
public sealed class Reach
{
    internal readonly PathSearch search = new();
    readonly List<int> cells = [];

    public int Count => cells.Count;

    /// <summary>The cells' numbers on the ground, in their order.</summary>
    public ReadOnlySpan<int> Cells => cells.AsSpan();

    public Vector3 Position(int cell) => search.Ground.Cell(cell);

    /// <summary>The length of the way to a cell of the ground; infinite if it is out of reach.</summary>
    public float Length(int cell) => cell < search.Ground.CellCount ? search.LengthTo(cell) : float.PositiveInfinity;

    /// <summary>Puts down the way to a cell within reach.</summary>
    public void GetPath(int cell, WalkPath path) => search.Describe(cell, path, PathStatus.Complete);

    internal void Collect()
    {
        cells.Clear();
        for (int cell = 0; cell < search.Ground.CellCount; cell++)
            if (search.LengthTo(cell) < float.PositiveInfinity) cells.Add(cell);
    }
}
