namespace Korvessa;

/// <summary>Tells or asks the player one thing, whatever pages come and go below.</summary>
public static class DialogBox
{
    /// <param name="then">What follows once it was read.</param>
    public static void Tell(Words title, Words text, Action? then = null) => Open(new(title, text, new Answer("t.button.close", then)));

    /// <param name="declined">What follows if the player doesn't want it; otherwise he is where he was.</param>
    /// <param name="ok">Another text than the usual one for the button.</param>
    /// <param name="cancel">Another text than the usual one for the button.</param>
    /// <param name="isGrave">What follows can't be taken back, so its button is red, and to decline has the focus.</param>
    public static void Ask(
        Words title, Words question, Action agreed, Action? declined = null, Words? ok = null, Words? cancel = null,
        bool isGrave = false)
    {
        Answer yes = new(ok ?? "t.button.ok", agreed, IsGrave: isGrave), no = new(cancel ?? "t.button.cancel", declined);
        Open(new(title, question, yes, no));
    }

    internal static void Open(Dialog dialog)
    {
        World.Current.Open(dialog);
        dialog.Host.KeepAcrossScenes();
    }
}
