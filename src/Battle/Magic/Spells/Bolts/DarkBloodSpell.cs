namespace Korvessa;

/// <summary>The caster's own blood, thrown at the nearest enemy. It costs a wound.</summary>
[Kind(nameof(DarkBloodSpell))]
public sealed class DarkBloodSpell : BlindBolt
{
    /// <summary>The hit rolls, as often as chance says; the greatest number never comes up.</summary>
    public int minHits = 1, maxHits = 3;

    public DarkBloodSpell() => (range, damage) = (8, 5);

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
