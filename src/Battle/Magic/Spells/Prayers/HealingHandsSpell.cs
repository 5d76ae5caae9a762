/*
 * Restores one friend to full hit points and brings stunned friends nearby back to at least one.
 * Resolve writes the hit points each of them shall end with into the record, and ApplyAction
 * copies those numbers to the warriors, so the same record gives the same healing wherever it is
 * applied. Show then tells from each entry's starting hit points whether a warrior was merely
 * wounded or has to get up.
 */
namespace Korvessa;

/// <summary>Heals all wounds of a friend or of the caster, and helps the stunned around the caster to their feet.</summary>
[Kind(nameof(HealingHandsSpell))]
public sealed class HealingHandsSpell : Spell
{
    public int range = 2;
    /// <summary>What is seen on whoever stands up again.</summary>
    public string recoverActivateFX = "";

    public override bool Heals => true;

    public override SpellType Type => SpellType.Target;

    public override bool CanTarget(Character caster, Character target) =>
        IsFriend(target) && target.HitPoints < target.GetStatLine().Wounds && IsInRange(target, range);

    /// <summary>
    /// With nobody picked the caster itself is tested, so an unhurt caster can't use it without
    /// choosing a wounded friend.
    /// </summary>
    public override bool CanUse() => CanTarget(owner, Side.Target ?? owner);

    /// <summary>The computer heals whoever needs it most.</summary>
    public override float GetWeight(Character target, float startingWeight) => 15 - 15 * target.HitPoints / Math.Max(1, target.GetStatLine().Wounds);

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        target ??= caster;
        record.AddTarget(target).endHP = target.GetStatLine().Wounds;
        // The main target is left out because a second entry would overwrite its full healing:
        // stunned at 0 of 12, it would end with 1.
        foreach (var friend in Rules.Characters)
            if (friend != target && friend != owner && IsFriend(friend) && friend.isStunned() && IsAround(friend, range) && Sees(friend))
                record.AddTarget(friend).endHP = Math.Max(1, friend.HitPoints);
        // The entries are made even when the attempt fails; ApplyAction checks the result and then
        // changes nobody.
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        foreach (var healed in record.targets) healed.target.HitPoints = healed.endHP;
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("cast_spell_2", view.Outcome.target);
        yield return Wait.Seconds(1.5f);
        Burst(view.Outcome.target);
        foreach (var healed in view.currentAction.targets) ShowHealed(healed);
        yield return Wait.Seconds(2);
    }

    void ShowHealed(ActionTarget healed)
    {
        var friend = healed.target;
        friend.UpdateMarker();
        // Whoever started above 0 only cheers. The others get the recovery text and effect, and
        // the movement too if they can be stunned.
        if (healed.startHP > 0)
        {
            friend.GetAnimator()?.TriggerTaunt();
            return;
        }
        BattleView.Float("t.battle.msg.recover", friend);
        if (friend.CanStun) friend.GetAnimator()?.SetTrigger("recover");
        SpellEffects.Burst(recoverActivateFX, friend);
    }
}
