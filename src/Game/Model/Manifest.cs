namespace Korvessa;

/// <summary>A list of definitions that are asked for by their ids.</summary>
public abstract class Manifest<T> : Asset where T : Asset
{
    public List<T> entries = [];

    Dictionary<string, T>? map;

    public void BuildMap()
    {
        // Several worlds share this list: each finds either no map or a whole one.
        var built = new Dictionary<string, T>(entries.Count);
        foreach (var entry in entries) built.TryAdd(entry.AssetName, entry);
        map = built;
    }

    public T? GetEntry(string name) => map?.GetValueOrDefault(name);
}
