namespace Korvessa;

/// <summary>Brave beside its pack master; alone and bleeding it runs.</summary>
[Kind("rat")]
public sealed class RatBehaviour : BrawlerBehaviour
{
    const float Leash = 4;

    Character? packmaster;

    bool IsScared => packmaster == null && character.HitPoints < 2;

    protected override float MostForAStep(AIObjective objective) => float.PositiveInfinity;

    public override void Prepare()
    {
        base.Prepare();
        packmaster = Side.characters.Find(friend => friend.data.ActiveTemplate == "packmaster" && !friend.isOutOfAction());
    }

    protected override void ModifyObjectives(List<AIObjective> list)
    {
        if (packmaster != null) list.Add(new(AIObjectiveType.Leader, packmaster.Host));
    }

    protected override void AddFight(Character foe, List<WeightedAction> list)
    {
        if (character.HasAction("move") && packmaster == null) list.Add(new(BehaviourActions.Move, 1));
        if (!IsScared) AddBlows(foe, list);
    }

    protected override void AddFollowing(SceneObject leader, List<WeightedAction> list)
    {
        if (character.HasAction("move") && Vector3.Distance(character.Position, leader.Position) > Leash) list.Add(new(BehaviourActions.Move, 1));
    }

    protected override float ScoreMove(float weight, MoveCell cell, in Aim aim)
    {
        if (aim.Objective.Type == AIObjectiveType.Leader && Vector3.Distance(cell.position, aim.Objective.Target.Position) < Leash) return NoAction;
        float care = !cell.inCover ? 0.1f : cell.length <= character.GetMove() ? 0.4f : 0.2f;
        return weight + aim.Gain(cell) * care * (IsScared ? -1 : 1);
    }
}
