namespace Korvessa;

/// <summary>The caster has seen its own end, and frightens everybody for the rest of the battle.</summary>
[Kind(nameof(DeathVisionSpell))]
public sealed class DeathVisionSpell : Spell
{
    const MentalState Dreadful = MentalState.Fear | MentalState.FearImmune;

    /// <summary>What is seen as long as it lasts.</summary>
    public string effectTemplate = "";

    /// <summary>The computer wants it before a charge.</summary>
    public override float GetWeight(Character target, float startingWeight) =>
        !owner.inCombat && !owner.FearCausing() && Side.FindClosestChargeTarget(owner, out _, out _) != null ? startingWeight : Never;

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        owner.LendState(Dreadful);
    }

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        owner.TakeBackState(Dreadful);
        SpellEffects.End(effectTemplate, owner);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("magic_area_2");
        Burst(owner);
        yield return Wait.Seconds(3.5f);
        SpellEffects.Stay(effectTemplate, owner);
    }
}
