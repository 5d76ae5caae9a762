namespace Korvessa;

[Kind(nameof(ExtraToughAbility))]
public sealed class ExtraToughAbility : Ability
{
    public Question<bool> key = Question.InjuryReroll;

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked == key || val;
}

[Kind(nameof(ThickSkullAbility))]
public sealed class ThickSkullAbility : Ability
{
    public Question<bool> key = Question.Stun;

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked != key && val;
}

/// <summary>Goes down only in the lower half of the wounds that knock others down.</summary>
[Kind(nameof(HardToKillAbility))]
public sealed class HardToKillAbility : Ability
{
    public Question<bool> key = Question.Stun;

    public override bool Apply(Character owner, Question<bool> asked, bool val)
    {
        int band = owner.GetStatLine().KnockDownWounds;
        return asked == key ? owner.HitPoints > -band && owner.HitPoints <= -band / 2 : val;
    }
}

/// <summary>Is never stunned, and never mends while the battle lasts.</summary>
[Kind(nameof(NoPainAbility))]
public sealed class NoPainAbility : Ability
{
    public override bool Apply(Character owner, Question<bool> asked, bool val) =>
        asked != Question.Stun && asked != Question.Recover && val;
}

[Kind(nameof(WeightReductionAbility))]
public sealed class WeightReductionAbility : Ability
{
    public int reduction = 3;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Weight ? Math.Max(0, val - reduction) : val;
}

/// <summary>Held fast by something: takes from each characteristic, but never the last of it.</summary>
[Kind(nameof(TentacleAbility))]
public sealed class TentacleAbility : Ability
{
    public List<AbilityStat> stats = [];

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val)
    {
        foreach (var entry in stats)
            if (entry.stat == stat) return val < 2 ? val : val - entry.bonus;
        return val;
    }
}
