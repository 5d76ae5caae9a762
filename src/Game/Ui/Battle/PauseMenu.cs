namespace Korvessa;

/// <summary>What a player wants who is called away from a battle or a lesson: a moment, other settings, or an end.</summary>
/// <param name="retreat">In a battle that is fought: asks whether the side shall retreat.</param>
/// <param name="mayRetreat">Whether it may now.</param>
public sealed class PauseMenu(Action? retreat = null, Func<bool>? mayRetreat = null) : Sheet
{
    bool MayRetreat => mayRetreat?.Invoke() == true;

    static bool IsLesson => BattleController.tutorialBattle || TutorialManager.inTutorial;

    static bool IsReplay => BattleController.playbackMode == PlaybackMode.Historic;

    /// <summary>Whether somebody at another computer fights on meanwhile. After a battle its mission stays chosen.</summary>
    internal static bool GoesOn => Scenario.IsLive && BattleController.CurrentOrNull != null && !IsReplay;

    static Words Title => IsReplay ? "t.battle.pause.replay" : GoesOn ? "t.battle.pause.live" : "t.battle.pause.title";

    public override int Layer => ScreenLayer.Pause;

    protected override Control Layout() => new Pile
    {
        ground = Look.DialogFrame, at = Anchor.Middle, width = 440, entrance = Entrance.Dropped, children =
        {
            new Column
            {
                gap = 10, padding = new(10, 8), children =
                {
                    new Label(() => Title) { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
                    new Button(IsLesson ? "t.tutorial.pause.continue" : "t.battle.pause.continue", Close) { icon = "continue", isFirst = true },
                    new Button("t.options.title", () => World.Open(new SettingsSheet())) { icon = "options" },
                    new Button("t.history.title", Leave) { icon = "history", visible = () => IsReplay },
                    new Button("t.battle.action.retreat", Retreat)
                    {
                        icon = "retreat", visible = () => retreat != null && !IsLesson, enabled = () => MayRetreat,
                        second = new Label(() => new Words(MayRetreat ? "t.battle.action.retreat.help" : "t.battle.pause.retreat")) { color = Inks.PaleSoft },
                    },
                    new Button("t.camp.menu", PutOff) { icon = "roster", visible = () => IsLesson },
                    new Button("t.menu.quit", QuitQuestion.Ask) { icon = "quit" },
                },
            },
        },
    };

    /// <summary>Whoever has opened it by a key presses that again to go on.</summary>
    protected override bool Take(in ActionEvent told) => BattleInput.IsPause(told) ? Cancel() : base.Take(told);

    void Leave()
    {
        Close();
        BattleController.CurrentOrNull?.LeaveReplay();
    }

    void PutOff()
    {
        Close();
        TutorialManager.PutOff();
    }

    /// <summary>Asks for a retreat, as the leader's coin does: whoever looks for a way out looks here.</summary>
    void Retreat()
    {
        Close();
        retreat?.Invoke();
    }
}
