using QN.Util;

namespace Korvessa;

/// <summary>How a battle ends, and what it brings home.</summary>
public sealed partial class BattleController
{
    DateTime startTime;

    /// <summary>How long the battle was fought, in seconds.</summary>
    public int GameLength { get; private set; }

    public void GameOver()
    {
        if (state == GameState.GameOver) return;
        InputHandler.Current?.SetActive(false);
        GameController.SetControllerMode(ControllerMode.Menu);
        state = GameState.GameOver;
        GameLength = (int)(World.clock.Now - startTime).TotalSeconds;
        Log.Info($"gameLength: {GameLength} secs");
        Start(LeaveWhenSeen());
        foreach (var player in players)
            if (player.IsRouted()) player.Retreat();
        if (playbackMode == PlaybackMode.Normal) GameController.Instance.RefreshContents();
        if (tutorialBattle) return;

        var winner = Scenario.Instance!.GetWinningPlayer(players);
        winner?.Victory();
        if (playbackMode == PlaybackMode.Normal) PayOut(winner);
        MatchRecorder.SaveRecord();
    }

    /// <summary>A recording holds no more, and its battle has not ended.</summary>
    public void BreakOffReplay()
    {
        MessageDisplay.Show(Localisation.GetString("t.battle.msg.replay.short"));
        Log.Warning("the recording ends before its battle");
        GameOver();
    }

    IEnumerator<Wait> LeaveWhenSeen()
    {
        if (playbackMode == PlaybackMode.Normal) yield break; // the player leaves by himself
        yield return Wait.Seconds(3);
        ReturnToMenu();
    }

    void PayOut(Player? winner)
    {
        var (local, warband) = (GetLocalPlayer()!, GameController.GetActiveWarband()!);
        if (winner != null) warband.WinRate += winner == local ? 1 : -1;
        int shards = CalcReward(local);
        int bonusGold = local.GetSentient().FirstOrDefault()?.ApplyAbilities("treasure_gold", 0) ?? 0;
        warband.gold += bonusGold;
        AwardXP(local);
        ProcessCollectedItems(local);
        GameController.Instance.Save(true);
        view.GameOver(winner, shards, bonusGold, players);
        ReportMission("missionCompleted", ("isWinner", local.isWinner), ("missionLength", GameLength));
    }

    public int CalcReward(Player? player) => player == null ? 0 : GameController.Instance.CalculatePlayerReward(player);

    public void ReturnToMenu()
    {
        EventManager.Trigger("PlayMenu");
        EventManager.Trigger("RemoveBattleMusic");
        GameController.MatchFinished();
        tutorialBattle = false;
        MenuSystem.LoadMenuScreen(playbackMode == PlaybackMode.Normal ? "results" : "warband", record: false);
        playbackMode = PlaybackMode.Normal;
    }

    /// <summary>Against whom the mission sends the player of this machine, if it says how strong they are.</summary>
    WarbandApiData? MissionsOpponent(Player player) =>
        player == GetLocalPlayer() && Scenario.Instance!.GetMission()?.opponent is { power: > 0 } opponent ? opponent : null;

    public int GetAverageOpponentRating(Player player)
    {
        if (MissionsOpponent(player) is { } opponent) return opponent.power;
        var others = players.FindAll(other => other != player);
        return others.Count == 0 ? 0 : others.Sum(other => other.GetRating()) / others.Count;
    }

    public int GetHighestPower(Player player)
    {
        int own = WarbandApi.WarbandThresholding(player.GetRating());
        if (MissionsOpponent(player) is { } opponent) return Math.Max(own, opponent.power);
        return Math.Max(own, players.Max(other => other.GetRating()));
    }

    public bool IsUnderdog(Player player) => Ruleset.IsUnderDogRating(player.GetRating());

    public void AwardXP(Player player)
    {
        int bonus = Ruleset.GetXPBonus(WarbandApi.WarbandThresholding(player.GetRating()), GetAverageOpponentRating(player));
        foreach (var warrior in player.GetSentient())
            if (!warrior.HasTag("noxp") && warrior.injuryResult != BaseResult.Dead) AwardXP(player, warrior, bonus);
    }

