namespace Korvessa;

/// <summary>All texts of one language by their keys.</summary>
[Kind("translation")]
public sealed class TranslationTable : Asset, IBinaryAsset<TranslationTable>
{
    /// <summary>A list beside the tables, while there is something that a language lacks or gets wrong.</summary>
    public const string Unfinished = "unfinished";

    public Dictionary<string, string> texts = [];

    public static TranslationTable Read(BinaryReader reader)
    {
        var table = new TranslationTable();
        for (int left = reader.ReadInt32(); left > 0; left--) table.texts.Add(reader.ReadString(), reader.ReadString());
        return table;
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(texts.Count);
        foreach (var (key, text) in texts)
        {
            writer.Write(key);
            writer.Write(text);
        }
    }
}
