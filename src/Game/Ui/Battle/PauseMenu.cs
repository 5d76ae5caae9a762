namespace Korvessa;

/// <summary>What a player wants who is called away from a battle: a moment, other settings, or an end.</summary>
public sealed class PauseMenu : Sheet
{
    static bool IsReplay => BattleController.playbackMode == PlaybackMode.Historic;

    /// <summary>Nobody waits for the computer, but others have a clock, and a past battle goes on.</summary>
    static string Title => IsReplay ? "t.battle.pause.replay" : Scenario.IsLive ? "t.battle.pause.live" : "t.battle.pause.title";

    public override int Layer => ScreenLayer.Pause;

    protected override Control Layout() => new Pile
    {
        ground = Look.DialogFrame, at = Anchor.Middle, width = 400, entrance = Entrance.Dropped, children =
        {
            new Column
            {
                gap = 10, padding = new(10, 8), children =
                {
                    new Label(Title) { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
                    new Button("t.battle.pause.continue", Close) { icon = "continue", isFirst = true },
                    new Button("t.options.title", () => World.Open(new SettingsSheet())) { icon = "options" },
                    new Button("t.history.title", Leave) { icon = "history", visible = () => IsReplay },
                    new Button("t.menu.quit", Quit) { icon = "quit" },
                },
            },
        },
    };

    void Leave()
    {
        Close();
        BattleController.CurrentOrNull?.LeaveReplay();
    }

    static void Quit()
    {
        if (IsReplay) QuitQuestion.Ask();
        else QuitQuestion.AskInBattle();
    }
}
