namespace Korvessa.Engine;

/// <summary>Something to be seen for a while: clouds of specks, rings on the ground, a carved thing. Authors write them in content/effects.</summary>
[Kind("effect")]
public sealed class Effect : Asset
{
    public List<Emission> particles = [];
    public List<Ripple> rings = [];
    /// <summary>A carved thing in its middle, as "gear,arrow".</summary>
    public Figure? figure;
    /// <summary>When it ends, if not with its last speck.</summary>
    public float seconds;

    /// <summary>Seconds until nothing is left of it; infinite if somebody has to end it.</summary>
    public float Duration => seconds > 0 ? seconds : figure != null ? float.PositiveInfinity
        : particles.Select(cloud => cloud.Duration).Concat(rings.Select(ring => ring.Duration)).DefaultIfEmpty().Max();

    /// <summary>All that shows it.</summary>
    public IEnumerable<View> Views()
    {
        foreach (var cloud in particles) yield return new Particles(cloud);
        foreach (var ring in rings) yield return new RippleView(ring);
        if (figure != null) yield return new FigureView { figure = figure };
    }
}
