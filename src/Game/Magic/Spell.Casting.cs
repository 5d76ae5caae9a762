namespace Korvessa;

/// <summary>What all spells share when they are cast.</summary>
public partial class Spell
{
    /// <summary>The chance in 100 that it works for its owner now.</summary>
    public int GetDifficulty()
    {
        int armour = applyArmourPenalty ? owner.GetDefenceFromArmour() : 0;
        return Math.Min(difficulty - armour + bonus + owner.GetItemSpellBonus(), 100);
    }

    protected ActionData Attempt() => new("spell", owner) { result = Battle.GetRuleset().GetRNG().Chance(GetDifficulty()) };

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
        Battle.GetRuleset().ApplyDamage(entry, attacker, defender);
        return true;
    }
}
