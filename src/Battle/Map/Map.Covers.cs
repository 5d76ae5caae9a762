namespace Korvessa;

/// <summary>What hides warriors from the eye, and is opened for it.</summary>
public sealed partial class Map
{
    const float LookRadius = 0.6f, BodyRadius = 0.85f, StepHeight = 0.9f, ToFloor = 8, Highest = 50, Hair = 0.1f;

    /// <summary>Whatever has opened stays so for a moment after the last reason, or it would flicker while the eye goes to and fro.</summary>
    const double StaysOpenSeconds = 3;

    /// <summary>So much is left of the walls that are lifted off, above the feet of whom one looks at.</summary>
    const float StumpHeight = 0.8f;

    static readonly Vector3 chest = new(0, 2.5f, 0);

    /// <summary>From the middle of a cell to the far side of the next, and as thick as planks.</summary>
    static readonly Vector3 nextCells = new(3 + Hair, 0.2f, 3 + Hair);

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
            if (CoverOf(hit) is not { IsOpen: true }) return true;
        return !Shows(middle, eye); // he may lean on the wall, which a body that starts in it doesn't meet
    }

    /// <summary>Whether the eye sees a point, as far as the map lets it.</summary>
    /// <param name="onceOpened">Once the eye looks there, and is let through all that opens for it.</param>
    public bool Shows(Vector3 point, Vector3 eye, bool onceOpened = false)
    {
        int count = World.Part<Physics>().CastRay(Ray.Towards(point, eye), Vector3.Distance(point, eye), walls, inTheWay);
        foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
            if (CoverOf(hit) is not { } cover || !onceOpened && !cover.IsOpen) return false;
        return true;
    }

    /// <summary>
    /// Lets the eye through all that hides whoever stands at, or under, these places, and closes again what no longer does. Ask again
    /// and again. The first place matters most: the floor there is closed at once, or he who stands on it would hang in the air.
    /// </summary>
    public void HideMapPieces(Vector3 eye, params ReadOnlySpan<Vector3> places) => HideMapPieces(eye, places, belowRoofs: []);

    /// <param name="belowRoofs">Places for which no floor is opened: somebody may want to go there.</param>
    public void HideMapPieces(Vector3 eye, ReadOnlySpan<Vector3> places, ReadOnlySpan<Vector3> belowRoofs)
    {
        double now = World.clock.Time;
        var opened = new Dictionary<MapGhost, float>();
        foreach (var place in places) FindCovers(eye, place, opened);
        foreach (var place in belowRoofs) FindCovers(eye, place, opened, keepsFloors: true);
        var floor = places.Length > 0 ? FloorBelow(places[0]).cover : null;
        foreach (var cover in covers) // what carries others comes before them
            if (cover.carrier is { } carrier && carrier != floor && opened.TryGetValue(carrier, out float above)) opened.TryAdd(cover, above);
        foreach (var cover in covers)
        {
            if (opened.TryGetValue(cover, out float liftedAbove) && cover != floor) cover.neededAt = now;
            else if (cover != floor && now < cover.neededAt + StaysOpenSeconds) continue;
            else liftedAbove = StageView.Whole;
            if (cover.LiftedAbove != liftedAbove) CoversVersion++;
            cover.LiftedAbove = liftedAbove;
        }
        KeepBeams();
    }

    /// <summary>Whoever stands on a floor that was taken away would hang in the air, if its beams went too.</summary>
    void KeepBeams()
    {
        var areas = new Dictionary<MapGhost, Bounds>();
        foreach (var warrior in Ruleset.CurrentOrNull?.Characters ?? [])
        {
            if (!warrior.StandsInSight || FloorBelow(warrior.Position) is not (var place, { } floor) || place.Y < floor.LiftedAbove) continue;
            var area = Bounds.Around(BattleGrid.GridPosition(place), nextCells);
            areas[floor] = areas.TryGetValue(floor, out var others) ? others.With(area) : area;
        }
        foreach (var cover in covers)
            if (cover.Get<StageView>() is { } view) view.beams = areas.GetValueOrDefault(cover);
    }

    /// <summary>What one sees below somebody whose own floor was taken away for the eye; null if he stands on what one sees.</summary>
    public Vector3? SeenBelow(Vector3 feet)
    {
        if (!covers.Exists(cover => cover.LiftedAbove < feet.Y + Hair)) return null;
        int count = World.Part<Physics>().CastRay(new Ray(feet + new Vector3(0, 0.5f, 0), -Vector3.UnitY), Highest, Layers.Mask(Layers.Ground), inTheWay);
        bool hangs = false;
        foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
            if (CoverOf(hit) is { } cover && hit.point.Y + Hair > cover.LiftedAbove) hangs = true;
            else return hangs ? hit.point : null;
        return null;
    }

    /// <summary>Whether a place is on an upper floor or a flat roof, open or not.</summary>
    public bool IsOnFloor(Vector3 place) => FloorBelow(place).cover is { isFloor: true };

    (Vector3 place, MapGhost? cover) FloorBelow(Vector3 place)
    {
        var down = new Ray(place + new Vector3(0, 0.5f, 0), -Vector3.UnitY);
        return World.Part<Physics>().CastRay(down, ToFloor, Layers.Mask(Layers.Ground), out var floor) ? (floor.point, CoverOf(floor)) : (place, null);
    }

    void FindCovers(Vector3 eye, Vector3 place, Dictionary<MapGhost, float> found, bool keepsFloors = false)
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
                if (CoverOf(hit) is { } cover && cover != standsOn && !(keepsFloors && cover.isFloor))
                    found[cover] = Math.Min(found.GetValueOrDefault(cover, StageView.Whole), feet.Y + StumpHeight);
                else isFree = false;
            return isFree;
        }
    }
}
