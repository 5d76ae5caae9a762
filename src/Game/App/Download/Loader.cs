using System.Globalization;
using System.Text.Json;

namespace Korvessa;

/// <summary>Names the bundles that ship with the program and are never fetched.</summary>
public class BundleLocationData
{
    public List<string> streaming = [];
}

/// <summary>What is remembered of the last download, in "bundleData.json".</summary>
public class BundleData
{
    /// <summary>The server's number for what it offers.</summary>
    public int version;
}

/// <summary>One attempt to fetch all bundles from the server.</summary>
public class Loader : Component
{
    static readonly WorldSlot<Loader> instance = new();
    static readonly WorldSlot<BundleData> bundleData = new(() => new());
    static readonly WorldSlot<string> remoteAddress = new(() => "");

    public BundleLocationData bundleLocations = new();
    public int loaded;

    string[]? assetBundles;
    bool noManifest, error;
    string errorMsg = "";

    /// <summary>Shown while it goes on.</summary>
    public string ProgressText { get; private set; } = "";

    public static Loader? Instance => instance.ValueOrNull;

    /// <summary>Where the bundles of all channels lie, ending in "/"; empty if the game has all it needs.</summary>
    public static string RemoteAddress
    {
        get => remoteAddress.Value;
        set => remoteAddress.Value = value;
    }

    /// <summary>0 to 1.</summary>
    public float Progress => assetBundles is { Length: > 0 } ? (float)loaded / assetBundles.Length : 0;

    public bool GetError() => error;

    public string GetErrorMessage() => errorMsg;

    BundleDownloads Downloads => World.Part<BundleDownloads>();

    string VersionFile => World.storage.Folder + "/bundleData.json";

    public static void DestroyInstance()
    {
        Instance?.Host.DestroyNow();
        instance.Clear();
    }

    protected override void Started()
    {
        if (Instance != null)
        {
            Host.Destroy();
            return;
        }
        Downloads.choosesAddress = SetBundleURL;
        SetBundleURL("");
        Metrics.Progress("assetBundleStarted");
        LoadBundleData();
        Start(Initialise());
    }

    /// <summary>Each bundle has its place: beside the program, or on the server in the folder of this channel.</summary>
    public void SetBundleURL(string bundle) => Downloads.baseAddress =
        bundleLocations.streaming.Contains(bundle) ? "" : $"{RemoteAddress}{CurrentBundleVersion.channel}/";

    IEnumerator<Wait> Initialise()
    {
        Host.KeepAcrossScenes();
        instance.Value = this;
        yield return Wait.For(FetchVersion());
        Downloads.manifestHash = bundleData.Value.version;
        var fetch = Downloads.Initialise();
        yield return Wait.For(fetch);
        noManifest = fetch.Error != "";
        if (noManifest) Log.Warning($"the list of bundles can't be had: {fetch.Error}");
    }

    IEnumerator<Wait> FetchVersion()
    {
        var request = World.Part<Web>().Get(Downloads.baseAddress + "version.txt");
        yield return Wait.For(request);
        if (request.Error != "") Log.Warning("downloadHashError: " + request.Error);
        else if (!int.TryParse(request.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out bundleData.Value.version))
            Log.Warning("downloadHashError: could not parse version");
        SaveBundleData();
    }

    /// <summary>Fetches one bundle after another; the first that fails ends it.</summary>
    public IEnumerator<Wait> StartDownload()
    {
        yield return Wait.Until(() => Downloads.IsReady || noManifest);
        if (!Downloads.IsReady)
        {
            Log.Error("could not download asset manifest for " + BundleList.Home);
            Fail("t.download.noconnection");
            yield break;
        }
        if (Downloads.Names is not { } names)
        {
            Log.Error($"failed to load {BundleList.Name} from {BundleList.Home} bundle");
            Fail("t.download.nolist");
            yield break;
        }
        assetBundles = [.. names];
        foreach (string bundle in assetBundles)
        {
            yield return Wait.For(Download(bundle));
            if (error) yield break;
            loaded++;
        }
        DataFile.Try("cleared", Downloads.Cache, Downloads.DropOthers);
    }

    IEnumerator<Wait> Download(string bundle)
    {
        var fetch = Downloads.Download(bundle);
        do
        {
            Tell(fetch.Percent);
            yield return Wait.Frame;
        }
        while (!fetch.IsDone);
        Tell(fetch.Percent);
        if (fetch.Error == "") yield break;
        Log.Error($"bundle {bundle} can't be had: {fetch.Error}");
        Fail("t.download.noconnection");

        void Tell(int percent) => ProgressText = Localisation.GetString("t.download.progress", ("bundle", bundle), ("percent", percent));
    }

    void Fail(string key) => (error, errorMsg) = (true, Localisation.GetString(key));

    /// <summary>A file that can't be read counts as version 0.</summary>
    public void LoadBundleData()
    {
        bundleData.Value = new BundleData();
        if (!World.storage.Exists(VersionFile)) return;
        try { bundleData.Value = Json.Read<BundleData>(World.storage.Read(VersionFile)); }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{VersionFile} can't be read: {fault.Message}");
        }
    }

    public void SaveBundleData()
    {
        try { World.storage.Write(VersionFile, Json.Write(bundleData.Value, indented: true)); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{VersionFile} can't be written: {fault.Message}");
        }
    }
}
