namespace Korvessa;

/// <summary>The squared paper on which warriors are placed: cells of two units.</summary>
public static class BattleGrid
{
    public const float Cell = 2;

    /// <summary>The middle of the cell that holds a point, at the point's own height.</summary>
    public static Vector3 GridPosition(Vector3 point) =>
        new(2 * MathF.Floor(point.X / 2) + 1, point.Y, 2 * MathF.Floor(point.Z / 2) + 1);
}
