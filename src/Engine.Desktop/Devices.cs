/*
 * Turns the state that Raylib polls into reports to an Input. Look gathers events once a frame,
 * then Report passes them on: loss of focus first, then keys and letters, mouse, and gamepads.
 * Keys and mouse buttons are compared with what was last reported, so they are told when they
 * change, while gamepad buttons and axes are told at each report. The tables at the top pair
 * Raylib's names with ours, and their indices also serve the arrays of remembered states.
 */
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Tells the world what happened on keyboard, mouse and gamepads since the last frame.</summary>
sealed class Devices
{
    const int MostGamepads = 4;

    /// <summary>
    /// The index of a pair is also its index in isDown, and the order here is the order in which
    /// keys of one frame are reported.
    /// </summary>
    static readonly (KeyboardKey theirs, Key ours)[] keys =
    [
        (KeyboardKey.Enter, Key.Enter), (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Space, Key.Space), (KeyboardKey.Tab, Key.Tab),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Insert, Key.Insert), (KeyboardKey.Delete, Key.Delete),
        (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.PageUp, Key.PageUp), (KeyboardKey.PageDown, Key.PageDown),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Pause, Key.Pause), (KeyboardKey.Apostrophe, Key.Apostrophe), (KeyboardKey.Comma, Key.Comma),
        (KeyboardKey.Minus, Key.Minus), (KeyboardKey.Period, Key.Period), (KeyboardKey.Slash, Key.Slash),
        (KeyboardKey.Semicolon, Key.Semicolon), (KeyboardKey.Equal, Key.Equal), (KeyboardKey.LeftBracket, Key.LeftBracket),
        (KeyboardKey.Backslash, Key.Backslash), (KeyboardKey.RightBracket, Key.RightBracket), (KeyboardKey.Grave, Key.Grave),
        (KeyboardKey.LeftShift, Key.LeftShift), (KeyboardKey.RightShift, Key.RightShift),
        (KeyboardKey.LeftControl, Key.LeftControl), (KeyboardKey.RightControl, Key.RightControl),
        (KeyboardKey.LeftAlt, Key.LeftAlt), (KeyboardKey.RightAlt, Key.RightAlt),
        (KeyboardKey.KpDecimal, Key.PadPoint), (KeyboardKey.KpDivide, Key.PadDivide), (KeyboardKey.KpMultiply, Key.PadMultiply),
        (KeyboardKey.KpSubtract, Key.PadMinus), (KeyboardKey.KpAdd, Key.PadPlus), (KeyboardKey.KpEnter, Key.PadEnter),
        .. Row(KeyboardKey.Zero, Key.D0, 10), .. Row(KeyboardKey.A, Key.A, 26), .. Row(KeyboardKey.F1, Key.F1, 12),
        .. Row(KeyboardKey.Kp0, Key.Pad0, 10),
    ];

    /// <summary>
    /// atServer is the number by which QuickClicks names the button; the index is shared with
    /// isPressed.
    /// </summary>
    static readonly (Raylib_cs.MouseButton theirs, int atServer, MouseButton ours)[] mouseButtons =
    [
        (Raylib_cs.MouseButton.Left, 1, MouseButton.Left), (Raylib_cs.MouseButton.Middle, 2, MouseButton.Middle),
        (Raylib_cs.MouseButton.Right, 3, MouseButton.Right),
    ];

    /// <summary>
    /// The two analogue triggers are missing here because ReportGamepad passes them on as axes.
    /// </summary>
    static readonly (GamepadButton theirs, PadButton ours)[] padButtons =
    [
        (GamepadButton.RightFaceDown, PadButton.South), (GamepadButton.RightFaceRight, PadButton.East),
        (GamepadButton.RightFaceLeft, PadButton.West), (GamepadButton.RightFaceUp, PadButton.North),
        (GamepadButton.LeftFaceUp, PadButton.Up), (GamepadButton.LeftFaceDown, PadButton.Down),
        (GamepadButton.LeftFaceLeft, PadButton.Left), (GamepadButton.LeftFaceRight, PadButton.Right),
        (GamepadButton.LeftTrigger1, PadButton.LeftShoulder), (GamepadButton.RightTrigger1, PadButton.RightShoulder),
        (GamepadButton.LeftThumb, PadButton.LeftStick), (GamepadButton.RightThumb, PadButton.RightStick),
        (GamepadButton.MiddleRight, PadButton.Start), (GamepadButton.MiddleLeft, PadButton.Back), (GamepadButton.Middle, PadButton.Home),
    ];

    /// <summary>
    /// What was last reported, by index in keys and mouseButtons, and by gamepad id.
    /// </summary>
    readonly bool[] isDown = new bool[keys.Length], isPressed = new bool[mouseButtons.Length], isConnected = new bool[MostGamepads];
    readonly List<KeyboardKey> struck = [];
    readonly List<char> letters = [];
    readonly List<QuickClicks.Turn> turns = [];
    /// <summary>
    /// Outside the window, so that even a first place of (0, 0) counts as a move.
    /// </summary>
    Vector2 mouse = new(-1);
    bool hadFocus = true;

    /// <summary>Looks at the devices. What it sees has to be reported before the next look, which forgets it.</summary>
    public void Look()
    {
        turns.Clear();
        QuickClicks.Find(turns);
        Raylib.PollInputEvents();
    }

    public void Report(Input input)
    {
        bool hasFocus = Raylib.IsWindowFocused();
        // Only on the frame in which focus goes, not on each one without it.
        if (hadFocus && !hasFocus) Forget(input);
        hadFocus = hasFocus;
        ReportKeys(input);
        ReportMouse(input);
        for (int id = 0; id < MostGamepads; id++) ReportGamepad(input, id, hasFocus);
    }

    /// <summary>
    /// Clears the memory without reporting single releases, so a key found down afterwards counts
    /// as newly pressed. Connections stay remembered, or gamepads would be announced twice.
    /// </summary>
    void Forget(Input input)
    {
        input.ReportAway();
        Array.Clear(isDown);
        Array.Clear(isPressed);
    }

    void ReportKeys(Input input)
    {
        struck.Clear();
        letters.Clear();
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed()) struck.Add((KeyboardKey)key);
        // What needs two of them, as an emoji does, no face of ours has.
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (letter <= char.MaxValue) letters.Add((char)letter);
        // They come in rows of their own, though whoever writes fast goes on to the next field within a frame.
        int later = Math.Min(letters.Count, struck.SkipWhile(key => !EndsWriting(key)).Count(Writes));
        // For "a", Tab, "b" within one frame, struck from Tab on holds one writing key, so later
        // is 1: "a" goes out before the keys and "b" after them, into the next field. Without a
        // key that ends writing, later is 0 and all letters go first. The minimum guards against
        // struck keys that gave no letter.
        foreach (char letter in letters.SkipLast(later)) input.ReportLetter(letter);
        for (int i = 0; i < keys.Length; i++)
        {
            // A quick tap may already be over.
            bool down = Raylib.IsKeyDown(keys[i].theirs) || struck.Contains(keys[i].theirs);
            // Unchanged keys are passed over, except that a held key which repeats is reported
            // down again. A tap that is already over is told as down now and as up in the next
            // frame, when neither source shows it.
            if (down == isDown[i] && !(down && Raylib.IsKeyPressedRepeat(keys[i].theirs))) continue;
            isDown[i] = down;
            input.ReportKey(keys[i].ours, down);
        }
        foreach (char letter in letters.TakeLast(later)) input.ReportLetter(letter);
    }

    static bool EndsWriting(KeyboardKey key) => key is KeyboardKey.Tab or KeyboardKey.Enter or KeyboardKey.KpEnter;

    /// <summary>
    /// "And" binds tighter than "or" here: all codes below Escape count, and those of the number
    /// pad except its Enter, which ends writing instead.
    /// </summary>
    static bool Writes(KeyboardKey key) => key is < KeyboardKey.Escape or >= KeyboardKey.Kp0 and <= KeyboardKey.KpEqual and not KeyboardKey.KpEnter;

    void ReportMouse(Input input)
    {
        // Quick clicks go first, in their order and each at its own place, so a press and release
        // between two looks isn't lost. Buttons that the table doesn't know are dropped.
        foreach (var turn in turns)
            if (Array.FindIndex(mouseButtons, button => button.atServer == turn.Button) is >= 0 and var known) Turn(input, known, turn.IsDown, turn.Place);
        turns.Clear();
        // Brings each button to its present state; Turn ignores those that the clicks above
        // already brought there.
        for (int i = 0; i < mouseButtons.Length; i++) Turn(input, i, Raylib.IsMouseButtonDown(mouseButtons[i].theirs), Raylib.GetMousePosition());
        // The clicks may have left the mouse at an older place.
        MoveTo(Raylib.GetMousePosition(), input);
        input.ReportWheel(Raylib.GetMouseWheelMoveV());
    }

    void MoveTo(Vector2 place, Input input)
    {
        if (place != mouse) input.ReportMouse(mouse = place);
    }

    /// <summary>
    /// Moves the mouse before it reports the button, so that the click lands where it was made.
    /// </summary>
    void Turn(Input input, int button, bool isDown, Vector2 place)
    {
        if (isDown == isPressed[button]) return;
        isPressed[button] = isDown;
        MoveTo(place, input);
        input.ReportMouse(mouseButtons[button].ours, isDown);
    }

    /// <summary>
    /// Coming and going are told even without focus; buttons and axes only with it.
    /// </summary>
    void ReportGamepad(Input input, int id, bool hasFocus)
    {
        bool connected = Raylib.IsGamepadAvailable(id);
        if (connected != isConnected[id])
        {
            isConnected[id] = connected;
            if (connected) input.ReportGamepad(id, Raylib.GetGamepadName_(id));
            else input.ReportGamepadGone(id);
        }
        if (!connected || !hasFocus) return; // the system tells every program what it does, the keyboard only who is in front
        foreach (var (theirs, ours) in padButtons) input.ReportGamepad(id, ours, Raylib.IsGamepadButtonDown(id, theirs));
        input.ReportGamepad(id, PadAxis.LeftX, Raylib.GetGamepadAxisMovement(id, GamepadAxis.LeftX));
        input.ReportGamepad(id, PadAxis.RightX, Raylib.GetGamepadAxisMovement(id, GamepadAxis.RightX));
        // Theirs grow downwards.
        input.ReportGamepad(id, PadAxis.LeftY, -Raylib.GetGamepadAxisMovement(id, GamepadAxis.LeftY));
        input.ReportGamepad(id, PadAxis.RightY, -Raylib.GetGamepadAxisMovement(id, GamepadAxis.RightY));
        // Theirs rest at -1.
        input.ReportGamepad(id, PadAxis.LeftTrigger, (Raylib.GetGamepadAxisMovement(id, GamepadAxis.LeftTrigger) + 1) / 2);
        // So -1 becomes 0, 0 becomes 0.5 and 1 stays 1.
        input.ReportGamepad(id, PadAxis.RightTrigger, (Raylib.GetGamepadAxisMovement(id, GamepadAxis.RightTrigger) + 1) / 2);
    }

    /// <summary>
    /// Pairs count neighbours, as Zero with D0 and so on up to the tenth. Both enums must number
    /// them without gaps and in the same order, or keys would be mispaired without an error.
    /// </summary>
    static IEnumerable<(KeyboardKey, Key)> Row(KeyboardKey theirs, Key ours, int count) =>
        Enumerable.Range(0, count).Select(i => (theirs + i, (Key)((int)ours + i)));
}
