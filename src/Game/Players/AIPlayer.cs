namespace Korvessa;

/// <summary>A side that the computer plays.</summary>
public sealed class AIPlayer : Player
{
    public bool canMove = true, canAttack = true, canShoot = true;

    SceneObject enemyAvgPos = null!;
    /// <summary>Where a chest could lie and none of its side has been.</summary>
    List<SceneObject>? unsearched;

    protected override void Created()
    {
        base.Created();
        enemyAvgPos = World.Add(new SceneObject("enemyAvgPos"));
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
        Record("finish");
        base.EndTurn();
    }

    public override List<AIObjective> GetObjectives(Character character)
    {
        var foes = ruleset.GetOpponents(this, character);
        enemyAvgPos.Position = GetMeanCharacterPosition(foes);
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
            ScenarioType.HiddenTreasure when !character.CarriesTreasure => [FindTreasure() ?? PlaceToSearch(character) ?? enemyAvgPos],
            ScenarioType.Breakthrough when defender => [],
            ScenarioType.HiddenTreasure or ScenarioType.StreetFight or ScenarioType.Breakthrough or ScenarioType.DefendTheFind => places,
            _ => places.Append(enemyAvgPos),
        };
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
