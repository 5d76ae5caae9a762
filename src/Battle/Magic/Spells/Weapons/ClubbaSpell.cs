namespace Korvessa;

/// <summary>A club for the warrior's hand, until something hurts it more than it can forget by its next turn.</summary>
[Kind(nameof(ClubbaSpell))]
public sealed class ClubbaSpell : WeaponSpell
{
    int startingHP;

    protected override void TakeUp()
    {
        startingHP = owner.HitPoints;
        base.TakeUp();
    }

    public override ActionData ResolveSpellState(Character caster, int index)
    {
        bool isHurt = owner.HitPoints < startingHP;
        startingHP = owner.HitPoints;
        return Decide(index, active && isHurt);
    }
}
