using System.Collections;

namespace Korvessa.Engine;

public enum ControlKind : byte { Key, MouseButton, PadButton, PadAxis }

/// <summary>One thing on a device that can be pressed or pushed.</summary>
public readonly record struct DeviceControl(ControlKind Kind, int Number)
{
    public static implicit operator DeviceControl(Key key) => new(ControlKind.Key, (int)key);
    public static implicit operator DeviceControl(MouseButton button) => new(ControlKind.MouseButton, (int)button);
    public static implicit operator DeviceControl(PadButton button) => new(ControlKind.PadButton, (int)button);
    public static implicit operator DeviceControl(PadAxis axis) => new(ControlKind.PadAxis, (int)axis);
}

/// <summary>Which side of an action a control does. An axis pushed the other way does the other side.</summary>
public readonly record struct Binding(DeviceControl Control, bool Positive);

/// <summary>An action that a player can do, by name, and all that does it.</summary>
public sealed class MappedAction(string name, Binding[] bindings)
{
    public string Name => name;
    public IReadOnlyList<Binding> Bindings => bindings;

    internal readonly Binding[] bindings = bindings;
}

/// <summary>
/// The actions of one mode of the game. Written as a list of an action's name, what does it, and what does its
/// opposite: <c>{ "UIVertical", [Key.Up, PadAxis.LeftY], [Key.Down] }</c>.
/// </summary>
public sealed class InputMap(string mode) : IEnumerable<MappedAction>
{
    internal readonly List<MappedAction> actions = [];

    /// <summary>The map works while <see cref="Input.Mode"/> has this name.</summary>
    public string Mode => mode;

    public void Add(string action, DeviceControl[] positive, DeviceControl[]? negative = null) =>
        actions.Add(new MappedAction(action,
        [
            .. positive.Select(control => new Binding(control, true)),
            .. (negative ?? []).Select(control => new Binding(control, false)),
        ]));

    public IEnumerator<MappedAction> GetEnumerator() => actions.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The actions by which the interface's own controls are moved through and pressed.</summary>
    public static InputMap Menu() => new("Menu")
    {
        { "UIVertical", [Key.Up, Key.W, PadButton.Up, PadAxis.LeftY], [Key.Down, Key.S, PadButton.Down] },
        { "UIHorizontal", [Key.Right, Key.D, PadButton.Right, PadAxis.LeftX], [Key.Left, Key.A, PadButton.Left] },
        { "UISubmit", [Key.Enter, Key.PadEnter, Key.Space, PadButton.South] },
        { "UICancel", [Key.Escape, Key.Backspace, PadButton.East] },
        { "UINext", [Key.Tab, PadButton.RightShoulder], [Key.Grave, PadButton.LeftShoulder] },
        { "UIScroll", [Key.PageUp, PadAxis.RightY], [Key.PageDown] },
        { "UIContext1", [Key.X, PadButton.West] },
        { "UIPause", [Key.Pause, Key.F10, PadButton.Start] },
    };
}
