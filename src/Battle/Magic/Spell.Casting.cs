namespace Korvessa;

/// <summary>What all spells share when they are cast, and when a record of them is applied.</summary>
public partial class Spell
{
    /// <summary>The chance in 100 that it works for its owner now, or would without anything that hinders the hands.</summary>
    public int GetDifficulty(bool inArmour = true) =>
        Math.Min(difficulty - (inArmour ? ArmourPenalty : 0) + bonus + owner.GetItemSpellBonus(), 100);

    /// <summary>How likely, of 100, each of its hits strikes somebody, if they have dice of their own; otherwise null.</summary>
    public virtual int? GetToHit(Character target) => null;

    /// <summary>How much of that its owner's armour takes away.</summary>
    public int ArmourPenalty => applyArmourPenalty ? owner.GetDefenceFromArmour() : 0;

    /// <summary>Begins its record with one draw for whether it works. A power of the body draws nothing.</summary>
    protected ActionData Attempt() =>
        new("spell", owner) { spell = AssetName, result = IsInnate || Rules.GetRNG().Chance(GetDifficulty()) };

    /// <summary>Queues what came of it.</summary>
    protected ActionData Cast(ActionData record)
    {
        if (IsInnate) owner.AddUsedAction(AssetName);
        return Battle.AddAction(record, freeAction);
    }

    protected static ActionData BuildSpellStateAction(Character caster, int index) => new("spell_state", caster) { selectedSpell = index };

    public virtual bool HasImmunity(Character target) => target.ApplyAbilities(Question.MagicImmune, false);

    /// <returns>Whether magic could harm the defender at all.</returns>
    protected bool ApplySpellDamage(ActionTarget entry, Character attacker, Character defender)
    {
        if (HasImmunity(defender))
        {
            (entry.stopped, entry.damage, entry.attackResult) = (entry.damage, 0, AttackResult.Resisted);
            return false;
        }
        Rules.ApplyDamage(entry, attacker, defender);
        return true;
    }

    /// <summary>Rolls hits on somebody, whose armour may stop them.</summary>
    protected ActionTarget Strike(ActionData record, Character target, int rolls, int toHit = 100)
    {
        int hits = Rules.GetHits(rolls, toHit, Rules.GetDefence(owner, target), out int stopped, false, RollsAgain(target));
        return Hurt(record, target, hits, stopped);
    }

    protected static bool RollsAgain(Character target) => target.ApplyAbilities(Question.BlessedSight, false);

    /// <summary>Hurts somebody, unless magic can't.</summary>
    protected ActionTarget Hurt(ActionData record, Character target, int damage, int stopped = 0)
    {
        var wound = record.AddTarget(target);
        (wound.damage, wound.stopped) = (damage, stopped);
        ApplySpellDamage(wound, owner, target);
        Suffer(wound);
        return wound;
    }

    /// <summary>Has its owner pay with hit points. Nothing protects from that.</summary>
    protected ActionTarget Pay(ActionData record, int price)
    {
        var wound = record.AddTarget(owner);
        wound.damage = price;
        if (price > 0) Rules.Wound(wound, owner, owner);
        Suffer(wound);
        return wound;
    }

    /// <summary>Does to all targets what their record says.</summary>
    protected static void ApplyWounds(ActionData record)
    {
        foreach (var wound in record.targets)
        {
            Ruleset.ApplyOutcome(wound, record.character, DamageType.Spell);
            Suffer(wound);
        }
    }

    /// <summary>Who strikes himself down does nothing more.</summary>
    static void Suffer(ActionTarget wound)
    {
        if (wound.attackResult is AttackResult.Hit or AttackResult.Stunned) wound.target.lastDamage = DamageType.Spell;
        if (wound.attackResult is AttackResult.Stunned or AttackResult.OutOfAction) wound.target.ClearActions();
    }

    /// <summary>Looks at a record that comes from a file or another computer.</summary>
    /// <returns>Why it can't be one of this spell, or null if it can.</returns>
    public virtual string? FindFault(ActionData record) => record.result && NeedsTarget && record.targets.Count == 0 ? "it has no target" : null;

    protected virtual bool NeedsTarget => Type is SpellType.Target or SpellType.Attack;
}
