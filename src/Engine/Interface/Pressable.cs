namespace Korvessa.Engine;

/// <summary>Something to press, by mouse, finger, key or gamepad, and what stands on it.</summary>
public abstract class Pressable : Control
{
    // Fingers need this much, however small the picture is.
    const float SmallestTarget = 44;

    readonly Pile content = [];
    readonly List<Control> inside = [];
    CoatChange coat;

    /// <summary>What stands on the control, if a screen wants other things than <see cref="Usual"/>.</summary>
    public List<Control> children => content.children;

    /// <summary>How the control looks; null for the skin's usual style.</summary>
    public ButtonStyle? style;

    /// <summary>Whether the control looks chosen, like the open tab of several.</summary>
    public Func<bool>? chosen;

    /// <summary>Whether the control gets the focus when its screen opens. In a question that should be the harmless answer.</summary>
    public bool isFirst;

    /// <summary>The input action that presses the control wherever the focus is, and whether the action's positive side does, or its negative one.</summary>
    public string? action;
    public bool isPositive = true;

    /// <summary>The name by which lessons ask for this control.</summary>
    public string? mark;

    /// <summary>Whether the control only tells more about something. In a lesson it can always be clicked, but the focus never goes there.</summary>
    public bool explains;

    /// <summary>Whether a double click presses the control once: each press costs something, or leads to something else in the same place.</summary>
    public bool isOnce;

    /// <summary>How far beyond its edges it can be pressed, for what is seen there.</summary>
    public Edges beyond;

    /// <summary>Called when keys or gamepad bring the focus to the control, for what is shown as soon as one looks at it.</summary>
    public Action? reached;

    /// <summary>Whether the pointer or the focus rests on the control.</summary>
    public bool IsLookedAt => Ui != null && (Ui.IsHovered(this) || Ui.Focused == this);

    protected internal abstract ButtonStyle Style { get; }

    protected abstract void Press();

    /// <summary>Makes what stands on the control unless its screen has put something there.</summary>
    protected abstract Control Usual();

    internal override IReadOnlyList<Control> Inside => inside;

    protected internal override bool TakesFocus => IsEnabled && (!explains || Ui.Names(this));

    private protected override bool AllowsPressing => Ui.Allows(this);

    protected override void Refresh()
    {
        if (children.Count == 0) children.Add(Usual());
        inside.Clear();
        content.Join(this, Screen, inside);
    }

    protected override Vector2 MeasureContent(float room)
    {
        var size = content.Measure(room - Style.Padding.Width);
        return new(size.X + Style.Padding.Width, Math.Max(Style.Height, size.Y + Style.Padding.Height));
    }

    protected override void ArrangeContent(Rect place) => content.Arrange(Style.Padding.Inside(place));

    protected override void DrawContent(Pen pen)
    {
        pen.Lay(coat.Towards(CoatNow(out float seconds), seconds, Ui.World.clock.RealTime), Place);
        if (Style.Frame is { } frame && Ui.Focused != this && chosen?.Invoke() == true)
        {
            float opacity = pen.manner.opacity;
            if (Ui.Focused != null) pen.manner.opacity *= Interface.Pale;
            pen.Surface(frame, Place);
            pen.manner.opacity = opacity;
        }
        content.Draw(pen);
    }

    Coat CoatNow(out float seconds)
    {
        seconds = 0.08f;
        if (!IsEnabled) return Style.Disabled;
        if (Ui.IsHeld(this)) { seconds = 0.04f; return Style.Pressed; }
        if (coat.IsAt(Style.Pressed)) seconds = 0.1f;
        if (chosen?.Invoke() == true && Style.Chosen is { } open) return open;
        return IsLookedAt ? Style.Hover : Style.Normal;
    }

    internal override Control? At(Vector2 point)
    {
        var missing = Vector2.Max(default, new Vector2(SmallestTarget) - Place.Size) / 2;
        return new Edges(missing.X, missing.Y).Around(Place).Contains(point) || beyond.Around(Place).Contains(point) ? this : null;
    }

    protected internal override void PointerReleased(bool isInside)
    {
        if (isInside) Submit();
    }

    protected internal override void Submit()
    {
        // Asked anew: the first half of a double click may have changed the answer.
        if (!IsEnabled || enabled?.Invoke() == false)
        {
            Ui.Tell("refused");
            return;
        }
        Ui.Tell(Style.Cue);
        if (Ui.insteadOfAsked is { } other && Ui.IsAskedFor(this)) other();
        else Press();
    }
}

/// <summary>A coat on its way from one state to the next.</summary>
struct CoatChange
{
    Coat from, to, now;
    double since;
    float seconds;
    bool isOn;

    internal readonly bool IsAt(in Coat coat) => to == coat;

    internal Coat Towards(in Coat next, float within, double time)
    {
        if (!isOn) (from, to, now, isOn) = (next, next, next, true);
        if (to != next) (from, to, since, seconds) = (now, next, time, within);
        float share = seconds == 0 ? 1 : (float)(time - since) / seconds;
        return now = share >= 1 ? to : Coat.Mix(from, to, share);
    }
}
