namespace Korvessa;

/// <summary>A hammer that strikes harder than any other, until the caster loses the thread.</summary>
[Kind(nameof(TovrinHammerSpell))]
public sealed class TovrinHammerSpell : WeaponSpell
{
    /// <summary>The other one is only to be seen.</summary>
    bool keepsOwn;

    protected override string Farewell => "t.battle.msg.spell.hammer.off";

    public override float GetWeight(Character target, float startingWeight) => startingWeight + 0.75f;

    /// <summary>Who has a hammer already keeps it, and has the gift with it.</summary>
    protected override void TakeUp()
    {
        Give(owner);
        keepsOwn = Equipment.IsHammer(owner.GetSlotItem(ItemSlot.RightHand)?.type ?? "");
        if (!keepsOwn) weapon.Give(owner);
    }

    protected override void PutAway()
    {
        TakeBack(owner);
        if (keepsOwn) owner.ShowItem(ItemSlot.RightHand);
        else weapon.TakeBack();
    }
}
