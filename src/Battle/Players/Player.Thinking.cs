namespace Korvessa;

/// <summary>Lets the computer choose for the active warrior: for a whole side, for beasts, or for the bewitched.</summary>
public abstract partial class Player
{
    public MoveGrid MoveGrid => moveGrid;
    public Pathfinder? Pathfinder => pathfinder;

    /// <summary>Whether a person plays it, here or elsewhere.</summary>
    public virtual bool IsPerson => false;

    /// <summary>Whether the computer chooses for this warrior, whoever leads its side.</summary>
    public static bool AIControlled(Character character) => character.IsCreature || character.ApplyAbilities(Question.MindControlled, false);

    public void Think() => Start(ThinkRoutine());

    IEnumerator<Wait> ThinkRoutine()
    {
        yield return Wait.Frame;
        target = null;
        var behaviour = activeCharacter.GetBehaviour();
        behaviour.CalcActions();
        Begin(behaviour.calculatedAction);
    }

    void Begin(WeightedAction choice)
    {
        moveAttack = choice.Action == BehaviourActions.Charge;
        if (moveAttack || choice.Action is BehaviourActions.Fire or BehaviourActions.Attack or BehaviourActions.Spell)
            target = choice.GetOpponent();
        if (choice.Action is BehaviourActions.Move or BehaviourActions.Charge)
            (destination, travelledDistance) = (choice.Position, choice.Length);
        switch (choice.Action)
        {
            case BehaviourActions.None: StartSkip(); break;
            case BehaviourActions.Reload: StartReload(); break;
            case BehaviourActions.Move or BehaviourActions.Charge: StartMove(); break;
            case BehaviourActions.Fire: StartRangeAttack(); break;
            case BehaviourActions.Attack: StartAttack(); break;
            case BehaviourActions.Spell: StartMagicUse(choice.Spell); break;
        }
    }

    /// <summary>The nearest cell on which the warrior would win the battle, if the side knows what it fights for.</summary>
    public MoveCell? FindWinningStep(Character character) => isLedByComputer ? Goals.FindWinningStep(character) : null;

    /// <summary>Leaves a warrior only the cells on which it may end its move, if the side knows what it fights for.</summary>
    public void KeepGround(Character character)
    {
        if (isLedByComputer) Goals.KeepGround(character);
    }

    /// <summary>What a warrior of this side may care about.</summary>
    public List<AIObjective> GetObjectives(Character character)
    {
        var list = OwnSide(character);
        if (isLedByComputer) return Goals.For(character, list);
        list.AddRange(ruleset.GetOpponents(this, character).Select(foe => new AIObjective(AIObjectiveType.Character, foe.Host)));
        return list;
    }

    List<AIObjective> OwnSide(Character character) =>
    [
        new(AIObjectiveType.Self, character.Host),
        .. ruleset.Characters.Where(friend => friend.player == this && friend != character).OrderBy(friend => friend.IsCreature)
            .Select(friend => new AIObjective(AIObjectiveType.Friendly, friend.Host)),
    ];
}
