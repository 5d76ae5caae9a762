namespace Korvessa;

/// <summary>Small, careful and light-fingered: after whatever can be carried, and never far from its owner.</summary>
[Kind("halfling")]
public sealed class HalflingBehaviour : MarksmanBehaviour
{
    const float MovingCover = 0.28f;

    protected override int LeastChance => 10;

    bool IsLaden => character.CarriesTreasure;

    protected override void ModifyObjectives(List<AIObjective> list)
    {
        if (Get<Creature>()?.owner is { } owner && !owner.isOutOfAction()) list.Add(new(AIObjectiveType.Leader, owner.Host));
        if (Side.IsLocal) list.AddRange(World.FindAllByTag("Pickup").Select(pickup => new AIObjective(AIObjectiveType.Pickup, pickup)));
        if (Scene == ScenarioType.HiddenTreasure)
            list.AddRange(Scenario.Instance.GetObjectives(Side).Select(goal => new AIObjective(AIObjectiveType.Map, goal.Host)));
    }

    /// <summary>Who carries the treasure looks neither for cover nor for marksmen.</summary>
    protected override float ScoreMove(float weight, MoveCell cell, in Aim aim)
    {
        if (cell.length > idealMoveLength) return NoAction;
        float score = weight + aim.Gain(cell) * 0.1f, cover = cell.inCover ? MovingCover : 0;
        if (aim.Objective.Type == AIObjectiveType.Pickup)
        {
            if (Vector3.Distance(cell.position, aim.Target) <= 1)
                score += 1 - Math.Min(1, Vector3.Distance(cell.position, aim.Objective.Target.Position) * 0.01f);
            if (aim.Distance < cell.length) score += 1 - Math.Min(runLength, aim.Distance) / runLength;
            if (cell.length > walklength && !IsLaden) score += cover;
        }
        else if (!IsLaden) score += cover;
        return IsLaden ? score : LessDanger(score, cell);
    }

    protected override void AddCandidates(AIObjective objective, List<WeightedAction> list)
    {
        if (objective.Type == AIObjectiveType.Character) AddFight(objective.Target.Need<Character>(), list);
        else if (character.HasAction("move") && Errand(objective) is { } errand) list.Add(new(BehaviourActions.Move, errand));
        list.Add(new(BehaviourActions.None, 1));
    }

    float? Errand(AIObjective objective)
    {
        float distance = Vector3.Distance(character.Position, objective.Target.Position);
        return objective.Type switch
        {
            AIObjectiveType.Map when Scene == ScenarioType.HiddenTreasure => IsLaden ? 11 : null,
            AIObjectiveType.Map => 2,
            AIObjectiveType.Leader when distance > 2 => 2,
            AIObjectiveType.Pickup when !IsLaden && IsWorthIt(objective.Target) => distance <= runLength / 2 ? 10 : distance <= runLength ? 8 : 6,
            _ => null,
        };
    }

    static bool IsWorthIt(SceneObject thing) =>
        thing.GetBelow<HiddenTreasure>() != null || thing.Get<Pickup>() is { pickedUp: false };

    void AddFight(Character foe, List<WeightedAction> list)
    {
        bool carries = foe.GetCollectedItems().Count > 0;
        if (character.HasAction("move"))
        {
            var (move, charge) = carries ? (5, 7) : Approach(foe);
            list.Add(new(BehaviourActions.Move, move));
            if (MayCharge(foe)) list.Add(new(BehaviourActions.Charge, charge));
        }
        if (character.HasAction("attack")) list.Add(new(BehaviourActions.Attack, carries ? 6 : foe.isStunned() ? 3 : 4));
        if (character.HasAction("range") && CanFire(foe)) list.Add(new(BehaviourActions.Fire, carries ? 10 : 8));
        if (character.HasAction("reload")) list.Add(new(BehaviourActions.Reload, Judgement.reload));
    }

    protected override (float move, float charge) Approach(Character foe) =>
        Scene == ScenarioType.Occupy ? IsInGoal(foe) ? (1, 3) : (0, 2) : base.Approach(foe);
}
