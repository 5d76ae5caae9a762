namespace Korvessa;

/// <summary>All texts of one language by their keys.</summary>
[Kind("translation")]
public sealed class TranslationTable : Asset, IBinaryAsset<TranslationTable>, ICompletable
{
    /// <summary>A list beside the tables, while there is something that a language lacks or gets wrong.</summary>
    public const string Unfinished = "unfinished";

    public Dictionary<string, string> texts = [];

    /// <summary>A server that is older than the game lacks its newest texts, and none may leave a button blank.</summary>
    public void Complete(Asset behind)
    {
        foreach (var (key, text) in ((TranslationTable)behind).texts)
            if (texts.GetValueOrDefault(key, "") == "") texts[key] = text;
    }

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
