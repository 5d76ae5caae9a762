namespace Korvessa;

/// <summary>Asks for the account's new password.</summary>
public sealed class ChangePasswordPanel() : EntrySheet("t.password.title", "t.password.help")
{
    protected override TextField Field() => new(() => written, now => written = now) { kind = TextKind.Password, most = 64 };

    protected override void Confirm()
    {
        if (IsClosing || !IsWritten()) return;
        Close();
        AccountsApi.ChangePassword(written, err => DialogBox.ShowDialog(
            Localisation.GetString(err == null ? "t.dialog.title.info" : "t.dialog.title.error"),
            Localisation.GetString(err == null ? "t.dialog.passwordchanged" : "t.iap.dialog.servererror"), DialogType.Close));
    }
}
