namespace Korvessa;

/// <summary>Fetches what the game needs from the server. Until all of it is there, what came with the program has to do.</summary>
[Kind("download")]
public sealed class DownloadScene : Scene
{
    /// <summary>
    /// By these all pages are written and painted, and no author changes them. Whoever draws letters trusts the file of a type face: a
    /// damaged one would end the program.
    /// </summary>
    internal static readonly BundleLocationData shipped = new() { streaming = ["fonts", "interface"] };

    protected override IEnumerator<Wait> Build()
    {
        yield return Wait.For(Localisation.Load());
        Add(new Loader { bundleLocations = shipped });
        Add(new AssetLoadPanel());
    }
}

/// <summary>Shows how far the download has come, and asks to try again when it fails.</summary>
public sealed class AssetLoadPanel : Screen
{
    protected override Control Layout() => new Pile
    {
        new Picture("interface,logo") { at = Anchor.Middle, width = 640, color = Color.White, entrance = Entrance.FromTop },
        new Column
        {
            at = new(bottom: 72), width = 480, gap = 10, children =
            {
                new Label(() => Loader.Instance?.ProgressText ?? "") { style = Letters.Second, lines = 1, lean = Align.Middle },
                new Bar(() => Loader.Instance?.Progress ?? 0) { height = 12 },
            },
        },
    };

    protected override void Started() => Start(Download());

    IEnumerator<Wait> Download()
    {
        Loader? loader;
        while ((loader = Loader.Instance) == null) yield return Wait.Frame;
        yield return Wait.For(loader.StartDownload());
        if (loader.GetError())
        {
            DialogBox.Ask("t.dialog.title.download.error", new PlainText(loader.GetErrorMessage()), Retry,
                declined: () => World.Part<Application>().wantsToQuit = true, ok: "t.dialog.button.retry", cancel: "t.dialog.button.quit");
            yield break;
        }
        yield return Wait.Frame;
        Loader.DestroyInstance();
        Metrics.Progress("assetBundleLoaded");
        World.bundles = new BundleSource(World.Part<BundleDownloads>().Cache, BundleSource.ShippedFolder());
        World.LoadScene("init");
    }

    /// <summary>Begins anew with everything; bundles that arrived are not fetched again.</summary>
    public void Retry()
    {
        StopAllTasks();
        Loader.DestroyInstance();
        World.Part<BundleDownloads>().Reset();
        World.Add(new Loader { bundleLocations = DownloadScene.shipped });
        Start(Download());
    }
}
