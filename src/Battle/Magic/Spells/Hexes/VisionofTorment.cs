/*
 * Stuns one enemy by giving him an ability, unless he is immune. Resolve writes the outcome into
 * the record and ApplyAction acts on it. No victim is remembered and nothing is taken back here,
 * so the end of the spell doesn't hang on the caster's turns.
 */
namespace Korvessa;

/// <summary>Shows an enemy something that keeps him on the ground until he has recovered from it.</summary>
[Kind(nameof(VisionofTorment))]
public sealed class VisionofTorment : AimedSpell
{
    public int range = 6;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (record.result) record.AddTarget(target).attackResult = HasImmunity(target) ? AttackResult.Resisted : AttackResult.Stunned;
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        // The result has to be asked first: after a failed attempt the record has no target from
        // Resolve.
        if (record.result && record.targets[0] is { attackResult: AttackResult.Stunned, target: var victim } && !victim.HasAbility(ability)) Give(victim);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("cast_spell", view.Outcome.target);
        yield return Wait.Seconds(0.6f);
        Burst(view.Outcome.target);
        yield return Wait.Seconds(1);
        yield return Wait.For(view.DisplayAttackResult());
    }
}
