/*
 * Hurts everybody standing close, friends as well as foes, by a fixed amount; HasTarget still asks
 * for a foe among them before the spines may fly.
 */
namespace Korvessa;

/// <summary>The warrior's spines fly to all sides.</summary>
[Kind(nameof(SpinesSpell))]
public sealed class SpinesSpell : Spell
{
    public int damage = 1;
    public float range = 1.5f;

    public override bool IsInnate => true;

    protected override bool HasTarget => CatchesFoe;

    public override bool Catches(Character other) => StandsAround(other, range);

    public override float GetWeight(Character target, float startingWeight) => WeighCaught(startingWeight);

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        // There is no roll for hits, and the attempt's result is not consulted.
        foreach (var other in Caught) Hurt(record, other, damage);
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        // Without Gifts only this movement is missing; the outbreak is still shown.
        Gifts?.FireSpines();
        yield return Wait.For(BreakOut(view));
    }
}
