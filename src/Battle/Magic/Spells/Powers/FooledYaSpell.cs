namespace Korvessa;

/// <summary>Nobody can aim at the caster until its next turn. It does nothing else meanwhile.</summary>
[Kind(nameof(FooledYaSpell))]
public sealed class FooledYaSpell : Spell
{
    /// <summary>It costs the rest of the turn, so the computer first does whatever else is worth a turn: blows, shots, charges and other spells.</summary>
    const float AfterAllElse = 2.4f;

    public override float GetWeight(Character target, float startingWeight) => HasFoeInRunRange() ? startingWeight - AfterAllElse : 0;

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
