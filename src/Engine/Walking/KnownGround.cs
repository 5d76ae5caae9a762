namespace Korvessa.Engine;

/// <summary>
/// A world's memory of the ways from places that are no spots of the ground: beside whoever stands there for a while,
/// others end and turn again and again.
/// </summary>
sealed class KnownGround(Ground ground)
{
    readonly Dictionary<Ground.Spot, Ground.Ways> ways = [];

    public readonly Ground ground = ground;

    public Ground.Ways WaysFrom(in Ground.Spot place)
    {
        if (!ways.TryGetValue(place, out var known)) ways.Add(place, known = new(ground, place));
        return known;
    }
}
