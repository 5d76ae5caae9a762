namespace Korvessa.Engine;

/// <summary>A turned box of a built place: what stops a ray and what a warrior may stand on.</summary>
public record struct Block
{
    public Vector3 centre, half;
    public Quaternion rotation;
    public int layer;
    /// <summary>Whether its upper face can be walked on.</summary>
    public bool walkable;
}
