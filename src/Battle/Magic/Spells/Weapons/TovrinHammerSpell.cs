namespace Korvessa;

/// <summary>A hammer that strikes harder than any other, until the caster loses the thread.</summary>
[Kind(nameof(TovrinHammerSpell))]
public sealed class TovrinHammerSpell : Spell
{
    public string item = "";

    readonly ConjuredWeapon hammer = new();

    public override IEnumerator<Wait> Load() => hammer.Load(item);

    public override bool IsAvailable() => hammer.Exists && MayStillFight && base.IsAvailable();

    public override float GetWeight(Character target, float startingWeight) => startingWeight + 0.75f;

    /// <summary>Who has a hammer already keeps it, and has the gift with it.</summary>
    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        Give(owner);
        if (!Equipment.IsHammer(owner.GetSlotItem(ItemSlot.RightHand)?.type ?? "")) hammer.Give(owner);
    }

    public override ActionData ResolveSpellState(Character caster, int index) => KeepInMind(index);

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        TakeBack(owner);
        hammer.TakeBack();
        Tell("t.battle.msg.spell.hammer.off");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => DrawWeapon(hammer);
}
