namespace Korvessa;

/// <summary>Makes the caster hard to hurt and dreadful to look at, until it loses the thread.</summary>
[Kind(nameof(ArmourOfRighteousnessSpell))]
public sealed class ArmourOfRighteousnessSpell : Spell
{
    const MentalState Dreadful = MentalState.Fear | MentalState.FearImmune;

    /// <summary>What is seen as long as it lasts.</summary>
    public string active_effect = "";

    public override bool IsAvailable() => MayStillFight && base.IsAvailable();

    public override float GetWeight(Character target, float startingWeight) => (100 - owner.GetDefence()) * 0.01f + startingWeight;

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        Give(owner);
        owner.LendState(Dreadful);
    }

    public override ActionData ResolveSpellState(Character caster, int index) => KeepInMind(index);

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        TakeBack(owner);
        owner.TakeBackState(Dreadful);
        SpellEffects.End(active_effect, owner);
        Tell("t.battle.msg.rghteousness.off");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => Pray(active_effect, "t.battle.msg.rghteousness");
}
