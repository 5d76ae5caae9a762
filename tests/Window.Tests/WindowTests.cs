using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

[NonParallelizable]
public class WindowTests
{
    [Test]
    public void ClosingTheWindowAsksTheWorldFirst()
    {
        using var window = Window.Open("Korvessa");
        using var world = new World();
        world.Part<Display>().frameLimit = 30; // leaves time to look at the devices between two frames
        var application = world.Part<Application>();
        int asked = 0;
        void Ask() => asked++;
        application.CloseAsked += Ask;
        Assert.That(PressClose(), Is.True, "the window closed although somebody wanted to ask first");
        Assert.That(asked, Is.EqualTo(1));

        application.CloseAsked -= Ask;
        Assert.That(PressClose(), Is.False, "nobody objected, and still it stayed open");

        bool PressClose()
        {
            window.Frame(world, 0.05);
            using (var hands = new RealHands("Korvessa")) hands.Close();
            bool isOpen = true;
            for (int i = 0; i < 20 && isOpen; i++) isOpen = window.Frame(world);
            return isOpen;
        }
    }

    sealed class Bell : Screen
    {
        internal int rings;

        protected override Control Layout() => new Button("t.ring", () => rings++) { at = Anchor.Middle };
    }

    [Test]
    public void AClickBetweenTwoFramesIsHeard()
    {
        using var window = Window.Open("Korvessa");
        using var world = new World();
        world.Part<Display>().frameLimit = 5;
        var bell = new Bell();
        world.Open(bell);
        window.Frame(world, 0.05);
        using var hands = new RealHands("Korvessa");
        var click = Task.Run(() => hands.Click(640, 360, () => Task.Delay(15).Wait()));
        while (!click.IsCompleted) window.Frame(world);
        window.Frame(world);
        Assert.That(bell.rings, Is.EqualTo(1));

        hands.Click(640, 360, () => { }); // over before anybody looks
        window.Frame(world);
        window.Frame(world);
        Assert.That(bell.rings, Is.EqualTo(2));
    }

    /// <summary>A quick hand is elsewhere by the time that somebody looks.</summary>
    [Test]
    public void AClickCountsWhereTheMouseWas([Values(0, 15, 40)] int milliseconds)
    {
        const int Clicks = 20;
        using var window = Window.Open("Korvessa");
        using var world = new World();
        world.Part<Display>().frameLimit = 20;
        var bell = new Bell();
        world.Open(bell);
        using var hands = new RealHands("Korvessa");
        window.Frame(world, 0.05);
        for (int i = 0; i < Clicks; i++)
        {
            var click = Task.Run(() =>
            {
                hands.Click(640, 360, () => Task.Delay(milliseconds).Wait());
                hands.Move(100, 100);
            });
            while (!click.IsCompleted) window.Frame(world);
            window.Frame(world);
        }
        Assert.That(bell.rings, Is.EqualTo(Clicks));
    }

    [TestCase(0)]
    [TestCase(15)]
    public void AKeyStruckBetweenTwoFramesIsHeard(int milliseconds)
    {
        const nuint Enter = 0xff0d;
        const int Strikes = 8;
        using var window = Window.Open("Korvessa");
        using var world = new World();
        world.Part<Display>().frameLimit = 20;
        var bell = new Bell();
        world.Open(bell);
        using var hands = new RealHands("Korvessa");
        window.Frame(world, 0.05);
        for (int i = 0; i <= Strikes; i++) // the first only shows where the ring is
        {
            var strike = Task.Run(() => hands.Strike(Enter, () => Task.Delay(milliseconds).Wait()));
            while (!strike.IsCompleted) window.Frame(world);
            window.Frame(world);
            window.Frame(world);
        }
        Assert.That(bell.rings, Is.EqualTo(Strikes));
    }

    sealed class Form : Screen
    {
        internal string name = "", word = "";

        protected override Control Layout() => new Column { new TextField(() => name, written => name = written), new TextField(() => word, written => word = written) };
    }

    /// <summary>Keys and letters come in two rows, and a slow picture is long enough for several of both.</summary>
    [Test]
    public void WhoeverWritesFastHasEachLetterWhereItWasWritten()
    {
        const nuint Tab = 0xff09, Enter = 0xff0d;
        using var window = Window.Open("Korvessa");
        using var world = new World();
        var form = new Form();
        world.Open(form);
        using var hands = new RealHands("Korvessa");
        window.Frame(world);
        hands.Click(600, 20, () => window.Frame(world));
        Type('a', 'n', 'n', Tab, 'o', 'n');
        Type('e', Enter);
        Assert.That((form.name, form.word), Is.EqualTo(("ann", "one")));

        void Type(params nuint[] symbols)
        {
            foreach (nuint symbol in symbols) hands.Strike(symbol, () => { });
            for (int i = 0; i < 3; i++) window.Frame(world);
        }
    }

    sealed class WheelTurner(RealHands hands) : Component
    {
        internal int turned;
        internal float heard;

        protected override void Update()
        {
            foreach (var pointer in World.Part<Input>().PointerEvents) heard += pointer.Scroll.Y;
            if (turned == 10) return;
            hands.TurnWheel(640, 360);
            turned++;
        }
    }

    [Test]
    public void NoNotchOfTheWheelIsLostWhileThePictureIsDrawn()
    {
        using var window = Window.Open("Korvessa");
        using var world = new World();
        using var hands = new RealHands("Korvessa");
        var turner = world.Add(new WheelTurner(hands));
        for (int i = 0; i < 12; i++) window.Frame(world);
        Assert.That(turner.heard, Is.EqualTo(turner.turned));
    }
}
