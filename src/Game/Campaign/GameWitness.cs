using QN.Util;

namespace Korvessa;

/// <summary>What a battle means to the player of this device: his warband's books, the opponent's game, the server, the next page.</summary>
[Kind(Called)]
public sealed class GameWitness : Witness
{
    readonly Feats feats = new();

    /// <summary>What the server will be told of this battle; null if it knows nothing of it.</summary>
    MatchRequest? report;

    /// <summary>The warband as it set out, in case that nothing comes of the battle.</summary>
    string warbandBefore = "";

    static bool IsPlayed => BattleController.playbackMode == PlaybackMode.Normal;
    static bool IsLesson => BattleController.tutorialBattle;
    static MissionData Mission => Scenario.Instance.GetMission();

    public override IEnumerator<Wait> Begin(BattleController battle)
    {
        if (!IsPlayed) yield break;
        yield return Wait.For(GameController.Instance.NeedSave());
        warbandBefore = Json.Write(GameController.ActiveWarband);
        if (!Scenario.IsLive) yield break;
        battle.Host.Add(new PVPManager()).Init();
        BrokenMatch.Remember(GameSocket.SessionID, Mission.opponent?.name ?? "");
    }

    public override void SidesAreKnown(BattleController battle)
    {
        if (!IsPlayed) return;
        GameController.ActiveWarband.AddToVisited(Mission.locationId);
        GameController.ActiveWarband.Meet(from side in battle.GetPlayers() where !side.IsLocal from foe in side.characters select foe.data.ActiveTemplate);
        GameController.Instance.StartedBattle();
        GameController.Instance.Save(true);
        Report("missionStarted", ("enemyScore", battle.enemyRating));
        DesktopPresence.UpdateActivityWithTime((Mission.online ? "Online against " : "Vs ") + battle.Opponent, $"{Scenario.Instance.type}", Mission.locationId);
        if (!IsLesson) BeginReport(battle);
    }

    void BeginReport(BattleController battle)
    {
        report = MatchesApi.RecordMatch(GameController.ActiveWarband.GetId(), battle.opponentID);
        if (report != null) report.online = Mission.online;
    }

    public override void CalledOff(BattleController battle)
    {
        if (!IsPlayed && BattleController.playbackMode != PlaybackMode.Historic) return; // nobody sees it
        if (IsPlayed && warbandBefore != "")
        {
            BrokenMatch.Forget();
            if (report != null) MatchesApi.Forget(report);
            GameController.Instance.ForgetBattle(Json.Read<WarbandData>(warbandBefore));
        }
        NoBattle.LeadBack();
        battle.BreakOff();
    }

    public override void Opened(BattleController battle)
    {
        LevelManager.LoadFinished();
        if (IsPlayed) AchievementManager.CheckLocationAchievements(Mission.locationId);
    }

    public override IEnumerator<Wait> Introduce(BattleController battle) => new TutorialTalk(battle).Begin();

    public override void Resolved(BattleController battle, ActionData action)
    {
        battle.Get<PVPManager>()?.Send(action);
        Deeds.Report(action);
    }

    public override void Shown(BattleController battle, ActionData action) => feats.See(action, battle.GetRuleset().Round);

    /// <summary>Advice that comes too late would only lie over the result.</summary>
    public override void Advise(string hint)
    {
        if (BattleController.CurrentOrNull?.GetState() != GameState.GameOver) HintManager.ShowHint(hint);
    }

    public override void Decided(BattleController battle)
    {
        InputHandler.Current?.SetActive(false);
        GameController.SetControllerMode(ControllerMode.Menu);
        battle.Get<PVPManager>()?.Finish();
        if (IsPlayed) BrokenMatch.Forget();
        GameUI.Current?.ShowEnd(BattleEnd.Of(battle));
    }

    public override void Over(BattleController battle)
    {
        if (IsPlayed) GameController.Instance.RefreshContents();
        if (IsLesson) AchievementManager.UnlockAchievement("brawler");
    }

    public override void Won(BattleController battle, Player? winner)
    {
        if (!IsPlayed || battle.GetLocalPlayer() is not { } local) return;
        var warband = GameController.ActiveWarband;
        if (winner != null) CountVictory(battle, winner, local, warband);
        var reward = BattleReward.Pay(battle, local, warband);
        GameController.Instance.Save(true);
        if (local.isWinner && Mission.campaign) CampaignPage.ShowMap();
        GameUI.Current?.GameOver(reward.Shards, reward.BonusGold, battle.GetPlayers());
        EndReport(battle, local.isWinner, reward.Shards);
        DesktopPresence.UpdateActivityWithTime($"{(local.isWinner ? "Won" : "Lost")} against {battle.Opponent}", $"Finished {Scenario.Instance.type}",
            Mission.locationId);
        Report("missionCompleted", ("isWinner", local.isWinner), ("missionLength", battle.GameLength));
    }

    static void CountVictory(BattleController battle, Player winner, Player local, WarbandData warband)
    {
        int power = winner.warbandData.GetVolatilePowerLevel();
        if (winner == local)
        {
            warband.WinRate++;
            RateRequest.IncreaseWinCount();
            AchievementManager.CheckVictoryAchievements(isGiant: 2 * power < battle.GetAverageOpponentRating(winner));
        }
        else
        {
            warband.WinRate--;
            if (power < warband.GetVolatilePowerLevel()) AchievementManager.UnlockAchievement("rockyroad");
        }
    }

    void EndReport(BattleController battle, bool isWon, int shards)
    {
        if (report == null) return;
        report.switched = battle.Get<PVPManager>()?.IsLedByComputer == true;
        (report.data.result, report.data.shards) = (isWon ? 1 : 0, shards);
        if (CurrentBundleVersion.channel != "prod" && MatchRecorder.CurrentRecordOrNull is { } record) report.data.record = record;
        MatchesApi.UpdateMatch(report);
    }

    public override void Annulled(BattleController battle, string why)
    {
        Decided(battle);
        if (report != null) MatchesApi.Forget(report);
        GameController.Instance.ForgetBattle(Json.Read<WarbandData>(warbandBefore));
        DialogBox.Tell("t.dialog.title.info", why, () => battle.ReturnToMenu());
    }

    public override IEnumerator<Wait> Conclude(BattleController battle) => new TutorialTalk(battle).End();

    public override void Left(PlaybackMode mode, bool wasLesson)
    {
        GameController.MatchFinished();
        if (wasLesson) TutorialManager.CompleteSection("battle");
        if (wasLesson && TutorialManager.Continue()) return;
        bool hasResults = mode == PlaybackMode.Normal && !wasLesson && GameController.ActiveWarband.battleResults.Count > 0;
        MenuSystem.LoadMenuScreen(mode == PlaybackMode.Historic ? "history" : hasResults ? "results" : "warband", record: false);
    }

    static void Report(string name, params ReadOnlySpan<(string, object)> values) =>
        Metrics.CustomEvent(name, [.. values, ("isTutorial", IsLesson), ("online", Mission.online), ("missionName", Scenario.Instance.type),
            ("missionTime", Mission.time), ("mapName", Scenario.Instance.map), ("locationId", Mission.locationId), ("customMission", Mission.custom)]);
}
