using System.IO.Compression;

namespace Korvessa.Engine;

/// <summary>Collects the assets of one bundle and writes them as a file.</summary>
public sealed class BundleWriter(string name)
{
    readonly SortedDictionary<string, (string kind, byte[] data)> assets = new(StringComparer.Ordinal);

    /// <summary>For built places and suits, which are large and shrink to a third. Anything else would cost more to unpack than it saves to read.</summary>
    public bool isSqueezed;

    public string Name => name;

    /// <summary>What it holds so far, as it will be written.</summary>
    public IEnumerable<(string name, string kind, byte[] data)> Assets => assets.Select(asset => (asset.Key, asset.Value.kind, asset.Value.data));

    public void Add<T>(string asset, T value) where T : Asset, IBinaryAsset<T>
    {
        using var memory = new MemoryStream();
        using (var writer = new BinaryWriter(memory)) value.Write(writer);
        Add(asset, AssetKind.Of(typeof(T)), memory.ToArray());
    }

    public void Add(string asset, string text) => Add(asset, new TextAsset { text = text });

    /// <summary>Adds a record that is saved as JSON.</summary>
    public void AddRecord(string asset, Asset record) =>
        Add(asset, AssetKind.Of(record.GetType()), System.Text.Encoding.UTF8.GetBytes(Json.Write(record)));

    public void Add(string asset, string kind, byte[] data)
    {
        if (!assets.TryAdd(asset, (kind, data)))
            throw new ArgumentException($"bundle {name} has two assets called \"{asset}\"");
    }

    /// <summary>The bundle as a file. The same assets always give the same bytes.</summary>
    public byte[] ToBytes()
    {
        using var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create))
        {
            var list = new BundleContents
            {
                bundle = name, assets = [.. assets.Select(asset => new BundleEntry
                {
                    name = asset.Key, kind = asset.Value.kind, checksum = BundleEntry.Checksum(asset.Value.data),
                })],
            };
            Write(zip, BundleContents.File, System.Text.Encoding.UTF8.GetBytes(Json.Write(list, indented: true)));
            foreach (var (asset, (_, data)) in assets) Write(zip, asset, data);
        }
        return memory.ToArray();
    }

    void Write(ZipArchive zip, string file, byte[] data)
    {
        var entry = zip.CreateEntry(file, isSqueezed ? CompressionLevel.Optimal : CompressionLevel.NoCompression);
        entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using var stream = entry.Open();
        stream.Write(data);
    }
}
