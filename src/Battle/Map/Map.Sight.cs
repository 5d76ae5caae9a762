namespace Korvessa;

/// <summary>What an eye would miss of a warrior, from somewhere it could stand.</summary>
public sealed partial class Map
{
    const float SamePlace = 0.3f;

    /// <summary>Somebody who may stand before another, in his pose of this frame.</summary>
    /// <param name="Marks">The middles of his largest limbs, and what part of him each is.</param>
    sealed record Bystander(Vector3 Place, Limb[] Limbs, (Vector3 place, float part)[] Marks, Limb Hull);

    /// <summary>Of somebody whose figure isn't carved, or who isn't there yet.</summary>
    static readonly Limb[] anybody = [new(new(0, 0.6f, 0), new(0, 2, 0), 0.6f), new(new(0, 2.7f, 0), new(0, 2.8f, 0), 0.4f)];

    /// <summary>How much of whoever stands there is hidden by what is never opened for an eye, or by others: 0 to 1.</summary>
    /// <param name="first">Whoever matters most. The floor there stays closed, as that on which a warrior stands does for him.</param>
    public float HiddenShare(Vector3 eye, Vector3 feet, Vector3 first)
    {
        var (floor, ownFloor) = (FloorBelow(first).cover, FloorBelow(feet).cover);
        ListBystanders();
        // Somebody else may have fallen on the same spot before.
        var own = bystanders.Find(other => Vector3.Distance(other.Place, feet) < SamePlace) ?? Standing(feet, []);
        float hidden = 0;
        foreach (var (place, part) in own.Marks)
            if (IsBehindSomebody(own, place, eye) || IsBarred(place, eye, floor, ownFloor)) hidden += part;
        return hidden;
    }

    /// <summary>Everybody who stands or kneels, as he is shown: whom a blow is about to fell still stands.</summary>
    void ListBystanders()
    {
        if (bystandersSeen == World.clock.Frame) return;
        bystandersSeen = World.clock.Frame;
        bystanders.Clear();
        foreach (var warrior in Ruleset.CurrentOrNull?.Characters ?? [])
            if (warrior.IsSeen && warrior.GetAnimator() is { HasFallen: false } figure) bystanders.Add(Standing(warrior.Position, [.. figure.Limbs]));
    }

    static Bystander Standing(Vector3 place, Limb[] limbs)
    {
        const int Most = 14;
        if (limbs.Length == 0) limbs = [.. anybody.Select(limb => limb with { From = limb.From + place, To = limb.To + place })];
        var largest = limbs.OrderByDescending(limb => limb.Area).Take(Most).ToList();
        float all = largest.Sum(limb => limb.Area);
        var middle = limbs.Aggregate(Vector3.Zero, (sum, limb) => sum + limb.Middle) / limbs.Length;
        float reach = limbs.Max(limb => Math.Max(Vector3.Distance(limb.From, middle), Vector3.Distance(limb.To, middle)) + limb.Radius);
        return new(place, limbs, [.. largest.Select(limb => (limb.Middle, limb.Area / all))], new(middle, middle, reach));
    }

    bool IsBehindSomebody(Bystander own, Vector3 place, Vector3 eye)
    {
        var toEye = Vector3.Normalize(eye - place);
        foreach (var other in bystanders)
        {
            if (other == own || !other.Hull.Hides(place, toEye)) continue;
            foreach (ref readonly var limb in other.Limbs.AsSpan())
                if (limb.Hides(place, toEye)) return true;
        }
        return false;
    }

    bool IsBarred(Vector3 place, Vector3 eye, MapGhost? floor, MapGhost? ownFloor)
    {
        const float Thin = 0.05f;
        uint opaque = walls | Layers.Mask(Layers.Overhead);
        int count = World.Part<Physics>().CastSphere(Ray.Towards(place, eye), Thin, Vector3.Distance(place, eye), opaque, inTheWay);
        foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
            if (CoverOf(hit) is not { } cover || cover == floor || cover == ownFloor) return true;
        return false;
    }
}
