/*
 * Gives a friend an ability that lasts until that friend's next "resolve_hits" event. ApplyAction
 * hands it out and notes the receiver in lucky, and OnHitEvent takes it back when that warrior is
 * the attacker. Init and OwnerGone bracket the subscription, which must end with the same event
 * name and handler.
 */
using QN.Util;

namespace Korvessa;

/// <summary>Luck for the next attack of a friend, or of the caster.</summary>
[Kind(nameof(KarveshSpell))]
public sealed class KarveshSpell : Spell
{
    readonly List<Character> lucky = [];

    public override SpellType Type => SpellType.Target;

    public override void Init(Character owner)
    {
        base.Init(owner);
        EventManager.Subscribe("resolve_hits", OnHitEvent);
    }

    public override void OwnerGone() => EventManager.Unsubscribe("resolve_hits", OnHitEvent);

    public override bool CanTarget(Character caster, Character target) => IsFriend(target);

    public override bool CanUse() => Side.Target is { } friend ? CanTarget(owner, friend) : IsNothingPicked;

    /// <summary>The computer wastes no luck on who has some, or nobody to strike.</summary>
    public override float GetWeight(Character target, float startingWeight) =>
        target == owner || target.HasAbility(ability) || !HasFoeInRunRange(target) ? 0 : owner.inCombat ? startingWeight + 1 : startingWeight;

    public override void ApplyAction(ActionData record)
    {
        // Whoever has the ability already is passed over, so no friend is noted twice and one
        // attack is enough to end the luck.
        if (!record.result || record.targets[0].target is not { } friend || friend.HasAbility(ability)) return;
        Give(friend);
        lucky.Add(friend);
    }

    void OnHitEvent(object[] args)
    {
        // Remove succeeds only for a warrior noted by this spell, so other attackers lose nothing,
        // and a repeated event finds nobody to take from.
        if (args[0] is Character attacker && lucky.Remove(attacker)) TakeBack(attacker);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("cast_spell", view.Outcome.target);
        yield return Wait.Seconds(0.6f);
        Burst(view.Outcome.target);
        yield return Wait.Seconds(1);
    }
}
