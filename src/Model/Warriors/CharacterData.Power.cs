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

    public float GetSpellPower()
    {
        if (Skills.GetSkillTree(SkillTreeType.Magic, treeTypes) is not { } tree) return 0;
        var owned = skills.Select(tree.FindSkill).OfType<SkillData>().ToList();
        if (owned.Count == 0) return 0;

        var practice = new Dictionary<string, int>();
        foreach (var skill in owned.Where(skill => skill.type == SkillType.SpellLevel))
            foreach (var unlock in skill.unlocks.Where(unlock => unlock.type == SkillType.SpellLevel))
                practice[unlock.data] = practice.GetValueOrDefault(unlock.data) + unlock.value;

        int bonus = GetSpellBonus(), penalty = GetArmourPenalty();
        float sum = 0;
        foreach (var unlock in owned.SelectMany(skill => skill.unlocks).Where(unlock => unlock.type == SkillType.Spell))
        {
            if (SpellData.GetAsset(unlock.data) is not { } spell) continue;
            int chance = bonus + practice.GetValueOrDefault(unlock.data) + spell.difficulty - (spell.applyArmourPenalty ? penalty : 0);
            sum += spell.power * Math.Min(chance, 100);
        }
        return sum;
    }
}
