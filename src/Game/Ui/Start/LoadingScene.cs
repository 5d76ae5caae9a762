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
    const float HintAfter = 2;

    readonly List<string> hints = []; // one, for those who wait longer

    /// <summary>Above the battle's curtain, which is there long before the battle can be seen.</summary>
    public override int Layer => ScreenLayer.Busy;

    protected override Control Layout() => new Pile
    {
        Logo(),
        Crystal(),
        new Label(() => LevelManager.onlineText) { style = Letters.Body, lean = Align.Middle, at = new(left: 40, right: 40, bottom: 250) },
        new Column
        {
            at = new(bottom: 110), width = 420, gap = 10, entrance = Entrance.FromBottom,
            // Before an opponent is found there is nothing to load.
            visible = () => LevelManager.progress > 0 || LevelManager.onlineText == "", children =
            {
                new Label("t.label.loading") { style = Letters.Second, lean = Align.Middle },
                new Bar(() => LevelManager.progress) { height = 12 },
            },
        },
        new Repeat<string>(() => hints, hint => new Label(hint)
        {
            style = Letters.Flavour, lean = Align.Middle, at = new(left: 40, right: 40, bottom: 40), maxWidth = 760, entrance = Entrance.Faded,
        }),
    };

    /// <summary>It beats wherever the player would look into plain darkness, to tell that somebody is at work.</summary>
    internal static Pile Crystal()
    {
        static Picture Shard(float opacity) => new("quellite") { width = 44, height = 44, color = Inks.Quellite.Faded(opacity) };
        return new() { at = new(bottom: 190), children = { Shard(0.3f), new Pulse { seconds = 0.5f, children = { Shard(1) } } } };
    }

    /// <summary>The game's name, where the first logo shows it too.</summary>
    internal static Picture Logo() => new("interface,logo") { width = 760, color = Color.White, at = Anchor.Middle };

    protected override void Started()
    {
        Host.KeepAcrossScenes();
        Start(Advise());
    }

    IEnumerator<Wait> Advise()
    {
        yield return Wait.RealSeconds(HintAfter);
        if (HintManager.GetHintText() is not "" and var hint) hints.Add(hint);
    }
}
