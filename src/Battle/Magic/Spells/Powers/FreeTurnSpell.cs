/*
 * Puts a friend's turn directly behind the current one in the turn order. CanTarget admits only
 * friends in range whose active template is listed in warriorTypes, ApplyAction changes the order,
 * and Show plays the sending on the chosen servant.
 */
namespace Korvessa;

/// <summary>Sends a servant: it has another turn right after the caster's.</summary>
[Kind(nameof(FreeTurnSpell))]
public sealed class FreeTurnSpell : Spell
{
    const float FarAway = 96;

    public int range = 6;
    /// <summary>The kinds of warriors who listen.</summary>
    public List<string> warriorTypes = [];

    public override SpellType Type => SpellType.Target;

    public override bool CanTarget(Character caster, Character target) =>
        IsFriend(target) && warriorTypes.Contains(target.data.ActiveTemplate) && IsInRange(target, range);

    /// <summary>The computer sends whoever has the longest way to the enemy.</summary>
    public override float GetWeight(Character target, float startingWeight)
    {
        if (owner.inCombat) return Never;
        var foes = Rules.GetOpponents(Side, null);
        // Only the servant's nearest foe counts: at a distance of 48 it adds 48 / 96 = 0.5.
        // Without foes the share is 0, since Min would throw on an empty sequence.
        return startingWeight + (foes.Length == 0 ? 0 : foes.Min(foe => Vector3.Distance(foe.Position, target.Position)) / FarAway);
    }

    public override void ApplyAction(ActionData record)
    {
        // The result is tested first, so a failed attempt leaves the turn order alone and its
        // targets unread.
        if (record.result) Rules.InsertTurn(Rules.GetCurrentTurnIndex() + 1, record.targets[0].target);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var servant = view.Outcome.target;
        owner.LookAt(servant.Position);
        owner.GetAnimator()?.SetTrigger("cast_spell_2");
        yield return Wait.Seconds(1.5f);
        PlaySound(clip);
        Burst(servant);
        BattleView.Float("t.battle.float.freeturn", servant);
        yield return Wait.Seconds(2);
    }
}
