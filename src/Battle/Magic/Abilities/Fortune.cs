namespace Korvessa;

[Kind(nameof(StreetwiseAbility))]
public sealed class StreetwiseAbility : Ability
{
    public int bonus = 20;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.ItemRarity ? val + bonus : val;
}

/// <summary>Each warrior who has it talks the price down once more.</summary>
[Kind(nameof(HaggleAbility))]
public sealed class HaggleAbility : Ability
{
    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val)
    {
        if (asked != Question.ItemCost) return val;
        float share = CommonDice.Current.Range(0.01f, 0.2f);
        return (int)MathF.Round(val - share * val);
    }
}

[Kind(nameof(ShardHunterAbility))]
public sealed class ShardHunterAbility : Ability
{
    public int bonus = 3;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.ShardScore && owner?.isOutOfAction() == false ? val + bonus : val;
}

[Kind(nameof(TreasureGoldAbility))]
public sealed class TreasureGoldAbility : Ability
{
    public int min = 20, max = 70;

    public override int Apply(Character? owner, CharacterData data, Question<int> asked, int val) =>
        asked == Question.TreasureGold ? val + CommonDice.Current.Range(min, max) : val;
}
