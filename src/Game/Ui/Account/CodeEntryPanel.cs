namespace Korvessa;

/// <summary>
/// Asks for the word by which friends find each other for live matches. Whoever only goes back has changed it too; without
/// a word he plays with everybody again, for a gamepad can't write one.
/// </summary>
public sealed class CodeEntryPanel : EntrySheet
{
    public CodeEntryPanel() : base("t.code.title", "t.code.help") => written = GameSettings.GetString("gamePassword", "");

    protected override TextField Field() => new(() => written, now => written = now) { most = 32 };

    protected override void Confirm()
    {
        if (IsClosing || !IsWritten()) return;
        GameSettings.SetString("gamePassword", written);
        GameSocket.UpdateGamePassword();
        Close();
    }

    protected override bool Cancel()
    {
        if (written != "") Confirm();
        else if (!IsClosing)
        {
            GameSettings.SetBoolean("privateMode", false);
            GameSocket.UpdateGamePassword();
            Close();
        }
        return true;
    }
}
