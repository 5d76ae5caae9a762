namespace Korvessa;

/// <summary>Asks whether to leave the game.</summary>
public static class QuitQuestion
{
    public static void Ask() =>
        DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.quit"), Localisation.GetString("t.dialog.quit"), DialogType.OkCancel,
            LeaveIfSo, Localisation.GetString("t.dialog.button.quit"), Localisation.GetString("t.button.cancel"));

    static void LeaveIfSo(DialogResult answer) => World.Current.Part<Application>().wantsToQuit |= answer == DialogResult.Ok;
}
