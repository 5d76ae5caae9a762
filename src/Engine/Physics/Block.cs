using System.Runtime.InteropServices;

namespace Korvessa.Engine;

/// <summary>A turned box of a built place: what stops a ray and what a warrior may stand on.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)] // bundles hold it as it lies in memory, so without gaps
public record struct Block
{
    public Vector3 centre, half;
    public Quaternion rotation;
    public int layer;
    /// <summary>Whether its upper face can be walked on.</summary>
    public bool walkable;

    /// <summary>An upright block from one corner to the opposite one.</summary>
    public static Block Between(Vector3 low, Vector3 high, int layer, bool walkable = false) => new()
    {
        centre = (low + high) / 2, half = (high - low) / 2, rotation = Quaternion.Identity, layer = layer, walkable = walkable,
    };
}
