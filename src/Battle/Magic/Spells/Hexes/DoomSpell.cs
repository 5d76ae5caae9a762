namespace Korvessa;

/// <summary>An enemy who isn't strong enough falls at once.</summary>
[Kind(nameof(DoomSpell))]
public sealed class DoomSpell : AimedSpell
{
    const int Strong = 35;

    /// <summary>Added to the victim's Strength.</summary>
    public int range = 12, strengthMod = 15;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    /// <summary>The computer keeps it for the weak, and for when somebody is upon it.</summary>
    public override float GetWeight(Character target, float startingWeight) =>
        owner.inCombat && target.GetStrength() <= Strong ? startingWeight : Never;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (!record.result) return Cast(record);
        bool withstands = Rules.GetRNG().ClampedChance(target.GetStrength() + strengthMod, RollsAgain(target));
        Hurt(record, target, withstands ? 0 : target.HitPoints + target.GetStatLine().KnockDownWounds);
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("cast_spell", view.Outcome.target);
        yield return Wait.Seconds(0.75f);
        Burst(view.Outcome.target);
        yield return Wait.Seconds(1.5f);
        yield return Wait.For(view.DisplayAttackResult());
    }
}
