using QN.Util;

namespace Korvessa;

/// <summary>How a battle ends, and what it brings home.</summary>
public sealed partial class BattleController
{
    DateTime startTime;

    /// <summary>How long the battle was fought, in seconds.</summary>
    public int GameLength { get; private set; }

    /// <summary>Told when the battle is decided, while everybody still stands where he fought.</summary>
    public Action? decided;

    public void GameOver()
    {
        if (state == GameState.GameOver) return;
        InputHandler.Current?.SetActive(false);
        GameController.SetControllerMode(ControllerMode.Menu);
        state = GameState.GameOver;
        decided?.Invoke();
        Get<PVPManager>()?.Finish();
        GameLength = (int)(World.clock.Now - startTime).TotalSeconds;
        Log.Info($"gameLength: {GameLength} secs");
        Start(LeaveWhenSeen());
        foreach (var player in players)
            if (player.IsRouted()) player.Retreat();
        if (playbackMode == PlaybackMode.Normal) GameController.Instance.RefreshContents();
        if (tutorialBattle)
        {
            AchievementManager.UnlockAchievement("brawler");
            return;
        }

        var winner = Scenario.Instance.GetWinningPlayer(players);
        winner?.Victory();
        if (playbackMode == PlaybackMode.Normal) PayOut(winner);
        MatchRecorder.SaveRecord();
    }

    /// <summary>A recording holds no more, and its battle has not ended.</summary>
    public void BreakOffReplay()
    {
        MessageDisplay.Show(Localisation.GetString("t.battle.msg.replay.short"));
        GameOver();
    }

    IEnumerator<Wait> LeaveWhenSeen()
    {
        if (tutorialBattle) yield return Wait.For(view.EndTutorial());
        else if (playbackMode == PlaybackMode.Normal) yield break; // the player leaves by himself
        else yield return Wait.Seconds(3);
        ReturnToMenu();
    }

    void PayOut(Player? winner)
    {
        var (local, warband) = (GetLocalPlayer()!, GameController.ActiveWarband);
        if (winner != null) CountVictory(winner, local, warband);
        var reward = BattleReward.Pay(this, local, warband);
        GameController.Instance.Save(true);
        if (local.isWinner && Scenario.Instance.GetMission().campaign) CampaignPage.ShowMap();
        view.GameOver(reward.Shards, reward.BonusGold, players);
        EndReport(local.isWinner, reward.Shards);
        DesktopPresence.UpdateActivityWithTime($"{(local.isWinner ? "Won" : "Lost")} against {Opponent}", $"Finished {Scenario.Instance.type}",
            Scenario.Instance.GetMission().locationId);
        ReportMission("missionCompleted", ("isWinner", local.isWinner), ("missionLength", GameLength));
    }

    void CountVictory(Player winner, Player local, WarbandData warband)
    {
        int power = winner.warbandData.GetVolatilePowerLevel();
        if (winner == local)
        {
            warband.WinRate++;
            RateRequest.IncreaseWinCount();
            AchievementManager.CheckVictoryAchievements(isGiant: 2 * power < GetAverageOpponentRating(winner));
        }
        else
        {
            warband.WinRate--;
            if (power < warband.GetVolatilePowerLevel()) AchievementManager.UnlockAchievement("rockyroad");
        }
    }

    public void ReturnToMenu()
    {
        EventManager.Trigger("PlayMenu");
        EventManager.Trigger("RemoveBattleMusic");
        GameController.MatchFinished();
        string next = playbackMode == PlaybackMode.Normal && !tutorialBattle ? "results" : "warband";
        bool isTaught = tutorialBattle;
        (tutorialBattle, playbackMode) = (false, PlaybackMode.Normal);
        if (isTaught) TutorialManager.CompleteSection("battle");
        if (!isTaught || !TutorialManager.Continue()) MenuSystem.LoadMenuScreen(next, record: false);
    }

    /// <summary>Against whom the mission sends the player of this machine, if it says how strong they are.</summary>
    WarbandApiData? MissionsOpponent(Player player) =>
        player == GetLocalPlayer() && Scenario.Instance.GetMission().opponent is { power: > 0 } opponent ? opponent : null;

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

    static void ReportMission(string name, params ReadOnlySpan<(string, object)> values)
    {
        var (scenario, mission) = (Scenario.Instance, Scenario.Instance.GetMission());
        Metrics.CustomEvent(name, [.. values, ("isTutorial", tutorialBattle), ("online", mission.online), ("missionName", scenario.type),
            ("missionTime", mission.time), ("mapName", scenario.map), ("locationId", mission.locationId), ("customMission", mission.custom)]);
    }

    internal void ReportAttack(ActionData action, string kind, int hits)
    {
        var (attacker, info) = (action.character, action.targets[0]);
        ReportAction(attacker, attacker.ActiveItem, kind, hits);
        ReportKill(attacker, info, kind);
        AchievementManager.CheckCombatAchievements(attacker, info.damage);
    }

    internal static void ReportKill(Character attacker, ActionTarget info, string kind)
    {
        if (info.attackResult == AttackResult.OutOfAction)
            Metrics.CustomEvent("playerKill", ("targetID", "unused"), ("targetType", info.target.data.ActiveTemplate), ("matchID", "unused"),
                ("attackerIsPlayer", attacker.player.IsLocal), ("attackType", kind), ("injury", info.injury));
    }

    internal void ReportItem(Character user, ItemData item) => ReportAction(user, item, "Item", 0);

    static void ReportAction(Character actor, ItemData? item, string kind, int hits) =>
        Metrics.CustomEvent("itemActioned", ("action", kind), ("itemID", item?.AssetName ?? ""), ("itemName", item?.GetLocalisedName() ?? ""), ("itemType", item?.type ?? ""),
            ("hits", hits), ("userLevel", actor.data.level), ("userXP", actor.data.xp));
}
