namespace Korvessa;

// What is eaten or drunk works at once, and is then kept among the abilities.

[Kind(nameof(MandrakeAbility))]
public sealed class MandrakeAbility : Ability
{
    public Characteristic stat = Characteristic.Defence;
    public int bonus = 15;

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) => stat == this.stat ? val + bonus : val;

    public override bool Activate(Character? owner)
    {
        if (owner != null) Tell("t.battle.msg.defence", owner);
        return true;
    }
}

[Kind(nameof(HealAbility))]
public sealed class HealAbility : Ability
{
    public override bool Heals => true;

    public override bool Activate(Character? owner)
    {
        if (owner == null) return true;
        owner.HitPoints = Math.Max(owner.HitPoints, owner.GetStatLine().Wounds); // who has drained life may have more
        Tell("t.battle.msg.healed", owner, "hp");
        return true;
    }
}

[Kind(nameof(AleAbility))]
public sealed class AleAbility : Ability
{
    public override bool Activate(Character? owner)
    {
        if (owner == null) return true;
        owner.UpdateMentalState(owner.GetMentalState() | MentalState.FearImmune);
        Tell("t.battle.msg.fearimmune", owner);
        return true;
    }
}

[Kind(nameof(MadCapAbility))]
public sealed class MadCapAbility : Ability
{
    public override bool Activate(Character? owner)
    {
        if (owner == null) return true;
        owner.UpdateMentalState(owner.GetMentalState() | MentalState.Frenzy);
        Tell("t.battle.msg.frenzy", owner);
        return true;
    }
}
