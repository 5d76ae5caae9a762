namespace Korvessa;

/// <summary>What there is to see while other scenes are built.</summary>
[Kind("loading")]
public sealed class LoadingScene : Scene
{
    protected override IEnumerator<Wait> Build()
    {
        if (!World.Find<LoadingScreen>().Exists()) Add(new LoadingScreen());
        yield break;
    }
}

/// <summary>Outlives the scenes that change below it; <see cref="LevelManager"/> closes it once there is something else to see.</summary>
public sealed class LoadingScreen : Screen
{
    protected override Control Layout() => new Pile
    {
        Logo(),
        new Column
        {
            at = new(bottom: 64), width = 420, gap = 10, entrance = Entrance.FromBottom, children =
            {
                new Label("t.label.loading") { style = Letters.Second, lean = Align.Middle },
                new Bar(() => LevelManager.progress) { height = 12 },
            },
        },
    };

    /// <summary>The game's name, where the first logo shows it too.</summary>
    internal static Picture Logo() => new("interface,logo") { width = 760, color = Color.White, at = Anchor.Middle };

    protected override void Started() => Host.KeepAcrossScenes();
}
