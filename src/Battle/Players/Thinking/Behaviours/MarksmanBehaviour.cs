namespace Korvessa;

/// <summary>
/// Fights, shoots, casts and goes for the scenario's goals, minding cover and enemy marksmen. The kinds derived from it
/// differ in what they care for most.
/// </summary>
public abstract class MarksmanBehaviour : ScoringBehaviour
{
    /// <summary>What each step is worth that the end of a charge lies on the foe's way to his goal. Whoever strikes from behind is left behind.</summary>
    const float InTheWay = 0.15f;

    readonly List<Character> marksmen = [];
    protected int runLength, walklength;
    /// <summary>Pieces of quellite on the ground; of interest only where they are hunted.</summary>
    protected int shardsLeft;

    /// <summary>How much marksmen and cover count on the way. Whoever has stood about for long minds them less.</summary>
    protected float care;

    protected virtual int LeastChance => 15;

    public override void Prepare()
    {
        base.Prepare();
        runLength = character.GetRun();
        walklength = character.GetMove();
        shardsLeft = Scene == ScenarioType.QuelliteHunt ? Scenario.CountQuelliteLeft() : 0;
        foreach (var cell in Grid.GetMoveList()) cell.danger = float.NaN;
        care = Math.Clamp(1 - (RoundsWithoutDeed - 1) * Judgement.impatience, 0, 1);
        marksmen.Clear();
        foreach (var opponent in Side.GetOpponents())
            if (IsMarksman(opponent) && opponent.hiddenState == HiddenState.Visible && !opponent.inCombat && !opponent.isOutOfAction())
                marksmen.Add(opponent);
    }

    /// <summary>The mean chance of the marksmen who see a cell to hit the warrior there. It belongs to the cell, whatever the goal.</summary>
    protected float Danger(MoveCell cell)
    {
        if (!float.IsNaN(cell.danger)) return cell.danger;
        using var there = new WhatIf(character, cell.position);
        int sum = 0, count = 0;
        foreach (var opponent in marksmen)
        {
            if (Vector3.Distance(opponent.Position, cell.position) > opponent.GetVisualRange()
                || !Rules.HasLineOfSight(opponent, character) || Rules.InCover(opponent, character)) continue;
            sum += Rules.GetRangeToHit(opponent, character);
            count++;
        }
        return cell.danger = count == 0 ? 0 : (float)sum / count * 0.01f * care;
    }

    /// <summary>What is left of a score at a cell. The danger, which takes many rays, is worked out only where that could be the best.</summary>
    protected float LessDanger(float score, MoveCell cell) => score <= ToBeat ? NoAction : score - Danger(cell);

    protected static Judgement Judgement => Ruleset.GetData().judgement;

    /// <summary>Of two goals alike the nearer one counts for more, so that nobody runs to and fro between them.</summary>
    protected float WayCost(SceneObject goal) =>
        Math.Min(Judgement.wayCostMost, Judgement.wayCost * Vector3.Distance(character.Position, goal.Position));

    /// <summary>Whoever can't get nearer to a place waits, rather than walk up and down.</summary>
    protected static bool LeadsNowhere(MoveCell cell, in Aim aim) => aim.Objective.Type == AIObjectiveType.Map && aim.Gain(cell) <= 0;

    protected static float Cover(MoveCell cell) => cell.inCover ? CoverBonus : 0;

