namespace Korvessa;

[Kind(nameof(ChemicalEngineerAbility))]
public sealed class ChemicalEngineerAbility : Ability
{
    public int bonus = 10;
    public Question<int> key = Question.RangedStrength;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == key && Holds(data, ItemSlot.LeftHand) is "handgun" or "handgun_repeater" ? val + bonus : val;
}

[Kind(nameof(MechanicalEngineerAbility))]
public sealed class MechanicalEngineerAbility : Ability
{
    public int bonus = 10;
    public Question<int> key = Question.MechanicalEngineer;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == key && Holds(data, ItemSlot.LeftHand) is "crossbow_repeater" or "crossbow" or "handgun_repeater" ? val + bonus : val;
}

[Kind(nameof(PowderAbility))]
public sealed class PowderAbility : Ability
{
    public int bonus = 10;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.RangedStrength && owner != null && Equipment.IsBlackpowder(Holds(data, ItemSlot.LeftHand)) ? val + bonus : val;
}

[Kind(nameof(KnifeAbility))]
public sealed class KnifeAbility : Ability
{
    public int bonus = 2;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Shots && Holds(data, ItemSlot.LeftHand) == "thrown" ? val + bonus : val;
}

/// <summary>One pistol in each hand.</summary>
[Kind(nameof(PistolAbility))]
public sealed class PistolAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Shots && HoldsPair(data) ? val + 1
        : asked == Question.Ammo && HoldsPair(data) ? 2
        : val;

    static bool HoldsPair(CharacterData data) =>
        (Holds(data, ItemSlot.LeftHand), Holds(data, ItemSlot.RightHand)) is ("pistol", "pistolb") or ("crossbowpistol", "crossbowpistolb");
}

/// <summary>One shot more for whoever stands still.</summary>
[Kind(nameof(ShotIncreaseAbility))]
public sealed class ShotIncreaseAbility : Ability
{
    public int bonus = 1;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Shots && owner is null or { lastMoveRate: MoveRate.None } ? val + bonus : val;
}

[Kind(nameof(AutoReloadAbility))]
public sealed class AutoReloadAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val)
    {
        if (asked != Question.Reload || owner?.GetSlotRangeItem(ItemSlot.LeftHand) is not { reload: true }) return val;
        owner.Reload();
        return owner.Ammo;
    }
}

[Kind(nameof(IgnoreCoverAbility))]
public sealed class IgnoreCoverAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) => asked == Question.Cover ? 0 : val;
}

[Kind(nameof(MoveRateAbility))]
public sealed class MoveRateAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.MoveAndFire ? Math.Max(val, (int)MoveRate.Move) : val;
}

[Kind(nameof(ArrowsAbility))]
public sealed class ArrowsAbility : Ability
{
    public List<string> validItems = ["shortbow", "bow", "longbow"];

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.CriticalHit && validItems.Contains(owner == null ? Holds(data, ItemSlot.LeftHand) : owner.ActiveItem?.type ?? "")
            ? val * 2 : val;
}

[Kind(nameof(DodgeAbility))]
public sealed class DodgeAbility : Ability
{
    public int bonus = -15;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Dodge ? val + bonus : val;
}
