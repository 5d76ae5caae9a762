namespace Korvessa;

/// <summary>What a spell does and how often it works, as a warrior has learnt it or reads it on a thing.</summary>
static class SpellWords
{
    public static IEnumerable<string> Of(Spell spell, Character caster)
    {
        if (spell.IsInnate || spell.GetDifficulty() == 100) return Describe(spell, caster); // it never fails
        string chance = Localisation.GetString("t.spell.chance", ("chance", spell.GetDifficulty()));
        if (spell.ArmourPenalty > 0) chance += ". " + Localisation.GetString("t.spell.armour", ("chance", spell.GetDifficulty(inArmour: false)));
        return Describe(spell, caster).Append(chance);
    }

    static IEnumerable<string> Describe(Spell spell, Character caster)
    {
        if (spell.Lesson is { } skill) return [Localisation.GetString("t.skills.desc." + skill.id, skill.Numbers)];
        for (int slot = 0; slot < EquipmentData.POUCH_COUNT; slot++)
            if (caster.GetPouchSlotItem(slot) is SpellItemData thing && thing.spell == spell.AssetName) return thing.Info;
        return [];
    }
}
