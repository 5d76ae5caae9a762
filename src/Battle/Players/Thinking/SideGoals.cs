namespace Korvessa;

/// <summary>What a side that the computer leads fights for, and where each of its warriors should go for that.</summary>
public sealed class SideGoals(Player side, BattleController battle)
{
    /// <summary>How much shorter than the distance a way may be that ends beside a foe.</summary>
    const float Slack = 4;

    const float Rounding = 0.1f;

    /// <summary>How much longer than the distance the way to a foe counts at whose side there is no room yet.</summary>
    const float Crowd = 30;

    /// <summary>Who runs less far than this share of what the enemy does is outrun.</summary>
    const double Slow = 0.95;

    readonly Dictionary<Character, Character> quarries = [];
    /// <summary>Where a chest could lie and none of its side has been.</summary>
    List<SceneObject>? unsearched;

    Ruleset Rules => battle.GetRuleset();

    /// <param name="list">Whom of its own side it may care about.</param>
    public List<AIObjective> For(Character character, List<AIObjective> list)
    {
        var foes = Rules.GetOpponents(side, character);
        var type = Scenario.Instance.type;
        foreach (var goal in FindGoals(character, type).OfType<SceneObject>())
            list.Add(new(type == ScenarioType.QuelliteHunt && goal.Get<Pickup>() != null ? AIObjectiveType.Pickup : AIObjectiveType.Map, goal));
        if (!IsInHaste(character, type)) list.AddRange(foes.Select(foe => new AIObjective(AIObjectiveType.Character, foe.Host)));
        return list;
    }

    /// <summary>Where a warrior should go for its side to win.</summary>
    IEnumerable<SceneObject?> FindGoals(Character character, ScenarioType type)
    {
        var zones = Scenario.Instance.GetObjectives(side);
        var places = zones.Select(zone => zone.Host);
        return type switch
        {
            ScenarioType.QuelliteHunt => FindsFor(character),
            ScenarioType.Occupy => GroundToTake(character, zones) is { } ground ? [ground.Host] : [],
            ScenarioType.HiddenTreasure when !character.CarriesTreasure =>
                [FindTreasure() ?? FindThief(character) ?? PlaceToSearch(character) ?? Quarry(character)],
            ScenarioType.Breakthrough when side.defender => [],
            ScenarioType.StreetFight when IsOutrun(character) => [side.spawn?.Host],
            ScenarioType.HiddenTreasure or ScenarioType.StreetFight or ScenarioType.Breakthrough or ScenarioType.DefendTheFind => places,
            _ => places.Append(Quarry(character)),
        };
    }

    /// <summary>Each piece of quellite is for the friend who is nearest to it. Whoever has none to fetch goes for the enemy.</summary>
    List<SceneObject> FindsFor(Character character)
    {
        var finds = World.Current.FindAllByTag("Pickup").ToList();
        var pieces = finds.FindAll(find => find.Get<Pickup>()?.Contains("quellite") == true);
        var others = pieces.FindAll(piece => side.characters.Exists(friend => friend != character && MayFetch(friend)
            && Vector3.DistanceSquared(friend.Position, piece.Position) < Vector3.DistanceSquared(character.Position, piece.Position)));
        finds.RemoveAll(others.Contains);
        if (others.Count > 0 && others.Count == pieces.Count && Quarry(character) is { } foe) finds.Add(foe);
        return finds;
    }

    static bool MayFetch(Character friend) => !friend.isOutOfAction() && !friend.isStunned() && !friend.inCombat && !friend.HasTag("nopickup");

    /// <summary>The foe to whom the way is shortest; but whoever is after one stays with it, until another is much nearer.</summary>
    SceneObject? Quarry(Character character)
    {
        var foes = Rules.GetOpponents(side, character);
        Character? nearest = null;
        float least = float.MaxValue;
        foreach (var foe in foes.OrderBy(foe => Exact.DistanceFromAbove(foe.Position, character.Position)))
        {
            if (Exact.DistanceFromAbove(foe.Position, character.Position) > least + Slack) break; // no way is shorter than that
            float way = WayTo(foe, character, least);
            if (way < least) (nearest, least) = (foe, way);
        }
        if (nearest == null) return null;
        float fickleness = Ruleset.GetData().judgement.fickleness;
        if (!quarries.TryGetValue(character, out var chosen) || !foes.Contains(chosen)
            || chosen != nearest && WayTo(chosen, character, least + fickleness) - least >= fickleness)
            quarries[character] = chosen = nearest;
        return chosen.Host;
    }

    /// <summary>Far more than any way if there is none, or none as short as that of interest.</summary>
    float WayTo(Character foe, Character character, float longest)
    {
        if (side.MoveGrid.GetChargePosition(character, foe, out _, out float charge)) return charge;
        float distance = Vector3.Distance(foe.Position, character.Position);
        if (side.Pathfinder?.SearchPath(character.NavAgent, foe.Position, 2 * foe.GetRadius(), out var path, longest + Rounding) != true)
            return 1000 + distance;
        float length = MoveLine.GetLength(path.Corners);
        return length > character.GetRun() ? length : Crowd + distance;
    }

