namespace Korvessa;

/// <summary>Hurls an enemy three to five steps away. Who hits something on the way is hurt by it.</summary>
[Kind(nameof(GerrOffSpell))]
public sealed class GerrOffSpell : AimedSpell
{
    public int range = 18;
    public float fireballDelay = 0.25f;
    public string hitClip = "";

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    /// <summary>The computer hurls away whoever is upon the caster. For others it has better spells, if it has any.</summary>
    public override float GetWeight(Character target, float startingWeight) =>
        startingWeight + (owner.inCombat && Rules.OpponentInCombatRange(target, owner) ? 0.5f : -0.5f);

    /// <summary>The record tells in its last letter how far the target should have flown, and in its end where it lands.</summary>
    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        int steps = record.result && !HasImmunity(target) ? Rules.GetRNG().Range(3, 6) : 0;
        record.spell += steps;
        if (!record.result) return Cast(record);
        (record.endPosition, bool isStopped) = Hurl(target, steps);
        Hurt(record, target, isStopped ? 1 : 0);
        return Cast(record);
    }

    /// <summary>Finds the last free cell on a straight way from the caster. Nobody can be hurled straight up or down.</summary>
    (Vector3 end, bool isStopped) Hurl(Character target, int steps)
    {
        var (end, way) = (target.Position, (target.Position - owner.Position) with { Y = 0 });
        if (way == Vector3.Zero) return (end, false);
        for (int step = 1; step <= steps; step++)
        {
            if (!FreeCells.TryFind(target.Position + 2 * step * Exact.Unit(way), target, out var next)
                || !Rules.AttackCheck(end, next)) return (end, true);
            end = next;
        }
        return (end, false);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var target = view.Outcome.target;
        target.LookAt(owner.Position);
        yield return Wait.For(Throw(view, fireballDelay, hitClip));
        if (view.Outcome.attackResult != AttackResult.Resisted)
        {
            target.GetAnimator()?.SetTrigger("die");
            yield return Wait.For(view.Glide(target, view.currentAction.endPosition, seconds: 1));
            yield return Wait.Seconds(0.75f);
        }
        target.GetAnimator()?.SetTrigger(target.isStunned() ? "stunned" : "taunt");
        yield return Wait.Seconds(0.75f);
        yield return Wait.For(view.DisplayAttackResult());
    }
}
