/*
 * Brings an enemy over to the caster's side after a contest of Leadership, and keeps a list of
 * those won. Resolve decides the contest and ApplyAction carries it out. Later, ResolveSpellState
 * tests everybody on the list and ApplySpellState frees those who pass, while ClearEffects frees
 * them all. Both ways out go through Release, which undoes what ApplyAction and Show have done to
 * the puppet.
 */
namespace Korvessa;

/// <summary>An enemy fights for the caster, until he comes to himself at the start of one of the caster's turns, or the caster falls.</summary>
[Kind(nameof(LureOfChaosSpell))]
public sealed class LureOfChaosSpell : AimedSpell
{
    public int range = 12;
    /// <summary>The kinds of warriors who don't listen.</summary>
    public List<string> invalidTargets = [];
    /// <summary>What is seen on whoever is controlled.</summary>
    public string mindControlledEffect = "";

    /// <summary>
    /// Those whom this spell has won and not yet released. Whoever is taken off must also go
    /// through Release, or he stays on the wrong side.
    /// </summary>
    readonly List<Character> puppets = [];

    public override bool CanTarget(Character caster, Character target) =>
        IsVisibleFoe(target) && IsInRange(target, range) && !invalidTargets.Contains(target.data.ActiveTemplate);

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (record.result)
        {
            // Each side adds 0 to 99 to its Leadership, and a tie goes to the target: 80 + 30
            // against 70 + 40 is 110 each, so he resists.
            int pull = Rules.GetRNG().Range(0, 100) + owner.GetLeadership(), will = Rules.GetRNG().Range(0, 100) + target.GetLeadership();
            // Whoever has the ability already counts as resisting, so he isn't won and listed a
            // second time.
            bool listens = pull > will && !target.HasAbility(ability) && !HasImmunity(target);
            record.AddTarget(target).attackResult = listens ? AttackResult.Hit : AttackResult.Resisted;
        }
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        // The result is asked first, because a failed attempt has recorded no target to look at.
        if (!record.result || record.targets[0] is not { attackResult: AttackResult.Hit, target: var puppet }) return;
        Give(puppet);
        puppet.ChangeSides(Side);
        puppets.Add(puppet);
    }

    /// <summary>Everybody under control tries to come to himself. The record tells who does.</summary>
    public override ActionData ResolveSpellState(Character caster, int index)
    {
        var record = BuildSpellStateAction(caster, index);
        record.result = true;
        // Here a passed test is written as Resisted, which means that he breaks free; Hit means
        // that he stays. Nobody is released yet, for the list mustn't change while it is walked.
        foreach (var puppet in puppets)
            record.AddTarget(puppet).attackResult = Rules.LeadershipTest(puppet, false) ? AttackResult.Resisted : AttackResult.Hit;
        ApplySpellState(record);
        return record;
    }

    public override void ApplySpellState(ActionData record)
    {
        // Remove also tells whether he was still on the list, so nobody is released twice.
        foreach (var test in record.targets)
            if (test.attackResult == AttackResult.Resisted && puppets.Remove(test.target)) Release(test.target);
    }

    public override void ClearEffects()
    {
        foreach (var puppet in puppets) Release(puppet);
        puppets.Clear();
    }

    void Release(Character puppet)
    {
        TakeBack(puppet);
        puppet.ChangeSides(puppet.ownSide);
        SpellEffects.End(mindControlledEffect, puppet);
        puppet.Start(puppet.WearColours());
        Tell("t.battle.msg.mindcontrolled.removed", puppet);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var (target, listens) = (view.Outcome.target, view.Outcome.attackResult == AttackResult.Hit);
        Gesture("cast_spell", target);
        yield return Wait.Seconds(0.75f);
        BattleView.Say(listens ? "t.battle.msg.mindcontrolled" : "t.battle.msg.mindcontrolled.resisted", ("name", target));
        Burst(target);
        // The lasting effect and the new colours are only for somebody who has really come under
        // control.
        if (puppets.Contains(target))
        {
            SpellEffects.Stay(mindControlledEffect, target);
            yield return Wait.For(target.WearColours());
        }
        yield return Wait.Seconds(1.5f);
        yield return Wait.For(view.DisplayAttackResult());
    }
}
