namespace Korvessa.Tests;

/// <summary>What all pages and dialogs share: the way there and back, who hears a key, and what happens if one can't be shown.</summary>
public class PageTests
{
    [Kind("test_backdrop")]
    public class Backdrop : Scene { }

    [Kind("test_page")]
    public class Wares : Page
    {
        public int bought;

        protected override IEnumerator<Wait> Init()
        {
            yield return Wait.Seconds(1);
        }

        protected override Control Content() => new Button("t.buy", () => bought++) { action = "UIContext1" };
    }

    [Kind("test_ruin")]
    public class Ruin : Page
    {
        protected override Control Content() => throw new InvalidDataException("the shelves have fallen");
    }

    sealed class LostChalk : CampLesson
    {
        public override string Page => "start";
        public override IEnumerator<Wait> Give() => throw new InvalidDataException("the chalk is gone");
    }

    sealed class Whisper : Screen
    {
        public override int Layer => ScreenLayer.Speech;
        protected override bool TakesFocus => false;
        protected override Control Layout() => new Button("t.hush", Close) { action = "UINext" };
    }

    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World { bundles = RealContent.Bundles("translation") };
        GameInterface.Prepare(world);
        Show("start");
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    T Show<T>(string name) where T : Page
    {
        Show(name);
        return world.Find<T>()!;
    }

    void Show(string name)
    {
        MenuSystem.LoadMenuScreen(new MenuScreenSettings(name, "test_backdrop"), record: true);
        world.RunUntil(() => !LevelManager.loading && world.Find<Page>() is { IsReady: true }, seconds: 10);
    }

    void Strike(Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }

    /// <summary>Or he would get neither advice nor invitations for the whole evening.</summary>
    [Test]
    public void ALessonThatBreaksOffLeavesThePlayerFree()
    {
        TutorialManager.Give(new LostChalk());
        world.Run(seconds: 1);
        Assert.That(TutorialManager.inTutorial, Is.False);
    }

    [Test]
    public void AnActionGoesDownUntilSomebodyTakesIt()
    {
        var page = Show<Wares>("test_page");
        world.Open(new Whisper());
        Strike(Key.X); // a button of the page has it
        Strike(Key.Down);
        Strike(Key.Enter); // the focus has stayed on the page too
        Assert.That((page.bought, world.Shows("t.hush")), Is.EqualTo((2, true)));
        Strike(Key.Tab);
        world.Run(seconds: 1);
        Assert.That(world.Shows("t.hush"), Is.False);

        DialogBox.Tell("first", "");
        DialogBox.Tell("second", "");
        world.Run(seconds: 1);
        Strike(Key.X);
        Assert.That(page.bought, Is.EqualTo(2));
        Strike(Key.Escape);
        world.Run(seconds: 1);
        Assert.That((world.Shows("first"), world.Shows("second")), Is.EqualTo((false, true)), "questions are answered in their order");
    }

    [Test]
    public void ADialogStaysUppermostWhileThePageBelowItChanges()
    {
        DialogBox.Tell("news", "");
        var page = Show<Wares>("test_page");
        Strike(Key.X);
        Assert.That(page.bought, Is.Zero);
        world.Press("t.button.close");
        world.Run(seconds: 1);
        Strike(Key.X);
        Assert.That(page.bought, Is.EqualTo(1));
    }

    [Test]
    public void AfterTheLastDialogTheBattleHasItsKeysBack()
    {
        GameController.SetControllerMode(ControllerMode.Game);
        DialogBox.Tell("one", "");
        DialogBox.Tell("other", "");
        world.Run(seconds: 1);
        Strike(Key.Escape);
        Assert.That(GameController.controllerMode, Is.EqualTo(ControllerMode.Menu));
        world.Run(seconds: 1); // the other has to be seen before it can be answered
        Strike(Key.Escape);
        Assert.That(GameController.controllerMode, Is.EqualTo(ControllerMode.Game));
    }

    [TestCase("test_ruin")]
    [TestCase("test_nowhere")] // nobody has built it yet
    public void APageThatCannotBeShownGivesWayToTheOneBefore(string name)
    {
        MenuSystem.LoadMenuScreen(new MenuScreenSettings(name, "test_backdrop"), record: true);
        MenuSystem.LoadMenuScreen("load", record: true); // pressed twice: this one counts for nothing
        Assert.That(world.RunUntil(() => world.Shows("This page can't be shown right now."), seconds: 10));
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "start" && !LevelManager.loading, seconds: 10));
        Assert.That(MenuSystem.PeekMenuStack(), Is.Empty);
    }
}
