namespace Korvessa.Engine;

/// <summary>The ground of one cell, on one storey. The floor in its middle stands for all of it.</summary>
struct Floor
{
    public const int None = -1;

    /// <summary>Which cell: its middle lies at 2x + 1 and 2z + 1.</summary>
    public int x, z;
    /// <summary>The height in the middle, and how it changes a unit further.</summary>
    public float height, slopeX, slopeZ;
    /// <summary>The floors that one can step onto from here.</summary>
    public int east, west, north, south;
    /// <summary>Its part of the ground's list of barriers.</summary>
    public int firstBarrier, endBarrier;
    /// <summary>The number of the spot in the middle, if one can stand there.</summary>
    public int spot;

    public readonly Vector2 Middle => new(2 * x + 1, 2 * z + 1);

    public readonly float HeightAt(Vector2 point) =>
        height + (point.X - Middle.X) * slopeX + (point.Y - Middle.Y) * slopeZ;

    public readonly Vector3 At(Vector2 point) => new(point.X, HeightAt(point), point.Y);

    public static int CellOf(float place) => (int)MathF.Floor(place / 2);
}
