namespace Korvessa;

/// <summary>Asks for the account's new password.</summary>
public sealed class ChangePasswordPanel() : EntrySheet("t.password.title", "t.password.help")
{
    protected override TextField Field() => new(() => written, now => written = now) { kind = TextKind.Password, most = 64 };

    protected override void Confirm()
    {
        if (IsClosing || !IsWritten()) return;
        Close();
        AccountsApi.ChangePassword(written, err =>
        {
            if (err == null) DialogBox.Tell("t.dialog.title.info", "t.dialog.passwordchanged");
            else DialogBox.Tell("t.dialog.title.error", "t.iap.dialog.servererror");
        });
    }
}
