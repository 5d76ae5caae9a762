namespace Korvessa;

/// <summary>Hurts everybody around the caster, friends too. Armour doesn't understand it.</summary>
[Kind(nameof(WordofPainSpell))]
public sealed class WordofPainSpell : Spell
{
    /// <summary>The greatest damage never comes up.</summary>
    public int damageMin = 1, damageMax = 3, range = 3;

    protected override bool HasTarget => CatchesFoe;

    public override bool Catches(Character other) => StandsAround(other, range);

    public override float GetWeight(Character target, float startingWeight) => WeighCaught(startingWeight, 1);

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        if (record.result)
            foreach (var other in Caught) Hurt(record, other, Rules.GetRNG().Range(damageMin, damageMax));
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view) => BreakOut(view);
}
