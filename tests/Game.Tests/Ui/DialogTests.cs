namespace Korvessa.Tests;

public class DialogTests
{
    [TestCase(Key.Enter, ExpectedResult = "stay")] // the harmless answer has the focus
    [TestCase(Key.Escape, ExpectedResult = "stay")]
    public string AHastyKeyDoesNoHarm(Key key)
    {
        using var world = new World();
        string answered = "";
        world.Open(new Dialog("t.title", "t.body",
            new("t.leave", () => answered += "leave", IsGrave: true),
            new("t.stay", () => answered += "stay")));
        world.Run(seconds: 1);
        var input = world.Part<Input>();
        foreach (var struck in new[] { Key.Right, key, key }) // the first key only shows the focus
        {
            input.ReportKey(struck, true);
            input.ReportKey(struck, false);
            world.Run(frames: 1);
        }
        Assert.That(world.Shows("t.title"), Is.False);
        return answered;
    }

    /// <summary>Whoever wants to leave a battle is asked above the menu that led there, not behind it.</summary>
    [Test]
    public void APausedBattleCanBeLeft()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        world.Arrive("start");
        world.Open(new PauseMenu());
        world.Press("t.menu.quit");
        world.Run(seconds: 1);
        world.Press("t.dialog.button.quit");
        world.Run(seconds: 1);
        Assert.That(world.Part<Application>().wantsToQuit);
    }
}
