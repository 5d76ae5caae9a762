namespace Korvessa;

/// <summary>Calls a god's attention to somebody, once a battle. Mostly that is a blessing.</summary>
[Kind(nameof(EyeofGodSpell))]
public sealed class EyeofGodSpell : Spell
{
    // The record tells the outcome in its name; a blessing is called like the ability that it is.
    const string Death = "death", Blessing = "godsbuff", GreatBlessing = "godsblessing";
    static readonly ChanceEntry[] outcomes = [new(15, Death), new(70, Blessing), new(15, GreatBlessing)];

    public int range = 6;
    /// <summary>What is seen of a blessing as long as it lasts, of the greater one, and of the end.</summary>
    public string buffParticle = "", bestBuffParticle = "", killParticle = "";

    public override SpellType Type => SpellType.Target;

    public override bool CanTarget(Character caster, Character target) =>
        (IsFriend(target) || IsVisibleFoe(target)) && IsAround(target, range) && Sees(target);

    public override bool Suits(Character target) => target.player == Side;

    public override bool CanUse() => Side.Target is { } picked ? CanTarget(owner, picked) : IsNothingPicked;

    /// <summary>The computer calls it on the mightiest in sight, whoever that is.</summary>
    public override float GetWeight(Character target, float startingWeight)
    {
        float power = target.data.GetPowerLevel();
        return Rules.Characters.Exists(other => other != owner && CanTarget(owner, other) && other.data.GetPowerLevel() > power) ? 0 : startingWeight + 2;
    }

    public override ActionData Resolve(Character caster, Character? target)
    {
        target ??= caster;
        var record = Attempt();
        if (record.result)
        {
            string outcome = (string)Rules.GetRNG().ChanceFromTable(outcomes, 0);
            record.spell += "_" + outcome;
            if (outcome == Death) StrikeDown(record, target);
            else record.AddTarget(target).attackResult = HasImmunity(target) ? AttackResult.Resisted : AttackResult.Miss;
            Bless(record);
        }
        else record.AddTarget(target);
        return Cast(record);
    }

    /// <summary>Nothing protects from it, but nobody is worse for it tomorrow.</summary>
    void StrikeDown(ActionData record, Character target)
    {
        var fates = Battle.Need<InjuryResolver>();
        fates.forcedResult = BaseResult.Recovered;
        var end = record.AddTarget(target);
        end.damage = target.HitPoints + target.GetStatLine().KnockDownWounds;
        Rules.ApplyDamage(end, owner, target);
        fates.forcedResult = BaseResult.Invalid;
    }

    static string OutcomeOf(ActionData record) => record.spell[(record.spell.LastIndexOf('_') + 1)..];

    public override void ApplyAction(ActionData record)
    {
        base.ApplyAction(record);
        if (record.result) Bless(record);
    }

    void Bless(ActionData record)
    {
        used = true;
        string blessing = OutcomeOf(record);
        var target = record.targets[0].target;
        if (record.targets[0].attackResult != AttackResult.Miss || target.HasAbility(blessing)) return;
        if (AbilityManager.Get(blessing) is { } gift && gift.Activate(target)) target.AddAbility(gift);
    }

    public override string? FindFault(ActionData record) =>
        record.result && !Array.Exists(outcomes, outcome => (string)outcome.result == OutcomeOf(record))
            ? $"nobody knows the outcome \"{record.spell}\""
            : base.FindFault(record);

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var (outcome, target) = (OutcomeOf(view.currentAction), view.Outcome.target);
        Gesture("cast_spell", target);
        yield return Wait.Seconds(0.6f);
        if (outcome != Blessing) SpellEffects.Burst(outcome == Death ? killParticle : bestBuffParticle, target);
        if (outcome != Death) SpellEffects.Stay(buffParticle, target);
        BattleView.Say("t.battle.msg." + view.currentAction.spell, ("name", target));
        yield return Wait.Seconds(1);
        if (outcome == Death) yield return Wait.For(view.DisplayAttackResult());
    }
}
