namespace Korvessa;

/// <summary>Every friend around the caster who is in a fight strikes once more, at once.</summary>
[Kind(nameof(LedzGoSpell))]
public sealed class LedzGoSpell : Spell
{
    public float range = 12;

    IEnumerable<Character> Friends => Rules.Characters.Where(other => IsFriend(other) && IsAround(other, range) && Sees(other));

    protected override bool HasTarget => !BattleController.tutorialBattle;

    public override float GetWeight(Character target, float startingWeight) => Friends.Count() * 0.2f + startingWeight + 0.5f;

    /// <summary>The cry is shown before the blows, though recordings tell of them first.</summary>
    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Cast(Attempt());
        if (!record.result) return record;
        foreach (var friend in Friends.Where(friend => !friend.isStunned()).ToList())
            if (friend.GetCombatants().Find(foe => !foe.isOutOfAction() && foe.player != friend.player) is { } foe)
                Battle.Perform(Rules.ResolveAttack(friend, foe), free: true);
        return record;
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("magic_area_2");
        Burst(owner);
        yield return Wait.Seconds(2);
    }
}
