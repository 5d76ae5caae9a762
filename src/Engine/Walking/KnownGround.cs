namespace Korvessa.Engine;

/// <summary>What a world remembers of its ground, for warriors stand still for a while and others ask about them again and again.</summary>
sealed class KnownGround(Ground ground)
{
    readonly Dictionary<Ground.Spot, Ground.Ways> ways = [];
    readonly Dictionary<(Vector3, float), Ground.Spot> nearest = [];
    readonly List<Carved> taken = []; // when the nearest places were looked for

    public readonly Ground ground = ground;

    /// <summary>The straight ways from a place that is no spot of the ground: ways end and turn there.</summary>
    public Ground.Ways WaysFrom(in Ground.Spot place)
    {
        if (!ways.TryGetValue(place, out var known)) ways.Add(place, known = new(ground, place));
        return known;
    }

    /// <summary>The nearest place, at most a radius away, where a walker's middle can be.</summary>
    public bool TryFindNearest(Vector3 point, float radius, List<Carved> carved, out Ground.Spot found)
    {
        if (!taken.AsSpan().SequenceEqual(carved.AsSpan()))
        {
            nearest.Clear();
            taken.Clear();
            taken.AddRange(carved);
        }
        if (!nearest.TryGetValue((point, radius), out found))
        {
            ground.TryFindNearest(point, radius, carved.AsSpan(), out found);
            nearest.Add((point, radius), found);
        }
        return found.Floor != Floor.None;
    }
}
