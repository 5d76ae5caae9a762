namespace Korvessa;

/// <summary>The words that nobody wants to read in a name, a list for each language.</summary>
[Kind("refused_names")]
public class RefusedNames : Asset
{
    static readonly WorldSlot<HashSet<string>> loaded = new(() => new(StringComparer.OrdinalIgnoreCase));

    public Dictionary<string, string> words = [];

    public static IEnumerator<Wait> Load() =>
        AssetLoader.LoadNeeded<RefusedNames>("core", "refused_names", found => loaded.Value.UnionWith(found.words.Values.SelectMany(list => list.Split(' '))));

    public static IReadOnlySet<string> Words => loaded.Value;

    /// <summary>Whether a word of the name is on a list, with or without what an apostrophe ties to it. Other words may contain it.</summary>
    public static bool Hold(string name)
    {
        string written = StringHelper.InOneLine(name).Normalize(); // an accent may have been a sign of its own
        string[] readings = [written.Replace(StringHelper.Apostrophe, ' '), written.Replace($"{StringHelper.Apostrophe}", "")];
        return readings.SelectMany(reading => reading.Split()).Any(loaded.Value.Contains);
    }
}
