namespace Korvessa;

public partial class GameController
{
    /// <summary>Starts the battle that the scenario is bound to.</summary>
    public void LoadGame()
    {
        Save(false);
        inMatch = true;
        if (CurrentBundleVersion.channel != "prod") MatchRecorder.SaveMatches = true;
        activeWarband?.Missions.Clear();
        LevelManager.LoadMap(Scenario.Instance!.map);
    }

    /// <summary>Starts the replay of a kept battle.</summary>
    /// <param name="timestamp">When it was fought, which is also its name.</param>
    public void LoadMatchHistory(long timestamp)
    {
        var record = MatchRecorder.LoadRecord(timestamp);
        if (record.FindFault() is { } fault)
        {
            Log.Error($"the recording {timestamp} can't be played: {fault}");
            DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.error"), Localisation.GetString("t.dialog.replay.damaged"), DialogType.Close);
            return;
        }
        inMatch = true;
        BattleController.BindReplay(record);
        LevelManager.LoadMap(record.map);
    }

    /// <summary>A battle begins: whoever stays in bed has one less to miss.</summary>
    public void StartedBattle()
    {
        foreach (var warrior in activeWarband?.characters ?? [])
            if (warrior is { dead: false, injury: > 0 }) warrior.injury--;
    }

    /// <summary>After a battle the dealers and the tavern have something new.</summary>
    public void RefreshContents()
    {
        if (activeWarband is not { Valid: true } warband) return;
        SeedAnew(warband);
        RandomiseShopContents(warband, false);
        HirePool.GenerateCharacters(warband);
    }

    /// <summary>Pays the shards that a battle has brought: what was carried home, and what the dice find besides.</summary>
    public int CalculatePlayerReward(Player player)
    {
        var scenario = Scenario.Instance!;
        var mission = scenario.GetMission()!;
        int dice = player.isWinner ? 1 : 0, collected = 0;
        foreach (var warrior in player.GetCharacters())
        {
            if (warrior.isOutOfAction() || warrior.HasTag("nopickup")) continue;
            dice++;
            collected += scenario.GetShards(warrior);
        }
        int score = GetShardScore(dice);
        foreach (var warrior in player.GetCharacters()) score = warrior.ApplyAbilities("shardscore", score);

        if (player.defender && scenario.type == ScenarioType.DefendTheFind) score = 0;
        bool isPickedClean = mission.time == ScenarioTime.End || scenario.type == ScenarioType.QuelliteHunt;
        int found = collected + (isPickedClean ? 0 : Math.Max(0, (score + 9) / 10));
        if (found == 0 && player.isWinner) found = 1;
        if (mission.online) found++;
        if (mission.campaign && player.isWinner) found += player.warbandData.currentMission <= 10 ? 1 : 2;
        Pay(activeWarband!, found);
        Metrics.CustomEvent("shardsAwarded", ("isWinner", player.isWinner), ("shardDice", dice), ("shardScore", score),
            ("shardCount", found), ("shardsCollected", collected));
        return found;
    }

    static void Pay(WarbandData warband, int found)
    {
        warband.shards += found;
        warband.totalShards += found;
        warband.canSellShards |= warband.shards >= 1;
        warband.canDonate = true;
    }
}
