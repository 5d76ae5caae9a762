namespace Korvessa.Tests;

/// <summary>A player who has one device only, and presses what can be read.</summary>
abstract class ByHand(World world)
{
    protected readonly World world = world;

    /// <summary>Presses anywhere, for there is nothing to choose yet.</summary>
    internal abstract void Begin();

    internal abstract void Press(string text);

    /// <summary>Reads what is known of something, for which a mouse has to press it once.</summary>
    internal virtual void LookAt(string text) => Press(text);

    /// <summary>Does what a lesson asks for.</summary>
    internal abstract void PressWhatGlows();

    /// <summary>Presses what lies right of something, for what bears no words.</summary>
    internal abstract void PressBeside(string text);

    /// <summary>Writes anew what stands in a field.</summary>
    internal virtual void Write(string before, string text)
    {
        Press(before);
        world.Write(text);
        Strike(Key.Enter);
    }

    protected void Strike(Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }

    internal static ByHand With(string device, World world) => device switch
    {
        "keys" => new ByKeys(world),
        "gamepad" => new ByGamepad(world),
        _ => new ByMouse(world),
    };
}

sealed class ByMouse(World world) : ByHand(world)
{
    internal override void Begin() => world.Press("t.label.click");

    internal override void Press(string text) => world.Press(text);

    internal override void PressWhatGlows()
    {
        if (world.PlaceAskedFor() is { } place) Click(place);
    }

    void Click(Vector2 place)
    {
        world.Part<Input>().ReportMouse(place);
        foreach (bool isDown in new[] { true, false }) world.Part<Input>().ReportMouse(MouseButton.Left, isDown);
        world.Run(frames: 1);
    }

    /// <summary>A double click selects all that is there.</summary>
    internal override void Write(string before, string text)
    {
        world.Press(before, times: 2);
        world.Write(text);
        Strike(Key.Enter);
    }

    internal override void PressBeside(string text)
    {
        const float Step = 60; // from one cloth to the next
        Click(world.PlaceToPress(text) + new Vector2(Step, 0));
    }
}

/// <summary>Without a pointer one walks from button to button, and always has to see where one is.</summary>
abstract class OnFoot(World world) : ByHand(world)
{
    const int MostSteps = 30;

    /// <summary>One step, or a press if it leads nowhere.</summary>
    protected abstract void Strike(Vector2 way);

    internal override void Begin() => Strike(default(Vector2));

    /// <summary>It has the focus already.</summary>
    internal override void PressWhatGlows() => Strike(default(Vector2));

    internal override void PressBeside(string text)
    {
        WalkTo(text);
        Strike(new Vector2(1, 0));
        Strike(default(Vector2));
    }

    internal override void Press(string text)
    {
        WalkTo(text);
        Strike(default(Vector2));
    }

    internal override void LookAt(string text) => WalkTo(text);

    void WalkTo(string text)
    {
        if (world.Part<Interface>().Focused == null) Strike(new(0, 1)); // which only shows where the focus is
        for (int i = 0; i < MostSteps && world.WayTo(text) != default; i++)
        {
            var way = world.WayTo(text);
            var before = world.Part<Interface>().Focused;
            Assert.That(before, Is.Not.Null, $"nothing has the focus on the way to \"{text}\"");
            var (across, down) = (new Vector2(Math.Sign(way.X), 0), new Vector2(0, Math.Sign(way.Y)));
            bool isWide = Math.Abs(way.X) > Math.Abs(way.Y);
            Strike(isWide ? across : down);
            if (world.Part<Interface>().Focused == before) Strike(isWide ? down : across);
        }
        Assert.That(world.WayTo(text), Is.EqualTo(default(Vector2)), $"the focus never came to \"{text}\"");
    }
}

sealed class ByKeys(World world) : OnFoot(world)
{
    protected override void Strike(Vector2 way)
    {
        Strike(way switch { { X: > 0 } => Key.Right, { X: < 0 } => Key.Left, { Y: > 0 } => Key.Down, { Y: < 0 } => Key.Up, _ => Key.Enter });
    }
}

sealed class ByGamepad : OnFoot
{
    internal ByGamepad(World world) : base(world) => world.Part<Input>().ReportGamepad(0, "a gamepad");

    /// <summary>Letter by letter from the sheet that opens below the field.</summary>
    internal override void Write(string before, string text)
    {
        Press(before);
        world.Run(seconds: 1);
        foreach (char letter in text) Press(letter == ' ' ? "t.letters.space" : $"{letter}");
        Press("done");
    }

    protected override void Strike(Vector2 way)
    {
        var button = way switch { { X: > 0 } => PadButton.Right, { X: < 0 } => PadButton.Left, { Y: > 0 } => PadButton.Down, { Y: < 0 } => PadButton.Up, _ => PadButton.South };
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportGamepad(0, button, isDown);
            world.Run(frames: 1);
        }
    }
}
