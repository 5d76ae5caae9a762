namespace Korvessa.Engine;

/// <summary>
/// An asset with a file form of its own, such as a mesh. Every other asset is a plain record and lies in its
/// bundle as JSON.
/// </summary>
public interface IBinaryAsset<TSelf> where TSelf : Asset, IBinaryAsset<TSelf>
{
    static abstract TSelf Read(BinaryReader reader);

    void Write(BinaryWriter writer);
}
