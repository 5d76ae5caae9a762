namespace Korvessa;

/// <summary>
/// Starts to load assets by bundle and name. A task waits for the request, then asks it for the asset:
/// <code>
/// var request = AssetLoader.LoadAsync&lt;TextAsset&gt;("core", "credits");
/// if (request == null) yield break;
/// yield return Wait.For(request);
/// var credits = request.GetAsset&lt;TextAsset&gt;(); // null if it could not be loaded
/// </code>
/// </summary>
public static class AssetLoader
{
    /// <summary>Null, and a line in the log, if no name is given.</summary>
    public static AssetLoadRequest? LoadAsync<T>(string bundle, string asset) where T : Asset =>
        IsNamed(bundle, asset) ? LoadFromBundleAsync<T>(bundle, asset) : null;

    public static AssetLoadRequest LoadFromBundleAsync<T>(string bundle, string asset) where T : Asset =>
        new(World.Current.Part<Assets>().Load(bundle, asset));

    /// <summary>The request gives a <see cref="Template"/>.</summary>
    public static AssetLoadRequest? LoadTemplateAsync(string bundle, string template) =>
        IsNamed(bundle, template) ? LoadResourceAsync($"{bundle}/{template}") : null;

    /// <summary>Asks for a template that is built in, such as the dialog box.</summary>
    public static AssetLoadRequest LoadResourceAsync(string template) => new(new TemplateLoad(template));

    /// <summary>Loads one asset that the game can't do without, and hands it on.</summary>
    /// <param name="called">Its name in the log, where that is another.</param>
    public static IEnumerator<Wait> LoadNeeded<T>(string bundle, string asset, Action<T> use, string? called = null) where T : Asset
    {
        var request = LoadFromBundleAsync<T>(bundle, asset);
        yield return Wait.For(request);
        if (request.GetAsset<T>() is { } loaded) use(loaded);
        else Log.Error("failed to load " + (called ?? asset));
    }

    static bool IsNamed(string bundle, string asset)
    {
        if (!string.IsNullOrEmpty(asset)) return true;
        Log.Error($"trying to load empty asset name from {bundle}");
        return false;
    }
}

/// <summary>Something that is being loaded; done on a later frame, whether it was there or not.</summary>
public class AssetLoadRequest : IWaitable
{
    IWaitable? request;

    public AssetLoadRequest() { }

    internal AssetLoadRequest(IWaitable request) => SetRequest(request);

    public void SetRequest(IWaitable operation) => request = operation;

    bool IsLoad => request is AssetLoad or TemplateLoad;

    public bool IsDone => IsLoad && request?.IsDone == true;

    // A task that waited for anything else would wait for ever.
    bool IWaitable.IsDone => !IsLoad || IsDone;

    /// <summary>Null while it is on its way, if it could not be loaded, and if it is no <typeparamref name="T"/>.</summary>
    public T? GetAsset<T>() where T : class => request switch
    {
        AssetLoad load => load.Asset as T,
        TemplateLoad { IsDone: true } load => load.template as T,
        _ => null,
    };
}

sealed class TemplateLoad(string name) : IWaitable
{
    internal readonly Template? template = Kinds.Make<Template>(name);
    readonly int started = World.Current.clock.Frame;

    public bool IsDone => World.Current.clock.Frame > started;
}
