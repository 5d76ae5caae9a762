namespace Korvessa.Engine;

/// <summary>Keys and gamepads: the focus wanders from control to control.</summary>
public sealed partial class Interface
{
    const float WalksAfter = 0.75f, WalksEach = 1 / 7.5f, ScrollSpeed = 900;

    /// <summary>The control that wears the ring; none while the player uses mouse or fingers.</summary>
    public Control? Focused => showsFocus ? focused : null;

    /// <summary>The uppermost screen with anything to stop at: the focus wanders in it alone.</summary>
    Screen? ScreenOfFocus
    {
        get
        {
            for (int i = screens.Count - 1; i >= 0; i--)
            {
                var screen = screens[i];
                if (screen.IsClosing) continue;
                if (screen.TakesFocus && Find(screen.root, static control => control.TakesFocus) != null) return screen;
                if (screen.IsDialog) break;
            }
            return null;
        }
    }

    static Control? Find(Control within, Predicate<Control> sought)
    {
        var inside = within.Inside;
        for (int i = 0; i < inside.Count; i++) // by number, which costs no memory
            if ((sought(inside[i]) ? inside[i] : Find(inside[i], sought)) is { } found) return found;
        return null;
    }

    public void Focus(Control control)
    {
        if (focused == control) return;
        focused = control;
        if (control.ScreenOrNull is { } screen) screen.focused = control;
        if (showsFocus) Reveal(control); // no list moves under a mouse for a ring that nobody sees
    }

    /// <summary>Focuses the first thing to press in a part of a screen, as if the player had gone there.</summary>
    public void FocusFirst(Control part)
    {
        Look();
        if (Find(part, static control => control.TakesFocus) is not { } first) return;
        Focus(first);
        if (showsFocus) (first as Pressable)?.reached?.Invoke();
    }

    /// <summary>
    /// Leads who walks by keys or gamepad from one of many things to what can be done with it. Going back, or the end of
    /// that, leads to the thing again.
    /// </summary>
    /// <returns>False if there is nothing to do, or the pointer is in use, which needs no way.</returns>
    public bool Visit(Control? part)
    {
        if (part == null || !showsFocus || focused is not { } from) return false;
        FocusFirst(part);
        if (focused == from) return false;
        visit = (part, from);
        return true;
    }

    bool EndVisit(Control at)
    {
        if (visit is not var (part, from) || !at.IsIn(part)) return false;
        visit = null;
        if (from is not { IsShown: true, TakesFocus: true }) return false;
        Focus(from);
        return true;
    }

    /// <summary>Scrolls a control into sight.</summary>
    internal void Reveal(Control control)
    {
        for (var outer = control.Parent; outer != null; outer = outer.Parent)
            if (outer is Scroll scroll) scroll.Reveal(control.Place);
    }

    /// <summary>Scrolls what is chosen in a part of a screen into sight, for something has just taken room from its list.</summary>
    public void RevealChosen(Control part)
    {
        Look();
        if (Find(part, static control => control is Pressable { chosen: { } isChosen } && isChosen()) is { } chosen) Reveal(chosen);
    }

    /// <summary>Whether no list around it has scrolled it away.</summary>
    internal static bool IsInSight(Control control)
    {
        for (var outer = control.Parent; outer != null; outer = outer.Parent)
            if (outer is Scroll && !outer.Place.Contains(control.Place.Centre)) return false;
        return true;
    }

    /// <summary>Finds another control if the focused one has gone, was switched off, or lies below a new screen.</summary>
    void KeepFocus()
    {
        var screen = ScreenOfFocus;
        if (screen != null) Lead(screen);
        if (focused is { IsShown: true, TakesFocus: true } && focused.Screen == screen) return;
        // The visited one may have gone while another screen lay above.
        if (screen?.focused is { } last and not { IsShown: true, TakesFocus: true } && EndVisit(last)) return;
        focused = null;
        if (screen == null) return;
        ListStops(screen);
        var next = screen.focused != null && stops.Contains(screen.focused) ? screen.focused
            : Direction.Heir(screen.focused, stops) ?? stops.Find(Direction.IsFirst) ?? stops[0];
        Focus(next);
    }

    /// <summary>The controls to which keys or gamepad can't lead the focus from all others.</summary>
    internal List<Control> OutOfReach()
    {
        if (focused == null) return [];
        ListStops(focused.Screen);
        var ways = (from control in stops
                    from way in new Vector2[] { new(0, 1), new(0, -1), new(1, 0), new(-1, 0) }
                    where !(control is Slider && way.X != 0)
                    select (start: control, end: Direction.Next(control, way, stops) ?? control)).ToList();
        // Whatever leads to one control, and is reached from it, is reached from all that do the same.
        var there = Spread(ways.ToLookup(way => way.start, way => way.end));
        var back = Spread(ways.ToLookup(way => way.end, way => way.start));
        return stops.FindAll(stop => !there.Contains(stop) || !back.Contains(stop));

        HashSet<Control> Spread(ILookup<Control, Control> steps)
        {
            var reached = new HashSet<Control> { focused };
            var next = new Queue<Control>(reached);
            while (next.TryDequeue(out var control))
                foreach (var neighbour in steps[control])
                    if (reached.Add(neighbour)) next.Enqueue(neighbour);
            return reached;
        }
    }

