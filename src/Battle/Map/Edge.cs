namespace Korvessa;

/// <summary>A strip along the border of the map: where routed warriors run to, and where one breaks through.</summary>
public sealed class Edge : Component
{
    BoxCollider Box => Need<BoxCollider>();

    public bool CharacterInEdge(Character character) => character.Collider is { } body && Box.Bounds.Touches(body.Bounds);

    /// <summary>Somewhere to walk inside the strip; the zero point if chance found none.</summary>
    public Vector3 RandomPointInBounds()
    {
        Pathfinder.RandomPointInBounds(Host, Box.Bounds.Size / 2, out var point);
        return point;
    }
}
