namespace Korvessa;

/// <summary>A side that the computer plays.</summary>
public partial class AIPlayer : Player
{
    public bool canMove = true, canAttack = true, canShoot = true;

    readonly Dictionary<Character, Character> quarries = [];
    SceneObject quarry = null!;
    /// <summary>Where a chest could lie and none of its side has been.</summary>
    List<SceneObject>? unsearched;

    protected override void Created()
    {
        base.Created();
        quarry = World.Add(new SceneObject("quarry"));
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        TakeStartTests();
        ShowOrGoOn();
        yield break;
    }

    public override void CheckActions()
    {
        if (!canMove) activeCharacter.ClearAction("move");
        if (!canAttack) activeCharacter.ClearAction("attack");
        if (!canShoot) activeCharacter.ClearAction("range");
        base.CheckActions();
        if (ActivePlayer && activeCharacter.HasActions()) Think();
    }

    public override void EndTurn()
    {
        if (!IsPerson) Record("finish"); // a person's own game has told of it
        base.EndTurn();
    }

    public override List<AIObjective> GetObjectives(Character character)
    {
        var foes = ruleset.GetOpponents(this, character);
        if (ChooseQuarry(character, foes) is { } foe) quarry.Position = foe.Position;
        var (list, type) = (OwnSide(character), Scenario.Instance.type);
        var kind = type == ScenarioType.QuelliteHunt ? AIObjectiveType.Pickup : AIObjectiveType.Map;
        list.AddRange(FindGoals(character, type).Select(goal => new AIObjective(kind, goal)));
        if (!IsInHaste(character, type)) list.AddRange(foes.Select(foe => new AIObjective(AIObjectiveType.Character, foe.Host)));
        return list;
    }

    /// <summary>Where a warrior should go for its side to win.</summary>
    IEnumerable<SceneObject> FindGoals(Character character, ScenarioType type)
    {
        var zones = Scenario.Instance.GetObjectives(this);
        var places = zones.Select(zone => zone.Host);
        return type switch
        {
            ScenarioType.QuelliteHunt => World.FindAllByTag("Pickup"),
            ScenarioType.Occupy => GroundToTake(character, zones) is { } ground ? [ground.Host] : [],
            ScenarioType.HiddenTreasure when !character.CarriesTreasure => [FindTreasure() ?? FindThief(character) ?? PlaceToSearch(character) ?? quarry],
            ScenarioType.Breakthrough when defender => [],
            ScenarioType.HiddenTreasure or ScenarioType.StreetFight or ScenarioType.Breakthrough or ScenarioType.DefendTheFind => places,
            _ => places.Append(quarry),
        };
    }

    /// <summary>The foe to whom the way is shortest; but whoever is after one stays with it, until another is much nearer.</summary>
    Character? ChooseQuarry(Character character, Character[] foes)
    {
        if (foes.Length == 0) return null;
        var ways = foes.ToDictionary(foe => foe, foe => WayTo(foe, character));
        var nearest = foes.MinBy(foe => ways[foe])!;
        if (quarries.TryGetValue(character, out var chosen) && ways.TryGetValue(chosen, out float way)
            && way - ways[nearest] < Ruleset.GetData().judgement.fickleness) return chosen;
        return quarries[character] = nearest;
    }

    /// <summary>Far more than any way if there is none, or no room at the foe's side.</summary>
    float WayTo(Character foe, Character character)
    {
        if (moveGrid.GetChargePosition(character, foe, out _, out float charge)) return charge;
        float none = 1000 + Vector3.Distance(foe.Position, character.Position);
        if (pathfinder?.SearchPath(character.NavAgent, foe.Position, 2 * foe.GetRadius(), out var path) != true || path.Status != PathStatus.Complete) return none;
        float length = MoveLine.GetLength(path.Corners);
        return length > character.GetRun() ? length : none;
    }

    /// <summary>Whether nobody on its way is worth a fight: it brings the treasure home, or is to break through.</summary>
    bool IsInHaste(Character character, ScenarioType type) => !character.inCombat && type switch
    {
        ScenarioType.HiddenTreasure => character.CarriesTreasure,
        ScenarioType.Breakthrough => !defender && HasErrand(character),
        _ => false,
    };

    /// <summary>The chest, once somebody has found it and while nobody carries it.</summary>
    SceneObject? FindTreasure() =>
        World.FindAllByTag("Pickup").FirstOrDefault(thing => thing.Get<Pickup>() is { type: "treasure", Visible: true });

    /// <summary>The foe who carries the chest; out of sight, where he has to bring it.</summary>
    SceneObject? FindThief(Character character) => ruleset.GetOpponents(this, character).FirstOrDefault(foe => foe.CarriesTreasure) is not { } thief ? null
        : thief.hiddenState == HiddenState.Visible ? thief.Host : thief.ownSide.spawn?.Host;

    /// <summary>Every third warrior minds the goal of the battle before the enemy.</summary>
    bool HasErrand(Character character) => characters.IndexOf(character) % 3 == 0;

    SceneObject? PlaceToSearch(Character character)
    {
        unsearched ??= [.. Scenario.PlacesForChest(battleController.GetPlayers())];
        unsearched.RemoveAll(place => characters.Exists(friend => !friend.isOutOfAction()
            && Vector3.Distance(friend.Position, place.Position) <= friend.GetAwarenessRange()));
        return !HasErrand(character) ? null : unsearched.MinBy(place => Vector3.DistanceSquared(place.Position, character.Position));
    }

    /// <summary>Who is needed where he stands, stays; the others go for the nearest ground that is not theirs.</summary>
    Objective? GroundToTake(Character character, List<Objective> zones)
    {
        var scenario = Scenario.Instance;
        var sides = battleController.GetPlayers();
        if (zones.Find(zone => zone.CharacterInBounds(character)) is { } here
            && scenario.GetOccupyObjectiveState(sides, here) is var state && (state.player != this || state.most < 2)) return null;
        return scenario.FindClosestObjective(scenario.GetContestedObjectives(this, sides, zones), character);
    }
}
