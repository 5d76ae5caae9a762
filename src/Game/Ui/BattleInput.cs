namespace Korvessa;

/// <summary>What players do in a battle by keys and gamepad. Mouse and fingers point at the battlefield itself.</summary>
public static class BattleInput
{
    public static InputMap Map() => new("Game")
    {
        { "GameHorizontal", [Key.Right, Key.D, PadAxis.LeftX], [Key.Left, Key.A] },
        { "GameVertical", [Key.Up, Key.W, PadAxis.LeftY], [Key.Down, Key.S] },
        { "RotateCamera", [Key.E, PadButton.RightShoulder], [Key.Q, PadButton.LeftShoulder] },
        { "ChangeFloor", [Key.PageUp, PadButton.Up], [Key.PageDown, PadButton.Down] },
        { "SelectAction", [Key.Tab, PadButton.Right, PadAxis.RightX], [Key.Grave, PadButton.Left] },
        { "SelectFoe", [Key.R, PadButton.RightStick] },
        { "ShowThreat", [Key.T, PadButton.LeftStick] },
        { "ConfirmAction", [Key.Enter, Key.Space, PadButton.South] },
        { "CancelAction", [Key.Escape, Key.Backspace, PadButton.East] },
        { "Focus", [Key.F, PadButton.North] },
        { "Conditions", [Key.C, PadButton.Back] },
        { "GamePause", [Key.P, Key.Pause, Key.F10, PadButton.Start] },
        { "GameContext2", [Key.X, PadButton.West] },
    };

    /// <summary>The battle's key for a pause also begins one while somebody speaks in a lesson, and ends each. In other menus it does nothing.</summary>
    public static InputMap InMenus() => new("Menu") { { "MenuPause", [Key.P] } };

    /// <summary>Whether somebody in a menu asks for a battle's pause, or for its end.</summary>
    public static bool IsPause(in ActionEvent told) => told is { Action: "UIPause" or "MenuPause", Up: true };
}
