namespace Korvessa.Tests;

public class InputTests
{
    World world = null!;
    Input input = null!;
    List<ActionEvent> heard = null!;

    [SetUp]
    public void StartWorld()
    {
        world = new World();
        input = world.Part<Input>();
        input.Add(new InputMap("Game") { { "Confirm", [Key.Enter, PadButton.South] } });
        heard = [];
        input.Acted += heard.Add;
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    [Test]
    public void AKeyIsToldWhileHeldAndWhenLetGo()
    {
        input.ReportKey(Key.Down, true);
        world.Run(frames: 3);
        input.ReportKey(Key.Down, false);
        world.Run(frames: 3);

        Assert.That(heard.Select(told => (told.Action, told.Axis, told.NegativeDown, told.NegativeUp)), Is.EqualTo(new[]
        {
            ("UIVertical", -1f, true, false),
            ("UIVertical", -1f, false, false),
            ("UIVertical", -1f, false, false),
            ("UIVertical", 0f, false, true),
        }));
        Assert.That(heard[^1].NegativeHeld, Is.EqualTo(0.15f).Within(1e-5));
    }

    [Test]
    public void ATapWithinOneFrameIsNotLost()
    {
        input.ReportKey(Key.Enter, true);
        input.ReportKey(Key.Enter, false);
        world.Run(frames: 2);
        Assert.That(heard.Select(told => (told.Action, told.Down, told.Up)), Is.EqualTo(new[] { ("UISubmit", true, true) }));
    }

    [Test]
    public void WhatOpensADialogDoesNotAnswerIt()
    {
        input.Mode = "Game";
        input.Acted += told => { if (told.Action == "Confirm" && told.Down) input.Mode = "Menu"; };
        input.ReportKey(Key.Enter, true);
        world.Run(frames: 3);
        input.ReportKey(Key.Enter, false);
        world.Run(frames: 2);
        Assert.That(heard.Select(told => told.Action), Is.EqualTo(new[] { "Confirm" }));

        input.ReportKey(Key.Enter, true);
        world.Run(frames: 1);
        Assert.That(heard[^1], Has.Property("Action").EqualTo("UISubmit").And.Property("Down").True);
    }

    /// <summary>Somebody taps in the very frame in which the dialog has gone.</summary>
    [Test]
    public void ATapRightAfterAnotherMapCameIsNotLost()
    {
        world.Run(frames: 2);
        input.Mode = "Game";
        input.ReportKey(Key.Enter, true);
        input.ReportKey(Key.Enter, false);
        world.Run(frames: 2);
        Assert.That(heard.Select(told => (told.Action, told.Down, told.Up)), Is.EqualTo(new[] { ("Confirm", true, true) }));
    }

    [TestCase(0.15f, 0.1f, 0f, 0f)] // rests beside its middle
    [TestCase(0f, 0.97f, 0f, 1f)] // a worn stick doesn't reach the rim
    [TestCase(0f, -0.575f, 0f, -0.5f)]
    [TestCase(0.7f, 0.7f, 0.707f, 0.707f)] // far enough in both directions together
    public void SticksRestAtExactlyZeroAndReachOne(float x, float y, float horizontal, float vertical)
    {
        input.ReportGamepad(7, "Brass pad");
        input.ReportGamepad(7, PadAxis.LeftX, x);
        input.ReportGamepad(7, PadAxis.LeftY, y);
        world.Run(frames: 1);
        Assert.That(input.Axis("UIHorizontal"), Is.EqualTo(horizontal).Within(horizontal == 0 ? 0 : 1e-3));
        Assert.That(input.Axis("UIVertical"), Is.EqualTo(vertical).Within(vertical == 0 ? 0 : 1e-3));
        Assert.That(input.LastDevice, Is.EqualTo(horizontal == 0 && vertical == 0 ? Device.Mouse : Device.Gamepad));
    }

    [Test]
    public void EachPlayerHasTheirOwnGamepad()
    {
        input.ReportGamepad(0, "first");
        input.ReportGamepad(1, "second").player = 1;
        input.ReportGamepad(1, PadButton.South, true);
        world.Run(frames: 1);
        Assert.That(heard.Select(told => (told.Action, told.Player)), Is.EqualTo(new[] { ("UISubmit", 1) }));
    }

    [Test]
    public void PulledPlugAndLostWindowPressNothing()
    {
        input.ReportGamepad(0, "first");
        input.ReportGamepad(0, PadButton.South, true);
        input.ReportKey(Key.Escape, true);
        world.Run(frames: 1);
        heard.Clear();
        input.ReportGamepadGone(0);
        input.ReportAway();
        world.Run(frames: 2);
        Assert.That(heard, Is.Empty);
        Assert.That(input.Gamepads, Is.Empty);
    }

    [Test]
    public void WithoutItsGamepadTheGameShowsKeysAndSaysWhy()
    {
        input.ReportGamepad(0, "Brass pad");
        input.ReportGamepad(0, PadButton.South, true);
        input.ReportGamepadGone(0);
        Assert.That(input.LastDevice, Is.EqualTo(Device.Keyboard));
        Assert.That(world.log.Lines.Single().Text, Does.Contain("Brass pad"));
    }

    [Test]
    public void ASlowMouseIsNoticedAndOneOnAShakingTableIsNot()
    {
        input.ReportMouse(new(100, 100));
        input.ReportKey(Key.Down, true);
        for (int i = 0; i < 10; i++) input.ReportMouse(new(100 + i % 2, 100));
        Assert.That(input.LastDevice, Is.EqualTo(Device.Keyboard));
        for (int i = 0; i < 10; i++) input.ReportMouse(new(100 + i, 100));
        Assert.That(input.LastDevice, Is.EqualTo(Device.Mouse));
    }

    [Test]
    public void FingersAreFollowedOneByOne()
    {
        input.ReportTouch(1, new(10, 10));
        input.ReportTouch(2, new(50, 10));
        world.Run(frames: 1);
        input.ReportTouch(2, new(60, 10));
        input.ReportTouch(2, new(65, 12));
        world.Run(frames: 1);
        Assert.That(input.Touches, Is.EqualTo(new[] { new Touch(1, new(10, 10), default), new Touch(2, new(65, 12), new(15, 2)) }));

        input.ReportTouchEnd(1);
        world.Run(frames: 1);
        Assert.That(input.PointerEvents.ToArray().Select(told => (told.Kind, told.Finger)), Is.EqualTo(new[] { (PointerEventKind.Released, 1) }));
        Assert.That(input.Touches, Has.Count.EqualTo(1));
    }
}
