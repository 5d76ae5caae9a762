namespace Korvessa;

/// <summary>Asks whether to leave the game.</summary>
public static class QuitQuestion
{
    static readonly WorldSlot<Dialog> asked = new();

    internal static bool IsOpen => asked.ValueOrNull is { IsClosing: false } question && question.Exists();

    /// <summary>Whether a battle is on that nobody could go on with later.</summary>
    static bool IsInBattle => BattleController.playbackMode == PlaybackMode.Normal && BattleController.CurrentOrNull is { } battle
        && (BattleController.tutorialBattle || battle.GetState() != GameState.GameOver); // a lesson isn't learnt before its last word

    /// <summary>In the middle of a battle the question says what that costs.</summary>
    public static void Ask()
    {
        string question = IsInBattle && !BattleController.tutorialBattle ? "t.battle.pause.quit" : "t.dialog.quit";
        Answer quit = new("t.dialog.button.quit", Quit, IsGrave: true), stay = new("t.button.cancel");
        DialogBox.Open(asked.Value = new("t.dialog.title.quit", question, quit, stay) { isUrgent = true });
    }

    /// <summary>Answers the question for the player, because what it says is no longer so.</summary>
    internal static void TakeBack()
    {
        if (IsOpen) asked.Value.Dismiss();
    }

    /// <summary>The window's cross was pressed. It takes nobody's battle unasked, but whoever presses it again means it.</summary>
    internal static void CloseAsked()
    {
        if (!IsInBattle) Quit();
        else if (!IsOpen) Ask();
        else if (!asked.Value.Startles) Quit(); // or a double click would do
    }

    static void Quit() => World.Current.Part<Application>().wantsToQuit = true;
}
