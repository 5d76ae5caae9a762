namespace Korvessa;

public partial class CharacterData
{
    /// <summary>What the warrior is worth in a fight. Its items and abilities have to be loaded.</summary>
    public float GetPowerLevel()
    {
        int strength = Total(Characteristic.Strength);
        float power = WarriorPower.Of(new WarriorPower.Numbers
        {
            attacks = Total(Characteristic.Attacks), weaponSkill = Total(Characteristic.WeaponSkill),
            ballisticSkill = Total(Characteristic.BallisticSkill), strength = strength,
            defence = Total(Characteristic.Defence), initiative = Total(Characteristic.Initiative),
            leadership = Total(Characteristic.Leadership), critical = Total(Characteristic.CriticalHit),
            parry = Total(Characteristic.Parry), wounds = stats.Get(Characteristic.Wounds), move = stats.Get(Characteristic.Move),
            moveBonus = GetMoveBonus(MoveStatType.Move), runBonus = GetMoveBonus(MoveStatType.Run),
            shots = GetRangedShots(), rangedStrength = GetRangedStrength(strength), accuracy = GetRange(),
            abilities = abilityCache.Sum(ability => ability.power), spells = GetSpellPower(),
        });
        return FindItemInSlot(ItemSlot.Pet) is PetItemData pet ? power + PetPower(pet) : power;
    }

    int Total(Characteristic stat) => stats.Get(stat) + GetStatBonus(stat);

    float PetPower(PetItemData pet) =>
        WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warband)?.GetWarriorTemplate(pet.template)?.powerLevel ?? 0;

    public float GetSpellPower() => LearntSpells(SkillType.Spell)
        .Sum(unlock => SpellData.GetAsset(unlock.data) is { } spell ? spell.power * GetCastChance(unlock.data) : 0);

    /// <summary>In how many of 100 tries the warrior would cast the spell as it is now, in its armour.</summary>
    public int GetCastChance(string id)
    {
        if (SpellData.GetAsset(id) is not { } spell) return 0;
        int practice = LearntSpells(SkillType.SpellLevel).Where(unlock => unlock.data == id).Sum(unlock => unlock.value);
        return Math.Min(GetSpellBonus() + practice + spell.difficulty - (spell.applyArmourPenalty ? GetArmourPenalty() : 0), 100);
    }

    /// <summary>A spell counts whatever else its skill teaches first; practice only as a skill of its own, as in battle.</summary>
    IEnumerable<UnlockData> LearntSpells(SkillType type) =>
        from id in skills
        let skill = Skills.GetSkillTree(SkillTreeType.Magic, treeTypes)?.FindSkill(id)
        where skill != null && (type == SkillType.Spell || skill.type == type)
        from unlock in skill.unlocks
        where unlock.type == type
        select unlock;
}
