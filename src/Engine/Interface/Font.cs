namespace Korvessa.Engine;

/// <summary>
/// A type face: the widths of its letters, by which text is laid out alike with and without a window, and the
/// font file that the window draws it with.
/// </summary>
public sealed class Font : Asset, IBinaryAsset<Font>
{
    /// <summary>Heights in shares of the size: capitals, and from the baseline up and down to the end of the longest letters.</summary>
    public float capitals = 0.714f, above = 1.07f, below = 0.29f;
    /// <summary>Advance of each letter in shares of the size, by code point.</summary>
    public Dictionary<int, float> widths = [];
    /// <summary>Corrections between two letters, by first shifted left 32 | second.</summary>
    public Dictionary<long, float> kerning = [];
    public byte[] file = [];

    public bool Has(int letter) => widths.ContainsKey(letter);

    public float Width(int letter, int next = 0) =>
        widths.GetValueOrDefault(letter, widths.GetValueOrDefault('?', 0.5f)) +
        (next == 0 || kerning.Count == 0 ? 0 : kerning.GetValueOrDefault((long)letter << 32 | (uint)next));

    public float Width(string text, float size)
    {
        float width = 0;
        for (int i = 0; i < text.Length; i++)
            width += Width(text[i], i + 1 < text.Length ? text[i + 1] : 0);
        return width * size;
    }

    public static Font Read(BinaryReader reader)
    {
        var font = new Font { capitals = reader.ReadSingle(), above = reader.ReadSingle(), below = reader.ReadSingle() };
        for (int left = reader.ReadInt32(); left > 0; left--) font.widths[reader.ReadInt32()] = reader.ReadSingle();
        for (int left = reader.ReadInt32(); left > 0; left--) font.kerning[reader.ReadInt64()] = reader.ReadSingle();
        font.file = reader.ReadArray<byte>();
        return font;
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(capitals);
        writer.Write(above);
        writer.Write(below);
        writer.Write(widths.Count);
        foreach (var (letter, width) in widths) { writer.Write(letter); writer.Write(width); }
        writer.Write(kerning.Count);
        foreach (var (pair, shift) in kerning) { writer.Write(pair); writer.Write(shift); }
        writer.WriteArray(file);
    }
}
