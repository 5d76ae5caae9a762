namespace Korvessa.Tests;

public class PopupTests
{
    readonly List<string> told = [];
    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World();
        GameInterface.Prepare(world);
        told.Clear();
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    InstructionText Show(string text) => InstructionText.ShowInstruction(text, () => told.Add(text));

    void Strike(Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }

    [TestCase(ControllerMode.Menu)]
    [TestCase(ControllerMode.Game)]
    public void OneKeyDismissesOneAfterTheOther(ControllerMode mode)
    {
        GameController.SetControllerMode(mode);
        Show("one");
        Show("other");
        Strike(Key.X);
        Assert.That((told, world.Shows("one"), world.Shows("other")), Is.EqualTo((new[] { "one" }, false, true)));
        Strike(Key.X);
        Strike(Key.X);
        Assert.That(told, Is.EqualTo(new[] { "one", "other" }));
    }

    [Test]
    public void WhoeverOpensAPopupHearsOfItOnceAndNotIfItIsTakenAway()
    {
        Show("pressed");
        Show("hidden");
        world.Press("pressed", times: 2);
        InstructionText.HideAll();
        Assert.That((told, world.Shows("pressed"), world.Shows("hidden")), Is.EqualTo((new[] { "pressed", "hidden" }, false, false)));
        Show("silent");
        InstructionText.RemoveAll();
        Assert.That((told.Count, world.Shows("silent")), Is.EqualTo((2, false)));
    }
}
