namespace Korvessa;

/// <summary>Finds what the player points at on the battlefield, a warrior or a place to stand, and tells his side.</summary>
public sealed class TargetPicker : Component
{
    const float SamePlace = 0.3f;

    static readonly WorldSlot<TargetPicker> current = new();

    /// <summary>Words rise from over somebody's head, and here nobody stands.</summary>
    static readonly Vector3 overGround = new(0, 3, 0);

    Vector3? told, tapped;
    Ray tappedAlong;
    /// <summary>The same way as the eye saw it, which may have flown on since; zero once the player has pointed elsewhere.</summary>
    Vector3 tappedToward;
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
        drawsWay = Side is { } side && (Glance.Figure(sight, side) is { } whom ? whom == side.ActiveCharacter
            : side.Choice.Way is { Points: [.., var end] } && Glance.Floor(sight) is { } place
                && IsSame(place, BattleGrid.GridPosition(end)));
    }

    /// <summary>Whoever has pointed elsewhere, and comes back to the spot of his last tap, means what he sees there now.</summary>
    public void OnPointerMoved(Ray sight)
    {
        if (!IsSameWay(SeenFromEye(sight), tappedToward)) tappedToward = default;
    }

    /// <returns>Whether the drag draws a way. Otherwise it is the camera's.</returns>
    public bool OnDrag(Ray sight)
    {
        if (!drawsWay || Side == null) return false;
        Point(Glance.Figure(sight, Side), sight);
        return true;
    }

    /// <summary>The first tap shows what it means, a second one on the same place does it.</summary>
    public void OnPointerUp(Ray sight)
    {
        if (Side is { HasNoticed: true } side && told == null) Tap(side, sight); // or it ends a drag, which has told all
        told = null;
    }

    void Tap(LocalPlayer side, Ray sight)
    {
        var whom = Glance.Figure(sight, side, isNearMissEnough: Glance.Find(sight) == null) ?? Glance.Nearest(sight, side.Targets);
        var place = whom?.Position ?? Glance.Meant(sight);
        if (IsPicked(side.Choice, side.ActiveCharacter, whom, sight)) side.Confirm();
        else if (whom != null && side.Targets.Contains(whom)) Aim(side, whom, sight);
        else if (whom != null && side.Prospects.WhyNotAimedAt(whom) is { } why) why.Float(whom.Position);
        else if (side.CurrentActionState != ActionState.Base)
        {
            // First comes what was begun, or one goes back by a tap on the warrior itself.
            if (whom != side.ActiveCharacter || !side.TakeBack()) World.Part<Interface>().Tell("refused");
        }
        else
        {
            Tell(whom, place);
            Remember(sight, side.Choice, whom == null ? place : null);
            if (whom == null) Explain(place);
        }
    }

    /// <summary>The player taps on the words that tell of his choice, and means that, unless he sees somebody else behind them.</summary>
    public void TapWords(Ray sight)
    {
        if (Side is not { } side) return;
        var whom = Glance.Figure(sight, side, isNearMissEnough: false);
        if (whom == null || whom == side.Choice.Whom) side.Confirm();
        else Tap(side, sight);
    }

    /// <summary>The player taps on the chance over a target's head, and means that one, unless he sees another behind it.</summary>
    public void TapChance(Character target, Ray sight)
    {
        if (Side is not { } side) return;
        var seen = Glance.Figure(sight, side, isNearMissEnough: false);
        Aim(side, seen != null && side.Targets.Contains(seen) ? seen : target, sight);
    }

    /// <summary>A marksman's first tap aims. A second on the same spot shoots at the same target, even if the eye has flown and shows another there.</summary>
    void Aim(LocalPlayer side, Character target, Ray sight)
    {
        if (IsMeantAgain(side.Choice, sight)) side.Confirm();
        else
        {
            side.SetRangedOpponent(target);
            Remember(sight, side.Choice);
        }
    }

    void Remember(Ray sight, Choice choice, Vector3? place = null) =>
        (tapped, tappedAlong, tappedToward, meant) = (place, sight, SeenFromEye(sight), choice.Subject);

    bool IsMeantAgain(Choice choice, Ray sight) => meant != null && meant == choice.Subject && IsSameSpot(sight);

    /// <summary>Says why nothing can be done at a place, if that is so.</summary>
    public static void Explain(Vector3 place)
    {
        if (TutorialSequence.Instance == null && Side is { HasPicked: false } side)
            BattleView.Float(side.ActiveCharacter.HasAction("move") ? "t.battle.street.nowhere" : "t.battle.street.moved", place - overGround);
    }

    /// <summary>Whether one points once more at what was chosen.</summary>
    bool IsPicked(Choice choice, Character chooser, Character? whom, Ray sight)
    {
        if (choice.Deed == null) return false;
        if (IsMeantAgain(choice, sight)) return true;
        bool isFriend = choice.Whom == null && whom?.player == chooser.player && whom != chooser;
        if (whom != null && !isFriend) return whom == choice.Whom;
        // Whatever stands before it; but who charges and taps on a find beside the foe may mean only that.
        var seen = Glance.Seen(sight);
        if (choice.Way is { Points: [.., var end] } && IsOn(sight, end, seen) && (choice.Whom == null || !Pickup.LiesAt(end))) return true;
        return choice.Whom == null && tapped is { } before
            && (IsSameSpot(sight) || IsOn(sight, before, seen) || seen is { } cell && IsSame(cell, before));
    }

    /// <summary>Whether one points at the ring that is drawn at a place, and at no other place that can be seen there.</summary>
    static bool IsOn(Ray sight, Vector3 place, Vector3? seen)
    {
        const float Ring = 0.9f;
        return Vector3.Distance(sight.At(Vector3.Dot(place - sight.Origin, sight.Direction)), place) < Ring
            && (seen is not { } cell || Vector3.Distance(cell, BattleGrid.GridPosition(place)) < Ring);
    }

    /// <summary>A roof may have opened since, or the eye flown nearer, and yet a second tap on the same spot means the same.</summary>
    bool IsSameSpot(Ray sight) => IsSame(sight.Origin, tappedAlong.Origin) && IsSameWay(sight.Direction, tappedAlong.Direction)
        || CameraScript.Current is { IsGuided: true } && IsSameWay(SeenFromEye(sight), tappedToward);

    static bool IsSameWay(Vector3 one, Vector3 other) => Vector3.Dot(one, other) > 0.99998f; // a hand that taps trembles

    static Vector3 SeenFromEye(Ray sight) =>
        CameraScript.Current is { } eye ? Vector3.Transform(sight.Direction, Quaternion.Conjugate(eye.Host.Rotation)) : sight.Direction;

    /// <summary>Leads the way to the next floor below the place that was meant, and from the lowest to the highest.</summary>
    public void ChangeFloor()
    {
        if (Side?.Choice.Way?.Meant is not { } end) return;
        var floors = Floors.ToStandOn(end);
        int now = floors.FindIndex(floor => IsSame(floor, end));
        told = null;
        Tell(null, floors[(now + 1) % floors.Count]);
        (tapped, told) = (told, null);
    }

    /// <summary>What is pointed at next is told, even if it is the same as before, and means what is seen there then.</summary>
    public void Forget() => (told, tappedToward) = (null, default);

    /// <summary>Tells the player's side who stands at a place, or else the place.</summary>
    /// <param name="fromAbove">A line down to it that meets no floor above.</param>
    public void PointDown(Ray fromAbove)
    {
        World.Part<Physics>().CastRay(fromAbove, float.PositiveInfinity, Layers.Mask(Layers.Player), out var hit);
        var whom = hit.collider?.Get<Character>() is { IsSeen: true } seen ? seen : null;
        if ((whom?.Position ?? Glance.Floor(fromAbove, isRightBelow: true)) is { } place) Tell(whom, place);
    }

    /// <summary>As long as that is the same, it is told once.</summary>
    void Point(Character? whom, Ray sight)
    {
        if ((whom?.Position ?? Glance.Floor(sight)) is { } place) Tell(whom, place);
    }

    void Tell(Character? whom, Vector3 place)
    {
        if (told is { } before && IsSame(before, place)) return;
        told = place;
        // Whoever can't be seen is never pointed at; but his place is taken, and one goes beside it.
        whom ??= Ruleset.Current.Characters.FirstOrDefault(warrior => !warrior.isOutOfAction() && IsSame(warrior.Position, place));
        Side?.Pick(whom, place);
    }

    static bool IsSame(Vector3 one, Vector3 other) => Vector3.Distance(one, other) <= SamePlace;
}
