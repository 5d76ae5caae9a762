using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Korvessa.Engine;

/// <summary>
/// Where assets come from: the bundles of some folders. What is loaded never changes, so all worlds may share one
/// source: <c>new World { bundles = source }</c>.
/// </summary>
/// <param name="folders">What the first folder has damaged comes from the next one, and so does what it lacks, unless that decides how one plays.</param>
public sealed partial class BundleSource(params string[] folders)
{
    public const string Extension = ".bundle";

    readonly ConcurrentDictionary<string, Lazy<Bundle>> open = new(), inMemory = new();
    readonly Lock records = new();

    /// <summary>Where no picture is ever made, models take a tenth of the memory.</summary>
    public bool isSeen = true;

    /// <summary>The bundles that came with the program.</summary>
    public static BundleSource Shipped() => new(ShippedFolder());

    /// <summary>The folder "bundles" beside the program or, where it was built, above it.</summary>
    public static string ShippedFolder()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder != null && !Directory.Exists(Path.Combine(folder.FullName, "bundles"))) folder = folder.Parent;
        return Path.Combine(folder?.FullName ?? AppContext.BaseDirectory, "bundles");
    }

    /// <summary>
    /// Whether a name that came from outside is a path below the folder of bundles, such as "icons/custom". Capitals would let one
    /// bundle pass for another, for many disks don't tell them apart.
    /// </summary>
    public static bool IsGoodName(string bundle) => GoodName().IsMatch(bundle);

    [GeneratedRegex(@"^[a-z0-9_][a-z0-9_.-]*(/[a-z0-9_][a-z0-9_.-]*)*\z")]
    private static partial Regex GoodName();

    /// <summary>Puts a bundle in place that lies in no folder; tests make small ones.</summary>
    public void Add(BundleWriter bundle)
    {
        var data = bundle.ToBytes();
        inMemory[bundle.Name] = new(() => new Bundle(bundle.Name, new MemoryStream(data), records) { isSeen = isSeen });
    }

    /// <summary>Reads an asset now, on any thread; null if the bundle has none of this name.</summary>
    /// <exception cref="IOException">The bundle is missing or damaged; the message is a whole sentence.</exception>
    public Asset? Read(string bundle, string asset)
    {
        var before = AssetReference.find;
        AssetReference.find = Read;
        try { return Open(bundle).Read(asset); }
        catch (Exception error) when (error is not BundleException)
        {
            throw new BundleException($"asset \"{asset}\" of bundle \"{bundle}\" can't be loaded: {error.Message}", error);
        }
        finally { AssetReference.find = before; }
    }

    public IEnumerable<string> NamesIn(string bundle) => Open(bundle).Names;

    /// <summary>Reads all that there is, and tells in whole sentences what is missing or damaged.</summary>
    public IReadOnlyList<string> FindFaults() => [.. AllBundles().Distinct().AsParallel().AsOrdered().SelectMany(FaultsOf).Distinct()];

    /// <summary>Those that lie in the folders, and those that should.</summary>
    IEnumerable<string> AllBundles()
    {
        yield return BundleList.Home;
        foreach (string folder in folders.Where(Directory.Exists))
            foreach (string file in Directory.GetFiles(folder, "*" + Extension, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                yield return Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
        if (FaultsOf(BundleList.Home).Any() || Read(BundleList.Home, BundleList.Name) is not BundleList list) yield break;
        foreach (var entry in list.bundles) yield return entry.name;
    }

    IEnumerable<string> FaultsOf(string bundle)
    {
        string[] assets = [];
        if (FaultOf(() => assets = [.. NamesIn(bundle)]) is { } fault) return [fault];
        return assets.Select(asset => FaultOf(() => Read(bundle, asset))).OfType<string>();
    }

    static string? FaultOf(Action read)
    {
        try
        {
            read();
            return null;
        }
        catch (IOException error) { return error.Message; }
    }

    Bundle Open(string bundle) =>
        (inMemory.GetValueOrDefault(bundle) ?? open.GetOrAdd(bundle, name => new(() => OpenFile(name)))).Value;

    Bundle OpenFile(string bundle)
    {
        if (!IsGoodName(bundle)) throw new BundleException($"\"{bundle}\" is no name for a bundle");
        Bundle? opened = null;
        BundleException? fault = null;
        foreach (string path in folders.Reverse().Select(folder => Path.Combine(folder, bundle + Extension)).Where(File.Exists))
        {
            var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
            try { opened = new Bundle(bundle, file, records, behind: opened) { isSeen = isSeen }; }
            catch (Exception error)
            {
                file.Dispose();
                fault = new BundleException($"{path} is damaged: {error.Message}", error);
            }
        }
        if (opened != null && fault != null) Log.Warning(fault.Message);
        return opened ?? throw fault ?? new BundleException($"there is no bundle \"{bundle}\" in {string.Join(" or ", folders.DefaultIfEmpty("memory"))}");
    }
}

sealed class BundleException(string message, Exception? cause = null) : IOException(message, cause);
