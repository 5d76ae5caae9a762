namespace Korvessa.Tests;

public class DropDownTests
{
    sealed class Page(List<string> places) : Screen
    {
        public string place = "Mill";

        protected override Control Layout() => new Column
        {
            at = new(left: 100, top: 200), width = 300, children =
            {
                new DropDown<string>(() => places, thing => new PlainText(thing), () => place, next => place = next),
                new Button("t.go", () => place = "gone"),
            },
        };
    }

    World world = null!;

    [SetUp]
    public void StartWorld() => world = new World();

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Tap(Key key)
    {
        world.Part<Input>().ReportKey(key, true);
        world.Run(frames: 1);
        world.Part<Input>().ReportKey(key, false);
        world.Run(frames: 1);
    }

    [Test]
    public void KeysBeginAtTheCurrentOneAndCanLeaveItAsItIs()
    {
        var page = world.Open(new Page(["Bridge", "Mill", "Well"]));
        Tap(Key.Down);
        Tap(Key.Enter);
        Tap(Key.Down);
        Tap(Key.Escape);
        Assert.That((page.place, world.Shows("Well")), Is.EqualTo(("Mill", false)));
        Tap(Key.Enter);
        Tap(Key.Down);
        Tap(Key.Enter);
        Assert.That(page.place, Is.EqualTo("Well"));
        Tap(Key.Down); // the drop-down has the focus again
        Tap(Key.Enter);
        Assert.That(page.place, Is.EqualTo("gone"));
    }

    [Test]
    public void APressBesideTheSheetClosesIt()
    {
        var page = world.Open(new Page([.. Enumerable.Range(0, 60).Select(i => $"Place {i}")]));
        world.Press("Mill");
        Assert.That(world.Shows("Place 59"));
        Assert.That(() => world.Press("t.go"), Throws.Exception.Message.Contains("covered"));
        world.Part<Input>().ReportMouse(new(1200, 700));
        world.Part<Input>().ReportMouse(MouseButton.Left, true);
        world.Run(frames: 1);
        Assert.That(world.Shows("Place 59"), Is.False);
        world.Part<Input>().ReportMouse(MouseButton.Left, false);
        world.Press("Mill");
        world.Press("Place 59"); // though the window is too low for all
        Assert.That(page.place, Is.EqualTo("Place 59"));
    }
}
