namespace Korvessa.Engine;

/// <summary>Shows a share from 0 to 1. What is lost stays pale for a moment.</summary>
public sealed class Bar : Control
{
    const float FallSeconds = 0.2f, GhostWaits = 0.35f, GhostSeconds = 0.4f;

    readonly Func<float> share;
    float from, to = -1, ghost;
    double changedAt;

    public Func<Color>? color;

    /// <summary>Into how many equal parts small lines divide the bar.</summary>
    public float parts;

    public Bar(Func<float> share) => (this.share, height) = (share, 10);

    protected override Vector2 MeasureContent(float room) => new(float.IsInfinity(room) ? 100 : room, 10);

    protected override void DrawContent(Pen pen)
    {
        double now = Ui.World.clock.RealTime;
        float next = Math.Clamp(share(), 0, 1);
        if (to < 0) from = to = ghost = next;
        if (next != to)
        {
            (from, ghost) = (Filled(now), Math.Max(Ghost(now), Filled(now)));
            (to, changedAt) = (next, now);
        }
        pen.Surface(SurfaceStyle.Bar(color?.Invoke() ?? Ui.skin.Bar, Filled(now), Ghost(now), parts), Place);
    }

    float Filled(double now) => from + (to - from) * Easing.OutCubic((float)(now - changedAt) / FallSeconds);

    float Ghost(double now)
    {
        float left = 1 - Easing.OutCubic((float)(now - changedAt - GhostWaits) / GhostSeconds);
        return Math.Max(Filled(now), to + (ghost - to) * left);
    }
}
