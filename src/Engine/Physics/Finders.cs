namespace Korvessa.Engine;

/// <summary>Gets to know the shapes that a search comes by.</summary>
interface IFinder
{
    /// <summary>How far the search still has to look.</summary>
    float Limit { get; }

    void Ask(in Shape shape, int block, Collider? collider);
}

/// <summary>Finds what a ray or a sphere hits.</summary>
ref struct CastFinder(SphereCast cast, uint layers, Span<Hit> list, float length) : IFinder
{
    public readonly SphereCast cast = cast;
    public readonly uint layers = layers;
    public HitList hits = new(list, length);
    /// <summary>Ends the search with the first hit, though there may be a nearer one.</summary>
    public bool anyWillDo;

    public readonly float Limit => anyWillDo && hits.Count > 0 ? -1 : hits.Limit;

    public void Ask(in Shape shape, int block, Collider? collider)
    {
        if (collider != null && (1u << collider.Host.layer & layers) == 0) return;
        if (shape.MetBy(cast, hits.Limit, out float distance)) hits.Add(distance, block, collider);
    }
}

/// <summary>Finds what a box on its way touches.</summary>
ref struct BoxFinder(Shape box, Vector3 direction, uint layers, Span<Hit> list, float length) : IFinder
{
    public readonly Shape box = box;
    public HitList hits = new(list, length);

    public readonly float Limit => hits.Limit;

    public void Ask(in Shape shape, int block, Collider? collider)
    {
        if (collider != null && (1u << collider.Host.layer & layers) == 0) return;
        if (shape.MetBy(box, direction, hits.Limit, out float distance)) hits.Add(distance, block, collider);
    }
}
