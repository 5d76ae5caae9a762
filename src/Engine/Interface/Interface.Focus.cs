namespace Korvessa.Engine;

/// <summary>Keys and gamepads: the focus wanders from control to control.</summary>
public sealed partial class Interface
{
    const float RepeatAfter = 0.4f, RepeatEach = 0.12f, ScrollSpeed = 900;

    readonly List<Control> stops = [];

    /// <summary>The control that wears the ring; none while the player uses mouse or fingers.</summary>
    public Control? Focused => showsFocus ? focused : null;

    /// <summary>The uppermost screen that is open: keys and gamepads speak to it alone.</summary>
    Screen? Top
    {
        get
        {
            for (int i = screens.Count - 1; i >= 0; i--)
                if (!screens[i].IsClosing) return screens[i];
            return null;
        }
    }

    public void Focus(Control control)
    {
        if (focused == control) return;
        focused = control;
        if (control.Screen != null) control.Screen.focused = control;
        Reveal(control);
    }

    /// <summary>Scrolls a control into sight.</summary>
    internal void Reveal(Control control)
    {
        for (var outer = control.Parent; outer != null; outer = outer.Parent)
            if (outer is Scroll scroll) scroll.Reveal(control.Place);
    }

    /// <summary>Whether no list around it has scrolled it away.</summary>
    static bool IsInSight(Control control)
    {
        for (var outer = control.Parent; outer != null; outer = outer.Parent)
            if (outer is Scroll && !outer.Place.Contains(control.Place.Centre)) return false;
        return true;
    }

    /// <summary>Finds another control if the focused one has gone, was switched off, or lies below a new screen.</summary>
    void KeepFocus()
    {
        var top = Top;
        if (focused is { IsShown: true, TakesFocus: true } && focused.Screen == top) return;
        focused = null;
        if (top == null) return;
        ListStops(top);
        var next = top.focused != null && stops.Contains(top.focused) ? top.focused
            : stops.Find(static control => control is Pressable { isFirst: true }) ?? stops.FirstOrDefault();
        if (next != null) Focus(next);
    }

    void ListStops(Screen screen)
    {
        stops.Clear();
        Collect(screen.root);

        void Collect(Container container)
        {
            foreach (var control in container.shown)
            {
                if (control.TakesFocus) stops.Add(control);
                if (control is Container inner) Collect(inner);
            }
        }
    }

    void Act(ActionEvent told)
    {
        if (screens.Count == 0 || input.Mode != "Menu") return; // in other modes keys and gamepad steer the game
        Look();
        // The first touch of a key only shows where the focus is, for nobody saw it.
        bool wasShown = showsFocus;
        if (told.Down || told.NegativeDown) showsFocus = true;
        switch (told.Action)
        {
            case "UIScroll":
                ScrollFocused(told.Axis);
                break;
            case "UICancel" when told.Down:
                Top?.Cancel();
                break;
            case "UISubmit":
                if (told.Down) heldByKey = wasShown ? focused : null;
                if (told.Up) LetGo(ref heldByKey, isInside: heldByKey == focused);
                break;
            case "UIHorizontal" or "UIVertical" when Focused != null:
                if (!wasShown) repeatsAt = RepeatAfter;
                else if (told.Down || told.NegativeDown || told.Axis != 0 && Repeats(Math.Max(told.Held, told.NegativeHeld)))
                    Step(told.Action == "UIVertical" ? new(0, -Side(told)) : new(Side(told), 0));
                if (told.Down || told.NegativeDown) repeatsAt = RepeatAfter;
                break;
        }
    }

    static int Side(in ActionEvent told) => told.Down || told.Axis > 0 && !told.NegativeDown ? 1 : -1;

    bool Repeats(float heldFor)
    {
        if (heldFor < repeatsAt) return false;
        repeatsAt += RepeatEach;
        return true;
    }

    void Step(Vector2 direction)
    {
        if (focused!.Steer(direction)) return;
        ListStops(focused.Screen!);
        var next = Direction.Next(focused, direction, stops);
        if (next == null || next == focused) return;
        Focus(next);
        Tell("focus");
    }

    void ScrollFocused(float axis)
    {
        for (var control = focused; control != null; control = control.Parent)
            if (control.ScrollBy(-axis * ScrollSpeed * World.clock.RealFrameTime)) return;
    }
}
