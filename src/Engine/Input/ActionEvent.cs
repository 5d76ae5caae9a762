namespace Korvessa.Engine;

/// <summary>
/// What a player does with one action in one frame, told as long as it is held, pushed or just let go.
/// The negative side is the opposite way of an axis or of a pair of keys.
/// </summary>
/// <param name="Held">Real seconds since the positive side went down; at its release, how long that was.</param>
public readonly record struct ActionEvent(
    string Action, int Player, float Axis,
    bool Down, bool Up, bool NegativeDown, bool NegativeUp,
    float Held, float NegativeHeld);

/// <summary>One player's hand on one action, from frame to frame.</summary>
sealed class ActionState(InputMap map, MappedAction action, int player)
{
    internal readonly InputMap map = map;
    internal readonly MappedAction action = action;
    internal readonly int player = player;
    Side positive, negative;
    int forgottenIn = -1;

    internal float Axis { get; private set; }

    internal ActionEvent Event => new(action.Name, player, Axis,
        positive.wentDown, positive.wentUp, negative.wentDown, negative.wentUp, positive.heldSeconds, negative.heldSeconds);

    /// <returns>Whether there is anything to tell.</returns>
    internal bool Pass(Input input, float seconds)
    {
        float most = 0, least = 0;
        bool tapped = false, tappedBack = false;
        foreach (var binding in action.bindings)
        {
            var (value, wentDown) = input.Read(binding.Control, player);
            if (!binding.Positive) value = -value;
            most = Math.Max(most, value);
            least = Math.Min(least, value);
            tapped |= wentDown && binding.Positive;
            tappedBack |= wentDown && !binding.Positive;
        }
        // A tap in a later frame is a new one, which nobody has to wait for.
        bool isNew = input.World.clock.Frame > forgottenIn;
        positive.Pass(most, tapped, isNew, seconds);
        negative.Pass(-least, tappedBack, isNew, seconds);
        Axis = (positive.waitsForRelease ? 0 : most) + (negative.waitsForRelease ? 0 : least);
        return Axis != 0 || positive.isHeld || positive.wentUp || negative.isHeld || negative.wentUp;
    }

    /// <summary>
    /// What is held now does nothing more until it is pressed anew: the press that opened a dialog must not
    /// answer it too.
    /// </summary>
    internal void Forget(int frame)
    {
        forgottenIn = frame;
        positive = negative = new Side { waitsForRelease = true };
        Axis = 0;
    }

    struct Side
    {
        // Apart, or a stick that trembles at the border would press many times.
        const float PressedFrom = 0.5f, ReleasedBelow = 0.35f;

        internal bool isHeld, wentDown, wentUp, waitsForRelease;
        internal float heldSeconds;

        internal void Pass(float push, bool tapped, bool isNew, float seconds)
        {
            bool pressed = push >= (isHeld || waitsForRelease ? ReleasedBelow : PressedFrom);
            waitsForRelease &= !(tapped && isNew);
            if (waitsForRelease)
            {
                waitsForRelease = pressed;
                pressed = tapped = false;
            }
            wentDown = !isHeld && (pressed || tapped);
            wentUp = (isHeld || wentDown) && !pressed;
            heldSeconds = isHeld ? heldSeconds + seconds : 0;
            isHeld = pressed;
        }
    }
}
