namespace Korvessa;

/// <summary>Asks whether to leave the game.</summary>
public static class QuitQuestion
{
    public static void Ask() => Ask("t.dialog.quit");

    /// <summary>The same in a battle, which nobody can go on with later.</summary>
    public static void AskInBattle() => Ask("t.battle.pause.quit");

    static void Ask(string question) =>
        DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.quit"), Localisation.GetString(question), DialogType.OkCancel,
            LeaveIfSo, Localisation.GetString("t.dialog.button.quit"), Localisation.GetString("t.button.cancel"));

    static void LeaveIfSo(DialogResult answer) => World.Current.Part<Application>().wantsToQuit |= answer == DialogResult.Ok;
}
