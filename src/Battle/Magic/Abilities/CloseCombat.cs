namespace Korvessa;

[Kind(nameof(PitFighterAbility))]
public sealed class PitFighterAbility : Ability
{
    public int bonus = 10;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.WeaponSkill && owner is null or { InCover: true } ? val + bonus : val;
}

/// <summary>Parries while nothing heavy is in the way.</summary>
[Kind(nameof(DuelistAbility))]
public sealed class DuelistAbility : Ability
{
    public int parryBonus = 25;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Parry && data.GetWeight() < 3 ? val + parryBonus : val;
}

[Kind(nameof(CombatAttacksAbility))]
public sealed class CombatAttacksAbility : Ability
{
    public int bonus = 1;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Attacks && (owner == null || owner.GetCombatantCount() >= 2) ? val + bonus : val;

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked != Question.AloneTest && val;
}

[Kind(nameof(CombatCriticalAbility))]
public sealed class CombatCriticalAbility : Ability
{
    public int bonus = 10;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.CriticalHit && owner?.ActiveItem is not RangedItemData ? val + bonus : val;
}

[Kind(nameof(CombatDefenceAbility))]
public sealed class CombatDefenceAbility : Ability
{
    public int bonus = 10;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Defence && owner is null or { inCombat: true } ? val + bonus : val;

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked == Question.StepAside || val;
}

/// <summary>May land one hit more than the blow itself.</summary>
[Kind(nameof(CombatRerollAbility))]
public sealed class CombatRerollAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Hits && owner != null && Dice.ClampedChance(owner.GetWeaponSkill(), false) ? val + 1 : val;
}

[Kind(nameof(MonsterSlayerAbility))]
public sealed class MonsterSlayerAbility : Ability
{
    public int strBonus = 10;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Strength ? val + strBonus : val;
}

[Kind(nameof(GreatGrudge))]
public sealed class GreatGrudge : Ability
{
    public Question<bool> key = Question.GreatGrudge;

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked == key || val;
}

[Kind(nameof(PerfectKillerAbility))]
public sealed class PerfectKillerAbility : Ability
{
    public int bonus = -15;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.EnemyDefence ? val + bonus : val;
}

[Kind(nameof(RendingClawsAbility))]
public sealed class RendingClawsAbility : Ability
{
    public int max = 50;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.EnemyDefence ? Math.Min(val, max) : val;
}
