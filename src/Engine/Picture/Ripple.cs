namespace Korvessa.Engine;

/// <summary>A ring on the ground that grows, shrinks or stays.</summary>
public sealed record Ripple
{
    /// <summary>Seconds that pass before it can be seen.</summary>
    public float after;
    /// <summary>How long it takes from the first radius to the second; 0 shows it at the second until somebody ends the effect.</summary>
    public float seconds;
    public float startRadius, endRadius = 2;
    /// <summary>From its bright outer edge inwards, where it fades. 0 makes it a pool of light, brightest in its middle.</summary>
    public float width = 0.5f;
    public Color start = Color.White, end = Color.White.Faded(0);

    public float Duration => seconds > 0 ? after + seconds : float.PositiveInfinity;
}

/// <summary>Shows a <see cref="Ripple"/> round its object.</summary>
public sealed class RippleView(Ripple ripple) : View
{
    double startedAt;

    protected override void Appeared() => startedAt = World.clock.Time;

    protected internal override void Describe(Shot shot)
    {
        float passed = (float)(World.clock.Time - startedAt) - ripple.after;
        if (passed < 0 || ripple.seconds > 0 && passed >= ripple.seconds) return;
        float share = ripple.seconds > 0 ? passed / ripple.seconds : 0;
        float slowing = ripple.seconds > 0 ? 1 - (1 - share) * (1 - share) : 1;
        float radius = ripple.startRadius + (ripple.endRadius - ripple.startRadius) * slowing;
        var color = Color.Mix(ripple.start, ripple.end, share);
        if (ripple.width > 0) shot.marks.Band(Host.Position, radius - ripple.width, radius, color.Faded(0), color);
        shot.marks.Band(Host.Position, ripple.width > 0 ? radius : 0, radius + ripple.width / 5, color, color.Faded(0));
    }
}
