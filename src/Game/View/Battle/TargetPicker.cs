namespace Korvessa;

/// <summary>Finds what the player points at on the battlefield, a warrior or a place to stand, and tells his side.</summary>
public sealed class TargetPicker : Component
{
    const float SamePlace = 0.3f, Flat = 0.5f;

    /// <summary>A finger may miss a figure by so much, seen at a distance of 1: some eight pixels of the smallest window.</summary>
    const float NearMiss = 0.009f;

    static readonly WorldSlot<TargetPicker> current = new();
    static readonly uint solid = Layers.Mask(Layers.Ground, Layers.Obstacles);

    /// <summary>Words rise from over somebody's head, and here nobody stands.</summary>
    static readonly Vector3 overGround = new(0, 3, 0);

    readonly Hit[] hits = new Hit[64];
    Vector3? told, tapped;
    Ray tappedAlong;
    /// <summary>What the player's side made of the last tap.</summary>
    object? meant;
    bool drawsWay;

    public static TargetPicker? Current => current.ValueOrNull is { IsGone: false } picker ? picker : null;

    /// <summary>The player's side, while it is its turn.</summary>
    static LocalPlayer? Side => LocalPlayer.CurrentOrNull is { ActivePlayer: true } side ? side : null;

    protected override void Created() => current.Value = this;

    /// <summary>Whoever takes hold of the active warrior, or of the end of its way, draws that way with the pointer.</summary>
    public void OnPointerDown(Ray sight)
    {
        told = null;
        drawsWay = Side is { } side && (FindFigure(sight) is { } body ? body == side.ActiveCharacter
            : side.Line is { Points: [.., var end] } && FindFloor(sight) is { } place && IsSame(place, BattleGrid.GridPosition(end)));
    }

    /// <returns>Whether the drag draws a way. Otherwise it is the camera's.</returns>
    public bool OnDrag(Ray sight)
    {
        if (!drawsWay || Side == null) return false;
        Point(FindFigure(sight), sight);
        return true;
    }

    /// <summary>The first tap shows what it means, a second one on the same place does it.</summary>
    public void OnPointerUp(Ray sight)
    {
        if (Side is { } side && told == null) Tap(side, sight); // or it ends a drag, which has told all
        told = null;
    }

    void Tap(LocalPlayer side, Ray sight)
    {
        var body = FindFigure(sight);
        var place = body?.Position ?? FindMeant(sight);
        if (IsPicked(side, body, sight))
        {
            if (side.Shown?.IsNoticed == true) GameUI.Current?.Need<RadialMenu>().Confirm(); // or it was meant for whoever played before
        }
        else if (body != null && side.WhyNoShotAt(body) is { } why) why.Float(body.Position);
        else if (side.CurrentActionState != ActionState.Base)
        {
            // First comes what was begun, or one goes back by a tap on the warrior itself.
            if (body != side.ActiveCharacter || !side.TakeBack()) World.Part<Interface>().Tell("refused");
        }
        else
        {
            Tell(body, place);
            (tapped, tappedAlong, meant) = (body == null ? place : null, sight, PickedBy(side));
            if (body == null) Explain(place);
        }
    }

    /// <summary>Says why nothing can be done at a place, if that is so.</summary>
    public static void Explain(Vector3 place)
    {
        if (TutorialSequence.Instance == null && Side is { HasPicked: false } side)
            BattleView.Float(side.ActiveCharacter.HasAction("move") ? "t.battle.street.nowhere" : "t.battle.street.moved", place - overGround);
    }

    static object? PickedBy(LocalPlayer side) => (object?)side.TargetInfo ?? side.Line;

    /// <summary>The eye has stepped aside, and yet a second tap on the same spot means the same.</summary>
    public void StepAside(Vector3 way) => tappedAlong = new(tappedAlong.Origin + way, tappedAlong.Direction);

    bool IsPicked(LocalPlayer side, Character? body, Ray sight)
    {
        if (side.Deed == null) return false;
        if (meant != null && meant == PickedBy(side) && IsSame(sight, tappedAlong)) return true;
        bool isFriend = side.TargetInfo == null && body?.player == side && body != side.ActiveCharacter;
        if (body != null && !isFriend) return body == side.TargetInfo?.Target;
        // Whatever stands before it; but who charges and taps on a find beside the foe may mean only that.
        if (side.Line is { Points: [.., var end] } && IsOn(sight, end) && (side.TargetInfo == null || !Pickup.LiesAt(end))) return true;
        return side.TargetInfo == null && tapped is { } before
            && (IsSame(sight, tappedAlong) || IsOn(sight, before) || FindFloor(sight) is { } floor && IsSame(floor, before));
    }

    /// <summary>Whether one points at the ring that is drawn at a place.</summary>
    static bool IsOn(Ray sight, Vector3 place)
    {
        const float Ring = 0.9f;
        return Vector3.Distance(sight.At(Vector3.Dot(place - sight.Origin, sight.Direction)), place) < Ring;
    }

