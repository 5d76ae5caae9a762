/*
 * Tests the nerve of each foe right beside the caster, and wounds and routs those who fail.
 * Resolve notes the broken state in the record as well as setting shouldFlee, so that ApplyAction
 * can bring about the same flight from the record alone.
 */
namespace Korvessa;

/// <summary>An eye opens that nobody should look into: who stands beside the caster and fails to look away is hurt, and flees.</summary>
[Kind(nameof(WarpEyeSpell))]
public sealed class WarpEyeSpell : Spell
{
    const float Beside = 1;

    public int damage = 3;

    public override bool Catches(Character other) => other.player != Side && !other.isOutOfAction() && IsAround(other, Beside);

    protected override bool HasTarget => CatchesFoe;

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        if (!record.result) return Cast(record);
        foreach (var onlooker in Caught)
        {
            // The Leadership test is rolled only for those whom the Psych question leaves open to
            // it. Whoever is spared either way is still entered, without damage; a resisted strike
            // causes no flight.
            if (!onlooker.ApplyAbilities(Question.Psych, true) || Rules.LeadershipTest(onlooker, false)) record.AddTarget(onlooker);
            else if (Strike(record, onlooker, damage) is { attackResult: not AttackResult.Resisted } look)
            {
                look.mentalState = MentalState.Broken;
                onlooker.shouldFlee = true;
            }
        }
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        base.ApplyAction(record);
        // Joined with |= so that a warrior already due to flee stays so when this look didn't
        // break it.
        foreach (var look in record.targets) look.target.shouldFlee |= look.mentalState == MentalState.Broken;
    }

    protected override (string movement, float seconds) Failure => ("magic_fail", 2);

    protected override IEnumerator<Wait> Show(BattleView view) => BreakOut(view);
}
