namespace Korvessa;

/// <summary>Asks whether to leave the game.</summary>
public static class QuitQuestion
{
    public static void Ask() => Ask("t.dialog.quit");

    /// <summary>Asks whether to leave the game in the middle of a battle, which nobody can go on with later.</summary>
    public static void AskInBattle() => Ask("t.battle.pause.quit");

    static void Ask(string question) =>
        DialogBox.Ask("t.dialog.title.quit", question, () => World.Current.Part<Application>().wantsToQuit = true, ok: "t.dialog.button.quit", isGrave: true);
}
