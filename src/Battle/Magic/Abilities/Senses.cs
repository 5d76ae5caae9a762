namespace Korvessa;

/// <summary>Sees and notices further.</summary>
[Kind(nameof(ReduceRangeAbility))]
public sealed class ReduceRangeAbility : Ability
{
    public int mod = 6, awarenessMod = 3;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Visual ? val + mod
        : asked == Question.Awareness ? val + awarenessMod
        : val;
}

[Kind(nameof(PerceptionAbility))]
public sealed class PerceptionAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Awareness && owner != null ? val + Math.Max(1, owner.GetInitiative()) / 10 : val;
}

[Kind(nameof(PerceptionDwarfAbility))]
public sealed class PerceptionDwarfAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.Awareness && owner != null ? val + Math.Max(1, owner.GetInitiative() + 30) / 10 : val;
}

/// <summary>Others believe it to be twice as far away while it keeps to cover.</summary>
[Kind(nameof(DoubleRangeAbility))]
public sealed class DoubleRangeAbility : Ability
{
    public override float Apply(Character owner, Question<float> asked, float val) => asked == Question.Distance && owner.InCover ? val * 2 : val;
}
