namespace Korvessa.Engine;

/// <summary>Buttons by where they lie, for their letters differ from maker to maker.</summary>
public enum PadButton : byte
{
    South, East, West, North,
    Up, Down, Left, Right,
    LeftShoulder, RightShoulder, LeftStick, RightStick, Start, Back, Home,
}

/// <summary>Sticks run from -1 to 1, where 1 is right or up; triggers from 0, at rest, to 1.</summary>
public enum PadAxis : byte { LeftX, LeftY, RightX, RightY, LeftTrigger, RightTrigger }

/// <summary>A connected gamepad.</summary>
public sealed class Gamepad(int id, string name)
{
    // Worn sticks rest up to this far from the middle, and don't reach the rim.
    const float Dead = 0.2f, Rim = 0.95f;

    internal readonly Switch[] buttons = new Switch[Enum.GetValues<PadButton>().Length];
    internal readonly float[] axes = new float[Enum.GetValues<PadAxis>().Length];

    /// <summary>The number under which the window knows it.</summary>
    public int Id => id;

    /// <summary>What the maker calls it: picks the pictures of its buttons.</summary>
    public string Name => name;

    /// <summary>Whose actions it does. Everybody plays as player 0 until told otherwise.</summary>
    public int player;

    /// <summary>How far an axis is pushed; exactly 0 at rest.</summary>
    public float Pushed(PadAxis axis)
    {
        float value = axes[(int)axis];
        // A stick is judged by how far it leans in any direction, so that its slopes are not cut off near the axes.
        float lean = axis >= PadAxis.LeftTrigger ? Math.Abs(value) : new Vector2(value, axes[(int)axis ^ 1]).Length();
        return lean <= Dead ? 0 : value / lean * Math.Min(1, (lean - Dead) / (Rim - Dead));
    }
}
