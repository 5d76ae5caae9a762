using System.Runtime.Intrinsics;

namespace Korvessa.Engine;

/// <summary>
/// Answers what lies where: rays, cast spheres and boxes, and searches, among the blocks of the place and the
/// colliders of objects. Layers are given as one bit each. A hit at exactly the length counts; what a cast starts
/// in or on is not hit.
/// </summary>
public sealed partial class Physics : WorldPart
{
    readonly List<Collider> solids = [], triggers = [];
    readonly List<Collider> movers = [];
    readonly List<(Collider trigger, Collider body)> pairs = [], entering = [];
    EightBoxes[] boxes = [];
    bool isStale, isUnsettled;

    /// <summary>The blocks of the place in which the objects stand.</summary>
    public BlockIndex place = BlockIndex.Empty;

    /// <summary>The first thing that a ray hits.</summary>
    public bool CastRay(Ray ray, float length, uint layers, out Hit hit) => CastSphere(ray, 0, length, layers, out hit);

    /// <summary>All that a ray hits, the nearest first; if the span is too short, the nearest.</summary>
    /// <returns>How many hits there are in the span.</returns>
    public int CastRay(Ray ray, float length, uint layers, Span<Hit> hits) => CastSphere(ray, 0, length, layers, hits);

    /// <summary>Whether nothing stands between two points.</summary>
    public bool IsClear(Vector3 from, Vector3 to, uint layers)
    {
        Hit hit = default;
        var line = new SphereCast(Ray.Towards(from, to), 0);
        var finder = new CastFinder(line, layers, new Span<Hit>(ref hit), Exact.Distance(from, to)) { anyWillDo = true };
        Search(ref finder);
        return finder.hits.Count == 0;
    }

    /// <summary>The first thing that a sphere touches on its way.</summary>
    public bool CastSphere(Ray ray, float radius, float length, uint layers, out Hit hit)
    {
        hit = default;
        return CastSphere(ray, radius, length, layers, new Span<Hit>(ref hit)) > 0;
    }

    public int CastSphere(Ray ray, float radius, float length, uint layers, Span<Hit> hits)
    {
        var finder = new CastFinder(new SphereCast(ray, radius), layers, hits, length);
        Search(ref finder);
        foreach (ref var hit in hits[..finder.hits.Count])
        {
            (hit.point, hit.normal) = hit.collider == null
                ? place.ShapeOf(hit.block).Surface(finder.cast, hit.distance)
                : hit.collider.Shape.Surface(finder.cast, hit.distance);
            hit.layer = LayerOf(hit);
        }
        return finder.hits.Count;
    }

    /// <summary>All that a turned box touches on its way, the nearest first.</summary>
    public int CastBox(Vector3 centre, Vector3 half, Quaternion rotation, Vector3 direction, float length, uint layers, Span<Hit> hits)
    {
        var finder = new BoxFinder(Shape.Box(centre, half, rotation), direction, layers, hits, length);
        var reach = finder.box.Bounds.Size / 2;
        var ways = new EightWays(centre, SphereCast.Inverse(direction), direction.Y * finder.Limit, reach, layers);
        place.SearchAround(centre, direction, reach, ways, ref finder);
        SearchColliders(ways, ref finder);
        foreach (ref var hit in hits[..finder.hits.Count])
        {
            hit.point = centre + direction * hit.distance;
            hit.normal = -direction;
            hit.layer = LayerOf(hit);
        }
        return finder.hits.Count;
    }

    /// <summary>The colliders of objects that share a point with a sphere, in the order in which the scene was built.</summary>
    /// <returns>How many were put into the span.</returns>
    public int FindInSphere(Vector3 centre, float radius, uint layers, Span<Collider> found) =>
        Find(Shape.Sphere(centre, radius), layers, found);

    /// <summary>The colliders of objects that share a point with a turned box, in the order in which the scene was built.</summary>
    public int FindInBox(Vector3 centre, Vector3 half, Quaternion rotation, uint layers, Span<Collider> found) =>
        Find(Shape.Box(centre, half, rotation), layers, found);

    int Find(in Shape area, uint layers, Span<Collider> found)
    {
        int count = 0;
        foreach (var collider in solids)
        {
            if (count == found.Length) break;
            if ((1u << collider.Host.layer & layers) != 0 && collider.Shape.Touches(area)) found[count++] = collider;
        }
        return count;
    }

    void Search(ref CastFinder finder)
    {
        var (from, way) = (finder.cast.From, finder.cast.Way);
        float radius = finder.cast.radius;
        var ways = new EightWays(from, finder.cast.inverse.AsVector3(), way.Y * finder.Limit, new Vector3(radius), finder.layers);
        if (radius == 0) place.SearchAlong(finder.cast, ways, ref finder);
        else place.SearchAround(from, way, new Vector3(radius), ways, ref finder);
        SearchColliders(ways, ref finder);
    }

    void SearchColliders<T>(in EightWays ways, ref T finder) where T : struct, IFinder, allows ref struct
    {
        if (isStale) Refresh();
        for (int i = 0; i < boxes.Length; i++)
            for (uint met = boxes[i].MetBy(ways, finder.Limit, 0); met != 0; met &= met - 1)
            {
                var collider = solids[i * 8 + BitOperations.TrailingZeroCount(met)];
                finder.Ask(collider.Shape, -1, collider);
            }
    }

    /// <summary>Takes in who moved since the last question.</summary>
    void Refresh()
    {
        int needed = (solids.Count + 7) / 8;
        bool isNew = boxes.Length != needed;
        if (isNew) boxes = [.. Enumerable.Repeat(new EightBoxes(), needed)];
        for (int i = 0; i < solids.Count; i++)
        {
            if (!isNew && !solids[i].hasMoved) continue;
            solids[i].hasMoved = false;
            boxes[i / 8].Set(i % 8, solids[i].Bounds, uint.MaxValue, i); // an object's layer may change at any time
        }
        isStale = false;
    }

    internal void Moved(Collider collider)
    {
        collider.hasMoved = collider.isUnsettled = true;
        isStale = isUnsettled = true;
    }

    internal void Add(Collider collider)
    {
        (collider.EnteredBy == 0 ? solids : triggers).AddInOrder(collider);
        Moved(collider);
        boxes = [];
    }

    internal void Remove(Collider collider)
    {
        if (!solids.Remove(collider)) triggers.Remove(collider);
        collider.inside.Clear();
        foreach (var trigger in triggers) trigger.inside.Remove(collider);
        boxes = [];
        isStale = true;
    }

    int LayerOf(in Hit hit) => hit.collider?.Host.layer ?? place.LayerOf(hit.block);
}
