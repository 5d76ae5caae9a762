namespace Korvessa.Engine;

/// <summary>Collects the assets of one bundle and writes them as a file.</summary>
public sealed class BundleWriter(string name)
{
    readonly SortedDictionary<string, (string kind, byte[] data)> assets = new(StringComparer.Ordinal);

    public string Name => name;

    public void Add<T>(string asset, T value) where T : IBinaryAsset<T>
    {
        using var memory = new MemoryStream();
        using (var writer = new BinaryWriter(memory)) value.Write(writer);
        Add(asset, typeof(T).Name, memory.ToArray());
    }

    public void Add(string asset, string kind, byte[] data)
    {
        if (!assets.TryAdd(asset, (kind, data)))
            throw new ArgumentException($"bundle {name} has two assets called \"{asset}\"");
    }
}
