namespace Korvessa.Tests;

/// <summary>How somebody with one kind of device presses what can be seen.</summary>
abstract class Hands(World world)
{
    protected readonly World world = world;

    protected static LocalPlayer Side => (LocalPlayer)BattleController.Current.GetLocalPlayer()!;
    protected static RadialMenu Ring => GameUI.Current!.Need<RadialMenu>();

    /// <summary>Presses the only button that matters, before and after the fight.</summary>
    internal abstract void GoOn();

    internal abstract void Press(RadialButton choice);

    /// <summary>Points at a place of the battlefield, or at whoever stands there.</summary>
    internal abstract void PointAt(Vector3 place);
}

sealed class MouseHands(World world) : Hands(world)
{
    internal override void GoOn() => world.Press("continue");

    internal override void Press(RadialButton choice) => world.Press(ActionNames.IconOf(choice));

    internal override void PointAt(Vector3 place)
    {
        var input = world.Part<Input>();
        var pixel = CameraScript.Current!.Need<Camera>().ToScreen(place + new Vector3(0, 0.1f, 0));
        input.ReportMouse(new Vector2(pixel.X, pixel.Y));
        world.Run(frames: 1);
        input.ReportMouse(MouseButton.Left, true);
        world.Run(frames: 1);
        input.ReportMouse(MouseButton.Left, false);
        world.Run(frames: 2);
    }
}

/// <summary>Whoever has no pointer walks: round the ring, and with a cursor over the ground.</summary>
abstract class WalkingHands(World world) : Hands(world)
{
    protected abstract void Hit(string action);
    protected abstract void Push(Vector2 way);

    internal override void GoOn()
    {
        if (world.Part<Interface>().Focused == null) Hit("submit"); // which only shows where the focus is
        Hit("submit");
    }

    internal override void Press(RadialButton choice)
    {
        for (int i = 0; Ring.Selected != choice && i < 20; i++) Hit("next");
        Hit("choose");
    }

    internal override void PointAt(Vector3 place)
    {
        var cursor = Side.Need<GamepadInputHandler>();
        for (int i = 0; i < 400; i++)
        {
            var way = place - (cursor.Marker ?? Side.LookedAt!.Position);
            var eye = CameraScript.Current!.Host;
            var across = new Vector2(Vector3.Dot(way, eye.Right), Vector3.Dot(way, Vector3.Normalize(eye.Forward with { Y = 0 })));
            if (across.Length() < 0.9f) break;
            Push(Math.Abs(across.X) > Math.Abs(across.Y) ? new(Math.Sign(across.X), 0) : new(0, Math.Sign(across.Y)));
            world.Run(frames: 1);
        }
        Push(default);
        world.Run(frames: 3);
    }
}

sealed class KeyHands(World world) : WalkingHands(world)
{
    protected override void Hit(string action)
    {
        var key = action switch { "next" => Key.Tab, _ => Key.Enter };
        world.Part<Input>().ReportKey(key, true);
        world.Run(frames: 1);
        world.Part<Input>().ReportKey(key, false);
        world.Run(frames: 2);
    }

    protected override void Push(Vector2 way)
    {
        var input = world.Part<Input>();
        input.ReportKey(Key.Right, way.X > 0);
        input.ReportKey(Key.Left, way.X < 0);
        input.ReportKey(Key.Up, way.Y > 0);
        input.ReportKey(Key.Down, way.Y < 0);
    }
}

sealed class PadHands : WalkingHands
{
    internal PadHands(World world) : base(world) => world.Part<Input>().ReportGamepad(0, "a gamepad");

    protected override void Hit(string action)
    {
        var button = action switch { "next" => PadButton.Right, _ => PadButton.South };
        world.Part<Input>().ReportGamepad(0, button, true);
        world.Run(frames: 1);
        world.Part<Input>().ReportGamepad(0, button, false);
        world.Run(frames: 2);
    }

    protected override void Push(Vector2 way)
    {
        world.Part<Input>().ReportGamepad(0, PadAxis.LeftX, way.X);
        world.Part<Input>().ReportGamepad(0, PadAxis.LeftY, way.Y);
    }
}
