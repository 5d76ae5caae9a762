/*
 * Trades the owner's own hit points for speed. Resolve rolls the price, has Pay enter it in the
 * record, and then Hurry judges from that entry whether the effect starts; ApplyAction ends in the
 * same Hurry for a given record. The active flag pairs Give with a single TakeBack, however often
 * ClearEffects or Deactivate is called.
 */
namespace Korvessa;

/// <summary>The warrior feeds its hunger with up to three of its own wounds, and is quicker for the rest of its turn.</summary>
[Kind(nameof(BlackHungerSpell))]
public sealed class BlackHungerSpell : Spell
{
    const int MostWounds = 3;

    public override bool IsInnate => true;

    protected override bool NeedsTarget => true;

    protected override bool HasTarget => owner.HasAction("move") || MayStillFight;

    /// <summary>
    /// The dearest price is 3, so a warrior needs at least 4 hit points to be sure of keeping one.
    /// In a fight with a combatant count of 2 the bonus is 0.5 + 0.2 = 0.7.
    /// </summary>
    public override float GetWeight(Character target, float startingWeight) => owner.HitPoints <= MostWounds || !HasFoeInRunRange(4) ? 0
        : startingWeight + (owner.inCombat ? 0.5f + 0.1f * owner.GetCombatantCount() : 1.8f);

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        Pay(record, Rules.GetRNG().Range(0, MostWounds + 1));
        Hurry(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        base.ApplyAction(record);
        Hurry(record);
    }

    void Hurry(ActionData record)
    {
        // Reads the first target entry, so in Resolve it has to come after Pay. Any other result
        // leaves active false, and Show then skips the taunt and the message.
        if (record.targets[0].attackResult is not (AttackResult.Miss or AttackResult.Hit)) return;
        active = true;
        Give(owner);
    }

    public override void Deactivate() => ClearEffects();

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        TakeBack(owner);
        Tell("t.battle.msg.hunger.off");
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        PlaySound(clip);
        Burst(owner);
        view.ShowOutcomes("");
        if (active)
        {
            owner.GetAnimator()?.TriggerTaunt();
            view.Tell("t.battle.msg.hunger");
        }
        yield return Wait.Seconds(3);
    }
}
