namespace Korvessa;

/// <summary>What the last battle has brought the warband, and whom it has cost.</summary>
[Kind("results")]
public sealed class ResultsPage : Page
{
    bool isLeaving;

    static WarbandData Warband => GameController.ActiveWarband;

    protected override IEnumerator<Wait> Init()
    {
        if (GameController.GetActiveWarband() == null) yield return Wait.For(GameController.Instance.LoadSave());
        AchievementManager.CheckDeathAchievements(Warband.battleResults);
        AchievementManager.CheckInjuryAchievements();
    }

    protected override Control Content() => new Pile
    {
        CampHeader.For(Warband),
        new Column
        {
            at = new(right: 24, top: CampHeader.Height + 24), width = 440, ground = Look.Card, gap = 10, entrance = Entrance.Dealt, children =
            {
                new Label("t.results.title") { style = Letters.DialogTitle, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                new Repeat<BattleResult>(() => Warband.battleResults, Line),
            },
        },
        new Button("t.results.continue", Continue)
        {
            at = new(right: 24, bottom: 54), icon = "camp", style = Look.Main, minWidth = 296, enabled = () => !isLeaving, entrance = Entrance.FromBottom,
        },
    };

    static Row Line(BattleResult result) => new()
    {
        children =
        {
            new Picture(result.dead ? "fallen" : result.missBattles > 0 ? "injured" : "experience") { width = 28, height = 28 },
            new Label(new PlainText(Warband.characters.Find(warrior => warrior.id == result.character)?.GetName() ?? "")) { grow = 1, lines = 1 },
            new Label(new PlainText(result.dead ? "" : $"+{result.xp}")) { style = Letters.Strong },
        },
    };

    void Continue()
    {
        isLeaving = true;
        Start(Leave());
    }

    /// <summary>To the camp, or first to the map if a place was won.</summary>
    static IEnumerator<Wait> Leave()
    {
        yield return Wait.For(Aftermath.Settle(Warband));
        if (!CampaignPage.showMap) MenuSystem.LeaveFor("warband");
        else
        {
            MenuSystem.ClearMenuStack();
            MenuSystem.PushToMenuStack("warband");
            MenuSystem.LoadMenuScreen("campaign", record: false);
        }
    }

    protected override void Back()
    {
        if (!isLeaving) Continue();
    }
}
