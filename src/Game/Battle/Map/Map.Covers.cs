namespace Korvessa;

/// <summary>What hides warriors from the eye, and is opened for it.</summary>
public sealed partial class Map
{
    const float LookRadius = 0.25f, ToFloor = 8, Highest = 50;

    static readonly Vector3 chest = new(0, 2.5f, 0);

    /// <summary>The house or upper floor that was hit, if it was one.</summary>
    public MapGhost? CoverOf(in Hit hit) =>
        hit.collider == null && (uint)hit.block < coverOfBlock.Length && coverOfBlock[hit.block] is not Battlefield.Open and var cover ? covers[cover] : null;

    /// <summary>
    /// Lets the eye through all that hides whoever stands at, or under, these places, and closes again what no longer does.
    /// </summary>
    public void HideMapPieces(Vector3 eye, params ReadOnlySpan<Vector3> places)
    {
        var opened = new List<MapGhost>();
        foreach (var place in places) FindCovers(eye, place, opened);
        foreach (var cover in covers) cover.IsOpen = opened.Contains(cover);
    }

    void FindCovers(Vector3 eye, Vector3 place, List<MapGhost> found)
    {
        var physics = World.Part<Physics>();
        var down = new Ray(place + new Vector3(0, 0.5f, 0), -Vector3.UnitY);
        bool hasFloor = physics.CastRay(down, ToFloor, Layers.Mask(Layers.Ground), out var floor);
        var standsOn = hasFloor ? CoverOf(floor) : null; // it stays, with its walls, or he would hang in the air
        var goal = (hasFloor ? floor.point : place) + chest;
        // Towards the eye, for that may be inside a house itself. From a pit or a sunken road one can at least look up.
        if (!Open(Ray.Towards(goal, eye), Vector3.Distance(goal, eye))) Open(new Ray(goal, Vector3.UnitY), Highest);

        bool Open(Ray way, float length)
        {
            bool isFree = true;
            int count = physics.CastSphere(way, LookRadius, length, walls | Layers.Mask(Layers.Overhead), inTheWay);
            foreach (ref readonly var hit in inTheWay.AsSpan(0, count))
                if (CoverOf(hit) is { } cover && cover != standsOn) found.Add(cover);
                else isFree = false;
            return isFree;
        }
    }
}
