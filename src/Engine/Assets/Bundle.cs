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
    sealed class Loaded(BundleEntry entry, bool mayBeRecord)
    {
        internal readonly BundleEntry entry = entry;
        internal readonly bool mayBeRecord = mayBeRecord; // or one may stand in for it
        internal Asset? record;
        internal WeakReference<Asset>? picture; // large things go when no world holds them any more
        internal bool isBeingRead;
    }

    readonly ZipArchive zip;
    readonly Dictionary<string, Loaded> assets;

    // Records refer to each other, so one thread at a time reads them; what refers to nothing is read side by side.
    readonly Lock records;
    readonly string name;
    readonly Bundle? behind;

    /// <summary>Whether somebody may look at what is read from it.</summary>
    internal bool isSeen = true;

    /// <param name="behind">
    /// One of the same name that gives what this one has only damaged, and of what it lacks whatever is only there to be seen, heard or read.
    /// All else was left out on purpose: with that, one would play by other rules.
    /// </param>
    internal Bundle(string name, Stream file, Lock records, Bundle? behind = null)
    {
        (this.name, this.records, this.behind) = (name, records, behind);
        zip = new ZipArchive(file);
        var list = Json.Read<BundleContents>(System.Text.Encoding.UTF8.GetString(Data(BundleContents.File)));
        if (list.bundle != "" && list.bundle != name) throw new InvalidDataException($"it holds the content of \"{list.bundle}\"");
        assets = list.assets.ToDictionary(entry => entry.name, entry => new Loaded(entry, IsRecord(entry.kind) || IsRecord(behind?.KindOf(entry.name))));
    }

    internal IEnumerable<string> Names => behind == null ? assets.Keys : assets.Keys.Union(behind.Names.Where(behind.IsShown));

    /// <summary>The asset, or null if the bundle has none of this name. Always the same one while somebody holds it.</summary>
    internal Asset? Read(string asset)
    {
        if (!assets.TryGetValue(asset, out var loaded)) return behind?.IsShown(asset) == true ? behind.Read(asset) : null;
        if (loaded.record != null) return loaded.record;
        if (loaded.mayBeRecord) lock (records) return loaded.record ??= ReadRecord(loaded);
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
        if (behind?.KindOf(entry.name) is not { } kind) return DecodeOwn(entry);
        try
        {
            // A spell may work like another one now, and stays a record. All else has become a thing for another version of the game.
            if (kind != entry.kind && !(IsRecord(kind) && IsRecord(entry.kind)))
                throw new InvalidDataException($"it is a {entry.kind}, not a {kind}");
            var asset = DecodeOwn(entry);
            if (asset is ICompletable table) table.Complete(behind.Read(entry.name)!);
            return asset;
        }
        catch (Exception error)
        {
            Log.Once(LogLevel.Warning, $"an older \"{name},{entry.name}\" stands in for one that can't be used: {error.Message}");
            return behind.Read(entry.name)!;
        }
    }

    static bool IsRecord(string? kind) => kind != null && !AssetKind.IsBinary(kind);

    bool IsShown(string asset) => AssetKind.IsShown(KindOf(asset) ?? "");

    string? KindOf(string asset) => assets.TryGetValue(asset, out var loaded) ? loaded.entry.kind : behind?.KindOf(asset);

    Asset DecodeOwn(BundleEntry entry)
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