    protected override float Score(in WeightedAction candidate, MoveCell cell, in Aim aim)
    {
        bool home = cell == homeCell;
        return candidate.Action switch
        {
            BehaviourActions.None or BehaviourActions.Reload => home ? candidate.Weight + Cover(cell) : NoAction,
            BehaviourActions.Move => cell.IsUsable && !home ? ScoreMove(candidate.Weight, cell, aim) - (IsWayBack(cell) ? Judgement.wayBack : 0) : NoAction,
            BehaviourActions.Fire => ScoreFire(candidate.Weight, cell, aim.Foe),
            BehaviourActions.Charge => CanCharge(cell, aim.Foe)
                ? candidate.Weight + Rules.GetMeleeToHit(character, aim.Foe) * 0.01f + (runLength - cell.length) * 0.01f
                    + InTheWay * aim.Ahead(cell) : NoAction,
            BehaviourActions.Attack => home && Rules.OpponentInCombatRange(character, aim.Foe)
                ? candidate.Weight + Rules.GetMeleeToHit(character, aim.Foe) * 0.01f : NoAction,
            BehaviourActions.Spell => home ? ScoreSpell(candidate, aim.Warrior) : NoAction,
            _ => NoAction,
        };
    }

    protected abstract float ScoreMove(float weight, MoveCell cell, in Aim aim);

    /// <summary>The shot from here; or the step to a cell from which it could be made, for a later decision.</summary>
    float ScoreFire(float weight, MoveCell cell, Character foe)
    {
        int chance = cell == homeCell ? ChanceToHit(foe) : cell.IsUsable ? ChanceFrom(cell, foe) : 0;
        return chance < LeastChance ? NoAction : LessDanger(weight + chance * 0.01f, cell);
    }

    int ChanceToHit(Character foe) => Side.CanShootOpponent(character, foe) ? Rules.GetRangeToHit(character, foe) : 0;

    int ChanceFrom(MoveCell cell, Character foe)
    {
        if (!character.HasAction("move") || !HasCandidate(BehaviourActions.Move, above: 0)) return 0;
        var rate = character.GetMoveRate(cell.length);
        if (character.GetSlotRangeItem(ItemSlot.LeftHand) == null || rate > character.GetWeaponMoveRate()) return 0;
        using var there = new WhatIf(character, cell, rate);
        return Rules.OpponentInCombatRange(character, foe) ? 0 : ChanceToHit(foe);
    }

    /// <summary>Of spells that are equally good, the one that was heard least is next. Otherwise nobody would ever cast his second.</summary>
    float ScoreSpell(in WeightedAction candidate, Character? target)
    {
        var spell = character.spells[candidate.Spell];
        bool can = spell.IsAvailable() && spell.Type switch
        {
            SpellType.Target => target != null && spell.CanTarget(character, target),
            SpellType.Attack => target != null && spell.CanAttack(character, target),
            SpellType.Buff => spell.CanUse(),
            _ => false,
        };
        return can ? spell.GetWeight(target ?? character, candidate.Weight) - 0.01f * spell.TimesTried : NoAction;
    }

    /// <summary>How much it likes to go to a foe, and to charge him.</summary>
    protected virtual (float move, float charge) Approach(Character foe) => Scene switch
    {
        ScenarioType.StreetFight => (0, 4),
        ScenarioType.QuelliteHunt => CarriesQuellite(foe) ? (5, 7) : (0, 6),
        ScenarioType.Occupy => (0, IsInGoal(foe) ? 4 : 2),
        ScenarioType.Breakthrough => (Side.defender ? 1 : 0, 3),
        ScenarioType.DefendTheFind => (0, WouldLeavePost(foe) ? 1 : 3),
        _ => (1, 3),
    };

    protected static bool CarriesQuellite(Character foe) => foe.GetCollectedItems().Exists(find => find.Contains("quellite")); // in a bag too

    protected bool IsInGoal(Character warrior) =>
        Scenario.Instance.GetObjectives(Side).Exists(goal => goal.CharacterInBounds(warrior));

    /// <summary>Whether it stands on the ground that its side defends, and the foe does not.</summary>
    protected bool WouldLeavePost(Character foe) => Side.defender && IsInGoal(character) && !IsInGoal(foe);

    protected bool CanFire(Character foe) => character.GetSlotRangeItem(ItemSlot.LeftHand) is { } weapon
        && (weapon.closeCombat ? character.inCombat : !character.inCombat && !foe.inCombat);
}
