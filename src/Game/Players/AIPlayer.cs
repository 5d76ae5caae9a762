namespace Korvessa;

/// <summary>A side that the computer plays.</summary>
public sealed class AIPlayer : Player
{
    public bool canMove = true, canAttack = true, canShoot = true;

    SceneObject enemyAvgPos = null!;
    List<SceneObject>? places;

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
        var list = OwnSide(character);
        var foes = ruleset.GetOpponents(this, character);
        enemyAvgPos.Position = GetMeanCharacterPosition(foes);
        var goals = Scenario.Instance!.GetObjectives(this);
        switch (Scenario.Instance.type)
        {
            case ScenarioType.QuelliteHunt:
                list.AddRange(World.FindAllByTag("Pickup").Select(pickup => new AIObjective(AIObjectiveType.Pickup, pickup)));
                break;
            case ScenarioType.Occupy:
                if (GroundToTake(character, goals) is { } ground) list.Add(new(AIObjectiveType.Map, ground.Host));
                break;
            case ScenarioType.HiddenTreasure:
                if (character.CarriesTreasure) AddGoals();
                else list.Add(new(AIObjectiveType.Map, FindTreasure() ?? PlaceToSearch(character) ?? enemyAvgPos));
                if (character.CarriesTreasure && !character.inCombat) return list; // nothing on the way is worth a fight
                break;
            case ScenarioType.Breakthrough when defender: break;
            case ScenarioType.Breakthrough when IsErrand(character) && !character.inCombat:
                AddGoals();
                return list;
            case ScenarioType.StreetFight or ScenarioType.Breakthrough or ScenarioType.DefendTheFind: AddGoals(); break;
            default:
                AddGoals();
                list.Add(new(AIObjectiveType.Map, enemyAvgPos));
                break;
        }
        list.AddRange(foes.Select(foe => new AIObjective(AIObjectiveType.Character, foe.Host)));
        return list;

        void AddGoals() => list.AddRange(goals.Select(goal => new AIObjective(AIObjectiveType.Map, goal.Host)));
    }

    /// <summary>The chest, once somebody has found it and while nobody carries it.</summary>
    SceneObject? FindTreasure() =>
        World.FindAllByTag("Pickup").FirstOrDefault(thing => thing.Get<Pickup>() is { type: "treasure", Visible: true });

    /// <summary>Every third warrior minds the goal of the battle before the enemy.</summary>
    bool IsErrand(Character character) => characters.IndexOf(character) % 3 == 0;

    /// <summary>Where a chest could lie and none of its side has been.</summary>
    SceneObject? PlaceToSearch(Character character)
    {
        places ??= [.. Scenario.PlacesForChest(battleController.GetPlayers())];
        places.RemoveAll(place => characters.Exists(friend => !friend.isOutOfAction()
            && Vector3.Distance(friend.Position, place.Position) <= friend.GetAwarenessRange()));
        return !IsErrand(character) ? null : places.MinBy(place => Vector3.DistanceSquared(place.Position, character.Position));
    }

    /// <summary>Who is needed where he stands, stays; the others go for the nearest ground that is not theirs.</summary>
    Objective? GroundToTake(Character character, List<Objective> zones)
    {
        var scenario = Scenario.Instance!;
        var sides = battleController.GetPlayers();
        if (zones.Find(zone => zone.CharacterInBounds(character)) is { } here
            && scenario.GetOccupyObjectiveState(sides, here) is var state && (state.player != this || state.most < 2)) return null;
        return scenario.FindClosestObjective(scenario.GetContestedObjectives(this, sides, zones), character);
    }
}
