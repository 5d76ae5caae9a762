/*
 * A blow in close combat that wounds by the usual rolls and also gives its target an ability that
 * holds him. Resolve and ApplyAction both end in Hold, which remembers whom this warrior has
 * caught. StartTurn and ClearEffects let those go again.
 */
namespace Korvessa;

/// <summary>A sting that hardly hurts, but holds whom it has touched until the warrior's next turn or fall.</summary>
[Kind(nameof(ScorpionTailFightingSpell))]
public sealed class ScorpionTailFightingSpell : AimedSpell
{
    /// <summary>The Strength of the sting, against whoever can be poisoned and against others.</summary>
    const int Venomous = 5, Dull = 3;

    public float range = 1.5f;

    /// <summary>
    /// Only those to whom this spell gave the ability itself; whoever had it from elsewhere isn't
    /// listed, and so isn't freed here.
    /// </summary>
    readonly List<Character> stung = [];

    public override bool IsInnate => true;

    public override bool IsBlow => true;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        int rolls = Rules.GetDamage(target.IsPoisonable() ? Venomous : Dull), toHit = Rules.GetMeleeToHit(owner, target);
        Hurt(record, target, Rules.GetHits(rolls, toHit, Rules.GetDefence(owner, target), out int stopped, false, false), stopped);
        // This must follow Hurt, for Hold reads the first target and his result from the record.
        Hold(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        base.ApplyAction(record);
        Hold(record);
    }

    void Hold(ActionData record)
    {
        var (result, target) = (record.targets[0].attackResult, record.targets[0].target);
        // A resisted sting holds nobody. Whoever is held already is passed over, so he gets no
        // second entry.
        if (result == AttackResult.Resisted || target.HasAbility(ability)) return;
        Give(target);
        stung.Add(target);
    }

    public override void StartTurn() => ClearEffects();

    public override void ClearEffects()
    {
        foreach (var target in stung) TakeBack(target);
        stung.Clear();
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("magic_attack_1", view.Outcome.target);
        yield return Wait.Seconds(0.75f);
        // The sting is switched on for the blow and must be switched off again below.
        Gifts?.ScorpionSting(true);
        Burst(view.Outcome.target);
        yield return Wait.Seconds(0.85f);
        Gifts?.ScorpionSting(false);
        yield return Wait.For(view.DisplayAttackResult());
    }
}
