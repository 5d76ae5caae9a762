namespace Korvessa;

/// <summary>Bad luck for an enemy, until the caster's next turn or fall.</summary>
[Kind(nameof(CurseSpell))]
public sealed class CurseSpell : AimedSpell
{
    public int range = 12;

    readonly List<Character> victims = [];

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range);

    /// <summary>The better somebody is protected, the more luck there is to lose. But who can hurt him does that first.</summary>
    public override float GetWeight(Character target, float startingWeight) => target.GetDefence() * 0.01f + startingWeight - 1;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        record.AddTarget(target);
        record.result &= !HasImmunity(target);
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        var victim = record.targets[0].target;
        Give(victim);
        victims.Add(victim);
    }

    public override void StartTurn() => ClearEffects();

    /// <summary>Lifts every curse from its victims, whoever has laid it.</summary>
    public override void ClearEffects()
    {
        foreach (var victim in victims) victim.RemoveAbility(ability, record: false);
        victims.Clear();
    }

    protected override (string movement, float seconds) Failure => ("magic_fail", 2);

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var victim = view.Outcome.target;
        Gesture("cast_spell_2", victim);
        yield return Wait.Seconds(1.125f);
        victim.GetAnimator()?.SetTrigger("attacked 0");
        Burst(victim);
        yield return Wait.Seconds(1);
    }
}
