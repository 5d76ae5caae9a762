/*
 * Draws a knob on a bar and turns pointer positions and key steps into a number. The number itself
 * is not kept here: it is read through `value` whenever needed and handed back through `change`.
 * Pointer and keys both end in `Choose`, which rounds, limits and reports it.
 */
namespace Korvessa.Engine;

/// <summary>Chooses a number by a knob on a bar; keys and gamepad move it step by step.</summary>
public sealed class Slider(Func<float> value, Action<float> change) : Control
{
    const float KnobSize = 28;

    CoatChange coat;

    public float from, to = 1;

    /// <summary>The distance between two numbers that can be chosen; with 0 the pointer chooses any, and keys go by a twentieth.</summary>
    public float step;

    protected internal override bool TakesFocus => IsEnabled;

    protected internal override bool IsPulled => true;

    /// <summary>
    /// An empty range would divide by zero, so the knob then rests at the left.
    /// </summary>
    float Share => to == from ? 0 : Math.Clamp((value() - from) / (to - from), 0, 1);

    protected override Vector2 MeasureContent(float room) => new(float.IsInfinity(room) ? 200 : room, 44);

    protected override void DrawContent(Pen pen)
    {
        float share = Share, x = Place.X + KnobSize / 2 + share * (Place.Width - KnobSize);
        pen.Surface(SurfaceStyle.Bar(Ui.skin.Bar.Faded(IsEnabled ? 1 : 0.3f), share), new(Place.X, Place.Centre.Y - 5, Place.Width, 10));
        var style = Ui.skin.Knob;
        var next = !IsEnabled ? style.Disabled : Ui.IsHeld(this) ? style.Pressed
            : Ui.IsHovered(this) || Ui.Focused == this ? style.Hover : style.Normal;
        pen.Lay(coat.Towards(next, 0.08f, Ui.World.clock.RealTime), new(x - KnobSize / 2, Place.Centre.Y - KnobSize / 2, KnobSize, KnobSize));
    }

    internal override Control? At(Vector2 point) => Place.Contains(point) ? this : null;

    protected internal override void PointerPressed(Vector2 point) => PointerDragged(point);

    /// <summary>
    /// Reverses the knob's placing in `DrawContent`: with a width of 228 its centre travels 200, so
    /// a point 114 from the left gives the middle of the range.
    /// </summary>
    protected internal override void PointerDragged(Vector2 point) =>
        Choose(from + (to - from) * (point.X - Place.X - KnobSize / 2) / (Place.Width - KnobSize));

    protected internal override bool Steer(Vector2 direction)
    {
        if (direction.X == 0) return false;
        Choose(value() + direction.X * (step > 0 ? step : (to - from) / 20));
        return true;
    }

    void Choose(float next)
    {
        if (!IsEnabled) return;
        // Steps count from `from`, not from zero. Rounding can overshoot: from 0 to 1 by 0.6, 1
        // becomes 1.2, which the clamp brings back.
        if (step > 0) next = from + MathF.Round((next - from) / step) * step;
        // `from` may be the larger end, and Clamp throws if its limits are reversed.
        next = Math.Clamp(next, Math.Min(from, to), Math.Max(from, to));
        // Dragging within one step ends here, without a call or a cue.
        if (next == value()) return;
        change(next);
        if (step > 0) Ui.Tell("focus");
    }
}
