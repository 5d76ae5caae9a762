namespace Korvessa.Engine;

/// <summary>Something to be seen for a while: clouds of specks, rings on the ground, lights, a carved thing. Authors write them in content/effects.</summary>
[Kind("effect")]
public sealed class Effect : Asset, IShown
{
    public List<Emission> particles = [];
    public List<Ripple> rings = [];
    public List<Gleam> lights = [];
    /// <summary>A carved thing in its middle, as "gear,arrow".</summary>
    public Figure? figure;
    /// <summary>When it ends, if not with its last speck.</summary>
    public float seconds;
    /// <summary>For one that is sent somewhere: units a second, and the effect that breaks out where it arrives.</summary>
    public float speed;
    public string arrival = "";

    /// <summary>Seconds until nothing is left of it; infinite if somebody has to end it.</summary>
    public float Duration => seconds > 0 ? seconds : figure != null ? float.PositiveInfinity : Durations().DefaultIfEmpty().Max();

    IEnumerable<float> Durations() =>
        [.. particles.Select(cloud => cloud.Duration), .. rings.Select(ring => ring.Duration), .. lights.Select(light => light.Duration)];

    /// <summary>All that shows it.</summary>
    public IEnumerable<View> Views()
    {
        foreach (var cloud in particles) yield return new Particles(cloud);
        foreach (var ring in rings) yield return new RippleView(ring);
        foreach (var light in lights) yield return new GleamView(light);
        if (figure != null) yield return new FigureView { figure = figure };
    }
}
