namespace Korvessa;

/// <summary>Walks up to whatever it hates, and hits it. It knows neither marksmen nor odds.</summary>
public abstract class BrawlerBehaviour : ScoringBehaviour
{
    protected override float Score(in WeightedAction candidate, MoveCell cell, in Aim aim)
    {
        bool home = cell == homeCell;
        return candidate.Action switch
        {
            BehaviourActions.None => home ? candidate.Weight : NoAction,
            BehaviourActions.Move => cell.IsUsable && !home ? ScoreMove(candidate.Weight, cell, aim) : NoAction,
            BehaviourActions.Charge => CanCharge(cell, aim.Foe) ? candidate.Weight + (idealMoveLength - cell.length) * 0.01f : NoAction,
            BehaviourActions.Attack => home && Rules.OpponentInCombatRange(character, aim.Foe) ? candidate.Weight : NoAction,
            _ => NoAction,
        };
    }

    protected virtual float ScoreMove(float weight, MoveCell cell, in Aim aim) =>
        weight + aim.Gain(cell) * 0.1f + (cell.inCover ? CoverBonus : 0);

    protected override void AddCandidates(AIObjective objective, List<WeightedAction> list)
    {
        if (objective.Type == AIObjectiveType.Character) AddFight(objective.Target.Need<Character>(), list);
        else if (objective.Type == AIObjectiveType.Leader) AddFollowing(objective.Target, list);
        list.Add(new(BehaviourActions.None, 0));
    }

    protected virtual void AddFight(Character foe, List<WeightedAction> list)
    {
        if (character.HasAction("move")) list.Add(new(BehaviourActions.Move, 1));
        AddBlows(foe, list);
    }

    protected void AddBlows(Character foe, List<WeightedAction> list)
    {
        if (character.HasAction("move") && MayCharge(foe)) list.Add(new(BehaviourActions.Charge, 3));
        if (character.HasAction("attack")) list.Add(new(BehaviourActions.Attack, 4));
    }

    protected virtual void AddFollowing(SceneObject leader, List<WeightedAction> list) { }
}

[Kind("darksoul")]
public sealed class DarksoulBehaviour : BrawlerBehaviour;

/// <summary>Never hurries, never hides.</summary>
[Kind("zombie")]
public sealed class ZombieBehaviour : BrawlerBehaviour
{
    protected override bool OnlyWalks => true;

    protected override float ScoreMove(float weight, MoveCell cell, in Aim aim) =>
        cell.length <= idealMoveLength ? weight + aim.Gain(cell) * 0.1f : NoAction;
}

/// <summary>Stays with its owner, and goes for whoever comes close.</summary>
[Kind("dog")]
public sealed class DogBehaviour : BrawlerBehaviour
{
    protected override void ModifyObjectives(List<AIObjective> list)
    {
        if (Get<Creature>()?.owner is { } owner && !owner.isOutOfAction()) list.Add(new(AIObjectiveType.Leader, owner.Host));
    }

    protected override void AddFight(Character foe, List<WeightedAction> list) => AddBlows(foe, list);

    protected override void AddFollowing(SceneObject leader, List<WeightedAction> list)
    {
        if (character.HasAction("move") && Vector3.Distance(character.Position, leader.Position) > 2) list.Add(new(BehaviourActions.Move, 2));
    }
}
