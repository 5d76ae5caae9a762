namespace Korvessa;

/// <summary>
/// How the computer plays a warrior. For each thing that the warrior may care about it scores what could be done from
/// every cell in reach; the best of all is done. Nothing here throws dice. This plain kind always waits.
/// </summary>
[Kind("plain")]
public class AIBehaviour : Component
{
    /// <summary>The cover bonus of a cell, where a behaviour has no other.</summary>
    protected const float CoverBonus = 0.2f;

    protected const float NoAction = float.MinValue;

    int lastDeed;
    Vector3? cameFrom;

    protected Character character => field ??= Need<Character>();
    protected MoveCell? homeCell;
    /// <summary>How far it goes in a turn in which it charges nobody.</summary>
    protected float idealMoveLength;

    protected virtual bool OnlyWalks => false;

    public WeightedAction calculatedAction { get; private set; }

    protected Ruleset Rules { get => field ?? throw new InvalidOperationException($"{Host.name} knows no rules yet"); private set; }
    protected Player Side => character.player;
    protected static ScenarioType Scene => Scenario.Instance.type;

    /// <summary>Adds the behaviour of this name; an unknown one gives the plain kind.</summary>
    public static AIBehaviour AddBehaviour(SceneObject thing, string type) =>
        thing.Add(Kinds.Make<AIBehaviour>(type) ?? new AIBehaviour());

    public void Init(BattleController controller) => Rules = controller.GetRuleset();

    public virtual void Prepare()
    {
        homeCell = Grid.FindCell(character.Position);
        idealMoveLength = OnlyWalks ? character.GetMove() : character.GetRun();
    }

    protected MoveGrid Grid => Side.MoveGrid;

    /// <summary>Makes one decision.</summary>
    public void CalcActions()
    {
        Prepare();
        if (Side.FindWinningStep(character) is { } step)
        {
            calculatedAction = new WeightedAction(BehaviourActions.Move, float.PositiveInfinity) { Position = step.position, Length = step.length };
            return;
        }
        Side.KeepGround(character);
        var objectives = Side.GetObjectives(character);
        ModifyObjectives(objectives);
        calculatedAction = Choose(objectives);
        Remember(calculatedAction.Action);
    }

    /// <summary>What it has done, whoever it was for: the bewitched come back to their own side.</summary>
    internal void Remember(BehaviourActions choice)
    {
        if (choice == BehaviourActions.Move) cameFrom = character.Position;
        else if (choice is BehaviourActions.Attack or BehaviourActions.Charge or BehaviourActions.Fire or BehaviourActions.Spell) lastDeed = Rules.Round;
    }

    /// <summary>For how many rounds the warrior has not fought.</summary>
    protected int RoundsWithoutDeed => Rules.Round - lastDeed;

    /// <summary>Whether a cell lies about where the warrior has just come from.</summary>
    protected bool IsWayBack(MoveCell cell)
    {
        if (cameFrom is not { } before) return false;
        var (there, back) = (cell.position - character.Position, before - character.Position);
        return Vector3.Dot(there, back) > 0.5f * there.Length() * back.Length();
    }

    /// <summary>Who is not himself has only eyes for warriors.</summary>
    protected virtual void ModifyObjectives(List<AIObjective> list)
    {
        if (character.ApplyAbilities(Question.MindControlled, false))
            list.RemoveAll(objective => objective.Type is AIObjectiveType.Map or AIObjectiveType.Pickup);
    }

    /// <summary>What is best done, whichever of the objectives it is for.</summary>
    protected virtual WeightedAction Choose(List<AIObjective> objectives) => new(BehaviourActions.None, 0);

    /// <summary>The point towards which moves for an objective are measured: the goal, or how far one gets towards it.</summary>
    protected Vector3 GetMoveTarget(AIObjective objective)
    {
        var somebody = objective.Target.Get<Character>();
        var goal = somebody != null && objective.Type == AIObjectiveType.Character && Interception.Alarm(somebody) > 0
            ? Interception.MeetingPoint(character, somebody) : objective.Target.Position;
        if (Grid.FindCell(goal) is { IsUsable: true }) return goal;
        float radius = somebody != null ? 2 * somebody.GetRadius() : 0.5f; // nobody can stand where he does
        return Side.Pathfinder?.SearchPath(character.NavAgent, goal, radius, out var path) == true
            ? Grid.LimitPath(path.Corners, idealMoveLength)[^1] : goal;
    }

    public static bool IsMarksman(Character character) => character.GetSlotRangeItem(ItemSlot.LeftHand) is { closeCombat: false };
}
