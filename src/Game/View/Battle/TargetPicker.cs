namespace Korvessa;

/// <summary>Finds what the player points at on the battlefield, a warrior or a place to stand, and tells his side.</summary>
public sealed class TargetPicker : Component
{
    const float SamePlace = 0.3f, Flat = 0.5f;

    static readonly WorldSlot<TargetPicker> current = new();
    static readonly uint solid = Layers.Mask(Layers.Ground, Layers.Obstacles), bodies = Layers.Mask(Layers.Player);

    readonly Hit[] hits = new Hit[64];
    readonly List<Vector3> floors = [], openFloors = [];
    Vector3? told, tapped;
    bool drawsWay;

    public static TargetPicker? Current => current.ValueOrNull is { IsGone: false } picker ? picker : null;

    /// <summary>The player's side, while it is its turn.</summary>
    static LocalPlayer? Side => BattleController.CurrentOrNull?.GetLocalPlayer() is LocalPlayer { ActivePlayer: true } side ? side : null;

    protected override void Created() => current.Value = this;

    /// <summary>Whoever takes hold of the active warrior, or of the end of its way, draws that way with the pointer.</summary>
    public void OnPointerDown(Ray sight)
    {
        told = null;
        drawsWay = Side is { } side && (FindBody(sight) is { } body ? body == side.ActiveCharacter
            : side.Line is { Points: [.., var end] } && FindFloor(sight) is { } place && IsSame(place, BattleGrid.GridPosition(end)));
    }

    /// <returns>Whether the drag draws a way. Otherwise it is the camera's.</returns>
    public bool OnDrag(Ray sight)
    {
        if (!drawsWay || Side == null) return false;
        UpdateTargetPosition(sight);
        return true;
    }

    /// <summary>A tap on the place that was tapped last goes on to the next floor below it.</summary>
    public void OnPointerUp(Ray sight)
    {
        if (Side == null) return;
        if (!drawsWay && FindBody(sight) == null && FindFloor(sight, below: tapped) is { } place) Tell(null, (tapped = place).Value);
        else UpdateTargetPosition(sight);
        told = null;
    }

    /// <summary>What is pointed at next is told, even if it is the same as before.</summary>
    public void Forget() => told = null;

    /// <summary>Tells the player's side what lies along a ray; as long as that is the same, once.</summary>
    /// <returns>Where that is, if anything lies there.</returns>
    public Vector3? UpdateTargetPosition(Ray sight)
    {
        var body = FindBody(sight);
        var place = body?.Position ?? FindFloor(sight);
        if (place is { } found) Tell(body, found);
        return place;
    }

    void Tell(Character? body, Vector3 place)
    {
        if (told is { } before && IsSame(before, place)) return;
        told = place;
        // Whoever can't be seen is never pointed at; but his place is taken, and one goes beside it.
        body ??= Ruleset.Current.Characters.FirstOrDefault(warrior => !warrior.isOutOfAction() && IsSame(warrior.Position, place));
        Side?.Pick(body?.Collider, place);
    }

    static bool IsSame(Vector3 one, Vector3 other) => Vector3.Distance(one, other) <= SamePlace;

    /// <summary>The first warrior along a ray that the player can see. He shows through whatever stands before him.</summary>
    Character? FindBody(Ray sight)
    {
        int count = World.Part<Physics>().CastRay(sight, float.PositiveInfinity, bodies, hits);
        foreach (ref readonly var hit in hits.AsSpan(0, count))
            if (hit.collider!.Get<Character>() is { IsSeen: true } warrior) return warrior;
        return null;
    }

    /// <summary>The first cell along a ray where one could stand: those that are seen first, then those of floors that are open to the eye.</summary>
    /// <param name="below">If this is one of them, the one behind it, and after the last again the first.</param>
    Vector3? FindFloor(Ray sight, Vector3? below = null)
    {
        ListFloors(sight);
        floors.AddRange(openFloors);
        if (floors.Count == 0) return null;
        int last = below is { } place ? floors.FindIndex(floor => IsSame(floor, place)) : -1;
        return floors[(last + 1) % floors.Count];
    }

    void ListFloors(Ray sight)
    {
        floors.Clear();
        openFloors.Clear();
        var physics = World.Part<Physics>();
        int count = physics.CastRay(sight, float.PositiveInfinity, solid, hits);
        foreach (ref readonly var hit in hits.AsSpan(0, count))
        {
            var cover = Map.Current.CoverOf(hit);
            if (cover is { isHouse: true, IsOpen: false }) return;
            if (hit.collider != null || hit.normal.Y < Flat || !physics.place.Blocks[hit.block].walkable) continue;
            (cover is { IsOpen: true } ? openFloors : floors).Add(BattleGrid.GridPosition(hit.point));
        }
    }
}
