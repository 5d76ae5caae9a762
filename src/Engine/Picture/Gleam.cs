namespace Korvessa.Engine;

/// <summary>Light that falls from an effect on ground, walls and warriors around, and moves with it.</summary>
public sealed record Gleam
{
    /// <summary>Seconds that pass before it shines.</summary>
    public float after;
    /// <summary>How long it shines; 0 is until somebody ends the effect.</summary>
    public float seconds;
    /// <summary>The share of that time after which it is brightest. It dies away until the end.</summary>
    public float peak = 0.1f;
    /// <summary>How far above the effect's foot it hangs, and how far it reaches.</summary>
    public float up = 2, reach = 7;
    public float power = 1;
    public Color color = Color.White;
    /// <summary>The share of its strength by which it flickers.</summary>
    public float flicker;

    public float Duration => seconds > 0 ? after + seconds : float.PositiveInfinity;

    /// <summary>How strong it is so many seconds after the effect's start.</summary>
    public float StrengthAt(float passed)
    {
        passed -= after;
        if (passed < 0 || seconds > 0 && passed >= seconds) return 0;
        float share = seconds > 0 ? passed / seconds : peak;
        float swelling = share < peak ? Easing.Smooth(share / peak) : seconds > 0 ? 1 - Easing.Smooth((share - peak) / (1 - peak)) : 1;
        return power * swelling * (1 - flicker * (0.5f + 0.3f * MathF.Sin(31 * passed) + 0.2f * MathF.Sin(53 * passed)));
    }
}

/// <summary>A light in a shot.</summary>
/// <param name="Colour">Linear, times its strength.</param>
public readonly record struct ShownGleam(Vector3 Position, float Reach, Vector3 Colour);

/// <summary>Lets a <see cref="Gleam"/> shine from its object.</summary>
public sealed class GleamView(Gleam gleam) : View
{
    double startedAt;

    protected override void Appeared() => startedAt = World.clock.Time;

    protected internal override void Describe(Shot shot)
    {
        float strength = gleam.StrengthAt((float)(World.clock.Time - startedAt));
        var color = new Vector3(gleam.color.r, gleam.color.g, gleam.color.b);
        if (strength > 0) shot.gleams.Add(new(Host.Position + new Vector3(0, gleam.up, 0), gleam.reach, color * color * strength));
    }
}