    /// <summary>A roof may have opened since, and yet a second tap on the same spot means the same.</summary>
    static bool IsSame(Ray one, Ray other)
    {
        const float SameWay = 0.99998f; // a hand that taps trembles
        return IsSame(one.Origin, other.Origin) && Vector3.Dot(one.Direction, other.Direction) > SameWay;
    }

    /// <summary>Leads the way to the next floor below the place that was meant, and from the lowest to the highest.</summary>
    public void ChangeFloor()
    {
        if (Side?.Line?.Meant is not { } end) return;
        var floors = FreeCells.FloorsAt(end);
        int now = floors.FindIndex(floor => IsSame(floor, end));
        told = null;
        Tell(null, floors[(now + 1) % floors.Count]);
        (tapped, told) = (told, null);
    }

    /// <summary>What is pointed at next is told, even if it is the same as before.</summary>
    public void Forget() => told = null;

    /// <summary>Tells the player's side who stands at a place, or else the place.</summary>
    /// <param name="fromAbove">A line down to it that meets no floor above.</param>
    public void PointDown(Ray fromAbove)
    {
        World.Part<Physics>().CastRay(fromAbove, float.PositiveInfinity, Layers.Mask(Layers.Player), out var hit);
        var body = hit.collider?.Get<Character>() is { IsSeen: true } seen ? seen : null;
        if ((body?.Position ?? FindFloor(fromAbove, isRightBelow: true)) is { } place) Tell(body, place);
    }

    /// <summary>As long as that is the same, it is told once.</summary>
    void Point(Character? body, Ray sight)
    {
        if ((body?.Position ?? FindFloor(sight)) is { } place) Tell(body, place);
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

    /// <summary>
    /// The warrior whose figure the player sees there. It shows through whatever stands before it, and a foe through those of one's
    /// own side, for who fights stands before his foe.
    /// </summary>
    Character? FindFigure(Ray sight)
    {
        var gaze = new Gaze(sight, NearMiss);
        var seen = Ruleset.Current.Characters.Where(warrior => warrior is { IsSeen: true, Collider.IsEnabled: true })
            .Select(warrior => (warrior, glimpse: warrior.GetAnimator()?.GlimpsedBy(gaze) ?? Glimpse.Nothing))
            .Where(one => one.glimpse != Glimpse.Nothing).OrderBy(one => one.glimpse).Select(one => one.warrior).ToList();
        var first = seen.FirstOrDefault();
        return Side is { } side && first?.player == side && !side.MayHelp(first) ? seen.Find(other => other.player != side) ?? first : first;
    }

    /// <summary>The first cell along a ray where one could stand: those that are seen first, then those of floors that are open to the eye.</summary>
    /// <param name="isRightBelow">Only the next floor can be meant, open or not.</param>
    Vector3? FindFloor(Ray sight, bool isRightBelow = false)
    {
        Vector3? open = null;
        foreach (ref readonly var hit in Hits(sight))
        {
            var cover = Map.Current.CoverOf(hit);
            if (cover is { isHouse: true, IsOpen: false })
            {
                if (LooksOver(sight, hit)) continue;
                break;
            }
            if (!IsFloor(hit)) continue;
            if (isRightBelow || cover is not { IsOpen: true }) return BattleGrid.GridPosition(hit.point);
            open ??= BattleGrid.GridPosition(hit.point);
        }
        return open;
    }

    /// <summary>The cell that is seen there. Whoever points at a roof, a crate or the table means the nearest place beside it.</summary>
    Vector3 FindMeant(Ray sight)
    {
        foreach (ref readonly var hit in Hits(sight))
        {
            var cover = Map.Current.CoverOf(hit);
            if (cover is { IsOpen: true } || cover is { isHouse: true } && LooksOver(sight, hit)) continue;
            if (IsFloor(hit) && World.Part<Walking>().ground.TryFindCell(hit.point, out var cell)) return cell;
            return FreeCells.Nearest(cover is { isHouse: true } ? hit.point with { Y = 0 } : hit.point);
        }
        return FindFloor(sight) ?? FreeCells.Nearest(sight.At(-sight.Origin.Y / sight.Direction.Y));
    }

    bool LooksOver(Ray sight, in Hit hit) => RoofLine.IsPassed(sight, hit.point, World.Part<Physics>().place.Blocks[hit.block]);

    ReadOnlySpan<Hit> Hits(Ray sight) => hits.AsSpan(0, World.Part<Physics>().CastRay(sight, float.PositiveInfinity, solid, hits));

    bool IsFloor(in Hit hit) => hit.collider == null && hit.normal.Y >= Flat && World.Part<Physics>().place.Blocks[hit.block].walkable;
}
