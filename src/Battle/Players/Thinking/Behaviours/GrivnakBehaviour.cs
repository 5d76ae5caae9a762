namespace Korvessa;

/// <summary>Greedy and quick: runs for quellite, and strikes whoever carries it.</summary>
[Kind("grivnak")]
public class GrivnakBehaviour : MarksmanBehaviour
{
    /// <summary>Whoever ends its way so near to a piece has it: somewhere on the same cell.</summary>
    const float Touch = 1.5f;

    /// <summary>To go after a foe who could win soon is worth less than any blow or shot, and than loading.</summary>
    const float Chase = 2;

    protected override float ScoreMove(float weight, MoveCell cell, in Aim aim)
    {
        if (cell.length > idealMoveLength || LeadsNowhere(cell, aim)) return NoAction;
        float score = weight + aim.Gain(cell) * 0.1f;
        if (Scene == ScenarioType.QuelliteHunt && aim.Objective.Type == AIObjectiveType.Pickup) return score + Haste(cell, aim);
        score += care * Cover(cell);
        return Scene == ScenarioType.DefendTheFind ? score : LessDanger(score, cell);
    }

    /// <summary>What can be had now is taken. As long as enough quellite lies about, nobody looks left or right.</summary>
    float Haste(MoveCell cell, in Aim aim)
    {
        float score = Vector3.Distance(cell.position, aim.Objective.Target.Position) < Touch ? 1 : 0;
        if (shardsLeft >= 3) return score;
        return score - Danger(cell) + (cell.length > walklength ? Cover(cell) : 0);
    }

    protected override void AddCandidates(AIObjective objective, List<WeightedAction> list)
    {
        switch (objective.Type)
        {
            case AIObjectiveType.Character: AddFight(objective.Target.Need<Character>(), list); break;
            case AIObjectiveType.Map when character.HasAction("move"):
                list.Add(new(BehaviourActions.Move, 2 - WayCost(objective.Target)));
                break;
            case AIObjectiveType.Pickup when character.HasAction("move"):
                list.Add(new(BehaviourActions.Move, Find(objective.Target) - WayCost(objective.Target)));
                break;
            case AIObjectiveType.Friendly or AIObjectiveType.Self when character.HasAction("spell"):
                AddSpells(objective.Target.Need<Character>(), 4, list);
                break;
        }
        list.Add(new(BehaviourActions.None, 1));
    }

    protected virtual float Find(SceneObject pickup)
    {
        float distance = Vector3.Distance(character.Position, pickup.Position);
        if (Scene == ScenarioType.QuelliteHunt && pickup.Get<Pickup>()?.Contains("quellite") == true)
            return distance <= runLength / 2 ? 10 : distance <= runLength ? 8 : Judgement.farFind;
        return distance <= walklength ? 2 : 1;
    }

    void AddFight(Character foe, List<WeightedAction> list)
    {
        float alarm = 4 * Interception.Alarm(foe);
        if (character.HasAction("move"))
        {
            var (move, charge) = Approach(foe);
            bool isLastChance = Interception.IsLastChance(foe);
            if (isLastChance) move = 3 + alarm;
            else if (alarm > 0 && Interception.IsNearest(character, foe)) move = Chase;
            // Nobody turns his back on a fight only because somebody else carries quellite.
            bool isHeld = Foes.Any(other => !other.isStunned());
            if (!isHeld || isLastChance) list.Add(new(BehaviourActions.Move, move));
            if (MayCharge(foe)) list.Add(new(BehaviourActions.Charge, alarm > 0 ? 7 + alarm : charge));
        }
        if (character.HasAction("attack") && Blow(foe) is { } blow) list.Add(new(BehaviourActions.Attack, alarm > 0 ? 7 + alarm : blow));
        if (character.HasAction("range") && CanFire(foe) && Shot(foe) is { } shot) list.Add(new(BehaviourActions.Fire, alarm > 0 ? 7 + alarm : shot));
        if (character.HasAction("spell")) AddSpells(foe, 5 + alarm, list);
        if (character.HasAction("reload")) list.Add(new(BehaviourActions.Reload, Judgement.reload));
    }

    protected virtual float? Blow(Character foe) => Scene switch
    {
        ScenarioType.StreetFight or ScenarioType.QuelliteHunt => CarriesQuellite(foe) ? 6 : foe.isStunned() ? 3 : 4,
        ScenarioType.Breakthrough when !Side.defender && foe.isStunned() => null, // there is no time for that
        _ => 4,
    };

    protected virtual float? Shot(Character foe) => Scene switch
    {
        ScenarioType.QuelliteHunt => CarriesQuellite(foe) ? 10 : 8,
        ScenarioType.Occupy when !IsInGoal(character) => null,
        _ => 4,
    };

    void AddSpells(Character target, float weight, List<WeightedAction> list)
    {
        for (int i = 0; i < character.spells.Count; i++)
            if (!character.spells[i].IsTried && Offers(character.spells[i], target)) list.Add(new(BehaviourActions.Spell, weight, i));
    }

    bool Offers(Spell spell, Character target) => spell.Type switch
    {
        SpellType.Target => spell.CanTarget(character, target),
        SpellType.Attack => spell.CanAttack(character, target),
        SpellType.Buff => target == character,
        _ => false,
    };
}
