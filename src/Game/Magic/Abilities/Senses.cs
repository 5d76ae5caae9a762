namespace Korvessa;

/// <summary>Sees and notices further.</summary>
[Kind(nameof(ReduceRangeAbility))]
public sealed class ReduceRangeAbility : Ability
{
    public int mod = 6, awarenessMod = 3;

    public override int Apply(Character? owner, CharacterData data, string type, int val) => type switch
    {
        "visual" => val + mod,
        "awareness" => val + awarenessMod,
        _ => val,
    };
}

[Kind(nameof(PerceptionAbility))]
public sealed class PerceptionAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, string type, int val) =>
        type == "awareness" && owner != null ? val + Math.Max(1, owner.GetInitiative()) / 10 : val;
}

[Kind(nameof(PerceptionDwarfAbility))]
public sealed class PerceptionDwarfAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, string type, int val) =>
        type == "awareness" && owner != null ? val + Math.Max(1, owner.GetInitiative() + 30) / 10 : val;
}

/// <summary>Others believe it to be twice as far away while it keeps to cover.</summary>
[Kind(nameof(DoubleRangeAbility))]
public sealed class DoubleRangeAbility : Ability
{
    public override float Apply(Character owner, string type, float val) => type == "distancemod" && owner.InCover ? val * 2 : val;
}
