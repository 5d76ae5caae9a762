namespace Korvessa.Engine;

/// <summary>
/// What the players do. The window reports keys, mouse, fingers and gamepads as they come, and so do tests and
/// scripted players; once a frame this becomes named actions and pointer events.
/// </summary>
public sealed partial class Input : WorldPart
{
    readonly List<InputMap> maps = [InputMap.Menu()];
    readonly List<ActionState> actions = [];
    readonly Switch[] keys = new Switch[Enum.GetValues<Key>().Length];
    readonly Switch[] mouse = new Switch[Enum.GetValues<MouseButton>().Length];
    readonly List<Gamepad> gamepads = [];
    readonly List<Touch> touches = [], fingers = [];
    List<PointerEvent> pointerEvents = [], coming = [];
    List<Stroke> strokes = [], comingStrokes = [];
    string mode = "Menu";
    bool isInDialog;
    Vector2 mouseRestsAt; // since something else was touched
    int pressFrame = -1;

    /// <summary>Tells what each player does, once a frame and action.</summary>
    public event Action<ActionEvent>? Acted;

    public event Action<Gamepad>? Connected, Disconnected;

    /// <summary>What is held on keys and gamepads does nothing more, and its release won't be told.</summary>
    internal event Action? Forgot;

    /// <summary>Which maps work: "Menu", or the mode of another that was added. While a dialog is open it is "Menu", and what is set waits.</summary>
    public string Mode
    {
        get => isInDialog ? "Menu" : mode;
        set => Change(isInDialog, value);
    }

    /// <summary>Whether something lies above all else that has to be answered first, and hears whatever is pressed.</summary>
    public bool IsInDialog
    {
        get => isInDialog;
        internal set => Change(value, mode);
    }

    /// <summary>Whether the player goes from one thing to the next, by keys or gamepad, and points at none.</summary>
    public bool IsSteered => LastDevice is Device.Keyboard or Device.Gamepad;

    public Device LastDevice
    {
        get;
        private set
        {
            field = value;
            mouseRestsAt = MousePlace;
        }
    }

    /// <summary>The gamepad that was used last, if it is still there.</summary>
    public Gamepad? LastGamepad { get; private set; }

    /// <summary>The connected gamepads, first come first.</summary>
    public IReadOnlyList<Gamepad> Gamepads => gamepads;

    /// <summary>All that mouse and fingers did since the last frame.</summary>
    public ReadOnlySpan<PointerEvent> PointerEvents => pointerEvents.AsSpan();

    internal PointerEvent MarkTaken(int number) => pointerEvents[number] = pointerEvents[number] with { IsTaken = true };

    /// <summary>All keys that went down and letters that were typed since the last frame.</summary>
    internal ReadOnlySpan<Stroke> Strokes => strokes.AsSpan();

    /// <summary>Says of a key whether it writes text now, and so does no action.</summary>
    internal Func<Key, bool>? writes;

    /// <summary>The fingers on the glass.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>Where the mouse is, in pixels from the upper left corner.</summary>
    public Vector2 MousePlace { get; private set; }

    /// <summary>Whether anything was pressed or let go since the last frame, on whatever device.</summary>
    internal bool HasPress => pressFrame == World.clock.Frame;

    public bool IsDown(Key key) => keys[(int)key].isDown;
    public bool WentDown(Key key) => keys[(int)key].downFrame == World.clock.Frame;
    public bool WentUp(Key key) => keys[(int)key].upFrame == World.clock.Frame;

    internal bool HoldsShift => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>With the other key beside the space bar it writes letters on many keyboards.</summary>
    internal bool HoldsControl => (IsDown(Key.LeftControl) || IsDown(Key.RightControl)) && !IsDown(Key.RightAlt);

    public void Add(InputMap map)
    {
        maps.Add(map);
        actions.Clear();
    }

    /// <summary>How far an action is pushed, -1 to 1; exactly 0 at rest.</summary>
    public float Axis(string action, int player = 0)
    {
        foreach (var state in actions)
            if (state.map.Mode == Mode && state.player == player && state.action.Name == action) return state.Axis;
        return 0;
    }

    /// <summary>What does an action, even while its map rests: for the pictures of keys in a text.</summary>
    public IEnumerable<Binding> BindingsOf(string action) =>
        maps.SelectMany(map => map).Where(mapped => mapped.Name == action).SelectMany(mapped => mapped.Bindings);

    protected internal override void BeforeFrame()
    {
        (pointerEvents, coming) = (coming, pointerEvents);
        coming.Clear();
        (strokes, comingStrokes) = (comingStrokes, strokes);
        comingStrokes.Clear();
        touches.Clear();
        for (int i = 0; i < fingers.Count; i++)
        {
            touches.Add(fingers[i]);
            fingers[i] = fingers[i] with { Moved = default };
        }

        ListActions();
        // By number: whoever hears of an action may change the mode or add a map.
        for (int i = 0; i < actions.Count; i++)
            if (actions[i].map.Mode == Mode && actions[i].Pass(this, World.clock.RealFrameTime))
                Acted.Tell(actions[i].Event);
    }

    void ListActions()
    {
        int players = 1;
        foreach (var gamepad in gamepads) players = Math.Max(players, gamepad.player + 1);
        for (int player = actions.Count == 0 ? 0 : actions[^1].player + 1; player < players; player++)
            foreach (var map in maps)
                foreach (var action in map.actions) actions.Add(new ActionState(map, action, player));
    }

    void Change(bool dialog, string next)
    {
        string before = Mode;
        (isInDialog, mode) = (dialog, next);
        if (Mode != before) ForgetActions();
    }

    internal void ForgetActions()
    {
        foreach (var action in actions) action.Forget(World.clock.Frame);
        Forgot.Tell();
    }

    /// <summary>How far a player pushes a control now, and whether it went down since the last frame, however briefly.</summary>
    internal (float value, bool wentDown) Read(DeviceControl control, int player)
    {
        if (control.Kind == ControlKind.Key) return player == 0 && writes?.Invoke((Key)control.Number) != true ? Read(keys[control.Number]) : default;
        if (control.Kind == ControlKind.MouseButton) return player == 0 ? Read(mouse[control.Number]) : default;
        float value = 0;
        bool wentDown = false;
        foreach (var gamepad in gamepads)
        {
            if (gamepad.player != player) continue;
            var (pushed, pressed) = control.Kind == ControlKind.PadAxis
                ? (gamepad.Pushed((PadAxis)control.Number), false)
                : Read(gamepad.buttons[control.Number]);
            if (Math.Abs(pushed) > Math.Abs(value)) value = pushed;
            wentDown |= pressed;
        }
        return (value, wentDown);
    }

    (float value, bool wentDown) Read(in Switch control) =>
        (control.isDown ? 1 : 0, control.downFrame == World.clock.Frame);
}

/// <summary>A key or button: whether it is down, and the frames in which it last went down and up.</summary>
struct Switch()
{
    internal bool isDown;
    internal int downFrame = -1, upFrame = -1;
}
