namespace Korvessa;

/// <summary>Shows the player what comes of the server and of other players.</summary>
[Kind(Called)]
public sealed class GameHerald : Herald
{
    public override void BeginWaiting(Words? why) => WaitCanvas.Show(why);

    public override void EndWaiting() => WaitCanvas.Hide();

    public override void AskWhoPlays() => LoginDialog.Show();

    public override void WarnOfNoAccount(Action reconsidered, Action confirmed) =>
        DialogBox.Ask("t.reminder.dialog.title", "t.reminder.dialog.message." + Client.GetSocialPlatform(), reconsidered, confirmed,
            ok: "t.reminder.dialog.button.ok", cancel: "t.reminder.dialog.button.cancel");

    public override void LostChat(Action quit) => DialogBox.Tell("t.dialog.title.error", "t.dialog.restart", quit);

    public override void BlessingsEnded(IEnumerable<string> names) => TellOfTemple("t.dialog.title.warn", string.Join('\n',
        names.Select(name => Localisation.GetString("t.blessing.expired", ("blessing", Localisation.GetString($"t.blessing.{name}.name"))))));

    public override void GiftIsFree() => TellOfTemple("t.daily.title", Localisation.GetString("t.daily.ready"), isSeenThere: true);

    /// <summary>Tells it, and asks whoever is elsewhere whether to go to the temple.</summary>
    /// <param name="isSeenThere">The temple itself shows it, so that nobody has to be told who is there.</param>
    static void TellOfTemple(Words title, string news, bool isSeenThere = false)
    {
        Scheduler.StartRoutine(Tell());

        IEnumerator<Wait> Tell()
        {
            do yield return Wait.EndOfFrame; while (!MayLeadAway); // by then the next sheet lies where one has just been closed
            bool isThere = World.Current.Find<TemplePage>() != null;
            if (isThere && isSeenThere) yield break;
            DialogBox.Open(new(title, new PlainText(isThere ? news : $"{news}\n{Localisation.GetString("t.goto.store")}"),
                isThere ? [new("t.button.close")] : [new("t.button.ok", GoToTemple), new("t.button.cancel")]) { comesByItself = true });
        }
    }

    /// <summary>Whether a question may lead to another page now, and breaks off no battle, no lesson and nothing that lies over this page.</summary>
    static bool MayLeadAway =>
        !GameController.InMatch() && !TutorialManager.inTutorial && !LevelManager.loading && !World.Current.Part<Input>().IsInDialog;

    static void GoToTemple()
    {
        BlessingsApi.viaExpiry = true;
        MenuSystem.LoadMenuScreen("iap_store", record: true);
    }

    /// <summary>The next look at the missions brings new ones, but nobody's list changes below his eyes.</summary>
    public override void FoundRivals(WarbandData warband)
    {
        if (World.Current.Find<CampaignPage>() == null) warband.Missions.RemoveAll(mission => !mission.campaign);
    }

    public override void VictoriesDontCount() => DialogBox.Tell("t.dialog.title.info", "t.board.otherrules");

    public override void UploadRefused(string warband, string why) => DialogBox.Tell("t.dialog.title.info", new(why, ("warband", warband)));

    public override void TournamentIsOver(string code) => DialogBox.Tell("t.dialog.title.info", new("t.tournament.over", ("code", code)));

    public override void LineIsLaid()
    {
        if (GameController.Instance.Get<PVPNotify>() == null) GameController.Instance.Host.Add(new PVPNotify());
    }

    public override void MatchFailed(Words why) => DialogBox.Tell("t.dialog.title.error", why);

    public override void OpponentLeft(bool hasLied, Action seen) =>
        DialogBox.Tell("t.battle.won", hasLied ? "t.pvp.ingame.liar" : "t.pvp.ingame.opponentdisconnect", seen);

    public override void BrokenMatchEnded(string opponent, bool isWon) =>
        DialogBox.Tell("t.dialog.title.info", new(isWon ? "t.pvp.broken.won" : "t.pvp.broken.lost", ("warband", opponent)));
}
