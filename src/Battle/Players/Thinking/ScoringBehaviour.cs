namespace Korvessa;

/// <summary>Scores the actions that a derived behaviour offers at every cell in reach, and does what is worth most.</summary>
public abstract class ScoringBehaviour : AIBehaviour
{
    readonly List<WeightedAction> candidates = [], steps = [];
    readonly List<MoveCell> here = [];
    WeightedAction best;

    /// <summary>What the best action is worth that this decision has found so far. Of equals the one counts that was found first.</summary>
    protected float ToBeat => best.Weight;

    /// <summary>Lists what could be done for an objective, each with its base weight.</summary>
    protected abstract void AddCandidates(AIObjective objective, List<WeightedAction> list);

    /// <summary>What an action is worth at a cell, or <see cref="AIBehaviour.NoAction"/> if it can't be done there.</summary>
    protected abstract float Score(in WeightedAction candidate, MoveCell cell, in Aim aim);

    /// <summary>What counts for every cell alike while one objective is scored.</summary>
    /// <param name="Warrior">Whom the objective is about, if it is a warrior.</param>
    /// <param name="Target">The point towards which moves are measured.</param>
    /// <param name="Distance">How far that is from where the warrior stands.</param>
    /// <param name="Course">In which direction a foe runs who could win so.</param>
    protected readonly record struct Aim(AIObjective Objective, Character? Warrior, Vector3 Target, float Distance, Vector3 Course)
    {
        /// <summary>Whom to fight. Ask only for actions that need somebody.</summary>
        public Character Foe => Warrior ?? throw new InvalidOperationException($"a fight needs a warrior, not {Objective.Target}");

        /// <summary>How much nearer a cell is.</summary>
        public float Gain(MoveCell cell) => (Distance - Vector3.Distance(cell.position, Target)) * 0.5f;

        /// <summary>How far a cell lies before the foe on his way.</summary>
        public float Ahead(MoveCell cell) => Vector3.Dot(cell.position - Foe.Position, Course);
    }

    /// <summary>The most that the best step for an objective can add to its base weight.</summary>
    protected virtual float MostForAStep(AIObjective objective) =>
        objective.Type == AIObjectiveType.Pickup ? float.PositiveInfinity : idealMoveLength * 0.05f + 0.3f;

    protected bool HasCandidate(BehaviourActions action, float above)
    {
        foreach (var candidate in candidates)
            if (candidate.Action == action && candidate.Weight > above) return true;
        return false;
    }

    protected override WeightedAction Choose(List<AIObjective> objectives)
    {
        best = new(BehaviourActions.None, 0);
        steps.Clear();
        foreach (var objective in objectives)
        {
            candidates.Clear();
            AddCandidates(objective, candidates);
            var aim = AimAt(objective, objective.Target.Position);
            foreach (var candidate in candidates)
                if (candidate.Action == BehaviourActions.Move) steps.Add(candidate with { Objective = objective });
                else FindBest(candidate, aim);
        }
        // Each step needs a search for its way, into which most of the time of a decision goes. So they come last, the most
        // promising first: soon the others can't be the best any more.
        foreach (var step in steps.OrderByDescending(step => step.Weight))
            if (step.Weight + MostForAStep(step.Objective) > ToBeat) FindBest(step, AimAt(step.Objective, GetMoveTarget(step.Objective)));
        return best;
    }

    Aim AimAt(AIObjective objective, Vector3 target)
    {
        var warrior = objective.Target.Get<Character>();
        return new(objective, warrior, target, Vector3.Distance(character.Position, target), warrior != null ? CourseOf(warrior) : Vector3.Zero);
    }

    static Vector3 CourseOf(Character foe) => Interception.WayLeft(foe) is var way && way != Vector3.Zero ? Vector3.Normalize(way) : way;

    void FindBest(in WeightedAction candidate, in Aim aim)
    {
        foreach (var cell in PlacesFor(candidate.Action))
        {
            float weight = Score(candidate, cell, aim);
            if (weight > ToBeat) best = candidate with
            {
                Action = candidate.Action == BehaviourActions.Fire && cell != homeCell ? BehaviourActions.Move : candidate.Action,
                Weight = weight, Objective = aim.Objective, Position = cell.position, Length = cell.length,
            };
        }
    }

    /// <summary>Blows, spells and waiting are for where the warrior stands; all else is scored at every cell.</summary>
    List<MoveCell> PlacesFor(BehaviourActions action)
    {
        if (action is not (BehaviourActions.None or BehaviourActions.Reload or BehaviourActions.Attack or BehaviourActions.Spell)) return Grid.GetMoveList();
        here.Clear();
        if (homeCell != null) here.Add(homeCell);
        return here;
    }

    /// <summary>Whether the foe could be struck from a cell at the end of a charge.</summary>
    protected bool CanCharge(MoveCell cell, Character foe) =>
        cell.IsUsable && Rules.CanStrikeFrom(cell.position, character, foe);

    protected bool MayCharge(Character foe) => !Foes.Any() && foe.hiddenState == HiddenState.Visible;

    /// <summary>With whom it is fighting. A friend who has struck it in a rage holds nobody.</summary>
    protected IEnumerable<Character> Foes => character.GetCombatants().Where(other => other.player != Side);
}
