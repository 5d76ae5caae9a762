namespace Korvessa;

/// <summary>Asks for the word by which friends find each other for live matches. Whoever only goes back has changed it too.</summary>
public sealed class CodeEntryPanel : EntrySheet
{
    public CodeEntryPanel() : base("t.code.title", "t.code.help") => written = GameSettings.GetString("gamePassword", "");

    protected override TextField Field() => new(() => written, now => written = now) { most = 32 };

    protected override void Confirm()
    {
        if (IsClosing || !IsWritten()) return;
        GameSettings.SetString("gamePassword", written);
        GameSocket.UpdateGamePassword(written);
        Close();
    }

    protected override bool Cancel()
    {
        Confirm();
        return true;
    }
}
