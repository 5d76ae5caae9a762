namespace Korvessa;

/// <summary>The cursor with which a gamepad points at the battlefield. It is hidden until it moves.</summary>
public sealed class GamepadInputHandler : Component
{
    public required LocalPlayer player;

    public Vector3 MarkerPosition => player.LookedAt?.Position ?? default;
}
