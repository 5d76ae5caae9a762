namespace Korvessa.Engine;

/// <summary>An asset on its way: a task waits for it, then takes <see cref="Asset"/>.</summary>
public sealed class AssetLoad : IWaitable
{
    internal readonly Task<Asset?> work;

    internal AssetLoad(Task<Asset?> work) => this.work = work;

    public bool IsDone { get; internal set; }

    /// <summary>The asset, or null while it is on its way and when it could not be loaded.</summary>
    public Asset? Asset { get; internal set; }
}

/// <summary>Loads assets for a world: <c>var load = world.Part&lt;Assets&gt;().Load("core", "credits");</c></summary>
public sealed class Assets : WorldPart
{
    readonly List<AssetLoad> loads = [];

    HashSet<Asset>? kept;

    /// <summary>
    /// Holds all that is loaded from now on. Else large things go when nothing shows them any more, and a series of battles
    /// reads them again and again.
    /// </summary>
    public void KeepAll() => kept ??= [];

    /// <summary>Starts to load an asset. It is done on a later frame, whether it was there or not.</summary>
    public AssetLoad Load(string bundle, string asset)
    {
        var source = World.bundles;
        var work = new Task<Asset?>(() => source.Read(bundle, asset));
        // Who waits for it anyway reads it himself: most assets are there already, and waking a thread takes far longer.
        if (World.waitsForOutside) work.RunSynchronously(TaskScheduler.Default);
        else work.Start(TaskScheduler.Default);
        var load = new AssetLoad(work);
        loads.Add(load);
        return load;
    }

    protected internal override void BeforeFrame()
    {
        for (int i = 0; i < loads.Count; i++)
        {
            if (!World.waitsForOutside && !loads[i].work.IsCompleted) continue;
            Finish(loads[i]);
            loads.RemoveAt(i--);
        }
    }

    void Finish(AssetLoad load)
    {
        try { load.Asset = load.work.GetAwaiter().GetResult(); }
        catch (IOException error) { Log.Once(LogLevel.Error, error.Message); }
        if (load.Asset != null) kept?.Add(load.Asset);
        load.IsDone = true;
    }
}
