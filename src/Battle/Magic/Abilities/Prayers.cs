namespace Korvessa;

[Kind(nameof(ArmourOfRighteousnessAbility))]
public sealed class ArmourOfRighteousnessAbility : Ability
{
    public int defence = 80;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Defence ? defence : val;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.DefenceMin ? Math.Max(val, defence / 2)
        : asked == Question.DefenceMax ? Math.Min(val, defence)
        : val;
}

[Kind(nameof(TovrinHammerAbility))]
public sealed class TovrinHammerAbility : Ability
{
    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) => stat switch
    {
        Characteristic.Strength => val + 20,
        Characteristic.CriticalHit => val * 2,
        _ => val,
    };

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.EnemyDefence ? Math.Min(val, 35) : val;
}

/// <summary>Halves the first attack of each unholy enemy in a turn.</summary>
[Kind(nameof(SignOfTovrinAbility))]
public sealed class SignOfTovrinAbility : Ability
{
    const WarbandType unholy = WarbandType.Possessed | WarbandType.Undead;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.AttackerSkill && owner?.enemy is { } attacker && (attacker.data.warband & unholy) != 0
            && !attacker.attackedOpponents.Contains(owner) ? val / 2 : val;
}

[Kind(nameof(AugurRighteousFuryAbility))]
public sealed class AugurRighteousFuryAbility : Ability
{
    const WarbandType unholy = WarbandType.Possessed | WarbandType.Undead | WarbandType.Grivnak;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Strength && owner?.Victim is { } victim && (victim.data.warband & unholy) != 0 ? val + 10 : val;
}

[Kind(nameof(SpellBonusAbility))]
public sealed class SpellBonusAbility : Ability
{
    public int bonus = 10;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.SpellBonus ? val + bonus : val;
}

/// <summary>Casts in half its armour, and is protected by the same half.</summary>
[Kind(nameof(WarriorWizardAbility))]
public sealed class WarriorWizardAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.ArmourPenalty ? val / 2 : val;
}
