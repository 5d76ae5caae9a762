namespace Korvessa;

/// <summary>The shards that a battle brings: what was carried home, and what the dice find besides.</summary>
public static class ShardReward
{
    /// <summary>The most that a battle can bring to those who may fight, besides what they carry home; 0 where all depends on that.</summary>
    public static int Potential(WarbandData warband, MissionData mission) => !MaySearch(mission, defends: !mission.IsAttack) ? 0
        : Found(6 * warband.characters.Count(warrior => warrior.IsFit)) + (mission.online ? 1 : 0);

    /// <summary>Late in the night and in a hunt all is picked clean, and whoever defends a find only guards what he has.</summary>
    static bool MaySearch(MissionData mission, bool defends) => mission.time != ScenarioTime.End && mission.scenarioType switch
    {
        ScenarioType.QuelliteHunt => false,
        ScenarioType.DefendTheFind => !defends,
        _ => true,
    };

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

    /// <summary>Throws the dice, even where they find nothing.</summary>
    static int Search(Player side, int dice)
    {
        int score = 0;
        for (int i = 0; i < dice; i++) score += GameController.Instance.rand.Range(1, 7);
        foreach (var warrior in side.characters) score = warrior.ApplyAbilities(Question.ShardScore, score);
        return MaySearch(Scenario.Instance.GetMission(), side.defender) ? score : 0;
    }

    static int Total(Player side, int collected, int score)
    {
        var mission = Scenario.Instance.GetMission();
        int shards = collected + Found(score);
        if (shards == 0 && side.isWinner) shards = 1;
        if (mission.online) shards++;
        if (mission.campaign && side.isWinner) shards += ForPlace(side.warbandData.currentMission);
        return shards;
    }

    /// <summary>What a place of the campaign pays besides, by its number on the road.</summary>
    internal static int ForPlace(int stage) => stage <= 10 ? 1 : 2;
}
