namespace Korvessa;

/// <summary>A list of definitions that are asked for by their ids.</summary>
public abstract class Manifest<T> : Asset where T : Asset
{
    public List<T> entries = [];

    Dictionary<string, T>? map;

    public T? GetEntry(string name) => (map ??= Map()).GetValueOrDefault(name);

    // Several worlds share the list, so the map is put in its place when it is whole.
    Dictionary<string, T> Map()
    {
        var byName = new Dictionary<string, T>(entries.Count);
        foreach (var entry in entries) byName.TryAdd(entry.AssetName, entry);
        return byName;
    }
}
