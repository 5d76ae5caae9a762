/*
 * Strikes one enemy within range with a random number of hit rolls at a fixed chance to hit.
 * Resolve settles both the attempt and the rolls in the record, and Show plays the swarm and then
 * the result.
 */
namespace Korvessa;

/// <summary>A swarm that gnaws at an enemy, round corners too.</summary>
[Kind(nameof(GnawDoomSpell))]
public sealed class GnawDoomSpell : AimedSpell
{
    public int range = 8, hitsMin = 5, hitsMax = 9, hitChance = 80;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        // Range leaves out its upper end, hence the + 1: with 5 and 9 there are 5 to 9 rolls.
        if (record.result) Strike(record, target, Rules.GetRNG().Range(hitsMin, hitsMax + 1), hitChance);
        return Cast(record);
    }

    protected override (string movement, float seconds) Failure => ("magic_fail", 2);

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var target = view.Outcome.target;
        Gesture("cast_spell_2", target);
        SpellEffects.Burst(activateParticleFX, owner, towards: target.Position);
        yield return Wait.Seconds(3);
        yield return Wait.For(view.DisplayAttackResult());
    }
}
