namespace Korvessa.Tests.Battle;

/// <summary>A small player: it charges the nearest foe, always.</summary>
[Kind("test_charger")]
public class Charger : BrawlerBehaviour
{
    protected virtual bool Shoots => false;

    /// <summary>Whatever else its side may care about, it sees every foe.</summary>
    protected override void ModifyObjectives(List<AIObjective> list)
    {
        list.RemoveAll(objective => objective.Type == AIObjectiveType.Character);
        list.AddRange(Rules.GetOpponents(Side, character).Select(foe => new AIObjective(AIObjectiveType.Character, foe.Host)));
    }

    protected override void AddFight(Character foe, List<WeightedAction> list)
    {
        if (character.HasAction("move")) list.Add(new(BehaviourActions.Move, 1 - 0.02f * Vector3.Distance(character.Position, foe.Position)));
        AddBlows(foe, list);
        if (Shoots && character.HasAction("range") && Side.CanShootOpponent(character, foe)) list.Add(new(BehaviourActions.Fire, 3.5f));
        if (Shoots && character.HasAction("reload")) list.Add(new(BehaviourActions.Reload, 2.5f));
    }

    protected override float Score(in WeightedAction candidate, MoveCell cell, in Aim aim) =>
        candidate.Action is not (BehaviourActions.Fire or BehaviourActions.Reload) ? base.Score(candidate, cell, aim)
        : cell == homeCell ? candidate.Weight : NoAction;
}

/// <summary>Another one, which shoots first where it can.</summary>
[Kind("test_shooter")]
public sealed class Shooter : Charger
{
    protected override bool Shoots => true;
}

/// <summary>A third one: it runs to where its side wins, past whoever stands in the way, and fights only where it has arrived.</summary>
[Kind("test_runner")]
public sealed class Runner : Charger
{
    const float There = 3;

    static bool HasGoal => Scene is not (ScenarioType.Skirmish or ScenarioType.SurpriseAttack or ScenarioType.ChanceEncounter);

    protected override void AddCandidates(AIObjective objective, List<WeightedAction> list)
    {
        base.AddCandidates(objective, list);
        float way = Vector3.Distance(character.Position, objective.Target.Position);
        if (HasGoal && way > There && character.HasAction("move") && objective.Type is AIObjectiveType.Map or AIObjectiveType.Pickup)
            list.Add(new(BehaviourActions.Move, 10 - 0.02f * way));
    }
}
