namespace Korvessa;

/// <summary>What a warrior can do at this moment, in the numbers of the rules.</summary>
public sealed partial class Character
{
    ItemLevel LevelOf(ItemData item) => data.GetItemLevel(item.type);

    int Of(ItemData? item, Characteristic stat) => item == null ? 0 : item.GetStat(stat, LevelOf(item));

    int Own(Characteristic characteristic) => ApplyAbilitiesToStat(characteristic, stat[characteristic]);

    int Items(Characteristic characteristic)
    {
        int sum = 0;
        foreach (var item in slots) sum += Of(item, characteristic);
        return sum;
    }

    public int GetMove() => 2 * (Own(Characteristic.Move) + Items(Characteristic.Move) + moveReduction.move);

    public int GetRun() =>
        GetMove() + 2 * (Own(Characteristic.Move) + Items(Characteristic.Move) + moveReduction.run - (CarriesTreasure ? 1 : 0));

    public MoveRate GetMoveRate(float distance) =>
        GetMove() < distance ? MoveRate.Run : distance > 0 ? MoveRate.Move : MoveRate.None;

    public int GetWeaponSkill()
    {
        int skill = stat.WeaponSkill;
        if (isStunned()) skill = ApplyAbilities(Question.Torment, false) ? 0 : (int)MathF.Round(skill / 2f);
        return ApplyAbilitiesToStat(Characteristic.WeaponSkill, skill + Of(GetSlotItem(ItemSlot.RightHand), Characteristic.WeaponSkill));
    }

    public int GetBallisticSkill() => Own(Characteristic.BallisticSkill) + Items(Characteristic.BallisticSkill);

    public int GetStrength()
    {
        int strength = Own(Characteristic.Strength);
        if (ActiveItem is { } weapon && !(weapon.type is "flail" or "morningstar" && !charging)) // those need a run-up
            strength += Of(weapon, Characteristic.Strength) * (BurnsTheUnholy(weapon) ? 2 : 1);
        foreach (var item in slots)
            if (item != ActiveItem && item is not RangedItemData) strength += Of(item, Characteristic.Strength);
        return strength;
    }

    bool BurnsTheUnholy(ItemData weapon) =>
        weapon.tags.Contains("tovrinite", StringComparison.Ordinal) && player.ActivePlayer
        && player.Target?.data.warband is WarbandType.Undead or WarbandType.Possessed;

    public int GetDefence() => Own(Characteristic.Defence) + GetDefenceFromArmour();

    public int GetDefenceFromArmour()
    {
        int sum = 0;
        foreach (var item in slots)
            if (item is ArmourItemData or AbilityItemData) sum += Of(item, Characteristic.Defence);
        return ApplyAbilities(Question.ArmourPenalty, sum);
    }

    /// <summary>What protects it from this attacker and the weapon that he is using.</summary>
    public int GetDefence(Character attacker)
    {
        int defence = GetDefence();
        if (attacker.ActiveItem is not RangedItemData && HasAbility("dwarfrangershield")) defence += 10;
        if (attacker.ActiveItem is { } weapon)
        {
            int change = attacker.ApplyAbilities(Question.AxeMaster, attacker.Of(weapon, Characteristic.Defence));
            if (!Equipment.IsHammer(weapon.type)) defence += change;
            else if (change > 0) defence = Math.Min(defence, change); // a hammer does not mind thick plates
        }
        if (attacker.ApplyAbilities(Question.NoParry, false) && ApplyAbilities(Question.StepAside, false)) defence -= 10;
        defence = attacker.ApplyAbilities(Question.EnemyDefence, defence);
        return ApplyAbilities(Question.DefenceMax, ApplyAbilities(Question.DefenceMin, defence));
    }

    public int GetInitiative() => Own(Characteristic.Initiative) + Items(Characteristic.Initiative);

    public int GetAttacks()
    {
        int attacks = Own(Characteristic.Attacks) + Items(Characteristic.Attacks) + (mentalState.HasFlag(MentalState.Frenzy) ? 1 : 0);
        return ApplyAbilities(Question.DoubleAttacks, false) ? attacks * 2 : attacks;
    }

    public int GetParryChance() => ApplyAbilitiesToStat(Characteristic.Parry, 0) + Items(Characteristic.Parry);

    public int GetCriticalHitChance() => Own(Characteristic.CriticalHit) + Of(ActiveItem, Characteristic.CriticalHit);

    public int GetLeadership() => Own(Characteristic.Leadership) + Items(Characteristic.Leadership);

    /// <summary>Within it nobody hides from this warrior.</summary>
    public int GetAwarenessRange() => 2 * ApplyAbilities(Question.Awareness, Math.Max(10, GetInitiative()) / 10);

    public int GetVisualRange() => 2 * Math.Min(48, ApplyAbilities(Question.Visual, Math.Max(10, GetInitiative())));

    public int GetItemSpellBonus() => ApplyAbilities(Question.SpellBonus, CarriedItems().Sum(item => item?.spellBonus ?? 0));

    public float GetAttackRange() => GetReach(MAX_ATTACK_RANGE);

    public float GetReach(float value) =>
        GetSlotItem(ItemSlot.RightHand) is CombatItemData weapon ? value * weapon.GetReach(LevelOf(weapon)) : value;

    public int GetShotCount() =>
        GetSlotRangeItem(ItemSlot.LeftHand) is { } weapon ? ApplyAbilities(Question.Shots, weapon.GetShots(LevelOf(weapon))) : 0;

    /// <summary>The fastest move after which it may still shoot.</summary>
    public MoveRate GetWeaponMoveRate() =>
        GetSlotRangeItem(ItemSlot.LeftHand) is { } weapon ? (MoveRate)ApplyAbilities(Question.MoveAndFire, (int)weapon.moveRate) : MoveRate.Run;

    /// <summary>In range units of two steps; who stands above his target is nearer to it.</summary>
    public int GetDistanceToTarget(Character target)
    {
        Vector3 own = Position, other = target.Position;
        float x = other.X - own.X, z = other.Z - own.Z;
        float distance = MathF.Sqrt(x * x + z * z);
        return ApplyAbilities(Question.Range, (int)MathF.Round((distance - (own.Y - other.Y) / 2) / 2));
    }

    /// <summary>What cover costs this shooter.</summary>
    public int GetCoverMod(int mod)
    {
        if (GetSlotRangeItem(ItemSlot.LeftHand) is { } weapon && LevelOf(weapon) == ItemLevel.Master)
        {
            if (weapon.tags.Contains("scope", StringComparison.Ordinal)) mod = 0;
            else if (weapon.type == "bow") mod /= 2;
        }
        return ApplyAbilities(Question.Cover, mod);
    }
}
