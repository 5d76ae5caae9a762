/*
 * Strikes the nearest enemy with a random multiple of the damage, then everybody around him with a
 * fixed splash. CanTarget admits that one enemy, Catches tells who else would be splashed, and
 * Resolve puts all the strikes into one record.
 */
namespace Korvessa;

/// <summary>Green fire for the nearest enemy in sight, which splashes on whoever stands beside him, the caster too.</summary>
[Kind(nameof(WarpFireSpell))]
public sealed class WarpFireSpell : AimedSpell
{
    public int range = 18, damage = 4, hits = 3, splashDamage = 3, splashRange = 1;
    public float fireballDelay = 0.25f;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && target == FindClosestOpponent(range);

    protected override string Misfit => "nearest";

    /// <summary>
    /// The conditions must stay the same as in the loop of Resolve, or this names others than the
    /// splash strikes. While nobody is aimed at, nobody is caught.
    /// </summary>
    public override bool Catches(Character other) =>
        Side.Target is { } aimed && other != aimed && !other.isOutOfAction() && IsAround(aimed, other, splashRange);

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (!record.result) return Cast(record);
        // One to three hits of 4 make 4, 8 or 12 rolls.
        Strike(record, target, Rules.GetRNG().Range(1, hits + 1) * damage);
        foreach (var other in Rules.Characters)
            if (other != target && !other.isOutOfAction() && IsAround(target, other, splashRange)) Strike(record, other, splashDamage);
        return Cast(record);
    }

    protected override (string movement, float seconds) Failure => ("magic_fail", 2);

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        yield return Wait.For(Throw(view, fireballDelay));
        view.ShowOutcomes();
        yield return Wait.Seconds(3);
    }
}
