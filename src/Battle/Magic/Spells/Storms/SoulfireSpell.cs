/*
 * Rolls hits separately for each foe caught around the caster and enters them in one record.
 * Catches decides who is within reach, Resolve does the harm, and BreakOut shows it.
 */
namespace Korvessa;

/// <summary>Burns all enemies around the caster, whatever protects them.</summary>
[Kind(nameof(SoulfireSpell))]
public sealed class SoulfireSpell : Spell
{
    const int ToHit = 50, LessonDamage = 6;

    public int damage = 3, range = 4;

    public override bool Catches(Character other) => other.player != Side && StandsAround(other, range);

    protected override bool HasTarget => CatchesFoe;

    /// <summary>
    /// Overrides the usual question about immunity, so no target counts as immune to this spell.
    /// </summary>
    public override bool HasImmunity(Character target) => false;

    public override float GetWeight(Character target, float startingWeight) => Caught.Count + startingWeight;

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        bool isLesson = BattleController.tutorialBattle;
        // In the tutorial the attempt is made to succeed, the caster's actions are cleared, and
        // each foe is dealt 6 in place of the rolled hits. The roll still takes place, because it
        // also yields stopped.
        if (isLesson)
        {
            record.result = true;
            owner.ClearActions();
        }
        if (!record.result) return Cast(record);
        foreach (var foe in Caught)
        {
            int hits = Rules.GetHits(damage, ToHit, 1, out int stopped, false, RollsAgain(foe));
            Hurt(record, foe, isLesson ? LessonDamage : hits, stopped);
        }
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view) => BreakOut(view);
}
