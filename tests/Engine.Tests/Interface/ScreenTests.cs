namespace Korvessa.Tests;

public class ScreenTests
{
    record Patient(string Name) { public bool injured = true; }

    class HealerScreen(List<Patient> patients) : Screen
    {
        public int gold = 100;

        protected override Control Layout() => new Column
        {
            new Label(() => $"{gold}"),
            new Repeat<Patient>(() => patients.Where(patient => patient.injured), patient => new Row
            {
                new Label(() => patient.Name),
                new Button("t.healer.cure", () => Cure(patient)) { enabled = () => gold >= 30 },
            }),
        };

        void Cure(Patient patient)
        {
            if (!patient.injured) return;
            patient.injured = false;
            gold -= 30;
        }
    }

    class Page(params Control[] controls) : Screen
    {
        protected override Control Layout() => new Column { children = { new Repeat<Control>(() => controls, control => control) } };
    }

    class Question(Action yes) : Screen
    {
        public override bool IsDialog => true;

        protected override Control Layout() => new Row
        {
            at = Anchor.Middle, children =
            {
                new Button("t.yes", yes),
                new Button("t.no", Close) { isFirst = true },
            },
        };

        protected override bool Cancel()
        {
            Close();
            return true;
        }
    }

    sealed class Notice() : Question(() => { })
    {
        public override int Layer => 1;

        protected override bool WaitsItsTurn => true;
    }

    World world = null!;
    Input input = null!;

