namespace Korvessa;

/// <summary>
/// Keeps the view free on whatever matters just now, from where the camera will come to rest: the place it looks at, whoever
/// is aimed at or struck, where the chosen way ends, and the cursor. It looks again a few times a second. Whoever stays hidden from
/// the eye, but not from the player, shows through the wall before him.
/// </summary>
public sealed class ClearView : Component
{
    const double LookAgainSeconds = 0.25;

    readonly List<Vector3> places = [];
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
                figure.ShowsThroughWalls = !isOver && warrior.StandsInSight && IsHidden(map, warrior, figure.Host.Position);
                figure.IsLiftedOff = warrior.isOutOfAction() && map.SeenBelow(figure.Host.Position) != null; // or he would lie in the air
            }
    }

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
        ListPlaces(Host.Need<CameraScript>());
        map.HideMapPieces(places[0], places.AsSpan()[1..]);
    }

    /// <summary>The eye's own place comes first, and what it looks at next.</summary>
    void ListPlaces(CameraScript camera)
    {
        places.Add(camera.Goal);
        ListOwnPeople();
        places.AddRange(camera.Shown);
        if (camera.Shown.Count == 0 || !camera.IsGuided) places.Add(camera.Subject);
        if (BattleController.CurrentOrNull is not { } battle) return;
        if (battle.Get<BattleView>() is { Animating: true, currentAction.targets: var targets })
            foreach (var outcome in targets) Add(outcome.target);
        if (battle.GetLocalPlayer() is not LocalPlayer side) return;
        Add(side.Choice.Whom);
        if (side.Choice.Way is { Points: [.., var end] }) places.Add(end);
        if (side.Cursor.Marker is { } cursor) places.Add(cursor);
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