    static void AwardXP(Player player, Character warrior, int bonus)
    {
        var report = player.warbandData.GetBattleResult(warrior.data.id);
        int gain = bonus;
        if (bonus > 0) report.xpAwards.Add("+1 xp (Survived against similar or higher rated warband)");
        if (bonus > 1) report.xpAwards.Add($"+ {bonus - 1} xp (Underdog bonus)");
        if (warrior == player.StartingLeader && player.isWinner)
        {
            report.xpAwards.Add("+1 xp (Winning bonus)");
            gain++;
        }
        if (warrior.AdjustedKillsXP > 0)
        {
            report.xpAwards.Add($"+{warrior.AdjustedKillsXP} xp ({warrior.kills} kills)");
            gain += warrior.AdjustedKillsXP;
        }
        gain += Scenario.Instance!.GetXP(warrior);
        if (gain > 0 && BlessingsApi.HasBlessing("xpBlessing"))
        {
            report.xpAwards.Add($"+{gain} xp (Blessing of Ismara)");
            gain *= 2;
        }
        warrior.data.xp += gain;
        report.xp += gain;
        int level = Experience.Level(warrior.data.xp);
        if (gain <= 0 || level <= warrior.data.level) return;
        warrior.data.points += level - warrior.data.level;
        warrior.data.level = level;
    }

    public void ProcessCollectedItems(Player player)
    {
        var warband = GameController.GetActiveWarband()!;
        foreach (var warrior in player.GetCharacters())
        {
            if (warrior.HasTag("nopickup")) continue;
            // What a beast has found is its owner's. Gold without an owner is the warband's all the same.
            var finder = warrior.IsCreature ? warrior.Get<Creature>()?.owner : warrior;
            var report = finder == null ? null : player.warbandData.GetBattleResult(finder.data.id);
            foreach (var find in warrior.GetCollectedItems())
            {
                if (report != null) report.gold += find.gold;
                warband.gold += find.gold;
                if (find.type == "container") AddCollectedItems(report, warband, find.GetContents());
            }
        }
    }

    public static void AddCollectedItems(BattleResult? result, WarbandData warband, List<string> items)
    {
        foreach (string item in items)
        {
            if (Equipment.GetItemManifest()?.GetEntry(item) is not { valid: true } entry) continue;
            result?.items.Add(entry.name);
            warband.AddItem(entry.name, SlotData.NoTheme);
        }
    }

    static void ReportMission(string name, params ReadOnlySpan<(string, object)> values)
    {
        var (scenario, mission) = (Scenario.Instance!, Scenario.Instance!.GetMission()!);
        Metrics.CustomEvent(name, [.. values, ("isTutorial", tutorialBattle), ("online", mission.online), ("missionName", scenario.type),
            ("missionTime", mission.time), ("mapName", scenario.map), ("locationId", mission.locationId), ("customMission", mission.custom)]);
    }

    internal void ReportAttack(ActionData action, string kind, int hits)
    {
        var (attacker, info) = (action.character!, action.targets[0]);
        ReportAction(attacker, attacker.ActiveItem, kind, hits);
        if (info.attackResult == AttackResult.OutOfAction)
            Metrics.CustomEvent("playerKill", ("targetID", "unused"), ("targetType", info.target!.data.ActiveTemplate), ("matchID", "unused"),
                ("attackerIsPlayer", attacker.player.IsLocal), ("attackType", kind), ("injury", info.injury));
    }

    internal void ReportItem(Character user, ItemData item) => ReportAction(user, item, "Item", 0);

    static void ReportAction(Character actor, ItemData? item, string kind, int hits) =>
        Metrics.CustomEvent("itemActioned", ("action", kind), ("itemID", item?.AssetName ?? ""), ("itemName", item?.GetLocalisedName() ?? ""), ("itemType", item?.type ?? ""),
            ("hits", hits), ("userLevel", actor.data.level), ("userXP", actor.data.xp));
}
