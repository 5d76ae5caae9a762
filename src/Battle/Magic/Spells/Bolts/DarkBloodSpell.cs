namespace Korvessa;

/// <summary>The caster's own blood, thrown at the nearest enemy. It costs a wound.</summary>
[Kind(nameof(DarkBloodSpell))]
public sealed class DarkBloodSpell : AimedSpell
{
    /// <summary>The hit rolls, as often as chance says; the greatest number never comes up.</summary>
    public int range = 8, damage = 5, minHits = 1, maxHits = 3;
    public float fireballDelay = 0.25f;
    public string hitClip = "";

    protected override bool HasTarget => FindClosestOpponent(range) != null;

    protected override Character? Find(Character? picked) => FindClosestOpponent(range);

    public override bool CanUse() => IsNothingPicked;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (record.result)
        {
            Strike(record, target, Rules.GetRNG().Range(minHits, maxHits) * damage);
            Pay(record, 1);
        }
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        yield return Wait.For(Throw(view, fireballDelay, hitClip));
        view.ShowOutcomes(); // the caster's own wound too
        yield return Wait.Seconds(2);
    }
}
