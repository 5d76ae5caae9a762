using System.IO.Compression;
using System.IO.Hashing;

namespace Korvessa.Engine;

/// <summary>The list at the start of a bundle.</summary>
class BundleContents
{
    internal const string File = "contents.json";

    /// <summary>The bundle's own name, for a file may have been given another. The first ones didn't say it.</summary>
    public string bundle = "";
    public List<BundleEntry> assets = [];
}

class BundleEntry
{
    public string name = "", kind = "", checksum = "";

    internal static string Checksum(ReadOnlySpan<byte> data) => XxHash64.HashToUInt64(data).ToString("x16");
}

/// <summary>An open bundle: a zip with a list of its assets, their kinds and checksums. May be read by several threads.</summary>
sealed class Bundle : IDisposable
{
    sealed class Loaded(BundleEntry entry)
    {
        internal readonly BundleEntry entry = entry;
        internal Asset? record;
        internal WeakReference<Asset>? picture; // large things go when no world holds them any more
        internal bool isBeingRead;
    }

    readonly ZipArchive zip;
    readonly Dictionary<string, Loaded> assets;

    // Records refer to each other, so one thread at a time reads them; what refers to nothing is read side by side.
    readonly Lock records;
    readonly string name;

    /// <summary>Whether somebody may look at what is read from it.</summary>
    internal bool isSeen = true;

    internal Bundle(string name, Stream file, Lock records)
    {
        (this.name, this.records) = (name, records);
        zip = new ZipArchive(file);
        var list = Json.Read<BundleContents>(System.Text.Encoding.UTF8.GetString(Data(BundleContents.File)));
        if (list.bundle != "" && list.bundle != name) throw new InvalidDataException($"it holds the content of \"{list.bundle}\"");
        assets = list.assets.ToDictionary(entry => entry.name, entry => new Loaded(entry));
    }

    internal IEnumerable<string> Names => assets.Keys;

    /// <summary>The asset, or null if the bundle has none of this name. Always the same one while somebody holds it.</summary>
    internal Asset? Read(string asset)
    {
        if (!assets.TryGetValue(asset, out var loaded)) return null;
        if (loaded.record != null) return loaded.record;
        if (!AssetKind.IsBinary(loaded.entry.kind)) lock (records) return loaded.record ??= ReadRecord(loaded);
        lock (loaded)
        {
            if (loaded.picture?.TryGetTarget(out var picture) == true) return picture;
            picture = Decode(loaded.entry);
            loaded.picture = new WeakReference<Asset>(picture);
            return picture;
        }
    }

    Asset ReadRecord(Loaded loaded)
    {
        if (loaded.isBeingRead) throw new InvalidDataException($"\"{name},{loaded.entry.name}\" refers to itself in the end");
        loaded.isBeingRead = true;
        try { return Decode(loaded.entry); }
        finally { loaded.isBeingRead = false; }
    }

    Asset Decode(BundleEntry entry)
    {
        var data = Data(entry.name);
        string checksum = BundleEntry.Checksum(data);
        if (checksum != entry.checksum)
            throw new InvalidDataException($"\"{entry.name}\" is damaged: its checksum is {checksum}, not {entry.checksum}");
        var asset = AssetKind.Read(entry.kind, data);
        (asset.Bundle, asset.AssetName) = (name, entry.name);
        if (!isSeen) asset.Hide();
        return asset;
    }

    byte[] Data(string file)
    {
        lock (zip)
        {
            var entry = zip.GetEntry(file) ?? throw new InvalidDataException($"\"{file}\" is missing in it");
            var data = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(data);
            return data;
        }
    }

    public void Dispose() => zip.Dispose();
}
