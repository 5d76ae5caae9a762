namespace Korvessa;

/// <summary>A hammer that strikes harder than any other, until the caster loses the thread.</summary>
[Kind(nameof(TovrinHammerSpell))]
public sealed class TovrinHammerSpell : WeaponSpell
{
    protected override string Farewell => "t.battle.msg.spell.hammer.off";

    public override float GetWeight(Character target, float startingWeight) => startingWeight + 0.75f;

    /// <summary>Who has a hammer already keeps it, and has the gift with it.</summary>
    protected override void TakeUp()
    {
        Give(owner);
        if (!Equipment.IsHammer(owner.GetSlotItem(ItemSlot.RightHand)?.type ?? "")) weapon.Give(owner);
    }

    protected override void PutAway()
    {
        TakeBack(owner);
        weapon.TakeBack();
    }
}
