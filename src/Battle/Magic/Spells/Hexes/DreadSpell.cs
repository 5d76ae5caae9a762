/*
 * Breaks the nerve of one enemy, who is then marked to flee. Resolve throws the dice and writes
 * the outcome into the record, and ApplyAction changes the victim from that record alone. So
 * whatever decides the outcome has to be in the record before ApplyAction is called.
 */
namespace Korvessa;

/// <summary>An enemy who doesn't keep his nerve flees when his turn comes.</summary>
[Kind(nameof(DreadSpell))]
public sealed class DreadSpell : AimedSpell
{
    public int range = 12;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    /// <summary>
    /// The worse the nerve, the greater the weight: Leadership 70 adds 0.3, Leadership 40 adds 0.6.
    /// </summary>
    public override float GetWeight(Character target, float startingWeight) => (100 - target.GetLeadership()) * 0.01f + startingWeight;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        var scare = record.AddTarget(target);
        record.result &= !HasImmunity(target);
        bool knowsNoFear = target.GetMentalState().HasFlag(MentalState.FearImmune);
        // The test comes last, so no dice are thrown for a failed attempt, an immune target or one
        // who knows no fear.
        if (record.result && !knowsNoFear && !Rules.LeadershipTest(target, false)) scare.mentalState = MentalState.Broken;
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        if (!record.result || record.targets[0] is not { mentalState: MentalState.Broken, target: var victim }) return;
        // Broken is added to the flags he has already, which would be lost if it were simply set.
        victim.UpdateMentalState(victim.GetMentalState() | MentalState.Broken);
        victim.shouldFlee = true;
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("magic_area_2");
        Burst(owner);
        yield return Wait.Seconds(1.5f);
        var victim = view.Outcome.target;
        bool isBroken = view.Outcome.mentalState == MentalState.Broken;
        BattleView.Say(isBroken ? "t.battle.tale.dread" : "t.battle.tale.resisted", ("victim", victim));
        if (isBroken) victim.GetAnimator()?.SetTrigger("attacked 0");
        else BattleView.Float("t.battle.float.noeffect", victim);
        yield return Wait.Seconds(1);
    }
}
