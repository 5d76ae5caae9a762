/*
 * Fire that accepts a single target: CanTarget refuses everybody but the nearest opponent within
 * range. Resolve settles the attempt and the damage in a record, and Show plays the throw and then
 * the result.
 */
namespace Korvessa;

/// <summary>A ball of fire for the nearest enemy in sight.</summary>
[Kind(nameof(FireballSpell))]
public sealed class FireballSpell : AimedSpell
{
    public int range = 18, damage = 4;
    public float fireballDelay = 0.25f;
    public string hitClip = "";

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && target == FindClosestOpponent(range);

    protected override string Misfit => "nearest";

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        // A failed attempt strikes nobody, but its record still goes through Cast.
        if (record.result) Strike(record, target, damage);
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        yield return Wait.For(Throw(view, fireballDelay, hitClip));
        yield return Wait.For(view.DisplayAttackResult());
    }
}
