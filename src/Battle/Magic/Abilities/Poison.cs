namespace Korvessa;

[Kind(nameof(LotusAbility))]
public sealed class LotusAbility : Ability
{
    public int bonus = 20;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.CriticalHit && owner?.Victim?.IsPoisonable() == true ? val + bonus : val;
}

/// <summary>Poisons whom it wounds. The question itself does it, so it is asked once, after the wound.</summary>
[Kind(nameof(VenomAbility))]
public sealed class VenomAbility : Ability
{
    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) =>
        stat == Characteristic.Strength && owner?.Victim?.IsPoisonable() == true ? val + 10 : val;

    public override bool Apply(Character owner, Question<bool> asked, bool val)
    {
        if (asked != Question.Venom || owner.Victim is not { } victim || !victim.IsPoisonable()) return val;
        bool isNew = victim.HasEffect("poisoned") == null;
        victim.AddEffect("poisoned", true, replace: false);
        return isNew;
    }
}

[Kind(nameof(TearsAbility))]
public sealed class TearsAbility : Ability
{
    public override bool Activate(Character? owner)
    {
        if (owner == null) return true;
        owner.AddEffect("poison_immune", true, replace: false);
        owner.RemoveEffect("poisoned");
        Tell("t.battle.msg.poisoned", owner);
        return true;
    }
}
