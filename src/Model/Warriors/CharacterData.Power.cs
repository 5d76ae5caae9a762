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

    /// <summary>Only those who study magic are feared for it, and for nothing that they have learnt elsewhere.</summary>
    public float GetSpellPower()
    {
        if (Skills.GetSkillTree(SkillTreeType.Magic, treeTypes) is not { } magic) return 0;
        var learnt = skills.Select(magic.FindSkill).OfType<SkillData>().ToList();
        return (from skill in learnt
                from unlock in skill.unlocks
                where unlock.type == SkillType.Spell
                let spell = SpellData.GetAsset(unlock.data)
                where spell != null
                select spell.power * GetCastChance(spell, Practice(unlock.data, learnt))).Sum();
    }

    /// <summary>In how many of 100 tries the warrior would cast the spell as it is now, in its armour.</summary>
    public int GetCastChance(string id) => SpellData.GetAsset(id) is { } spell ? GetCastChance(spell, GetPractice(id)) : 0;

    int GetCastChance(SpellData spell, int practice) =>
        Math.Min(GetSpellBonus() + practice + spell.difficulty - (spell.applyArmourPenalty ? GetArmourPenalty() : 0), 100);

    /// <summary>What practice adds to the chance to cast a spell, whichever subject it belongs to.</summary>
    public int GetPractice(string spell) => Practice(spell, Skills.Owned(this));

    /// <summary>It is a skill of its own: what others teach besides doesn't count.</summary>
    static int Practice(string spell, IEnumerable<SkillData> learnt) =>
        (from skill in learnt
         where skill.type == SkillType.SpellLevel
         from unlock in skill.unlocks
         where unlock.type == SkillType.SpellLevel && unlock.data == spell
         select unlock.value).Sum();
}
