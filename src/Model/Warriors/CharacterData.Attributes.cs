namespace Korvessa;

public enum MoveStatType { Move, Run }

/// <summary>Why a warrior can't carry an item.</summary>
public enum EquipReason { None, Unsolveable, Skill, Required }

public partial class CharacterData
{
    /// <summary>What all warriors of its trade have in common; null where its faction isn't known.</summary>
    public WarriorTemplateData? Kind => WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warband)?.GetWarriorTemplate(ActiveTemplate);

    /// <summary>The ids of the abilities that its skills give.</summary>
    public List<string> GetAbilities() =>
    [
        .. from skill in Skills.Owned(this)
           where skill.type == SkillType.Ability
           from unlock in skill.unlocks
           where unlock.type == SkillType.Ability
           select unlock.data,
    ];

    public bool CanEquip(ItemManifestEntry entry, out EquipReason reason)
    {
        reason = EquipReason.Unsolveable;
        if (!string.IsNullOrEmpty(entry.requiredRace) && !entry.requiredRace.Contains(race, StringComparison.Ordinal)) return false;
        if ((entry.warbands & warband) == 0 && !entry.IncludesTemplate(ActiveTemplate)) return false;
        if (ReleaseChannel.Excludes(entry.excludeChannels)) return false;
        reason = unlocks.Contains(entry.type) ? EquipReason.None : EquipReason.Skill;
        return reason == EquipReason.None;
    }

    public int GetStatBonus(Characteristic stat)
    {
        int bonus = ApplyAbilitiesToStat(stat, 0, power: true);
        if (stat == Characteristic.Move) return 0; // counted by GetMoveBonus
        foreach (var item in itemCache)
            if (CountsFor(item, stat)) bonus += item.GetStat(stat, GetItemLevel(item.type));
        return bonus;
    }

    /// <summary>
    /// What things worn and habits add on the warrior's sheet. A habit that helps only now and then counts in full here, and by half
    /// for the power.
    /// </summary>
    public int GetShownBonus(Characteristic stat)
    {
        int bonus = ApplyAbilitiesToStat(stat, 0, power: false);
        foreach (var item in itemCache)
            if (IsShownFor(item, stat)) bonus += item.GetStat(stat, GetItemLevel(item.type));
        return bonus;
    }

    static bool IsShownFor(ItemData item, Characteristic stat) => IsWorn(item) && (stat != Characteristic.Defence || Protects(item));

    /// <summary>What has changed a characteristic since the first day: wounds and lessons, then what is worn, then habits. Weight comes on top.</summary>
    public IEnumerable<(string cause, int amount)> GetOrigins(Characteristic stat)
    {
        foreach (var change in stats.GetHistory(stat))
        {
            string cause = change.type == StatHistoryType.Injury ? "t.injury.name." + change.data.TrimEnd('i') : "t.skills.name." + change.data;
            yield return (Localisation.GetString(cause), change.amount);
        }
        foreach (var item in itemCache)
            if (IsShownFor(item, stat) && item.GetStat(stat, GetItemLevel(item.type)) is not 0 and var bonus) yield return (item.GetLocalisedName(), bonus);
        foreach (var ability in abilityCache)
            if (ability.ApplyAtRest(this, stat, 0) is not 0 and var bonus) yield return (NameOf(ability), bonus);
    }

    /// <summary>As the skill is called that has taught it, or as its kind is told to be.</summary>
    string NameOf(AbilityData ability)
    {
        bool Teaches(UnlockData unlock) => unlock.type == SkillType.Ability && unlock.data == ability.AssetName;
        var skill = Skills.Owned(this).FirstOrDefault(skill => skill.unlocks.Exists(Teaches));
        string key = skill != null ? "t.skills.name." + skill.id : "t.attribute." + ability.AssetName;
        string name = Localisation.Knows(key) ? Localisation.GetString(key) : ability.desc;
        return ability.conditional ? Localisation.GetString("t.equip.attimes", ("cause", name)) : name;
    }

    static bool CountsFor(ItemData item, Characteristic stat) => stat switch
    {
        Characteristic.Strength => true,
        Characteristic.Defence => Protects(item),
        _ => IsWorn(item),
    };

    static bool IsWorn(ItemData item) => item.slot <= ItemSlot.RightHand;

    static bool Protects(ItemData item) => item is ArmourItemData or AbilityItemData;

    public int GetMoveBonus(MoveStatType type)
    {
        int bonus = ApplyAbilitiesToStat(Characteristic.Move, 0, power: false);
        foreach (var item in itemCache)
            if (IsWorn(item)) bonus += item.GetStat(Characteristic.Move, GetItemLevel(item.type));
        var (move, run) = Equipment.GetMoveReduction(GetWeight());
        return bonus + (type == MoveStatType.Move ? move : run);
    }

    public int ApplyAbilitiesToStat(Characteristic stat, int value, bool power)
    {
        foreach (var ability in abilityCache)
            value += power ? ability.GetPowerStatBonus(this, stat, 0) : ability.ApplyAtRest(this, stat, 0);
        return value;
    }

    /// <summary>Lets each ability answer a question of the camp in turn.</summary>
    public int ApplyAbilities(Question<int> question, int value)
    {
        foreach (var ability in abilityCache) value = ability.ApplyAtRest(this, question, value);
        return value;
    }

    public int GetWeight() => ApplyAbilities(Question.Weight, itemCache.Where(IsWorn).Sum(item => item.weight));

    public int GetSpellBonus() => ApplyAbilities(Question.SpellBonus, itemCache.Sum(item => item.spellBonus));

    public int GetArmourPenalty() =>
        ApplyAbilities(Question.ArmourPenalty, itemCache.Where(Protects).Sum(item => item.GetStat(Characteristic.Defence, GetItemLevel(item.type))));

    public int GetRangedShots()
    {
        if (FindItemInSlot(ItemSlot.LeftHand) is not RangedItemData weapon) return 0;
        int shots = weapon.GetShots(GetItemLevel(weapon.type));
        foreach (var ability in abilityCache)
            shots = ability.ApplyAtRest(this, Question.Shots, shots) + (ability.desc == "hunter" ? 1 : 0);
        return weapon.closeCombat ? shots + 1 : shots;
    }

    public int GetRangedStrength(int strength)
    {
        if (FindItemInSlot(ItemSlot.LeftHand) is not RangedItemData weapon) return 1;
        int own = weapon.strength > 0 ? weapon.strength : strength;
        return ApplyAbilities(Question.RangedStrength, weapon.GetStat(Characteristic.Strength, GetItemLevel(weapon.type)) + own);
    }

    public int GetRange() =>
        FindItemInSlot(ItemSlot.LeftHand) is RangedItemData weapon ? weapon.GetAccuracy(GetItemLevel(weapon.type)) : 1;

    public ItemData? FindItemInCache(string name)
    {
        foreach (var item in itemCache)
            if (item.AssetName == name) return item;
        return null;
    }

    public ItemData? FindItemInSlot(ItemSlot place)
    {
        foreach (var item in itemCache)
            if (item.slot == place) return item;
        return null;
    }

    public AbilityData[] GetAbilityCache() => [.. abilityCache];
}
