namespace Korvessa;

/// <summary>
/// Gives what mouse and fingers do on the battlefield to the camera or to the picker, while the player may act. What
/// they do on the interface is none of its business.
/// </summary>
public sealed class InputHandler : Component
{
    /// <summary>A hand that taps trembles so far, in units of the interface.</summary>
    const float Tremble = 8;

    const float ZoomPerNotch = 10;

    static readonly WorldSlot<InputHandler> current = new();

    int? holdingFinger;
    Vector2 pressedAt, turnedFrom, last;
    bool isDragging, hasPanned, isTurning, hasTurned, isTwoFinger;

    public static InputHandler? Current => current.ValueOrNull is { IsGone: false } handler ? handler : null;

    public bool Active { get; private set; }

    /// <summary>Where in the window the player has tapped last: there the next tap may mean the same.</summary>
    public Vector2? LastTap { get; private set; }

    CameraScript Eye => CameraScript.Current!;

    protected override void Created() => current.Value = this;

    public void SetActive(bool value)
    {
        Active = value;
        LetGo();
    }

    void LetGo() => (holdingFinger, isDragging, isTurning) = (null, false, false);

    protected override void Update()
    {
        if (!Active) return;
        var input = World.Part<Input>();
        if (GameController.controllerMode != ControllerMode.Game) LetGo(); // a question has opened below the pointer
        foreach (var told in input.PointerEvents) Take(told);
        // Whoever lifts one of two fingers has not begun to pull with the other.
        if (input.Touches.Count == 2) isTwoFinger = true;
        else if (input.Touches.Count == 0) isTwoFinger = false;
        if (isTwoFinger) LetGo();
    }

    void Take(in PointerEvent told)
    {
        if (told.Kind is PointerEventKind.Moved or PointerEventKind.Pressed) TargetPicker.Current?.OnPointerMoved(SightAt(told.Place));
        switch (told.Kind)
        {
            // Taking back has nothing to do with what lies below the pointer, unless that is a question.
            case PointerEventKind.Pressed when told.Button == MouseButton.Right && GameController.controllerMode == ControllerMode.Game:
                (isTurning, hasTurned, turnedFrom, last) = (true, false, told.Place, told.Place);
                break;
            case PointerEventKind.Pressed when !told.IsTaken: Press(told); break;
            case PointerEventKind.Moved: Move(told); break;
            case PointerEventKind.Released: Release(told); break;
            case PointerEventKind.Lost: LetGo(); break;
            case PointerEventKind.Scrolled when !told.IsTaken: Eye.Zoom(-ZoomPerNotch * told.Scroll.Y); break;
        }
    }

    Ray SightAt(Vector2 place) => Eye.Need<Camera>().FromScreen(place);

    void Press(in PointerEvent told)
    {
        last = told.Place;
        if (told.Button != MouseButton.Left || isTwoFinger || holdingFinger != null) return;
        (holdingFinger, pressedAt, isDragging, hasPanned) = (told.Finger, told.Place, false, false);
        TargetPicker.Current?.OnPointerDown(SightAt(told.Place));
    }

    void Move(in PointerEvent told)
    {
        var way = told.Place - last;
        if (isTurning && told.Finger == 0)
        {
            hasTurned |= IsDrag(turnedFrom, told.Place);
            if (hasTurned) Eye.InputTurn(way.X);
        }
        if (told.Finger == holdingFinger)
        {
            isDragging |= IsDrag(pressedAt, told.Place);
            if (isDragging) Drag(told.Place, way);
            else return; // so that nothing of the way is lost when it becomes a drag
        }
        last = told.Place;
    }

    bool IsDrag(Vector2 from, Vector2 to) => Vector2.Distance(from, to) > Tremble * World.Part<Interface>().Scale;

    void Drag(Vector2 place, Vector2 way)
    {
        if (TargetPicker.Current?.OnDrag(SightAt(place)) == true) return;
        hasPanned = true;
        Eye.InputDrag(way);
    }

    void Release(in PointerEvent told)
    {
        if (told.Button == MouseButton.Right && isTurning)
        {
            isTurning = false;
            // A pull has turned the eye, a click takes back what was chosen last.
            if (!hasTurned) LocalPlayer.CurrentOrNull?.TakeBack();
        }
        if (told.Button != MouseButton.Left || told.Finger != holdingFinger) return;
        holdingFinger = null;
        if (hasPanned) return;
        LastTap = told.Place;
        TargetPicker.Current?.OnPointerUp(SightAt(told.Place));
    }
}
