namespace Korvessa.Benchmarks;

/// <summary>How often a house or floor opens or closes for the eye, and how often so soon after the last time that it seems to flicker.</summary>
sealed class Flickers
{
    const double Soon = 2;

    readonly Dictionary<MapGhost, (bool isOpen, double since)> covers = [];
    int changes, flickers;
    double seconds;

    public void Clear() => (changes, flickers, seconds) = (0, 0, 0);

    public void Follow(Map map, double step)
    {
        seconds += step;
        foreach (var cover in map.covers)
        {
            var (wasOpen, since) = covers.GetValueOrDefault(cover, (cover.IsOpen, double.NegativeInfinity));
            if (wasOpen != cover.IsOpen)
            {
                changes++;
                if (seconds - since < Soon) flickers++;
                since = seconds;
            }
            covers[cover] = (cover.IsOpen, since);
        }
    }

    public override string ToString() => FormattableString.Invariant(
        $"houses and floors open or close {60 * changes / seconds:0.0} times a minute, {60 * flickers / seconds:0.0} times within {Soon:0} seconds of the last time");
}
