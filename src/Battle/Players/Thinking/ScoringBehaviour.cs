namespace Korvessa;

/// <summary>Scores the actions that a derived behaviour offers at every cell in reach.</summary>
public abstract class ScoringBehaviour : AIBehaviour
{
    readonly List<WeightedAction> candidates = [];
    readonly List<MoveCell> here = [];
    /// <summary>To which of the best actions a step may be the better choice, and its base weight.</summary>
    readonly List<(int place, float weight)> steps = [];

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

    /// <summary>
    /// Steps are scored last, the most promising first: each needs a search for its way, into which most of the time of a
    /// decision goes, and many can't be the best choice any more.
    /// </summary>
    protected override void AddBestActions(List<AIObjective> objectives, List<WeightedAction> list)
    {
        steps.Clear();
        foreach (var objective in objectives)
        {
            ListCandidates(objective);
            if (scoresInFull)
            {
                bool mayStep = HasCandidate(BehaviourActions.Move, toBeat - MostForAStep(objective));
                list.Add(FindBest(objective, mayStep ? GetMoveTarget(objective) : objective.Target.Position, withSteps: true));
                continue;
            }
            foreach (var candidate in candidates)
                if (candidate.Action == BehaviourActions.Move) steps.Add((list.Count, candidate.Weight));
            list.Add(FindBest(objective, objective.Target.Position, withSteps: false));
        }
        steps.Sort((one, other) => other.weight.CompareTo(one.weight));
        foreach (var (place, weight) in steps)
        {
            var objective = list[place].Objective;
            if (weight <= toBeat - MostForAStep(objective)) continue;
            ListCandidates(objective);
            list[place] = FindBest(objective, GetMoveTarget(objective), withSteps: true);
        }
    }

    void ListCandidates(AIObjective objective)
    {
        candidates.Clear();
        AddCandidates(objective, candidates);
    }

    /// <param name="target">The point towards which steps are measured.</param>
    WeightedAction FindBest(AIObjective objective, Vector3 target, bool withSteps)
    {
        var warrior = objective.Target.Get<Character>();
        var aim = new Aim(objective, warrior, target, Vector3.Distance(character.Position, target), warrior != null ? CourseOf(warrior) : Vector3.Zero);
        WeightedAction? best = null;
        foreach (var cell in PlacesToAct(withSteps))
            foreach (ref readonly var candidate in candidates.AsSpan())
            {
                if (candidate.Action == BehaviourActions.Move && !withSteps) continue;
                float weight = Score(candidate, cell, aim);
                if (!(weight > (best?.Weight ?? NoAction))) continue;
                best = candidate with
                {
                    Action = candidate.Action == BehaviourActions.Fire && cell != homeCell ? BehaviourActions.Move : candidate.Action,
                    Weight = weight, Objective = objective, Position = cell.position, Length = cell.length,
                };
                toBeat = Math.Max(toBeat, weight);
            }
        return best ?? Wait(objective);
    }

    static Vector3 CourseOf(Character foe) => Interception.WayLeft(foe) is var way && way != Vector3.Zero ? Vector3.Normalize(way) : way;

    /// <summary>Blows, spells and waiting are for where the warrior stands; all else is scored at every cell.</summary>
    List<MoveCell> PlacesToAct(bool withSteps)
    {
        foreach (var candidate in candidates.AsSpan())
            if (candidate.Action is not (BehaviourActions.None or BehaviourActions.Reload or BehaviourActions.Attack or BehaviourActions.Spell)
                && (withSteps || candidate.Action != BehaviourActions.Move))
                return Grid.GetMoveList();
        here.Clear();
        if (homeCell != null) here.Add(homeCell);
        return here;
    }

    /// <summary>Whether the foe could be struck from a cell at the end of a charge.</summary>
    protected bool CanCharge(MoveCell cell, Character foe) =>
        cell.IsUsable && Rules.CanStrikeFrom(cell.position, character, foe);

    protected bool MayCharge(Character foe) => !character.inCombat && foe.hiddenState == HiddenState.Visible;
}
