namespace Korvessa;

public enum DialogType { Close, OkCancel }

public enum DialogResult { None, Ok, Cancel }

/// <summary>Tells or asks the player one thing, in words that are translated already.</summary>
public static class DialogBox
{
    /// <param name="callback">Gets the answer once the dialog has closed.</param>
    /// <param name="ok">Another text than the usual one for the button.</param>
    /// <param name="cancel">Another text than the usual one for the button.</param>
    /// <param name="isGrave">What follows from the first answer can't be taken back, so its button is red.</param>
    /// <param name="isExpected">The first answer has the focus: a lesson has just led here, or there is nothing else to do.</param>
    public static Dialog ShowDialog(
        string title, string text, DialogType type, Action<DialogResult>? callback = null, string ok = "", string cancel = "",
        bool isGrave = false, bool isExpected = false)
    {
        Answer[] answers = type == DialogType.Close
            ? [Choice("t.button.close", "", DialogResult.None)]
            : [Choice("t.button.ok", ok, DialogResult.Ok) with { IsGrave = isGrave }, Choice("t.button.cancel", cancel, DialogResult.Cancel)];
        var dialog = new Dialog(new PlainText(title), new PlainText(text), answers) { isExpected = isExpected };
        World.Current.Open(dialog);
        dialog.Host.KeepAcrossScenes();
        return dialog;

        Answer Choice(string usual, string own, DialogResult result) =>
            new(own == "" ? usual : new RichText(own), () => callback?.Invoke(result));
    }
}