    void ListStops(Screen screen)
    {
        stops.Clear();
        Collect(screen.root);

        void Collect(Control outer)
        {
            for (int i = 0; i < outer.Inside.Count; i++)
            {
                if (outer.Inside[i].TakesFocus) stops.Add(outer.Inside[i]);
                Collect(outer.Inside[i]);
            }
        }
    }

    /// <summary>An action goes from the uppermost screen down, until one takes it.</summary>
    void Act(ActionEvent told)
    {
        if (screens.Count == 0) return;
        Look();
        if (EndsWriting(told)) return;
        if (!HoldsWith(told.Action)) Offer(told);
        // Whoever was pressed by an action of its own need not wear the focus.
        if ((told.Up || told.NegativeUp) && HoldsWith(told.Action))
            LetGo(ref heldByKey, isInside: heldByKey == focused || heldByKey is Pressable { action: not null });
    }

    bool HoldsWith(string action) => heldByKey != null && heldWith == action;

    void Offer(in ActionEvent told)
    {
        for (int i = screens.Count - 1; i >= 0 && i < screens.Count; i--)
        {
            var screen = screens[i];
            if (screen.IsClosing) continue;
            if (screen.Startles) return;
            if (PressesButton(told, screen) || Steers(told, screen) || screen.Take(told) || screen.IsDialog) return;
        }
    }

    /// <summary>Presses the button of a screen to which this action belongs, if there is one.</summary>
    bool PressesButton(in ActionEvent told, Screen screen)
    {
        if (!told.Down && !told.NegativeDown) return false;
        var (action, isPositive) = (told.Action, told.Down);
        var button = Find(screen.root, control => control is Pressable { IsEnabled: true } pressable
            && pressable.action == action && pressable.isPositive == isPositive);
        if (button == null) return false;
        ShowsFocusFirst(); // so that the next screen shows its own at once
        (heldByKey, heldWith) = (button, action);
        return true;
    }

    /// <summary>The usual actions of menus, for the screen with the focus.</summary>
    bool Steers(in ActionEvent told, Screen screen)
    {
        if (focused == null || focused.Screen != screen) return false;
        switch (told.Action)
        {
            case "UIScroll": return ScrollFocused(told.Axis);
            case "UISubmit":
                // The first touch of a key only shows where the focus is, for nobody saw it.
                if (told.Down && !ShowsFocusFirst()) (heldByKey, heldWith) = (focused, told.Action);
                return true;
            case "UICancel" when told.Down && EndVisit(focused):
                Tell("back");
                return true;
            case "UIHorizontal" or "UIVertical":
                Walk(told);
                return true;
            default: return false;
        }
    }

    bool ShowsFocusFirst()
    {
        if (showsFocus) return false;
        if (focused != null) Reveal(focused);
        return showsFocus = true;
    }

    /// <summary>A short press moves one step, when it is let go. Held longer, it goes on by itself.</summary>
    void Walk(in ActionEvent told)
    {
        if (told.Down || told.NegativeDown) walksFrom = ShowsFocusFirst() ? float.PositiveInfinity : WalksAfter;
        int side = told.Down || told.Up || told.Axis > 0 ? 1 : -1;
        float held = side > 0 ? told.Held : told.NegativeHeld;
        bool isOver = told.Up || told.NegativeUp, isTap = isOver && walksFrom == WalksAfter;
        if (!isTap && (isOver || held < walksFrom)) return;
        walksFrom = Math.Max(walksFrom, WalksAfter) + WalksEach;
        Step(told.Action == "UIVertical" ? new(0, -side) : new(side, 0));
    }

    void Step(Vector2 direction)
    {
        if (focused == null || focused.Steer(direction)) return;
        ListStops(focused.Screen);
        var next = Direction.Next(focused, direction, stops);
        if (next?.Parent is not Row || direction.Y != 0) next = ChosenBeside(next) ?? next;
        if (next == null || next == focused) return;
        Focus(next);
        Tell("focus");
        (next as Pressable)?.reached?.Invoke();
    }

    /// <summary>Whoever enters a list of choices by keys comes first to the one that is chosen.</summary>
    Control? ChosenBeside(Control? next)
    {
        if (next is not Pressable { Parent: { } list } || focused?.Parent == list) return null;
        return list.Inside.FirstOrDefault(control => control is Pressable { TakesFocus: true } other && other.chosen?.Invoke() == true);
    }

    /// <summary>Scrolls the list around the focused control or, on a screen that is only read, the first list that can be scrolled.</summary>
    bool ScrollFocused(float axis)
    {
        float way = -axis * ScrollSpeed * World.clock.RealFrameTime;
        for (var control = focused; control != null; control = control.Parent)
            if (control.ScrollBy(way)) return true;
        return focused != null && Find(focused.Screen.root, control => control.ScrollBy(way)) != null;
    }
}
