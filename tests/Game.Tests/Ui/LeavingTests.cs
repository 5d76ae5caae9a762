using Korvessa.Tests.Battle;

namespace Korvessa.Tests;

/// <summary>The ways out of a battle, and of the game from the midst of it.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class LeavingTests : IDisposable
{
    readonly World world = NewPlayerTests.StartGame(new MemoryStorage());

    static WarbandData Warband => GameController.ActiveWarband;

    Application Application => world.Part<Application>();

    bool MayGoOn => !Application.wantsToQuit;

    public void Dispose() => world.Dispose();

    void Found()
    {
        world.Arrive("start");
        GameController.Instance.LoadPlayerData();
        GameController.ActivePlayer.showHints = false;
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
    }

    void Fight()
    {
        Found();
        MissionOffer.GenerateMissions(Warband);
        MissionOffer.Choose(Warband, Warband.Missions[0]);
        GameController.Instance.LoadGame();
        Assert.That(world.RunUntil(() => GameUI.Current is { CanContinue: true }, seconds: 60));
        BattleController.Current.StartPlaying();
        world.Run(seconds: 5);
    }

    void Watch()
    {
        Fight();
        MatchRecorder.SaveMatches = true;
        new Taps(world).PlayUntil(() => MatchRecorder.CurrentRecord.events.Count > 20);
        MatchRecorder.SaveRecord();
        BattleController.Current.BreakOff();
        GameController.MatchFinished();
        world.Part<Display>().isShown = true; // or nobody would need a screen
        GameController.Instance.LoadMatchHistory(MatchRecorder.GetTimestamps()[0]);
        Assert.That(world.RunUntil(
            () => BattleController.playbackMode == PlaybackMode.Historic && BattleController.CurrentOrNull?.GetState() == GameState.Playing, seconds: 100));
        world.Run(seconds: 2);
    }

    void Learn() => new Newcomer(world, "vandmark", "en").PlayUntil(() => GameController.controllerMode == ControllerMode.Game);

    void Strike(params Key[] keys)
    {
        foreach (var key in keys)
        {
            foreach (bool isDown in new[] { true, false })
            {
                world.Part<Input>().ReportKey(key, isDown);
                world.Run(frames: 1);
            }
            world.Run(seconds: 1);
        }
    }

    /// <summary>Whoever has no mouse would be stuck there.</summary>
    [TestCase("a lesson that is put off", "menu")]
    [TestCase("a past battle", "history")]
    [TestCase("the end of a past battle", "history")]
    [TestCase("a battle", "warband")]
    public void OnThePageBehindABattleKeysAreHeard(string what, string page)
    {
        if (what.Contains("lesson")) Learn();
        else if (what.Contains("past")) Watch();
        else Fight();
        Assert.That(GameController.controllerMode, Is.EqualTo(ControllerMode.Game));
        if (what == "the end of a past battle") BattleController.Current.BreakOffReplay();
        else if (what == "a battle")
        {
            BattleController.Current.GameOver();
            Assert.That(world.RunUntil(() => GameUI.Current!.Need<GameResultDisplay>().CanContinue, seconds: 60));
            Strike(Key.Enter, Key.Enter);
        }
        else
        {
            Strike(Key.P);
            ByHand.With("keys", world).Press(page == "menu" ? "t.camp.menu" : "t.history.title");
        }
        world.Arrive(page);
        Strike(Key.Down);
        Assert.That((GameController.controllerMode, world.Part<Interface>().Focused != null), Is.EqualTo((ControllerMode.Menu, true)));
        Assert.That(Passes());
    }

    /// <summary>Whether time does, as the battle counts it.</summary>
    bool Passes()
    {
        double before = world.clock.Time;
        world.Run(seconds: 1);
        return world.clock.Time > before;
    }

    void PressCross(double wait = 1)
    {
        Application.ReportCloseAsked();
        world.Run(seconds: wait);
    }

    [Test]
    public void TheWindowsCrossTakesNobodysBattleUnasked()
    {
        Fight();
        DialogBox.Tell("t.dialog.title.info", "t.dialog.members"); // whatever else lies there
        PressCross(wait: 0.1);
        PressCross(); // many double each click
        string question = Localisation.GetString("t.battle.pause.quit");
        Assert.That((MayGoOn, world.IsUncovered(question)), Is.EqualTo((true, true)));
        Strike(Key.Escape);
        Assert.That((MayGoOn, world.Shows(question)), Is.EqualTo((true, false)));
        PressCross();
        Assert.That((MayGoOn, world.Shows(question)), Is.EqualTo((true, true)));
        PressCross();
        Assert.That(MayGoOn, Is.False, "whoever presses it again means it");
    }

    /// <summary>Only a living opponent can bring it to its end meanwhile.</summary>
    [Test]
    public void NobodyIsAskedToGiveUpABattleThatIsOver()
    {
        Fight();
        Scenario.Instance.GetMission().online = true;
        PressCross();
        string question = Localisation.GetString("t.battle.pause.quit");
        Assert.That(world.Shows(question));
        BattleController.Current.GameOver();
        world.Run(seconds: 3);
        Assert.That((world.Shows(question), GameUI.Current!.Need<GameResultDisplay>().IsShown, MayGoOn), Is.EqualTo((false, true, true)));
    }

    [TestCase("a battle", "the menu", ExpectedResult = true)]
    [TestCase("a battle", "the options", ExpectedResult = true)]
    [TestCase("a battle", "the cross", ExpectedResult = true)]
    [TestCase("a live battle", "the menu", ExpectedResult = false)]
    [TestCase("a live battle", "the cross", ExpectedResult = false)]
    [TestCase("a past live battle", "the menu", ExpectedResult = true)]
    [TestCase("a lesson", "the menu", ExpectedResult = true)]
    public bool TimeStandsIn(string what, string behind)
    {
        if (what == "a lesson") new Newcomer(world, "vandmark", "en").PlayUntil(() => GameUI.Current != null && world.Find<TutorialText>() is { Startles: false, IsRead: false });
        else if (what.Contains("past")) Watch();
        else Fight();
        Scenario.Instance.GetMission().online = what.Contains("live");
        if (behind == "the cross") PressCross();
        else Strike(Key.P);
        if (behind == "the options") ByHand.With("keys", world).Press("t.options.title");
        Assert.That(world.Part<Input>().IsInDialog);
        bool stands = !Passes();
        Strike(Key.Escape);
        if (behind == "the options")
        {
            Assert.That(Passes(), Is.False, "the menu lies there still");
            Strike(Key.Escape);
        }
        Assert.That(Passes());
        return stands;
    }

    /// <summary>Where nothing would be lost nobody is asked.</summary>
    [TestCase("a page", ExpectedResult = false)]
    [TestCase("a past battle", ExpectedResult = false)]
    [TestCase("a battle that is decided", ExpectedResult = false)]
    [TestCase("the first battle", ExpectedResult = true)]
    public bool TheWindowsCrossAsksIn(string what)
    {
        if (what == "a page") Found();
        else if (what == "a past battle") Watch();
        else if (what == "the first battle") Learn();
        else Fight();
        if (what == "a battle that is decided") BattleController.Current.GameOver();
        PressCross();
        return MayGoOn;
    }
}
