namespace Korvessa.Engine;

/// <summary>The side on which devices report, at any time; it counts from the next frame on.</summary>
public sealed partial class Input
{
    /// <summary>A key went up or down; told to be down once more, it repeats because it is held.</summary>
    public void ReportKey(Key key, bool isDown)
    {
        if (isDown) comingStrokes.Add(new Stroke(key, '\0'));
        Turn(ref keys[(int)key], isDown);
        LastDevice = Device.Keyboard;
    }

    /// <summary>A letter was typed, by whatever keys the player's language asks for.</summary>
    public void ReportLetter(char letter) => comingStrokes.Add(new Stroke(Key.None, letter));

    /// <param name="place">Pixels from the upper left corner of the window.</param>
    public void ReportMouse(Vector2 place)
    {
        // A table that shakes must not take the ring from a player with a gamepad.
        if (Vector2.Distance(place, mouseRestsAt) > 2) LastDevice = Device.Mouse;
        if (place == MousePlace) return;
        MousePlace = place;
        coming.Add(new PointerEvent(PointerEventKind.Moved, 0, MouseButton.Left, place, default));
    }

    public void ReportMouse(MouseButton button, bool isDown)
    {
        if (!Turn(ref mouse[(int)button], isDown)) return;
        LastDevice = Device.Mouse;
        var kind = isDown ? PointerEventKind.Pressed : PointerEventKind.Released;
        coming.Add(new PointerEvent(kind, 0, button, MousePlace, default));
    }

    /// <param name="scroll">Notches, up and right being positive.</param>
    public void ReportWheel(Vector2 scroll)
    {
        if (scroll == default) return;
        LastDevice = Device.Mouse;
        coming.Add(new PointerEvent(PointerEventKind.Scrolled, 0, MouseButton.Middle, MousePlace, scroll));
    }

    /// <summary>A finger is on the glass: new there, moved or resting.</summary>
    /// <param name="finger">Tells fingers apart while they are down; from 1.</param>
    public void ReportTouch(int finger, Vector2 place)
    {
        LastDevice = Device.Touch;
        int index = fingers.FindIndex(touch => touch.Finger == finger);
        if (index < 0)
        {
            NotePress();
            fingers.Add(new Touch(finger, place, default));
            coming.Add(new PointerEvent(PointerEventKind.Pressed, finger, MouseButton.Left, place, default));
        }
        else if (fingers[index].Place != place)
        {
            fingers[index] = new Touch(finger, place, fingers[index].Moved + place - fingers[index].Place);
            coming.Add(new PointerEvent(PointerEventKind.Moved, finger, MouseButton.Left, place, default));
        }
    }

    /// <param name="isLost">The system took the finger away, so that it presses nothing.</param>
    public void ReportTouchEnd(int finger, bool isLost = false)
    {
        int index = fingers.FindIndex(touch => touch.Finger == finger);
        if (index < 0) return;
        NotePress();
        var kind = isLost ? PointerEventKind.Lost : PointerEventKind.Released;
        coming.Add(new PointerEvent(kind, finger, MouseButton.Left, fingers[index].Place, default));
        fingers.RemoveAt(index);
    }

    /// <param name="id">Any number, by which the gamepad's further reports know it.</param>
    public Gamepad ReportGamepad(int id, string name)
    {
        ReportGamepadGone(id);
        var gamepad = new Gamepad(id, name);
        gamepads.Add(gamepad);
        Connected.Tell(gamepad);
        return gamepad;
    }

    public void ReportGamepadGone(int id)
    {
        if (gamepads.Find(gamepad => gamepad.Id == id) is not { } gone) return;
        gamepads.Remove(gone);
        if (LastGamepad == gone) LastGamepad = gamepads.LastOrDefault();
        ForgetActions(); // what was held on it has not been let go on purpose
        Log.Info($"the gamepad \"{gone.Name}\" was pulled out");
        if (gamepads.Count == 0 && LastDevice == Device.Gamepad) LastDevice = Device.Keyboard; // whose keys are shown from now on
        Disconnected.Tell(gone);
    }

    public void ReportGamepad(int id, PadButton button, bool isDown)
    {
        if (Turn(ref Known(id).buttons[(int)button], isDown)) Touched(Known(id));
    }

    public void ReportGamepad(int id, PadAxis axis, float value)
    {
        var gamepad = Known(id);
        gamepad.axes[(int)axis] = value;
        if (gamepad.Pushed(axis) != 0) Touched(gamepad);
    }

    void Touched(Gamepad gamepad) => (LastDevice, LastGamepad) = (Device.Gamepad, gamepad);

    /// <summary>The window lost the keyboard: whatever is held is forgotten, and presses nothing.</summary>
    public void ReportAway()
    {
        foreach (ref var key in keys.AsSpan()) (key.isDown, key.downFrame) = (false, -1);
        foreach (ref var button in mouse.AsSpan()) (button.isDown, button.downFrame) = (false, -1);
        coming.Add(new PointerEvent(PointerEventKind.Lost, 0, MouseButton.Left, MousePlace, default));
        while (fingers.Count > 0) ReportTouchEnd(fingers[^1].Finger, isLost: true);
        ForgetActions();
    }

    Gamepad Known(int id) => gamepads.Find(gamepad => gamepad.Id == id)
        ?? throw new ArgumentException($"gamepad {id} was never connected, only {string.Join(", ", gamepads.Select(gamepad => gamepad.Id))}");

    void NotePress() => pressFrame = World.clock.Frame + 1;

    bool Turn(ref Switch control, bool isDown)
    {
        if (control.isDown == isDown) return false;
        control.isDown = isDown;
        NotePress();
        if (isDown) control.downFrame = World.clock.Frame + 1;
        else control.upFrame = World.clock.Frame + 1;
        return true;
    }
}
