namespace Korvessa.Engine;

/// <summary>A picture as it lies in a bundle: a PNG file and how to draw it.</summary>
public sealed class Image : Asset, IBinaryAsset<Image>
{
    public int width, height;
    /// <summary>Drawn smaller than it is: needs smaller versions of itself.</summary>
    public bool shrinks;
    /// <summary>Goes on at its edges like a tile.</summary>
    public bool repeats;
    public byte[] png = [];

    /// <summary>An empty picture as a camera's target. The interface shows it like any other.</summary>
    public static Image Canvas(int width, int height) => new() { width = width, height = height, shrinks = true };

    public static Image Read(BinaryReader reader) => new()
    {
        width = reader.ReadInt32(), height = reader.ReadInt32(),
        shrinks = reader.ReadBoolean(), repeats = reader.ReadBoolean(),
        png = reader.ReadArray<byte>(),
    };

    public void Write(BinaryWriter writer)
    {
        writer.Write(width);
        writer.Write(height);
        writer.Write(shrinks);
        writer.Write(repeats);
        writer.WriteArray(png);
    }
}
