namespace Korvessa;

[Kind(nameof(AxeMasterAbility))]
public sealed class AxeMasterAbility : Ability
{
    public int bonus = -10;
    public Question<int> key = Question.AxeMaster;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == key && Holds(data, ItemSlot.RightHand) is "axe" or "twoaxe" or "dualaxe" ? val + bonus : val;
}

[Kind(nameof(DualWieldBonusAbility))]
public sealed class DualWieldBonusAbility : Ability
{
    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.WeaponSkill && Holds(data, ItemSlot.RightHand) == "dualhammer" ? val + 10 : val;
}

[Kind(nameof(IgnoreTwoHandedPenaltyAbility))]
public sealed class IgnoreTwoHandedPenaltyAbility : Ability
{
    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Initiative ? val - Penalty(data) : val;

    /// <summary>What a weapon for both hands takes from Initiative, as a number below zero.</summary>
    internal static int Penalty(CharacterData data) => data.FindItemInSlot(ItemSlot.RightHand) is CombatItemData { twoHanded: true }
        ? Math.Min(0, StatOf(data, ItemSlot.RightHand, Characteristic.Initiative)) : 0;
}

[Kind(nameof(MaulerAbility))]
public sealed class MaulerAbility : Ability
{
    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) => stat switch
    {
        Characteristic.Initiative => val - IgnoreTwoHandedPenaltyAbility.Penalty(data),
        Characteristic.Strength when Holds(data, ItemSlot.RightHand) == "twohammer" => val + 10,
        _ => val,
    };
}

/// <summary>Bare hands are a weapon too, and claws a better one.</summary>
[Kind(nameof(SilentDeathAbility))]
public sealed class SilentDeathAbility : Ability
{
    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val)
    {
        bool fist = Holds(data, ItemSlot.RightHand) == "fist";
        return stat switch
        {
            Characteristic.Strength when fist => val - StatOf(data, ItemSlot.RightHand, Characteristic.Strength),
            Characteristic.CriticalHit when fist || HasClaws(data) => val + 15,
            Characteristic.Attacks when fist || HasClaws(data) => val + 1,
            _ => val,
        };
    }

    static bool HasClaws(CharacterData data) =>
        data.FindItemInSlot(ItemSlot.RightHand)?.tags.Contains("claws", StringComparison.Ordinal) == true;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.EnemyDefence && Holds(data, ItemSlot.RightHand) == "fist"
            ? val - StatOf(data, ItemSlot.RightHand, Characteristic.Defence) : val;
}

/// <summary>Goes through the cellar while the others still take their places.</summary>
[Kind(nameof(MinerInfiltrationAbility))]
public sealed class MinerInfiltrationAbility : Ability
{
    public override bool Apply(Character owner, Question<bool> asked, bool val) =>
        asked == Question.ExtraTurn && owner.GetSlotItem(ItemSlot.RightHand)?.type == "pickaxe" || val;
}
