namespace Korvessa;

/// <summary>What an eye would miss of a warrior, from somewhere it could stand.</summary>
public sealed partial class Map
{
    /// <summary>Of a grown man: the radius of his base, and what his body fills above it.</summary>
    const float UsualBase = 0.8f, Girth = 0.75f, BodyHeight = 3, KneelingHeight = 2, SamePlace = 0.3f;

    /// <summary>Somebody who may stand before another, as high as he reaches just now.</summary>
    readonly record struct Bystander(Vector3 Place, float Size, float Height);

    static readonly Vector3[] partsOfBody =
        [.. from up in new[] { 0.3f, 0.9f, 1.5f, 2.1f, 2.8f } from aside in new[] { -0.5f, 0, 0.5f } select new Vector3(aside, up, 0)];

    /// <summary>How much of whoever stands there is hidden by what is never opened for an eye, or by others: 0 to 1.</summary>
    /// <param name="first">Whoever matters most. The floor there stays closed, as that on which a warrior stands does for him.</param>
    public float HiddenShare(Vector3 eye, Vector3 feet, Vector3 first)
    {
        var (floor, ownFloor) = (FloorBelow(first).cover, FloorBelow(feet).cover);
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, eye - feet));
        ListBystanders();
        // Somebody else may have fallen on the same spot before.
        int own = bystanders.FindIndex(other => Vector3.Distance(other.Place, feet) < SamePlace);
        var (_, size, height) = own < 0 ? new(feet, 1, BodyHeight) : bystanders[own];
        if (own >= 0) bystanders.RemoveAt(own);
        int all = 0, hidden = 0;
        foreach (var part in partsOfBody)
        {
            if (part.Y > height) break;
            all++;
            var place = feet + (new Vector3(0, part.Y, 0) + aside * part.X) * size;
            if (IsBarred(place, eye, floor, ownFloor) || bystanders.Exists(other => IsBefore(other, place, eye))) hidden++;
        }
        return hidden / (float)all;
    }

    /// <summary>Everybody who stands or kneels, as he is shown: whom a blow is about to fell still stands.</summary>
    void ListBystanders()
    {
        bystanders.Clear();
        foreach (var warrior in Ruleset.CurrentOrNull?.Characters ?? [])
            if (warrior.IsSeen && warrior.GetAnimator() is { HasFallen: false } figure)
                bystanders.Add(new(warrior.Position, figure.BaseRadius > 0 ? figure.BaseRadius / UsualBase : 1, figure.IsDown ? KneelingHeight : BodyHeight));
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

    static bool IsBefore(in Bystander other, Vector3 place, Vector3 eye)
    {
        Vector3 way = eye - place, off = other.Place - place;
        Vector2 ahead = new(way.X, way.Z), aside = new(off.X, off.Z);
        float length = ahead.Length(), size = other.Size, radius = Girth * size;
        float along = Vector2.Dot(ahead, aside) / length, past = aside.LengthSquared() - along * along;
        if (past >= radius * radius || along <= 0 || along >= length) return false;
        // How high the line of sight is where it enters him, and where it leaves.
        float half = MathF.Sqrt(radius * radius - past), rise = way.Y / length;
        return Math.Max(0, along - half) * rise < off.Y + other.Height * size && (along + half) * rise > off.Y;
    }
}
