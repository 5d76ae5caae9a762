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

    /// <summary>Many double each click, and the next one comes to lie where the first was.</summary>
    [Test]
    public void ADoubleClickDismissesOne()
    {
        Show("one");
        Show("other");
        world.Run(seconds: 1);
        var place = world.PlaceToPress("one");
        for (int click = 0; click < 2; click++)
        {
            world.Part<Input>().ReportMouse(place);
            foreach (bool isDown in new[] { true, false }) world.Part<Input>().ReportMouse(MouseButton.Left, isDown);
            world.Run(seconds: 0.15f);
        }
        Assert.That(told, Is.EqualTo(new[] { "one" }));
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
