namespace Korvessa.Tests;

public class LongListTests
{
    sealed class History : Screen
    {
        public readonly List<string> battles = [.. Enumerable.Range(0, 1000).Select(i => $"battle {i}.")];
        public readonly HashSet<string> asked = [];
        public string chosen = "";
        public int columns = 1, made;

        protected override Control Layout() => new Column
        {
            new Button("t.top", () => { }),
            new Scroll
            {
                height = 400, children = { new LongList<string>(() => battles, Make) { columns = columns, rowHeight = 50, gap = 10 } },
            },
            new Button("t.bottom", () => chosen = "bottom"),
        };

        Control Make(string battle)
        {
            made++;
            return new Button(() => Asked(battle), () => chosen = battle);
        }

        string Asked(string battle)
        {
            asked.Add(battle);
            return battle;
        }
    }

    World world = null!;
    History history = null!;

    [SetUp]
    public void Open()
    {
        world = new World();
        history = new History();
    }

    [TearDown]
    public void Close() => world.Dispose();

    void Tap(Key key, int times = 1)
    {
        for (int i = 0; i < times; i++)
        {
            world.Part<Input>().ReportKey(key, true);
            world.Run(frames: 1);
            world.Part<Input>().ReportKey(key, false);
            world.Run(frames: 1);
        }
    }

    string Focused()
    {
        history.chosen = "";
        Tap(Key.Enter);
        return history.chosen;
    }

    void Draw() => world.Part<Interface>().Draw(new(1280, 720));

    [Test]
    public void OnlyWhatIsInSightIsMadeAskedAndDrawn()
    {
        world.Open(history);
        Draw();
        Assert.That((history.made, history.asked.Count), Is.EqualTo((9, 9))); // seven in sight, the one after them, and the last
        history.asked.Clear();
        world.Part<Input>().ReportMouse(new(600, 300));
        world.Part<Input>().ReportWheel(new(0, -200));
        world.Run(seconds: 1);
        Draw();
        world.Run(seconds: 1);
        history.asked.Clear();
        Draw();
        Assert.That(history.asked, Has.Count.LessThan(12).And.Member("battle 203."));
    }

    [Test]
    public void EachPressIsOneStepToTheVeryEndAndThenOn()
    {
        world.Open(history);
        Tap(Key.Down, times: 2); // the first only shows the focus
        for (int i = 0; i < 1000; i++)
        {
            if (i % 90 == 0 || i > 990) Assert.That(Focused(), Is.EqualTo($"battle {i}."));
            Tap(Key.Down);
        }
        Assert.That(Focused(), Is.EqualTo("bottom"));
        Tap(Key.Up);
        Assert.That(Focused(), Is.EqualTo("battle 999."));
    }

    [Test]
    public void AScriptedPlayerLooksThroughTheWholeList()
    {
        world.Open(history);
        world.Press("battle 700.");
        Assert.That(history.chosen, Is.EqualTo("battle 700."));
    }

    [Test]
    public void InColumnsTheFocusGoesStraightDown()
    {
        history.columns = 6;
        world.Open(history);
        Tap(Key.Down, times: 2);
        string first = Focused();
        Tap(Key.Down, times: 20);
        Assert.That(int.Parse(Focused()[7..^1]) - int.Parse(first[7..^1]), Is.EqualTo(120));
    }

    [Test]
    public void WhereARowIsDeletedTheNextHasTheFocus()
    {
        world.Open(history);
        Tap(Key.Down, times: 32);
        Assert.That(Focused(), Is.EqualTo("battle 30."));
        history.battles.Remove("battle 30.");
        Assert.That(Focused(), Is.EqualTo("battle 31."));
        history.battles.RemoveRange(0, 10);
        Assert.That(Focused(), Is.EqualTo("battle 31."));
        history.battles.RemoveRange(20, history.battles.Count - 20);
        Assert.That(Focused(), Is.EqualTo("battle 29."));
        history.battles.Clear();
        Tap(Key.Down);
        Assert.That(world.Part<Interface>().Focused, Is.InstanceOf<Button>());
    }

    [Test]
    public void ScrolledAwayTheFocusStaysWhereItWas()
    {
        world.Open(history);
        Tap(Key.Down, times: 7);
        world.Part<Input>().ReportKey(Key.PageDown, true);
        world.Run(seconds: 3);
        world.Part<Input>().ReportKey(Key.PageDown, false);
        Tap(Key.Down);
        Assert.That(Focused(), Is.EqualTo("battle 6."));
    }
}
