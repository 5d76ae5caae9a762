namespace Korvessa.Engine;

/// <summary>Mouse and fingers: what they point at, press and pull.</summary>
public sealed partial class Interface
{
    const float Notch = 60, PullsFrom = 8, DoubleClickSeconds = 0.4f;

    /// <summary>Whether the mouse points at this control.</summary>
    public bool IsHovered(Control control) => hovered == control && !showsFocus && input.LastDevice == Device.Mouse;
    internal bool IsHeld(Control control) =>
        heldByKey == control || held == control && !isPulling && (hovered == control || holdingFinger > 0);

    /// <summary>Whether the interface lies at this place of the window, so that the pointer doesn't reach the scene.</summary>
    /// <param name="place">Pixels from the upper left corner.</param>
    public bool Covers(Vector2 place)
    {
        Look();
        return LiesAt(place);
    }

    bool LiesAt(Vector2 place) => At(place / Scale) != null || input.IsInDialog;

    protected internal override void BeforeFrame()
    {
        PassStrokes();
        if (screens.Count == 0 || input.PointerEvents.Length == 0) return;
        Look();
        for (int i = 0; i < input.PointerEvents.Length; i++)
        {
            var told = input.PointerEvents[i];
            // Asked first: what it presses may be gone afterwards.
            bool isPress = told is { Kind: PointerEventKind.Pressed, Button: MouseButton.Left };
            if (isPress ? TakesPress(told.Place) : LiesAt(told.Place)) told = input.MarkTaken(i);
            Take(told, told.Place / Scale);
        }
    }

    /// <summary>
    /// Many double each click. The second half is for whom the first was, though that has closed what lay there, or something else has
    /// come to lie there since. It presses nothing on another screen, such as the page below a question that the first has answered.
    /// </summary>
    bool TakesPress(Vector2 place)
    {
        double now = World.clock.RealTime;
        bool isQuick = now - lastPress.time < DoubleClickSeconds && Vector2.Distance(place, lastPress.place) <= PullsFrom * Scale;
        var found = At(place / Scale);
        bool isNew = found == null || found.ShownSince >= lastPress.time;
        int number = isQuick ? lastPress.number + 1 : 1;
        isForNobody = isQuick && found?.ScreenOrNull != lastPress.screen || number == 2 && found is Pressable { isOnce: true }
            || found?.ScreenOrNull is { Startles: true };
        bool isTaken = input.IsInDialog || (isQuick && isNew ? lastPress.isTaken : TakesPresses(found));
        lastPress = (place, now, number, isTaken, found?.ScreenOrNull);
        return isTaken;
    }

    static bool TakesPresses(Control? found) =>
        found != null && (found as Container)?.letsPressThrough?.Invoke() != true && (found.Parent == null || TakesPresses(found.Parent));

    internal Control? At(Vector2 point)
    {
        for (int i = screens.Count - 1; i >= 0; i--)
        {
            if (screens[i].IsClosing) continue;
            if (screens[i].root.At(point) is { } found) return found;
            if (screens[i].IsDialog) break;
        }
        return null;
    }

    void Take(in PointerEvent told, Vector2 point)
    {
        if (!input.IsSteered) showsFocus = false;
        switch (told.Kind)
        {
            case PointerEventKind.Moved:
                if (told.Finger == 0) hovered = At(point);
                if (held != null && told.Finger == holdingFinger) Drag(point);
                break;
            case PointerEventKind.Pressed when told.Button == MouseButton.Left && held == null:
                (held, holdingFinger, isPulling) = (told.IsTaken && !isForNobody ? At(point) : null, told.Finger, false);
                pressedAt = draggedTo = point;
                if (held is { TakesFocus: true }) Focus(held);
                held?.PointerPressed(point);
                break;
            case PointerEventKind.Pressed when told.Finger > 0:
                isPulling = true; // whoever takes a second finger doesn't want to press
                break;
            case PointerEventKind.Released when told.Button == MouseButton.Left && told.Finger == holdingFinger:
                LetGo(ref held, isInside: !isPulling && At(point) == held);
                break;
            case PointerEventKind.Lost when told.Finger == holdingFinger:
                LetGo(ref held, isInside: false);
                break;
            case PointerEventKind.Scrolled:
                for (var control = At(point); control != null; control = control.Parent)
                    if (control.ScrollBy(-told.Scroll.Y * Notch)) break;
                break;
        }
    }

    /// <summary>A finger that pulls a list presses nothing in it; the mouse has its wheel.</summary>
    void Drag(Vector2 point)
    {
        if (holdingFinger > 0 && Math.Abs(point.Y - pressedAt.Y) > PullsFrom && held is { IsPulled: false }) isPulling = true;
        if (isPulling)
        {
            for (var control = held; control is { IsPulled: false }; control = control.Parent)
                if (control.ScrollBy(draggedTo.Y - point.Y)) break;
        }
        else held?.PointerDragged(point);
        draggedTo = point;
    }

    static void LetGo(ref Control? held, bool isInside)
    {
        var control = held;
        held = null;
        if (control == null) return;
        try { control.PointerReleased(isInside && control.IsShown); }
        catch (Exception error) { Log.Fault($"pressing {control.GetType().Name} in {control.ScreenOrNull?.GetType().Name} failed", error); }
    }
}
