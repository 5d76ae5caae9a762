namespace Korvessa.Engine;

/// <summary>What a player last touched: decides whether hover or focus is shown, and which key pictures appear.</summary>
public enum Device : byte { Mouse, Keyboard, Touch, Gamepad }

/// <summary>Keys by what stands on a common keyboard.</summary>
public enum Key : byte
{
    None,
    Enter, Escape, Space, Tab, Backspace, Insert, Delete, Home, End, PageUp, PageDown, Left, Right, Up, Down, Pause,
    Apostrophe, Comma, Minus, Period, Slash, Semicolon, Equal, LeftBracket, Backslash, RightBracket, Grave,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    Pad0, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9,
    PadPoint, PadDivide, PadMultiply, PadMinus, PadPlus, PadEnter,
}

/// <summary>A key that went down or repeats, or else the letter that was typed.</summary>
readonly record struct Stroke(Key Key, char Letter);

public enum MouseButton : byte { Left, Right, Middle }

public enum PointerEventKind : byte { Moved, Pressed, Released, Scrolled, Lost }

/// <summary>Something that the mouse or a finger did. Fingers count as the left button.</summary>
/// <param name="Finger">0 for the mouse; fingers count from 1.</param>
/// <param name="Place">Pixels from the upper left corner of the window.</param>
/// <param name="Scroll">Notches of the wheel, up and right being positive.</param>
public readonly record struct PointerEvent(PointerEventKind Kind, int Finger, MouseButton Button, Vector2 Place, Vector2 Scroll)
{
    /// <summary>Whether the interface lay there when it came, so that it didn't reach the scene.</summary>
    public bool IsTaken { get; init; }
}

/// <summary>A finger on the glass: where it is, and how far it came since the last frame.</summary>
public readonly record struct Touch(int Finger, Vector2 Place, Vector2 Moved);