    /// <summary>Whether nobody on its way is worth a fight: it brings the treasure home, or is to get through. Beasts know no goal but the enemy.</summary>
    bool IsInHaste(Character character, ScenarioType type) => !character.inCombat && !character.IsCreature && type switch
    {
        ScenarioType.HiddenTreasure => character.CarriesTreasure,
        ScenarioType.Breakthrough => !side.defender && HasErrand(character),
        // Never who leads now, for he holds the others together.
        ScenarioType.StreetFight => side.characters.IndexOf(character) % 4 == 1 && character != side.Leader && !IsOutrun(character),
        _ => false,
    };

    /// <summary>Whoever is slower than the enemy loses every race, and so stands in the way to what the others want.</summary>
    bool IsOutrun(Character character) =>
        Rules.GetOpponents(side, character) is { Length: > 0 } foes && character.GetRun() < Slow * foes.Average(foe => foe.GetRun());

    /// <summary>The chest, once somebody has found it and while nobody carries it.</summary>
    SceneObject? FindTreasure() =>
        World.Current.FindAllByTag("Pickup").FirstOrDefault(thing => thing.Get<Pickup>() is { type: "treasure", Visible: true });

    /// <summary>The foe who carries the chest; out of sight, where he has to bring it.</summary>
    SceneObject? FindThief(Character character) => Rules.GetOpponents(side, character).FirstOrDefault(foe => foe.CarriesTreasure) is not { } thief ? null
        : thief.hiddenState == HiddenState.Visible ? thief.Host : thief.ownSide.spawn?.Host;

    /// <summary>Every third warrior minds the goal of the battle before the enemy.</summary>
    bool HasErrand(Character character) => side.characters.IndexOf(character) % 3 == 0;

    SceneObject? PlaceToSearch(Character character)
    {
        unsearched ??= [.. Scenario.PlacesForChest(battle.GetPlayers())];
        unsearched.RemoveAll(place => side.characters.Exists(friend => !friend.isOutOfAction()
            && Vector3.Distance(friend.Position, place.Position) <= friend.GetAwarenessRange()));
        return !HasErrand(character) ? null : unsearched.MinBy(place => Vector3.DistanceSquared(place.Position, character.Position));
    }

    /// <summary>Who is needed where he stands, stays; the others go for the nearest ground that is not theirs.</summary>
    Objective? GroundToTake(Character character, List<Objective> zones)
    {
        var scenario = Scenario.Instance;
        var sides = battle.GetPlayers();
        if (zones.Find(zone => zone.CharacterInBounds(character)) is { } here
            && scenario.GetOccupyObjectiveState(sides, here) is var state && (state.player != side || state.most < 2)) return null;
        return scenario.FindClosestObjective(scenario.GetContestedObjectives(side, sides, zones), character);
    }

    /// <summary>The nearest cell on which the warrior would end the battle for its side. Whoever can win by walking does so.</summary>
    public MoveCell? FindWinningStep(Character character)
    {
        if (character.ownSide != side || !character.HasAction("move")) return null;
        var scenario = Scenario.Instance;
        if (scenario.LastPieceFor(character) is { } piece) return NearestCell(piece.LiesNear);
        if (scenario.LastRound is { } last) return Rules.Round > last ? FindDecidingGround(character) : null;
        if (scenario.GetObjectives(side) is not [var goal]) return null;
        var (low, high) = goal.Extent;
        return NearestCell(place =>
        {
            if (place.X < low.X || place.X > high.X || place.Z < low.Z || place.Z > high.Z) return false;
            using (new WhatIf(character, place)) return scenario.HasReachedGoal(character);
        });
    }

    /// <summary>Whoever holds the most ground at the end of this turn wins. If that can't be this side, it shall at least be nobody.</summary>
    MoveCell? FindDecidingGround(Character character)
    {
        var (scenario, sides) = (Scenario.Instance, battle.GetPlayers());
        var first = scenario.FindFrontRunner(sides);
        if (first == side) return null;
        var steps = scenario.GetObjectives(side).Select(ground => NearestCell(ground.Reaches)).OfType<MoveCell>()
            .OrderBy(step => step.length).ToList();
        return steps.Find(step => FirstAfter(step) == side) ?? (first == null ? null : steps.Find(step => FirstAfter(step) == null));

        Player? FirstAfter(MoveCell step)
        {
            using (new WhatIf(character, step.position)) return scenario.FindFrontRunner(sides);
        }
    }

    MoveCell? NearestCell(Predicate<Vector3> isGoal)
    {
        MoveCell? nearest = null;
        foreach (var cell in side.MoveGrid.GetMoveList())
            if (cell.IsUsable && cell.length < (nearest?.length ?? float.MaxValue) && isGoal(cell.position)) nearest = cell;
        return nearest;
    }

    /// <summary>From the last round on any turn may decide who holds the most ground: whoever is needed on his own does nothing beyond it.</summary>
    public void KeepGround(Character character)
    {
        if (character.ownSide != side || !(Rules.Round >= Scenario.Instance.LastRound)) return;
        if (Scenario.Instance.GetObjectives(side).Find(zone => IsNeededOn(zone, character)) is not { } ground) return;
        foreach (var cell in side.MoveGrid.GetMoveList())
            if (!ground.Reaches(cell.position)) cell.weight = 0;
    }

    bool IsNeededOn(Objective ground, Character character)
    {
        if (!ground.CharacterInBounds(character)) return false;
        var holder = Holder();
        using (new WhatIf(character, character.Position + 1000 * Vector3.UnitY))
            return Holder() != holder;

        Player? Holder() => Scenario.Instance.GetOccupyObjectiveState(battle.GetPlayers(), ground).player;
    }
}
