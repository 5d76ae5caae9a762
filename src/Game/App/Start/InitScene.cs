namespace Korvessa;

/// <summary>Loads what every page and battle needs, then opens the first page.</summary>
[Kind("init")]
public sealed class InitScene : Scene
{
    protected override IEnumerator<Wait> Build()
    {
        Add(new Init());
        yield break;
    }
}

public class Init : Component
{
    const int FramesPerSecond = 30;

    protected override void Started()
    {
        World.Part<Display>().frameLimit = FramesPerSecond;
        HUDFPS.ShowFPS();
        Start(Load());
    }

    static IEnumerator<Wait> Load()
    {
        yield return Wait.Until(() => !LevelManager.loading); // or the first page would be dropped
        yield return Wait.For(GameController.Instance.Init(OnGameControllerLoad));
    }

    static void OnGameControllerLoad(object? data) => MenuSystem.LoadMenuScreen("start", record: true);
}
