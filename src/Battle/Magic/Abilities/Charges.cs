namespace Korvessa;

// Outside battle a warrior is shown, and weighed, as it is in a charge.

[Kind(nameof(FerociousChargeAbility))]
public sealed class FerociousChargeAbility : Ability
{
    public int bonus = 10;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Strength && IsCharging(owner) ? val + bonus : val;
}

[Kind(nameof(ChargeAbility))]
public sealed class ChargeAbility : Ability
{
    public int bonus = 15;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.WeaponSkill && IsCharging(owner) ? val + bonus : val;
}

/// <summary>Strikes twice as often in a charge, and not as well.</summary>
[Kind(nameof(BerserkerAbility))]
public sealed class BerserkerAbility : Ability
{
    public int wsPenalty = 10;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) => stat switch
    {
        Characteristic.WeaponSkill when IsCharging(owner) => val - wsPenalty,
        Characteristic.Attacks when owner == null => val + AttacksAtHome(data),
        _ => val,
    };

    /// <summary>In battle the doubling is a question of its own; the camp only adds up, so it gets all of them once more.</summary>
    static int AttacksAtHome(CharacterData data) =>
        data.stats.Get(Characteristic.Attacks) + StatOf(data, ItemSlot.RightHand, Characteristic.Attacks)
        + (Array.Exists(data.GetAbilityCache(), ability => ability.AssetName == "combat4") ? 1 : 0);

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked == Question.DoubleAttacks && owner.charging || val;
}

[Kind(nameof(HereWeGo))]
public sealed class HereWeGo : Ability
{
    public Question<bool> key = Question.ChargeFear;
    public bool value;

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked == key && owner.charging ? value : val;
}

[Kind(nameof(UnsettlingChargeAbility))]
public sealed class UnsettlingChargeAbility : Ability
{
    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked == Question.NoParry ? owner.charging : val;
}

/// <summary>Whoever has it thinks twice before running at garlic, until it has been got used to.</summary>
[Kind(nameof(VampireGarlicAbility))]
public sealed class VampireGarlicAbility : Ability
{
    const string GotUsedToIt = "acquiredtaste";

    public override bool Apply(Character owner, Question<bool> asked, bool val) =>
        asked == Question.ChargeTest && owner.player is { ActivePlayer: true, Target: { } target }
            ? target.HasPouchItemTagged("garlic") && !owner.HasAbility(GotUsedToIt) : val;
}
