namespace Korvessa.Engine;

/// <summary>
/// A part of a screen. A screen makes its controls once; what changes they ask for, by the functions they were
/// given, whenever somebody looks or presses.
/// </summary>
public abstract class Control
{
    Measured free, tight;

    /// <summary>A fixed size in units; otherwise the content and the room decide.</summary>
    public float? width, height;

    /// <summary>The control's least width; long words may make it wider.</summary>
    public float minWidth;

    /// <summary>The most that a stretched control takes of its <see cref="Pile"/>, in whose middle it then stands.</summary>
    public float maxWidth = float.PositiveInfinity;

    /// <summary>The control's share of the room that is left over in its row or column.</summary>
    public float grow;

    public Align align;

    /// <summary>Where the control lies in a <see cref="Pile"/>.</summary>
    public Anchor at = Anchor.Fill;

    /// <summary>Whether the control is shown; a hidden one takes no room.</summary>
    public Func<bool>? visible;

    /// <summary>Whether the control, and all that it holds, can be pressed.</summary>
    public Func<bool>? enabled;

    /// <summary>How the control moves in when its screen opens.</summary>
    public Entrance? entrance;

    /// <summary>How the control moves out when it is no longer shown; without this it is gone at once.</summary>
    public Entrance? exit;

    public Control? Parent { get; private set; }

    /// <summary>Where the control stands, in units from the upper left corner of the window.</summary>
    public Rect Place { get; private set; }

    /// <summary>The control's place from its parent's upper left corner, which may have moved since the control was shown last.</summary>
    internal Vector2 PlaceInParent { get; private set; }

    public bool IsEnabled { get; private set; }

    protected internal Interface Ui { get; private set; } = null!;

    /// <summary>The screen that shows this control.</summary>
    internal Screen Screen => ScreenOrNull ?? throw new InvalidOperationException($"{GetType().Name} has no screen, for none has shown it yet");

    internal Screen? ScreenOrNull { get; private set; }

    /// <summary>The number of the last layout in which the control was shown, as <see cref="Interface.look"/> counts them.</summary>
    internal int ShownIn { get; private set; }

    /// <summary>The visible controls that it holds.</summary>
    internal virtual IReadOnlyList<Control> Inside => [];

    public bool IsShown => Ui != null && ShownIn == Ui.look;

    internal bool IsIn(Control outer)
    {
        var control = this;
        while (control != null && control != outer) control = control.Parent;
        return control != null;
    }

    internal double ShownSince { get; private set; }

    /// <summary>The control's opacity when it was drawn last, and how far from its place that was: it may still be moving in.</summary>
    internal (float opacity, Vector2 shift) Seen { get; private set; }

    /// <summary>Adds the control to what its parent shows. If one of the screen's functions fails in it, only this control is left out.</summary>
    internal void Join(Control? parent, Screen screen, List<Control> shown)
    {
        try { Enter(parent, screen, shown); }
        catch (Exception error) { Fail(screen, error); }
    }

    void Fail(Screen? screen, Exception error) => Log.Fault($"{GetType().Name} in {screen?.GetType().Name} can't be shown", error);

    /// <summary>Adds the control to what its parent shows, unless it is hidden.</summary>
    internal virtual void Enter(Control? parent, Screen screen, List<Control> shown)
    {
        if (visible?.Invoke() == false) return;
        (Parent, ScreenOrNull, Ui) = (parent, screen, screen.Ui);
        IsEnabled = (parent?.IsEnabled ?? true) && AllowsPressing && (enabled?.Invoke() ?? true);
        if (ShownIn == 0 || ShownIn < Ui.look - 1) ShownSince = Ui.World.clock.RealTime - Ui.departures.Rest(this) * (entrance?.Seconds ?? 0);
        ShownIn = Ui.look;
        Refresh();
        shown.Add(this);
    }

    private protected virtual bool AllowsPressing => true;

    /// <summary>Asks the screen's functions again for all that may have changed.</summary>
    protected virtual void Refresh() { }

    /// <summary>The size that the control would like to have where there is so much room.</summary>
    internal Vector2 Measure(float room)
    {
        room = width ?? room;
        // Rows ask without a limit and then with one, at each level anew: kept apart, or the work doubles with each level.
        ref var kept = ref float.IsInfinity(room) ? ref free : ref tight;
        if (kept.look == Ui.look && kept.room == room) return kept.size;
        var content = Vector2.Zero;
        try { content = MeasureContent(room); }
        catch (Exception error) { Fail(ScreenOrNull, error); }
        kept = new(Ui.look, room, new(width ?? Math.Max(minWidth, content.X), height ?? content.Y));
        return kept.size;
    }

    readonly record struct Measured(int look, float room, Vector2 size);

    internal void Arrange(Rect place)
    {
        Place = place;
        if (Parent != null) PlaceInParent = new Vector2(place.X, place.Y) - new Vector2(Parent.Place.X, Parent.Place.Y);
        ArrangeContent(place);
    }

    internal void Draw(Pen pen)
    {
        var before = pen.manner;
        int first = pen.items.Count;
        entrance?.Move(pen, this);
        Seen = (pen.manner.opacity, pen.manner.shift);
        try { DrawContent(pen); }
        catch (Exception error) { Fail(ScreenOrNull, error); }
        pen.manner = before;
        if (exit != null) Ui.departures.Remember(this, exit, pen.items.AsSpan()[first..]);
    }

    protected abstract Vector2 MeasureContent(float room);

    protected virtual void ArrangeContent(Rect place) { }

    protected abstract void DrawContent(Pen pen);

    /// <summary>Whether the control keeps its width in a row that is too narrow.</summary>
    protected internal virtual bool KeepsWidth => width != null;

    /// <summary>Whether the control keeps its height in a column that is too low.</summary>
    protected internal virtual bool KeepsHeight => true;

    /// <summary>Whether it gives up all of its height there before others give up any.</summary>
    protected internal virtual bool YieldsFirst => false;

    /// <summary>The uppermost control at a point that doesn't let the pointer through.</summary>
    internal virtual Control? At(Vector2 point) => null;

    /// <summary>Whether keys and gamepad can give the control the focus.</summary>
    protected internal virtual bool TakesFocus => false;

    /// <summary>Whether a finger pulls the control itself, and no list around it.</summary>
    protected internal virtual bool IsPulled => false;

    protected internal virtual void PointerPressed(Vector2 point) { }
    protected internal virtual void PointerDragged(Vector2 point) { }

    /// <param name="isInside">False if it was let go elsewhere, or lost.</param>
    protected internal virtual void PointerReleased(bool isInside) { }

    /// <summary>Called when the main key or button presses the focused control, as a click would.</summary>
    protected internal virtual void Submit() { }

    /// <summary>Whether the control uses a step of the keys for itself, as a slider does, instead of letting the focus go on.</summary>
    protected internal virtual bool Steer(Vector2 direction) => false;

    /// <returns>Whether it had anything to scroll.</returns>
    protected internal virtual bool ScrollBy(float units) => false;

    /// <summary>Whether a player can read this on it: a key of the text table, or shown words.</summary>
    internal virtual bool Says(string text) => false;
}
