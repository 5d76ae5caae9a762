/*
 * Holds one enemy at a time, without wounds and without a roll against him: only immunity saves
 * him. Resolve writes Stunned or Resisted into the record, and ApplyAction gives the ability and
 * remembers the victim in held. StartTurn and ClearEffects take it back, along with the effect
 * that Show has left on him.
 */
namespace Korvessa;

/// <summary>Holds an enemy who stands beside the warrior, until the warrior's next turn or fall.</summary>
[Kind(nameof(TentacleSpell))]
public sealed class TentacleSpell : AimedSpell
{
    public float range = 1.5f;
    /// <summary>What is seen on whoever is held.</summary>
    public string buffEffect = "";

    Character? held;

    public override bool IsInnate => true;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        record.AddTarget(target).attackResult = HasImmunity(target) ? AttackResult.Resisted : AttackResult.Stunned;
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        // Somebody who has the ability already is left as he is, and held isn't changed; so this
        // spell later frees only whom it has caught itself.
        if (record.targets[0] is not { attackResult: AttackResult.Stunned, target: var victim } || victim.HasAbility(ability)) return;
        Give(victim);
        held = victim;
    }

    public override void StartTurn() => ClearEffects();

    public override void ClearEffects()
    {
        // With nobody held there is nothing to undo, so this may be called at any time and
        // repeatedly.
        if (held == null) return;
        TakeBack(held);
        SpellEffects.End(buffEffect, held);
        held = null;
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var target = view.Outcome.target;
        var weapon = owner.GetAnimator()?.GetItemVisual(ItemVisual.Right);
        if (weapon != null) weapon.IsActive = false;
        Gifts?.TentacleSlap(true);
        Gesture("sword 0", target);
        yield return Wait.Seconds(0.5f);
        Burst(target);
        if (held == target) SpellEffects.Stay(buffEffect, target);
        Gifts?.TentacleSlap(false);
        // The weapon is asked for again, since time has passed since it was hidden.
        if (weapon.Exists()) weapon.IsActive = true;
        yield return Wait.For(view.DisplayAttackResult());
    }
}
