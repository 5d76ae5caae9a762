namespace Korvessa;

/// <summary>Asks on the first pages whether to leave the game, when the player presses pause.</summary>
public class ExitBehaviour : Component
{
    bool quitting;

    protected override void Created() => World.Part<Input>().Acted += AskOnPause;

    protected override void Destroyed() => World.Part<Input>().Acted -= AskOnPause;

    void AskOnPause(ActionEvent told)
    {
        if (told is { Action: "UIPause", Up: true } && MenuSystem.GetActiveMenuScreenName() is "start" or "menu") Ask();
    }

    public void Ask()
    {
        if (quitting) return;
        quitting = true;
        DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.quit"), Localisation.GetString("t.dialog.quit"), DialogType.OkCancel,
            OnDialogResult, Localisation.GetString("t.dialog.button.quit"), Localisation.GetString("t.button.cancel"));
    }

    void OnDialogResult(DialogResult result)
    {
        quitting = false;
        if (result == DialogResult.Ok) World.Part<Application>().wantsToQuit = true;
    }
}