    [SetUp]
    public void StartWorld()
    {
        world = new World();
        input = world.Part<Input>();
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Tap(Key key)
    {
        input.ReportKey(key, true);
        input.ReportKey(key, false);
        world.Run(frames: 1);
    }

    [Test]
    public void DoubleClickPaysOnce()
    {
        var screen = world.Open(new HealerScreen([new Patient("Brom"), new Patient("Ute")]));
        Assert.That(world.Shows("100") && world.Shows("Brom") && world.Shows("Ute"));
        world.Press("t.healer.cure", times: 2);
        Assert.That(screen.gold, Is.EqualTo(70));
        Assert.That(world.Shows("Brom"), Is.False);
        Assert.That(world.Shows("Ute"));
    }

    [Test]
    public void PressRefusesWhatAPlayerCouldNotPress()
    {
        var screen = world.Open(new HealerScreen([new Patient("Brom")]));
        Assert.That(() => world.Press("t.healer.kill"), Throws.Exception.Message.Contains("no open screen shows"));
        Assert.That(() => world.Press("Brom"), Throws.Exception.Message.Contains("nothing to press"));
        screen.gold = 20;
        Assert.That(() => world.Press("t.healer.cure"), Throws.Exception.Message.Contains("switched off"));
        screen.gold = 100;
        world.Open(new Question(() => { }));
        Assert.That(() => world.Press("t.healer.cure"), Throws.Exception.Message.Contains("covered"));
        world.Press("t.no");
        world.Press("t.healer.cure");
        Assert.That(screen.gold, Is.EqualTo(70));
    }

    /// <summary>What is reached is chosen at once: whoever only comes back to the row must not choose anew.</summary>
    [Test]
    public void TheWayBackLeadsToWhatWasChosen()
    {
        string chosen = "a";
        Button Face(string name) => new(new PlainText(name), () => { }) { chosen = () => chosen == name, reached = () => chosen = name };
        world.Open(new Page(new Row { Face("a"), Face("b"), Face("c") },
            new Row { new Pile { width = 300 }, new Button("t.hire", () => { }) { isFirst = true } }));
        Tap(Key.Down); // shows the focus
        Tap(Key.Up);
        Assert.That(chosen, Is.EqualTo("a"));
        Tap(Key.Right);
        Assert.That(chosen, Is.EqualTo("b"));
    }

    /// <summary>Of a list at the left, a card beside it and commands below, which are nearer to the card's foot.</summary>
    [Test]
    public void SidewaysTheFocusStaysInItsPartOfThePageAndEndsAtItsEdge()
    {
        var pressed = new List<string>();
        Button Named(string name) => new(new PlainText(name), () => pressed.Add(name)) { chosen = () => name == "b", width = 100 };
        world.Open(new Page(
            new Row { new Column { Named("a"), Named("b"), Named("c") }, new Pile { width = 400, height = 300 }, new Column { new Pile { height = 250 }, Named("go") } },
            new Row { new Pile { width = 200 }, Named("news"), Named("map") }));
        Tap(Key.Down);
        foreach (var key in new[] { Key.Right, Key.Right, Key.Left }) // to the card, no farther, and back to the choice
        {
            Tap(key);
            Tap(Key.Enter);
        }
        Assert.That(pressed, Is.EqualTo(new[] { "go", "go", "b" }));
    }

    [Test]
    public void KeysFindTheirWayAndTheFirstTouchOnlyShowsTheFocus()
    {
        var pressed = new List<string>();
        Button Named(string name) => new(new PlainText(name), () => pressed.Add(name));
        world.Open(new Page(new Row { Named("a"), Named("b") }, new Row { Named("c"), Named("d") }));
        Tap(Key.Down);
        Tap(Key.Enter);
        Tap(Key.Right);
        Tap(Key.Enter);
        Tap(Key.Down);
        Tap(Key.Enter);
        Tap(Key.Down); // there is nothing more
        Tap(Key.Enter);
        Assert.That(pressed, Is.EqualTo(new[] { "a", "b", "d", "d" }));
    }

    /// <summary>As in a menu; but beyond the last command of a page nobody is led across it.</summary>
    [Test]
    public void AColumnGoesOnAtItsOtherEndAndAPageDoesNot()
    {
        var pressed = new List<string>();
        Button Named(string name) => new(new PlainText(name), () => pressed.Add(name)) { width = 100 };
        world.Open(new Page(new Row { new Column { Named("a"), Named("b"), Named("c") }, new Pile { width = 800 }, new Column { new Pile { height = 90 }, Named("go") } },
            new Row { Named("back") }));
        foreach (var key in new[] { Key.Down, Key.Up, Key.Right, Key.Down })
        {
            Tap(key);
            Tap(Key.Enter);
        }
        Assert.That(pressed, Is.EqualTo(new[] { "a", "c", "go", "go" }));
    }

    /// <summary>Above a page's commands lie its cards, and then its name, which is wider.</summary>
    [Test]
    public void UpLeadsToTheNextRowThoughItLiesAside()
    {
        var pressed = new List<string>();
        Button Named(string name, float width) => new(new PlainText(name), () => pressed.Add(name)) { width = width, isFirst = name == "go" };
        world.Open(new Page(Named("name", 450), new Pile { height = 200 }, new Row { Named("card", 100) }, new Pile { height = 200 },
            new Row { new Pile { width = 500 }, Named("go", 100) }));
        Tap(Key.Up); // shows the focus
        Tap(Key.Up);
        Tap(Key.Enter);
        Assert.That(pressed, Is.EqualTo(new[] { "card" }));
    }

    class Glass(Func<bool> dims) : Screen
    {
        protected override Control Layout() => new Pile();
        protected override bool Dims => dims();
    }

    /// <summary>A fight is worth more than one frame of its panels.</summary>
    [Test]
    public void WhereAFrameCantBeDrawnTheLastOneStays()
    {
        var ui = world.Part<Interface>();
        bool isBroken = false;
        world.Open(new Page(new Button("t.go", () => { })));
        world.Open(new Glass(() => isBroken ? throw new InvalidDataException("it has cracked") : false));
        int seen = ui.Draw(new(1280, 720)).items.Count;
        isBroken = true;
        Assert.That((ui.Draw(new(1280, 720)).items.Count, world.log.Errors.Count()), Is.EqualTo((seen, 1)));
    }

    [Test]
    public void TheRingComesWithWhatItLiesAbout()
    {
        world.Open(new Page(new Button("t.go", () => { })));
        Tap(Key.Down);
        world.Open(new Question(() => { }));
        float Light() => world.Part<Interface>().Draw(new(1280, 720)).restless.Select(static item => item.color.a).DefaultIfEmpty().Max();
        Light();
        Assert.That(Light(), Is.LessThan(0.5f), "an empty frame flashes");
        world.Run(seconds: 1);
        Light();
        Assert.That(Light(), Is.EqualTo(1));
    }

    [Test]
    public void AWideButtonLiesAboveAllThatItCovers()
    {
        var pressed = new List<string>();
        Button Named(string name) => new(new PlainText(name), () => pressed.Add(name));
        world.Open(new Page(
            new Row { new Pile { width = 500 }, Named("far") }, new Row { new Column { width = 700, children = { Named("wide") } } },
            new Row { new Pile { width = 500 }, new Button("t.next", () => { }) { isFirst = true } }));
        Tap(Key.Down); // shows the focus
        Tap(Key.Up);
        Tap(Key.Enter);
        Assert.That(pressed, Is.EqualTo(new[] { "wide" }));
    }

    [Test]
    public void ADialogOffersTheHarmlessAnswerAndGivesTheFocusBack()
    {
        int gone = 0, answered = 0;
        world.Open(new Page(new Button("t.stay", () => { }), new Button("t.go", () => { gone++; world.Open(new Question(() => answered++)); })));
        Tap(Key.Down);
        Tap(Key.Down);
        Tap(Key.Enter);
        Assert.That(world.Shows("t.yes"));
        Tap(Key.Enter);
        Assert.That((world.Shows("t.yes"), answered), Is.EqualTo((false, 0)));
        Tap(Key.Enter);
        Assert.That(gone, Is.EqualTo(2));
        Tap(Key.Escape);
        Assert.That(world.Shows("t.yes"), Is.False);
    }

    [Test]
    public void APressThatEndsElsewhereDoesNothing()
    {
        int pressed = 0;
        world.Open(new Page(new Button("t.go", () => pressed++)));
        world.Run(frames: 1);
        input.ReportMouse(new(600, 20));
        input.ReportMouse(MouseButton.Left, true);
        world.Run(frames: 1);
        input.ReportMouse(new(600, 400));
        input.ReportMouse(MouseButton.Left, false);
        world.Run(frames: 1);
        Assert.That(pressed, Is.Zero);
        Assert.That(world.Part<Interface>().Covers(new(600, 20)), Is.True);
        Assert.That(world.Part<Interface>().Covers(new(600, 400)), Is.False);
    }

    [Test]
    public void APressReachesTheSceneThroughWhatLetsIt([Values] bool letsIt)
    {
        var ground = new PanelStyle(new(SurfaceStyle.Flat(Color.Black), Color.White, Color.White));
        world.Open(new Page(new Pile { letsPressThrough = () => letsIt, ground = ground, height = 700, children = { new Pile { ground = ground } } }));
        world.Run(frames: 1);
        input.ReportMouse(new(600, 20));
        input.ReportMouse(MouseButton.Left, true);
        world.Run(frames: 1);
        Assert.That(input.PointerEvents[^1].IsTaken, Is.Not.EqualTo(letsIt));
    }

    /// <summary>Many double each click, and the first half may open or close a question there.</summary>
    [Test]
    public void TheSecondHalfOfADoubleClickPressesNothingOnAnotherScreen()
    {
        int asked = 0, answered = 0;
        world.Open(new Page(new Button("t.go", () => { asked++; world.Open(new Question(() => answered++)); }) { width = 1280, height = 720 }));
        world.Run(frames: 1);
        world.Open(new Question(() => answered++));
        world.Run(seconds: 1);
        var (yes, no) = (world.PlaceToPress("t.yes"), world.PlaceToPress("t.no"));
        Click(no, times: 2);
        Assert.That((world.Shows("t.yes"), asked), Is.EqualTo((false, 0)), "what lay below the question");
        world.Run(seconds: 1);
        Click(yes, times: 2);
        Assert.That((asked, answered), Is.EqualTo((1, 0)), "the answer that came to lie there");
        world.Run(seconds: 1);
        Click(yes, times: 1);
        Assert.That(answered, Is.EqualTo(1));

        void Click(Vector2 place, int times)
        {
            input.ReportMouse(place);
            for (int i = 0; i < 2 * times; i++)
            {
                input.ReportMouse(MouseButton.Left, i % 2 == 0);
                world.Run(frames: 1);
            }
        }
    }

    /// <summary>What a second half would cost; but whoever presses on and on wants just that.</summary>
    [TestCase(1, 0.15, ExpectedResult = 1)]
    [TestCase(2, 0.15, ExpectedResult = 1)]
    [TestCase(3, 0.15, ExpectedResult = 2)]
    [TestCase(6, 0.15, ExpectedResult = 5)]
    [TestCase(2, 0.5, ExpectedResult = 2)]
    public int ADoubleClickSellsOne(int clicks, double apart)
    {
        int sold = 0;
        world.Open(new Page(new Button("t.sell", () => sold++) { isOnce = true }));
        for (int i = 0; i < clicks; i++)
        {
            world.Press("t.sell");
            world.Run(seconds: apart - 0.05);
        }
        return sold;
    }

    /// <summary>Who presses just as it opens means what he saw before.</summary>
    [TestCase("key")]
    [TestCase("click")]
    [TestCase("gamepad")]
    public void ADialogThatComesByItselfIsNotAnsweredBeforeItIsSeen(string device)
    {
        int gone = 0, answered = 0;
        world.Open(new Page(new Button("t.go", () => gone++) { width = 1280, height = 720 }));
        input.ReportGamepad(0, "Brass pad");
        Tap(Key.Down);
        world.Run(seconds: 1);
        world.Open(new Question(() => answered++));
        Tap(Key.Left); // doesn't lead to the grave answer either
        for (double time = 0; time < 0.4; time += 0.2)
        {
            Press();
            Assert.That((gone, answered, world.Shows("t.no")), Is.EqualTo((0, 0, true)));
            world.Run(seconds: 0.1);
        }
        world.Run(seconds: 1);
        Press();
        Assert.That((gone, answered, world.Shows("t.no")), Is.EqualTo((0, 0, false)));

        void Press()
        {
            input.ReportMouse(world.PlaceToPress("t.no"));
            foreach (bool isDown in new[] { true, false })
            {
                if (device == "key") input.ReportKey(Key.Enter, isDown);
                else if (device == "click") input.ReportMouse(MouseButton.Left, isDown);
                else input.ReportGamepad(0, PadButton.South, isDown);
                world.Run(frames: 1);
            }
        }
    }

    /// <summary>The second press in a hurry was meant for the first of them, too.</summary>
    [Test]
    public void ADialogThatHasWaitedBehindAnotherIsNotAnsweredBeforeItIsSeen()
    {
        for (int i = 0; i < 2; i++) world.Open(new Notice());
        world.Run(seconds: 1);
        Tap(Key.Left); // shows where the focus is
        Tap(Key.Enter);
        Tap(Key.Enter);
        Assert.That(Open(), Is.EqualTo(1));
        world.Run(seconds: 1);
        Tap(Key.Enter);
        Assert.That(Open(), Is.Zero);

        int Open() => world.FindAll<Notice>().Count(notice => !notice.IsClosing);
    }

    [Test]
    public void AMouseThatMovesMeanwhileTakesNoPressFromTheKey()
    {
        int pressed = 0;
        world.Open(new Page(new Button("t.go", () => pressed++)));
        Tap(Key.Down);
        input.ReportKey(Key.Enter, true);
        world.Run(frames: 1);
        input.ReportMouse(new(600, 400));
        world.Run(frames: 1);
        input.ReportKey(Key.Enter, false);
        world.Run(frames: 1);
        Assert.That(pressed, Is.EqualTo(1));
        world.Press("t.go");
        Assert.That(pressed, Is.EqualTo(2));
    }

    /// <summary>Whoever leaves by a key what he has opened by mouse goes on by keys at once.</summary>
    [Test]
    public void AButtonsOwnKeyShowsWhereTheFocusIs()
    {
        int pressed = 0, left = 0;
        world.Open(new Page(new Button("t.go", () => pressed++), new Button("t.back", () => left++) { action = "UICancel" }));
        world.Press("t.go");
        Tap(Key.Escape);
        Tap(Key.Enter);
        Assert.That((pressed, left), Is.EqualTo((2, 1)));
    }

    [Test]
    public void WhatIsHeldByItsKeyIsNotPressedBelowADialog()
    {
        int asked = 0;
        world.Open(new Page(new Button("t.go", () => { asked++; world.Open(new Question(() => { })); }) { action = "UIContext1" }));
        input.ReportKey(Key.X, true);
        world.Run(frames: 1);
        world.Press("t.go");
        input.ReportKey(Key.X, false);
        world.Run(frames: 1);
        Assert.That(asked, Is.EqualTo(1));
    }

    [Test]
    public void AGamepadPulledOutInMidPressLeavesTheButtonToTheMouse()
    {
        int pressed = 0;
        world.Open(new Page(new Button("t.go", () => pressed++)));
        Tap(Key.Down);
        input.ReportGamepad(0, "Brass pad");
        input.ReportGamepad(0, PadButton.South, true);
        world.Run(frames: 1);
        input.ReportGamepadGone(0);
        world.Run(frames: 1);
        Assert.That(pressed, Is.Zero);
        world.Press("t.go");
        Assert.That(pressed, Is.EqualTo(1));
    }

    [Test]
    public void AFingerThatPullsAListPressesNothingInIt()
    {
        int pressed = 0;
        var rows = Enumerable.Range(0, 30).Select(i => new Button(() => $"row {i}", () => pressed++));
        var column = new Column();
        column.children.AddRange(rows);
        world.Open(new Page(new Scroll { height = 300, children = { column } }));
        world.Run(frames: 1);
        input.ReportTouch(1, new(600, 250));
        world.Run(frames: 1);
        input.ReportTouch(1, new(600, 50));
        input.ReportTouchEnd(1);
        world.Run(frames: 1);
        Assert.That(pressed, Is.Zero);
        world.Part<Interface>().Draw(new(1280, 720));
        Assert.That(column.Place.Y, Is.EqualTo(-200));
        world.Press("row 29");
        Assert.That(pressed, Is.EqualTo(1));
    }

    [Test]
    public void AnotherPageIsReadFromItsTop()
    {
        int page = 1;
        var text = new Pile { height = 1000 };
        world.Open(new Page(new Scroll { height = 300, page = () => page, children = { text } }));
        float Top()
        {
            world.Part<Interface>().Draw(new(1280, 720));
            return text.Place.Y;
        }
        float begin = Top();
        input.ReportMouse(new(600, 100));
        input.ReportWheel(new(0, -200));
        world.Run(seconds: 1);
        Assert.That(Top(), Is.LessThan(begin));
        page = 2;
        Assert.That(Top(), Is.EqualTo(begin));
    }

    [Test]
    public void TwoFingersPressNothing()
    {
        int pressed = 0;
        world.Open(new Page(new Button("t.go", () => pressed++) { width = 200, height = 100 }));
        world.Run(frames: 1);
        var middle = world.PlaceToPress("t.go");
        foreach (int fingers in new[] { 1, 2 })
        {
            for (int i = 1; i <= fingers; i++) input.ReportTouch(i, middle + new Vector2(10 * i, 0));
            world.Run(frames: 1);
            for (int i = 1; i <= fingers; i++) input.ReportTouchEnd(i);
            world.Run(frames: 1);
        }
        Assert.That(pressed, Is.EqualTo(1), "one finger presses");
    }

    [Test]
    public void TheRingGoesWithWhatIsScrolledAway()
    {
        var column = new Column();
        column.children.AddRange(Enumerable.Range(0, 30).Select(i => new Button(() => $"row {i}", () => { })));
        world.Open(new Page(new Scroll { height = 300, children = { column } }));
        bool ShowsRing() => world.Part<Interface>().Draw(new(1280, 720)).restless.Count > 0;
        Tap(Key.Down);
        Assert.That(ShowsRing());
        input.ReportKey(Key.PageDown, true);
        world.Run(seconds: 1);
        input.ReportKey(Key.PageDown, false);
        Assert.That(ShowsRing(), Is.False);
        Tap(Key.Down);
        Assert.That(ShowsRing());
    }

    /// <summary>What was pressed is used up, and the focus goes on to a row that nobody sees.</summary>
    [Test]
    public void NoListMovesUnderTheMouse()
    {
        bool isUsedUp = false;
        var list = new Column();
        list.children.AddRange(Enumerable.Range(0, 30).Select(i => new Button(() => $"row {i}", () => { })));
        world.Open(new Page(new Column
        {
            new Scroll { height = 300, children = { list } }, new Button("t.learn", () => isUsedUp = true) { isFirst = true, enabled = () => !isUsedUp },
        }));
        world.Part<Interface>().Draw(new(1280, 720));
        float before = list.Place.Y;
        world.Press("t.learn");
        for (int i = 0; i < 2; i++) world.Part<Interface>().Draw(new(1280, 720)); // the second shows what the first has moved
        Assert.That((isUsedUp, list.Place.Y), Is.EqualTo((true, before)));
        Tap(Key.Down);
        world.Part<Interface>().Draw(new(1280, 720));
        Assert.That(list.Place.Y, Is.LessThan(before), "who plays by keys sees where he is");
    }

    [Test]
    public void TheRingDoesNotShineThroughWhatIsOnItsWayOut()
    {
        world.Open(new Page(new Button("t.go", () => { })));
        var question = world.Open(new Question(() => { }));
        world.Run(seconds: 1);
        Tap(Key.Down);
        question.Close();
        world.Run(frames: 1);
        float Light() => world.Part<Interface>().Draw(new(1280, 720)).restless.Max(static item => item.color.a);
        Assert.That(Light(), Is.LessThan(0.5f));
        world.Run(seconds: 1);
        Assert.That(Light(), Is.EqualTo(1));
    }

    [Test]
    public void AScreenAtRestIsDescribedOnceAndCostsNoMemory()
    {
        var patients = Enumerable.Range(0, 40).Select(i => new Patient($"warrior {i}")).ToList();
        var screen = world.Open(new HealerScreen(patients));
        var ui = world.Part<Interface>();
        long Allocated(int frames)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < frames; i++) { world.Step(1 / 60.0); ui.Draw(new(1920, 1080)); }
            return (GC.GetAllocatedBytesForCurrentThread() - before) / frames;
        }
        Allocated(60);
        int version = ui.Draw(new(1920, 1080)).version;
        Assert.That(Allocated(100), Is.LessThan(200)); // the screen's own search for the injured
        Assert.That(ui.Draw(new(1920, 1080)).version, Is.EqualTo(version));
        screen.gold++;
        Assert.That(ui.Draw(new(1920, 1080)).version, Is.EqualTo(version + 1));
    }

    sealed class Illustration : Pile
    {
        protected override bool KeepsHeight => false;
        protected override bool YieldsFirst => true;
    }

    /// <summary>In a column of 100 below a picture of 60.</summary>
    [TestCase(40, ExpectedResult = "60 and 40")]
    [TestCase(70, ExpectedResult = "30 and 70")]
    [TestCase(150, ExpectedResult = "0 and 100")]
    public string APictureGivesWayBeforeItsText(float text)
    {
        var picture = new Illustration { height = 60 };
        var scroll = new Scroll { new Pile { height = text } };
        world.Open(new Page(new Column { height = 100, gap = 0, children = { picture, scroll } }));
        world.Part<Interface>().Draw(new(1280, 720));
        return $"{picture.Place.Height:0} and {scroll.Place.Height:0}";
    }

    [Test]
    public void AFaultyControlIsLeftOutAndTheScreenGoesOn()
    {
        Patient? nobody = null;
        int presses = 0;
        world.Open(new Page(
            new Label(() => nobody!.Name),
            new Bar(() => nobody!.Name.Length),
            new Button("t.yes", () => presses++) { children = { new Label("t.yes"), new Picture(() => nobody!.Name) } }));
        for (int i = 0; i < 3; i++) world.Part<Interface>().Draw(new(1280, 720));
        world.Press("t.yes");
        Assert.That(presses, Is.EqualTo(1));
        Assert.That(world.log.Errors.Select(error => error.Split(' ')[0]).Distinct(), Is.EquivalentTo(new[] { "Label", "Bar", "Picture" }));
    }

    [Test]
    public void ForAMissingPictureStandsAPaleSquareAndTheLogSaysSoOnce()
    {
        world.Open(new Page(new Picture("lost"), new Picture("lost too")));
        world.Run(seconds: 1);
        for (int i = 0; i < 2; i++) world.Part<Interface>().Draw(new(1280, 720));
        var drawn = world.Part<Interface>().Draw(new(1280, 720)).items;
        Assert.That(drawn.Select(item => (item.kind, item.place.Height)), Is.EqualTo(Enumerable.Repeat((InterfaceItemKind.Surface, 30f), 2)));
        Assert.That(world.log.Lines.Count(line => line.Text.Contains("no bundle \"icons\"")), Is.EqualTo(1));
    }
}
