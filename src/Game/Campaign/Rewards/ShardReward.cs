namespace Korvessa;

/// <summary>The shards that a battle brings: what was carried home, and what the dice find besides.</summary>
public static class ShardReward
{
    /// <summary>The most that the dice of so many warriors can find.</summary>
    public static int Potential(int warriors) => Found(6 * warriors);

    /// <summary>One for every ten points on the dice, begun or full.</summary>
    static int Found(int score) => Math.Max(0, (score + 9) / 10);

    public static int Pay(Player side, WarbandData warband)
    {
        var home = side.characters.FindAll(warrior => !warrior.isOutOfAction() && !warrior.HasTag("nopickup"));
        int collected = home.Sum(BroughtBy), dice = home.Count + (side.isWinner ? 1 : 0);
        int score = Search(side, dice), shards = Total(side, collected, score);
        warband.shards += shards;
        warband.totalShards += shards;
        warband.canSellShards |= warband.shards >= 1;
        warband.canDonate = true;
        Metrics.CustomEvent("shardsAwarded", ("isWinner", side.isWinner), ("shardDice", dice), ("shardScore", score),
            ("shardCount", shards), ("shardsCollected", collected));
        AchievementManager.IncrementShardAchievements(shards);
        return shards;
    }

    /// <summary>The quellite that a warrior brings home; who defended the find brings a piece of it.</summary>
    public static int BroughtBy(Character warrior)
    {
        int pieces = warrior.ApplyAbilities(Question.ShardCount, warrior.CarriedQuellite);
        var local = BattleController.Current.GetLocalPlayer();
        bool stoodGuard = Scenario.Instance.type == ScenarioType.DefendTheFind && local is { defender: true, spawn: { } zone }
            && warrior.data.type == WarriorType.Warrior && zone.Holds(warrior);
        return stoodGuard ? pieces + 1 : pieces;
    }

    /// <summary>Throws the dice, even for those who have only guarded what they had.</summary>
    static int Search(Player side, int dice)
    {
        int score = 0;
        for (int i = 0; i < dice; i++) score += GameController.Instance.rand.Range(1, 7);
        foreach (var warrior in side.characters) score = warrior.ApplyAbilities(Question.ShardScore, score);
        return side.defender && Scenario.Instance.type == ScenarioType.DefendTheFind ? 0 : score;
    }

    static int Total(Player side, int collected, int score)
    {
        var mission = Scenario.Instance.GetMission();
        bool isPickedClean = mission.time == ScenarioTime.End || Scenario.Instance.type == ScenarioType.QuelliteHunt;
        int shards = collected + (isPickedClean ? 0 : Found(score));
        if (shards == 0 && side.isWinner) shards = 1;
        if (mission.online) shards++;
        if (mission.campaign && side.isWinner) shards += ForPlace(side.warbandData.currentMission);
        return shards;
    }

    /// <summary>What a place of the campaign pays besides, by its number on the road.</summary>
    internal static int ForPlace(int stage) => stage <= 10 ? 1 : 2;
}
