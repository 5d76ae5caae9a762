/*
 * Lends courage to friends nearby and Leadership to the whole side, and takes exactly that back
 * later. Resolve records the friends in range, and ApplyAction turns the record into three lists
 * of who received what. ClearEffects undoes the spell from those lists and not from a new search,
 * since warriors may have moved meanwhile. Show reads the same lists, so it needs ApplyAction to
 * have run before it.
 */
namespace Korvessa;

/// <summary>Friends around the caster know no fear, and the whole side stands firmer, until the caster falls or is stunned when its turn comes.</summary>
[Kind(nameof(HeartsOfSteelSpell))]
public sealed class HeartsOfSteelSpell : Spell
{
    public int range = 8, leadershipBoost = 10;
    /// <summary>What is seen on each friend who has lost his fear.</summary>
    public string active_effect = "";

    /// <summary>
    /// Those given the ability, those lent immunity to fear, and those whose Leadership was raised;
    /// all three stay empty while the spell is not active.
    /// </summary>
    readonly List<Character> near = [], fearless = [], led = [];

    IEnumerable<Character> Friends => Rules.Characters.Where(other => IsFriend(other) && IsAround(other, range) && Sees(other));

    protected override bool HasTarget => !BattleController.tutorialBattle;

    public override float GetWeight(Character target, float startingWeight) => Friends.Count() + startingWeight;

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        if (record.result)
            foreach (var friend in Friends) record.AddTarget(friend);
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        near.AddRange(record.targets.Select(entry => entry.target));
        // Friends who are already immune are left out, so that ending the spell doesn't take back
        // a state it never lent them.
        fearless.AddRange(near.Where(friend => !friend.ImmuneToFear()));
        // Range and sight don't matter here, and the caster's side is read locally, not from the
        // record.
        led.AddRange(Rules.Characters.Where(other => other.player == Side));
        foreach (var friend in near) Give(friend);
        foreach (var friend in fearless) friend.LendState(MentalState.FearImmune);
        foreach (var friend in led) friend.GetStatLine().Leadership += leadershipBoost;
    }

    public override void StartTurn()
    {
        // Looked at only when a turn starts, so a caster who is stunned and recovers before then
        // keeps the spell.
        if (owner.isStunned()) ClearEffects();
    }

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        foreach (var friend in near) TakeBack(friend);
        foreach (var friend in fearless)
        {
            friend.TakeBackState(MentalState.FearImmune);
            SpellEffects.End(active_effect, friend);
        }
        // Subtracts what was added, for example 70 to 80 and back to 70, so leadershipBoost must
        // not change while the spell is active.
        foreach (var friend in led) friend.GetStatLine().Leadership -= leadershipBoost;
        // Emptied last, after every loop has used them; leftovers would be taken back a second
        // time after the next casting.
        foreach (var list in new[] { near, fearless, led }) list.Clear();
        Tell("t.battle.msg.heart.off");
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("magic_area_2");
        Burst(owner);
        BattleView.Say("t.battle.msg.heart");
        yield return Wait.Seconds(1.5f);
        foreach (var friend in fearless) SpellEffects.Stay(active_effect, friend);
        yield return Wait.Seconds(2);
    }
}
