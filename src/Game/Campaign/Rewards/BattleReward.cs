namespace Korvessa;

/// <summary>What a battle has paid its player, besides what each warrior learned and found: that stands in the warband's battle results.</summary>
/// <param name="BonusGold">Gold that a warrior's abilities turned up.</param>
public sealed record BattleReward(int Shards, int BonusGold)
{
    /// <summary>Works out everything that the battle is worth to this side, and pays it. Call it once, when the winner is known.</summary>
    public static BattleReward Pay(BattleController battle, Player side, WarbandData warband)
    {
        int shards = ShardReward.Pay(side, warband); // first, for it throws the dice
        // One finds it all, however many know where to look.
        int bonusGold = side.GetSentient().Select(warrior => warrior.ApplyAbilities(Question.TreasureGold, 0)).FirstOrDefault(gold => gold > 0);
        warband.gold += bonusGold;
        ExperienceReward.Pay(battle, side);
        FindReward.Pay(side, warband);
        if (side.isWinner) CampaignStage.Advance(warband, Scenario.Instance.GetMission()); // last, for the stage decides what is paid
        return new(shards, bonusGold);
    }
}
