using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>How somebody with one kind of device presses what can be seen.</summary>
abstract class Hands(World world, Window window)
{
    protected readonly World world = world;

    protected static LocalPlayer Side => (LocalPlayer)BattleController.Current.GetLocalPlayer()!;
    protected static RadialMenu Ring => GameUI.Current!.Need<RadialMenu>();

    protected void LookOnce() => window.Frame(world, 0.05);

    /// <summary>Presses the only button that matters, before and after the fight.</summary>
    internal abstract void GoOn();

    internal abstract void Press(RadialButton choice);

    /// <summary>Points at a place of the battlefield, or at whoever stands there.</summary>
    internal abstract void PointAt(Vector3 place);
}

/// <summary>Clicks with a real mouse.</summary>
sealed class MouseHands(World world, Window window) : Hands(world, window)
{
    internal override void GoOn() => Click(world.PlaceToPress("continue"));

    internal override void Press(RadialButton choice) => Click(world.PlaceToPress(ActionNames.IconOf(choice)));

    internal override void PointAt(Vector3 place)
    {
        var seen = CameraScript.Current!.Need<Camera>().ToScreen(place + new Vector3(0, 0.1f, 0));
        var pixel = new Vector2(seen.X, seen.Y);
        if (!world.Part<Interface>().Covers(pixel)) Click(pixel); // or it would press what lies above
    }

    void Click(Vector2 pixel)
    {
        using var hands = new RealHands("Korvessa");
        hands.Click((int)pixel.X, (int)pixel.Y, LookOnce);
        LookOnce();
    }
}

/// <summary>Whoever has no pointer walks: round the ring, and with a cursor over the ground.</summary>
abstract class WalkingHands(World world, Window window) : Hands(world, window)
{
    protected enum Does { Submit, Choose, Next }

    protected abstract void Hit(Does what);

    /// <summary>Pushes the cursor from now on.</summary>
    protected abstract void Push(Vector2 way);

    internal override void GoOn() => Hit(Does.Submit);

    internal override void Press(RadialButton choice)
    {
        for (int i = 0; Ring.Selected != choice && i < 20; i++) Hit(Does.Next);
        Hit(Does.Choose);
    }

    internal override void PointAt(Vector3 place)
    {
        const float Near = 0.9f;
        var cursor = Side.Need<GamepadInputHandler>();
        bool isSideways = true; // one way after the other: to change the key at each step would take for ever
        for (int i = 0; i < 400; i++)
        {
            var way = place - (cursor.Marker ?? Side.ActiveCharacter.Position);
            var eye = CameraScript.Current!.Host;
            var across = new Vector2(Vector3.Dot(way, eye.Right), Vector3.Dot(way, Vector3.Normalize(eye.Forward with { Y = 0 })));
            if (across.Length() < Near) break;
            if (Math.Abs(isSideways ? across.X : across.Y) < Near / 2) isSideways = !isSideways;
            Push(isSideways ? new(Math.Sign(across.X), 0) : new(0, Math.Sign(across.Y)));
            world.Run(frames: 1);
        }
        Push(default);
        world.Run(frames: 3);
    }
}

/// <summary>Strikes the keys of a real keyboard.</summary>
sealed class KeyHands(World world, Window window) : WalkingHands(world, window)
{
    // The X server's numbers for the keys.
    const nuint Tab = 0xff09, Enter = 0xff0d;

    Key? held;

    protected override void Hit(Does what)
    {
        using var hands = new RealHands("Korvessa");
        hands.Strike(what == Does.Next ? Tab : Enter, LittleWhile);
    }

    void LittleWhile()
    {
        for (int i = 0; i < 3; i++) LookOnce();
    }

    // The cursor's keys are held for many steps, so they are only reported, as the window reports the real ones.
    protected override void Push(Vector2 way)
    {
        var wanted = way.X > 0 ? Key.Right : way.X < 0 ? Key.Left : way.Y > 0 ? Key.Up : Key.Down;
        if (held is { } before && (before != wanted || way == default)) world.Part<Input>().ReportKey(before, false);
        held = way == default ? null : wanted;
        if (held != null) world.Part<Input>().ReportKey(wanted, true);
    }
}

sealed class PadHands : WalkingHands
{
    const int Pad = 0;

    internal PadHands(World world, Window window) : base(world, window) => world.Part<Input>().ReportGamepad(Pad, "a gamepad");

    protected override void Hit(Does what)
    {
        var button = what == Does.Next ? PadButton.Right : PadButton.South;
        world.Part<Input>().ReportGamepad(Pad, button, true);
        world.Run(frames: 1);
        world.Part<Input>().ReportGamepad(Pad, button, false);
        world.Run(frames: 1);
    }

    protected override void Push(Vector2 way)
    {
        world.Part<Input>().ReportGamepad(Pad, PadAxis.LeftX, way.X);
        world.Part<Input>().ReportGamepad(Pad, PadAxis.LeftY, way.Y);
    }
}
