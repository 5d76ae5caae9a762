using System.Security.Cryptography;

namespace Korvessa.Engine;

/// <summary>Something that is being fetched.</summary>
public sealed class BundleFetch : IWaitable
{
    internal WebRequest? request;

    public bool IsDone { get; internal set; }

    /// <summary>Why it failed; empty if it did not.</summary>
    public string Error { get; internal set; } = "";

    /// <summary>In whole percent; what failed has brought nothing.</summary>
    public int Percent => Error != "" ? 0 : IsDone ? 100 : (int)((request?.Progress ?? 0) * 100);
}

/// <summary>
/// Brings bundles from a server into <see cref="Cache"/>, from where the world's <see cref="BundleSource"/> may take
/// them. A bundle that lies there already, whole, is not fetched again.
/// </summary>
public sealed class BundleDownloads : WorldPart
{
    readonly HashSet<string> current = [];
    BundleList? list;

    /// <summary>Called with the name of each bundle before its address is formed; may set <see cref="baseAddress"/>.</summary>
    public Action<string>? choosesAddress;

    /// <summary>The folder to which bundle names are added: "https://..." or, for bundles that came with the game, empty.</summary>
    public string baseAddress = "";

    /// <summary>The version that the server named last; keeps old lists from being handed out on the way.</summary>
    public int manifestHash;

    public string Cache => $"{World.storage.Folder}/bundles";

    /// <summary>Whether the server has sent the bundle with the list.</summary>
    public bool IsReady { get; private set; }

    /// <summary>All bundles on the list; null if there was no list in what the server sent.</summary>
    public IEnumerable<string>? Names => list?.bundles.Select(bundle => bundle.name);

    /// <summary>Fetches the list of all bundles.</summary>
    public BundleFetch Initialise()
    {
        var fetch = new BundleFetch();
        World.tasks.Start(Finish(fetch, Fetch(fetch, BundleList.Home, $"{manifestHash}", ReadList)));
        return fetch;
    }

    /// <summary>Fetches one of the bundles on the list.</summary>
    public BundleFetch Download(string bundle)
    {
        var fetch = new BundleFetch();
        if (list?.bundles.Find(entry => entry.name == bundle) is not { } wanted) (fetch.IsDone, fetch.Error) = (true, $"no bundle \"{bundle}\" is on the list");
        else World.tasks.Start(Finish(fetch, Bring(fetch, wanted)));
        return fetch;
    }

    /// <summary>
    /// After all downloads: what lies in the cache from earlier ones, and is no longer offered, gives way to what came with the game.
    /// </summary>
    public void DropOthers()
    {
        foreach (string path in World.storage.ListAll(Cache).Where(path => !current.Contains(path.Replace('\\', '/')))) World.storage.Delete(path);
    }

    /// <summary>Forgets the list, as before <see cref="Initialise"/>.</summary>
    public void Reset()
    {
        (list, IsReady) = (null, false);
        current.Clear();
    }

    IEnumerator<Wait> Finish(BundleFetch fetch, IEnumerator<Wait> work)
    {
        var working = World.tasks.Start(work);
        yield return Wait.For(working);
        if (working.HasFailed) fetch.Error = "it failed by a fault of the game";
        fetch.IsDone = true;
    }

    IEnumerator<Wait> Bring(BundleFetch fetch, BundleList.Entry wanted)
    {
        string path = $"{Cache}/{wanted.name}{BundleSource.Extension}";
        if (!BundleSource.IsGoodName(wanted.name))
        {
            fetch.Error = $"\"{wanted.name}\" is no name for a bundle";
            yield break;
        }
        var lookingUp = Task.Run(() => World.storage.Exists(path) && ChecksumOf(World.storage.ReadBytes(path)) == wanted.checksum);
        yield return Until(lookingUp);
        if (lookingUp is { IsCompletedSuccessfully: true, Result: true })
        {
            current.Add(path.Replace('\\', '/'));
            yield break;
        }
        yield return Wait.For(Fetch(fetch, wanted.name, wanted.checksum, data =>
        {
            if (ChecksumOf(data) != wanted.checksum) throw new InvalidDataException($"bundle \"{wanted.name}\" arrived damaged");
            World.storage.MakeFolder(path[..path.LastIndexOf('/')]);
            World.storage.Write(path, data);
        }));
        if (fetch.Error == "" && baseAddress != "") current.Add(path.Replace('\\', '/'));
    }

    IEnumerator<Wait> Fetch(BundleFetch fetch, string bundle, string version, Action<byte[]> use)
    {
        choosesAddress?.Invoke(bundle);
        if (baseAddress == "")
        {
            if (bundle == BundleList.Home) fetch.Error = "no address is known from which bundles could be fetched";
            yield break; // all others came with the game
        }
        fetch.request = World.Part<Web>().Get($"{baseAddress}{bundle}{BundleSource.Extension}?{version}");
        yield return Wait.For(fetch.request);
        fetch.Error = fetch.request.Error;
        if (fetch.Error != "") yield break;
        var data = fetch.request.Data;
        var storing = Task.Run(() => use(data));
        yield return Until(storing);
        if (storing.Exception?.InnerException is { } error) fetch.Error = error.Message;
    }

    Wait Until(Task work)
    {
        if (World.waitsForOutside) Task.WaitAny(work);
        return Wait.Until(() => work.IsCompleted);
    }

    void ReadList(byte[] data)
    {
        using var file = new Bundle(BundleList.Home, new MemoryStream(data), new Lock());
        try { list = file.Read(BundleList.Name) as BundleList; }
        finally { IsReady = true; } // a damaged list too is no fault of the connection
    }

    static string ChecksumOf(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data));
}
