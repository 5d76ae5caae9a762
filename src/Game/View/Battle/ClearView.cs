namespace Korvessa;

/// <summary>
/// Keeps the view free on whatever matters just now, from where the camera will come to rest: the place it looks at, whoever
/// is aimed at or struck, where the chosen way ends, and the cursor. While these wander it looks again a few times a second. Whoever
/// stays hidden from the eye, but not from the player, shows through what, or who, stands before him.
/// </summary>
public sealed class ClearView : Component
{
    const float LookAgainSeconds = 0.25f, SamePlace = 0.1f, LittleHidden = 0.3f, HalfHidden = 0.5f;

    readonly List<Vector3> places = [], before = [];
    /// <summary>Who stands where, and whether the eye misses him there. Holds until the eye moves or a cover opens.</summary>
    readonly Dictionary<Character, (Vector3 place, bool isHidden)> known = [];
    Vector3 eye;
    double lookedAt = double.NegativeInfinity, comparedAt = double.NegativeInfinity;

    protected override void LateUpdate()
    {
        if (Map.CurrentOrNull is not { } map) return;
        OpenCovers(map);
        if (!World.Part<Display>().isShown) return;
        if (eye != Host.Position) known.Clear();
        eye = Host.Position;
        bool isOver = BattleController.CurrentOrNull?.GetState() == GameState.GameOver; // and nobody has to be found any more
        bool comparesAgain = World.clock.Time >= comparedAt + LookAgainSeconds;
        if (comparesAgain) comparedAt = World.clock.Time;
        foreach (var warrior in Ruleset.CurrentOrNull?.Characters ?? [])
            if (warrior.GetAnimator() is { } figure)
            {
                bool mayShow = !isOver && warrior.StandsInSight;
                figure.ShowsThroughWalls = mayShow && IsHidden(map, warrior, figure.Host.Position);
                if (!mayShow || comparesAgain) figure.ShowsThroughOthers = mayShow && IsBehindOthers(map, figure);
                figure.IsLiftedOff = warrior.isOutOfAction() && map.SeenBelow(figure.Host.Position) != null; // or he would lie in the air
            }
    }

    bool IsHidden(Map map, Character warrior, Vector3 place)
    {
        if (known.TryGetValue(warrior, out var before) && before.place == place) return before.isHidden;
        bool isHidden = map.IsHiddenFrom(eye, place);
        known[warrior] = (place, isHidden);
        return isHidden;
    }

    /// <summary>Once he shows through them he does until he can be seen well, for nobody stands quite still.</summary>
    bool IsBehindOthers(Map map, AnimatedCharacter figure) =>
        map.ShareBehindOthers(eye, figure.Host.Position) > (figure.ShowsThroughOthers ? LittleHidden : HalfHidden);

    void OpenCovers(Map map)
    {
        places.Clear();
        ListPlaces(Host.Need<CameraScript>());
        if (World.clock.Time < lookedAt + LookAgainSeconds || IsAsBefore()) return;
        lookedAt = World.clock.Time;
        before.Clear();
        before.AddRange(places);
        map.HideMapPieces(places[0], places.AsSpan()[1..]);
        known.Clear();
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
        if (side.Get<GamepadInputHandler>()?.Marker is { } cursor) places.Add(cursor);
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

    bool IsAsBefore()
    {
        if (places.Count != before.Count) return false;
        for (int i = 0; i < places.Count; i++)
            if (Vector3.DistanceSquared(places[i], before[i]) > SamePlace * SamePlace) return false;
        return true;
    }
}
