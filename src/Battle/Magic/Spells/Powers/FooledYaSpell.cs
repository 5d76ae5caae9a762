namespace Korvessa;

/// <summary>Nobody can aim at the caster until its next turn. It does nothing else meanwhile.</summary>
[Kind(nameof(FooledYaSpell))]
public sealed class FooledYaSpell : Spell
{
    public override float GetWeight(Character target, float startingWeight) => !HasFoeInRunRange() ? 0
        : startingWeight + (owner.inCombat ? 0.5f + 0.2f * owner.GetCombatantCount() : 2);

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        Give(owner);
        owner.ClearActions();
    }

    public override void StartTurn() => ClearEffects();

    public override void ClearEffects()
    {
        if (active) TakeBack(owner);
        active = false;
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("magic_area_2");
        Burst(owner);
        view.Tell("t.battle.msg.spell.untargetable");
        yield return Wait.Seconds(1);
    }
}
