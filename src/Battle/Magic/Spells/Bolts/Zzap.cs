namespace Korvessa;

/// <summary>Lightning that finds the nearest enemy by itself: many sparks, of which armour stops nearly all.</summary>
[Kind(nameof(Zzap))]
public sealed class Zzap : BlindBolt
{
    public Zzap() => (range, damage) = (18, 4);

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (!record.result) return Cast(record);
        int hits = 0, stopped = 0;
        for (int left = Rules.GetRNG().Range(1, 3) * damage; left > 0; left--)
            hits += Rules.GetHits(damage, 100, 0, out stopped, false, RollsAgain(target));
        Hurt(record, target, hits, stopped);
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        yield return Wait.For(Throw(view, fireballDelay, hitClip));
        yield return Wait.For(view.DisplayAttackResult());
    }
}
