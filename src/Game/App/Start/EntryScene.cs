namespace Korvessa;

/// <summary>Where the game begins: it goes on to the download if a server offers bundles, otherwise to the logo.</summary>
[Kind("entry")]
public sealed class EntryScene : Scene
{
    protected override IEnumerator<Wait> Build()
    {
        Add(new Bootstrap { entryScene = Loader.RemoteAddress == "" ? "logo" : "download" });
        Scheduler.StartRoutine(StartMusic());
        yield break;
    }

    static IEnumerator<Wait> StartMusic()
    {
        yield return Wait.For(Bootstrap.Wait()); // the settings know how loud
        yield return Wait.Until(() => World.Current.ActiveScene.Name is not ("entry" or "download")); // its bundle may be damaged, or old
        yield return Wait.For(SoundStage.SetUp());
        EventManager.Trigger("PlayMenu");
    }
}
