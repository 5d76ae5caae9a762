namespace Korvessa;

/// <summary>What spells share that last over several turns of their caster.</summary>
public partial class Spell
{
    /// <summary>Who fails to keep his mind on it when his turn starts loses it.</summary>
    protected ActionData KeepInMind(int index) => Decide(index, active && !Rules.LeadershipTest(owner, false));

    /// <summary>Ends, or holds for another turn. The record tells which.</summary>
    protected ActionData Decide(int index, bool ends)
    {
        var record = BuildSpellStateAction(owner, index);
        record.result = ends;
        ApplySpellState(record);
        return record;
    }

    /// <summary>Gives its ability to somebody.</summary>
    protected void Give(Character warrior)
    {
        if (AbilityManager.Get(ability) is not { } gift) return;
        gift.Activate(warrior);
        warrior.AddAbility(gift);
    }

    /// <summary>Takes its ability back. Whoever watches the battle does the same, so no record tells of it.</summary>
    protected void TakeBack(Character warrior)
    {
        if (AbilityManager.Get(ability) is { } gift) warrior.RemoveAbility(gift, record: false);
    }

    /// <summary>A line about somebody, told when what happens now has been seen.</summary>
    protected void Tell(string key, Character? about = null) =>
        MessageDisplay.QueueTale(key, ("name", about ?? owner));

    /// <summary>The caster calls something upon itself that stays.</summary>
    protected IEnumerator<Wait> Pray(string lastingEffect, string message)
    {
        Burst(owner);
        if (active) SpellEffects.Stay(lastingEffect, owner);
        owner.GetAnimator()?.TriggerTaunt();
        BattleView.Say(message, ("name", owner));
        PlaySound(clip);
        yield return Wait.Seconds(3);
    }

    /// <summary>The caster draws what was not there before.</summary>
    protected IEnumerator<Wait> DrawWeapon(ConjuredWeapon weapon)
    {
        Burst(owner);
        Gesture("draw_sword");
        yield return Wait.Seconds(0.75f);
        weapon.Show(owner);
        yield return Wait.Seconds(2);
    }
}
