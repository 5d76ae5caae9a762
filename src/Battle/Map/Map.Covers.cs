namespace Korvessa;

/// <summary>What hides warriors from the eye, and is opened for it.</summary>
public sealed partial class Map
{
    const float LookRadius = 0.6f, BodyRadius = 0.85f, StepHeight = 0.9f, ToFloor = 8, Highest = 50, Hair = 0.1f;

    /// <summary>Whatever has opened stays so for a moment after the last reason, or it would flicker while the eye goes to and fro.</summary>
    const double StaysOpenSeconds = 3;

    /// <summary>So much is left of the walls that are lifted off, above the feet of whom one looks at.</summary>
    const float StumpHeight = 0.8f;

    /// <summary>How far one sees round somebody through a floor on which others stand.</summary>
    const float Opening = 3.5f;

    static readonly Vector3 chest = new(0, 2.5f, 0), waist = new(0, 1.6f, 0);

    /// <summary>Another one whenever a house or floor is opened or closed for the eye.</summary>
    public int CoversVersion { get; private set; }

    /// <summary>The house or upper floor that was hit, if it was one.</summary>
    public MapGhost? CoverOf(in Hit hit) =>
        hit.collider == null && (uint)hit.block < coverOfBlock.Length && coverOfBlock[hit.block] is not Battlefield.Open and var cover ? covers[cover] : null;

    /// <summary>Whether anything may stand before some part of a warrior that the eye is not let through.</summary>
    public bool IsHiddenFrom(Vector3 eye, Vector3 feet)
    {
        var middle = feet + new Vector3(0, BodyRadius + StepHeight, 0);
        uint opaque = walls | Layers.Mask(Layers.Overhead);
        int count = World.Part<Physics>().CastSphere(Ray.Towards(middle, eye), BodyRadius, Vector3.Distance(middle, eye), opaque, inTheWay);
        foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
            if (CoverOf(hit)?.IsOpenAt(hit.point, eye) != true) return true;
        return !Shows(middle, eye); // he may lean on the wall, which a body that starts in it doesn't meet
    }

    /// <summary>Whether the eye sees a point, as far as the map lets it.</summary>
    /// <param name="onceOpened">Once the eye looks there, and is let through all that opens for it.</param>
    public bool Shows(Vector3 point, Vector3 eye, bool onceOpened = false)
    {
        int count = World.Part<Physics>().CastRay(Ray.Towards(point, eye), Vector3.Distance(point, eye), walls, inTheWay);
        foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
            if (CoverOf(hit) is not { } cover || !onceOpened && !cover.IsOpenAt(hit.point, eye)) return false;
        return true;
    }

    /// <summary>
    /// Lets the eye through all that hides whoever stands at, or under, these places, and closes again what no longer does. Ask again
    /// and again. The first place matters most: the floor there is closed at once, or he who stands on it would hang in the air. So that
    /// others don't either, a floor on which anybody stands opens only round those below it.
    /// </summary>
    public void HideMapPieces(Vector3 eye, params ReadOnlySpan<Vector3> places)
    {
        double now = World.clock.Time;
        var hidden = new Dictionary<MapGhost, List<Vector3>>();
        foreach (var place in places) FindCovers(eye, place, hidden);
        var floor = places.Length > 0 ? FloorBelow(places[0]).cover : null;
        HashSet<MapGhost?> inUse = hidden.Count > 0 ? [.. FloorsInUse()] : [];
        foreach (var cover in covers)
        {
            var (liftedAbove, openings) = (StageView.Whole, Array.Empty<Vector4>());
            if (hidden.TryGetValue(cover, out var people) && cover != floor)
            {
                cover.neededAt = now;
                liftedAbove = people.Min(feet => feet.Y) + StumpHeight;
                // Nor does the rest go when the last one has left it.
                if (inUse.Contains(cover) || cover.Openings.Length > 0) openings = Round(people);
            }
            else if (cover != floor && now < cover.neededAt + StaysOpenSeconds) continue;
            if (cover.LiftedAbove == liftedAbove && cover.Openings.AsSpan().SequenceEqual(openings)) continue;
            CoversVersion++;
            (cover.LiftedAbove, cover.Openings) = (liftedAbove, openings);
        }
    }

    /// <summary>Between two looks: the holes in floors go along with whoever is seen through them.</summary>
    public void MoveOpenings(Vector3 eye, params ReadOnlySpan<Vector3> places)
    {
        if (!covers.Exists(cover => cover.Openings.Length > 0)) return;
        var hidden = new Dictionary<MapGhost, List<Vector3>>();
        foreach (var place in places) FindCovers(eye, place, hidden);
        foreach (var (cover, people) in hidden)
        {
            if (cover.Openings.Length == 0 || Round(people) is var openings && cover.Openings.AsSpan().SequenceEqual(openings)) continue;
            CoversVersion++;
            cover.Openings = openings;
        }
    }

    static Vector4[] Round(List<Vector3> people) =>
        [.. people.Distinct().Take(StageView.MostOpenings).Select(feet => new Vector4(feet + waist, Opening))];

    IEnumerable<MapGhost?> FloorsInUse() =>
        from warrior in Ruleset.CurrentOrNull?.Characters ?? []
        where warrior.StandsInSight
        select FloorBelow(warrior.Position).cover;

    /// <summary>What one sees below somebody whose own floor was taken away for the eye; null if he stands on what one sees.</summary>
    public Vector3? SeenBelow(Vector3 feet, Vector3 eye)
    {
        if (!covers.Exists(cover => cover.LiftedAbove < feet.Y + Hair)) return null;
        int count = World.Part<Physics>().CastRay(new Ray(feet + new Vector3(0, 0.5f, 0), -Vector3.UnitY), Highest, Layers.Mask(Layers.Ground), inTheWay);
        bool hangs = false;
        foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
            if (CoverOf(hit) is { } cover && hit.point.Y + Hair > cover.LiftedAbove && cover.IsOpenAt(hit.point, eye)) hangs = true;
            else return hangs ? hit.point : null;
        return null;
    }

    (Vector3 place, MapGhost? cover) FloorBelow(Vector3 place)
    {
        var down = new Ray(place + new Vector3(0, 0.5f, 0), -Vector3.UnitY);
        return World.Part<Physics>().CastRay(down, ToFloor, Layers.Mask(Layers.Ground), out var floor) ? (floor.point, CoverOf(floor)) : (place, null);
    }

    void FindCovers(Vector3 eye, Vector3 place, Dictionary<MapGhost, List<Vector3>> found)
    {
        var (feet, standsOn) = FloorBelow(place);
        var goal = feet + chest;
        // Towards the eye, for that may be inside a house itself. From a pit or a sunken road one can at least look up.
        if (!Open(Ray.Towards(goal, eye), Vector3.Distance(goal, eye))) Open(new Ray(goal, Vector3.UnitY), Highest);

        bool Open(Ray way, float length)
        {
            bool isFree = true;
            int count = World.Part<Physics>().CastSphere(way, LookRadius, length, walls | Layers.Mask(Layers.Overhead), inTheWay);
            foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
                if (CoverOf(hit) is not { } cover || cover == standsOn) isFree = false;
                else if (found.TryGetValue(cover, out var others)) others.Add(feet);
                else found.Add(cover, [feet]);
            return isFree;
        }
    }
}
