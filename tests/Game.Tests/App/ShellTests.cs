namespace Korvessa.Tests;

/// <summary>The small things around the game: scenes that change, the quit prompt, the counter of testers.</summary>
public class ShellTests
{
    [Kind("test_place")]
    public class Place : Scene { }

    static World Open(string channel = "local")
    {
        var world = new World { bundles = RealContent.Bundles("translation") };
        CurrentBundleVersion.Use(channel: channel);
        GameInterface.Prepare(world);
        world.tasks.Start(Localisation.Load());
        world.Run(frames: 3);
        return world;
    }

    [Test]
    public void OneChangeOfScenesAtATimeAndAFailedOneForbidsNoOther()
    {
        using var world = Open();
        LevelManager.Load("nowhere");
        LevelManager.Load("test_place"); // dropped
        Assert.That(world.RunUntil(() => !LevelManager.loading, seconds: 5));
        Assert.That(world.log.Errors, Does.Contain("failed to load : nowhere"));
        Assert.That(world.ActiveScene.Name, Is.EqualTo("loading"));
        LevelManager.Load("test_place");
        Assert.That(world.RunUntil(() => !LevelManager.loading, seconds: 5));
        Assert.That(world.ActiveScene.Name, Is.EqualTo("test_place"));
    }

    [Test]
    public void ABattleWhoseMapIsMissingLeadsBackToTheFirstPage()
    {
        using var world = Open();
        world.bundles = new BundleSource();
        (GameController.Instance.inMatch, BattleController.playbackMode) = (true, PlaybackMode.Historic);
        LevelManager.LoadMap("map1");
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "start" && !LevelManager.loading, seconds: 5));
        Assert.That((GameController.InMatch(), BattleController.playbackMode), Is.EqualTo((false, PlaybackMode.Normal)), "the next battle is one like any other");
        Assert.That(world.log.Errors, Does.Contain("failed to load : map1"));
    }

    [Test]
    public void APageOverTheSameBackdropLeavesItStanding()
    {
        using var world = Open();
        MenuSystem.LoadMenuScreen(new MenuScreenSettings("start", "test_place"), record: true);
        world.RunUntil(() => !LevelManager.loading, seconds: 5);
        var backdrop = world.ActiveScene;
        MenuSystem.LoadMenuScreen(new MenuScreenSettings("start", "test_place"), record: true);
        world.RunUntil(() => !LevelManager.loading, seconds: 5);
        Assert.That((world.ActiveScene, MenuSystem.PeekMenuStack()), Is.EqualTo((backdrop, "start")));
        Assert.That(world.Scenes.Select(scene => scene.Name), Is.EqualTo(new[] { "test_place", "start" }));
    }

    [Test]
    public void QuittingIsAskedOnceAndOnlyOnTheFirstPages()
    {
        using var world = Open();
        Strike(world, Key.Pause);
        Assert.That(world.Shows("Leave the city"), Is.False);

        MenuSystem.LoadMenuScreen(new MenuScreenSettings("start", "test_place"), record: true);
        Assert.That(world.RunUntil(() => world.Find<Page>() is { IsReady: true }, seconds: 20));
        for (int i = 0; i < 2; i++) Strike(world, Key.Pause);
        Strike(world, Key.Escape);
        world.Run(seconds: 1);
        Assert.That((world.Shows("Leave the city"), world.Part<Application>().wantsToQuit), Is.EqualTo((false, false)));

        Strike(world, Key.Pause);
        world.Press("Quit");
        Assert.That(world.Part<Application>().wantsToQuit, Is.True);
    }

    static void Strike(World world, Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }

    [TestCase("alpha", 24, ExpectedResult = "24.00 FPS")]
    [TestCase("prod", 24, ExpectedResult = null)]
    public string? TestersSeeHowManyFramesThereAre(string channel, int frames)
    {
        using var world = Open(channel);
        HUDFPS.ShowFPS();
        world.stepsPerSecond = frames;
        world.Run(seconds: 1);
        return HUDFPS.Instance?.Text;
    }

    /// <summary>Over whatever page there is, and what is written meanwhile comes first.</summary>
    [Test]
    public void TheCounterOpensTheLog()
    {
        using var world = Open("alpha");
        HUDFPS.ShowFPS();
        world.Run(seconds: 1);
        DialogBox.Tell("", "Are you sure?");
        Log.Info("The miller brings a sack");
        Log.Error("The baker has no flour\nat the mill");
        world.Press("20.00 FPS");
        Log.Warning("Another sack is late");
        Assert.That(Shown(), Is.EqualTo("miller baker late"));
        world.Press("t.developer.log.notes");
        Assert.That(Shown(), Is.EqualTo("baker late"));
        world.Press("t.developer.log.search");
        world.Write("FLOUR");
        Assert.That(Shown(), Is.EqualTo("baker"));
        world.Press("baker");
        Assert.That(Shown(), Is.EqualTo("baker at the mill"));
        world.Press("t.button.close");
        world.Run(seconds: 1);
        Assert.That((Shown(), world.Shows("Are you sure?")), Is.EqualTo(("", true)));

        string Shown() => string.Join(' ', new[] { "miller", "baker", "late", "at the mill" }.Where(world.Shows));
    }

    [TestCase("local", ExpectedResult = "v1.14.8.5381_local")]
    [TestCase("prod", ExpectedResult = "v1.14.8.5381")]
    public string TheTitleNamesTheChannelToTesters(string channel)
    {
        using var world = new World();
        CurrentBundleVersion.Use(channel: channel);
        return VersionText.Shown;
    }

    [TestCase(0.75f, ExpectedResult = 960)]
    [TestCase(0f, ExpectedResult = 1280)]
    [TestCase(float.NaN, ExpectedResult = 1280)]
    public int TheSceneIsDrawnFinerOrCoarserWithinReason(float scale)
    {
        using var world = new World();
        GameController.scalar = scale;
        return GameController.adjustedScreenWidth();
    }
}
