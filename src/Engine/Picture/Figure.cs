namespace Korvessa.Engine;

/// <summary>A carved playing piece: rigid parts, each carried by one bone.</summary>
public sealed class Figure : IBinaryAsset<Figure>
{
    /// <summary>For close views, for the game's usual distance, and plainest of all for its shadow.</summary>
    public Mesh near = new(), far = new(), shadow = new();
    public Skeleton skeleton = new();

    public static Figure Read(BinaryReader reader) => new()
    {
        near = Mesh.Read(reader), far = Mesh.Read(reader), shadow = Mesh.Read(reader), skeleton = Skeleton.Read(reader),
    };

    public void Write(BinaryWriter writer)
    {
        near.Write(writer);
        far.Write(writer);
        shadow.Write(writer);
        skeleton.Write(writer);
    }
}
