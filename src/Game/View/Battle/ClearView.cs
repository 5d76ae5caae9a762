namespace Korvessa;

/// <summary>
/// Keeps the view free on whatever matters just now, from where the camera will come to rest: the place it looks at, whoever
/// is aimed at or struck, where the chosen way ends, and the cursor. It looks again a few times a second. Whoever stays hidden from
/// the eye, but not from the player, shows through the wall before him. Of whoever stands on a floor that was opened only the shape is left.
/// </summary>
public sealed class ClearView : Component
{
    const double LookAgainSeconds = 0.25;

    readonly List<Vector3> places = [], belowRoofs = [];
    /// <summary>Who stands where, and whether the eye misses him there. Holds until the eye moves or a cover opens.</summary>
    readonly Dictionary<Character, (Vector3 place, bool isHidden)> known = [];
    (Vector3 eye, int covers) seenFrom;
    double lookedAt = double.NegativeInfinity;

    protected override void LateUpdate()
    {
        if (Map.CurrentOrNull is not { } map) return;
        OpenCovers(map);
        if (!World.Part<Display>().isShown) return;
        if (seenFrom != (Host.Position, map.CoversVersion)) known.Clear();
        seenFrom = (Host.Position, map.CoversVersion);
        bool isOver = BattleController.CurrentOrNull?.GetState() == GameState.GameOver; // and nobody has to be found any more
        foreach (var warrior in Ruleset.CurrentOrNull?.Characters ?? [])
            if (warrior.GetAnimator() is { } figure)
            {
                bool isSought = !isOver && warrior.StandsInSight, isAbove = map.SeenBelow(figure.Host.Position) != null;
                figure.ShowsThroughWalls = isSought && IsHidden(map, warrior, figure.Host.Position);
                figure.IsHatched = isSought && isAbove && !IsConcerned(warrior); // or he would seem to stand on the ground
                figure.IsLiftedOff = isAbove && warrior.isOutOfAction(); // or he would lie in the air
            }
    }

    /// <summary>Whether he acts, is aimed at or is struck.</summary>
    static bool IsConcerned(Character warrior)
    {
        var battle = BattleController.Current;
        return warrior == battle.GetRuleset().ActiveCharacter || battle.GetLocalPlayer()?.Means(warrior) == true
            || ShownBy(battle) is { } action && (action.character == warrior || action.targets.Exists(outcome => outcome.target == warrior));
    }

    static ActionData? ShownBy(BattleController battle) => battle.Get<BattleView>() is { Animating: true } view ? view.currentAction : null;

    bool IsHidden(Map map, Character warrior, Vector3 place)
    {
        if (known.TryGetValue(warrior, out var before) && before.place == place) return before.isHidden;
        bool isHidden = map.IsHiddenFrom(seenFrom.eye, place);
        known[warrior] = (place, isHidden);
        return isHidden;
    }

    void OpenCovers(Map map)
    {
        if (BattleController.CurrentOrNull?.GetState() < GameState.Intro) return; // nobody looks yet, and what opens stays so for a while
        if (World.clock.Time < lookedAt + LookAgainSeconds) return;
        lookedAt = World.clock.Time;
        places.Clear();
        belowRoofs.Clear();
        ListPlaces(map, Host.Need<CameraScript>());
        map.HideMapPieces(places[0], places.AsSpan()[1..], belowRoofs.AsSpan());
    }

    /// <summary>The eye's own place comes first, and what it looks at next.</summary>
    void ListPlaces(Map map, CameraScript camera)
    {
        places.Add(camera.Goal);
        ListOwnPeople();
        places.AddRange(camera.Shown);
        if (camera.Shown.Count == 0 || !camera.IsGuided) places.Add(camera.Subject);
        if (BattleController.CurrentOrNull is not { } battle) return;
        foreach (var outcome in ShownBy(battle)?.targets ?? []) Add(outcome.target);
        if (battle.GetLocalPlayer() is not LocalPlayer side) return;
        Add(side.Choice.Whom);
        var ends = WaysEnds(side).ToList();
        places.AddRange(ends);
        // Whoever takes the eye in his own hand may look for a way over the floor above a fight, and then only roofs stay away.
        bool mayGoUp = !camera.IsGuided || ends.Exists(map.IsOnFloor);
        if (side.Shown is { Character: var active }) ListFight(side, active, mayGoUp);
    }

    /// <summary>Where the chosen way ends, and the cursor.</summary>
    static IEnumerable<Vector3> WaysEnds(LocalPlayer side)
    {
        if (side.Choice.Way is { Points: [.., var end] }) yield return end;
        if (side.Cursor.Marker is { } cursor) yield return cursor;
    }

    /// <summary>
    /// As long as it is his turn, nothing comes back over him and those beside him, and no roof over those whom he could harm. If floors opened
    /// for them too, half the town would be missing.
    /// </summary>
    void ListFight(LocalPlayer side, Character active, bool mayGoUp)
    {
        const float Beside = 4.5f;
        foreach (var other in Ruleset.Current.Characters.Where(other => other.StandsInSight))
        {
            bool isBeside = Vector3.Distance(other.Position, active.Position) < Beside;
            if (isBeside || side.Prospects.CanHarm(other)) (isBeside && !mayGoUp ? places : belowRoofs).Add(other.Position);
        }
    }

    /// <summary>Before the battle one looks for one's own people, not at roofs. Whoever stands highest keeps his floor.</summary>
    void ListOwnPeople()
    {
        if (BattleController.CurrentOrNull is { } battle && battle.GetState() == GameState.Intro && battle.GetLocalPlayer() is { } side)
            places.AddRange(side.characters.Select(warrior => warrior.Position).OrderByDescending(place => place.Y));
    }

    void Add(Character? warrior)
    {
        if (warrior is { IsSeen: true }) places.Add(warrior.Position);
    }
}
