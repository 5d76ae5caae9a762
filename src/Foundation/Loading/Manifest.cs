namespace Korvessa;

/// <summary>A list of definitions that are asked for by their ids.</summary>
public abstract class Manifest<T> : Asset where T : Asset
{
    public List<T> entries = [];

    Dictionary<string, T>? map;

    // Several worlds share the list, so the map is put in its place when it is whole.
    public T? GetEntry(string name) =>
        (map ??= entries.DistinctBy(entry => entry.AssetName).ToDictionary(entry => entry.AssetName)).GetValueOrDefault(name);
}
