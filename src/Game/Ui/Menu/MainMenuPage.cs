namespace Korvessa;

/// <summary>Where every evening begins: go on, begin anew, or come back to an older warband.</summary>
[Kind("menu")]
public sealed class MainMenuPage : Page
{
    bool anySave, mayLoad;

    protected override bool IsWayOut => true;

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(GameController.Instance.NeedSave());
        anySave = SaveData.CheckSavesExists();
        mayLoad = GameController.MayLoad;
        if (!anySave && IsAnyWaiting) AskForSaved();
        else ShowNews();
    }

    protected override Control Content() => TitleSheet.With(TitleSheet.Commands(
        new Button("t.menu.continue", Continue)
        {
            icon = "continue", style = Look.MainListed, visible = () => GameController.GetActiveWarband() != null,
            second = new(() => GameController.GetActiveWarband()?.name ?? ""),
        },
        new Button("t.menu.new", NewGame) { icon = "new", style = Look.Listed },
        new Button("t.menu.load", () => MenuSystem.LoadMenuScreen("load", record: true))
        {
            icon = "load", style = Look.Listed, visible = () => mayLoad || AccountData.Account.total_warbands > 0, // the server may answer late
        },
        new Button("t.menu.options", () => MenuSystem.LoadMenuScreen("options", record: true)) { icon = "options", style = Look.Listed },
        new Button("t.menu.credits", () => MenuSystem.LoadMenuScreen("credits", record: true)) { icon = "credits", style = Look.Listed },
        new Button("t.menu.quit", QuitQuestion.Ask) { icon = "quit", style = Look.Listed }));

    /// <summary>Goes on with the last warband, or first with a lesson that was put off.</summary>
    static void Continue()
    {
        if (!TutorialManager.Continue()) GameController.Instance.Continue();
    }

    /// <summary>Founds a warband. If every place is taken, the player has to free one first.</summary>
    void NewGame()
    {
        // Lessons that were broken off belong to the warband that has begun them.
        if (!anySave && TutorialManager.Continue()) return;
        bool hasRoom = Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).Any(slot => !SaveData.WarbandDataExists(slot));
        if (hasRoom) MenuSystem.LoadMenuScreen("faction", record: true);
        else DialogBox.Tell("t.dialog.title.info", "t.dialog.slots", () => MenuSystem.LoadMenuScreen("load", record: true));
    }

    static bool IsAnyWaiting => AccountData.Account.total_warbands > 0 || AsideWarband.Find().Exists(aside => aside.IsForPlayer);

    /// <summary>Nothing lies in its place, but there are warbands on the server, or some that were put aside here.</summary>
    void AskForSaved() => DialogBox.Ask("t.dialog.title.question", "t.dialog.body.existing", () => MenuSystem.LoadMenuScreen("load", record: true),
        declined: ShowNews, ok: "t.dialog.button.yes", cancel: "t.dialog.button.no");

    void ShowNews() => NewsDialog.Show(() => BlessingsApi.FetchBlessings(CheckForNotified));

    /// <summary>Tells of a free donation once an evening, and only who looks at the menu still.</summary>
    void CheckForNotified(bool isKnown)
    {
        if (isKnown && this.Exists() && !BlessingsApi.donationNotifed && !BlessingsApi.HasBlessing(Blessing.DonationCooldown)) BlessingsApi.DonateExpired();
    }

    protected override void Back() => QuitQuestion.Ask();
}
