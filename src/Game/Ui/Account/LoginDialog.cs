using QN.Platform;

namespace Korvessa;

/// <summary>
/// Signs the player in, makes a new account, or lets a forgotten password be replaced. It stays until one of that is done,
/// or the player goes on without an account.
/// </summary>
public sealed class LoginDialog : Sheet
{
    public enum LoginDialogState { SignIn, Create, Reset }

    LoginDialogState dialogState;
    TextField? emailField, passwordField;
    string email = "", password = "";
    bool isWaiting;

    public static LoginDialog Show()
    {
        var dialog = World.Current.Open(new LoginDialog());
        dialog.Host.KeepAcrossScenes();
        return dialog;
    }

    public override int Layer => ScreenLayer.Account;

    string Name => $"{dialogState}".ToLowerInvariant();

    protected override Control Layout() => DialogSheet.With(new Label(() => new Words($"t.login.title.{Name}")),
        new Label(() => new Words($"t.login.help.{Name}")) { lean = Align.Middle },
        Named("t.login.email", emailField = new TextField(() => email, written => email = written) { most = 120, entered = AfterEmail }),
        Named("t.login.password", passwordField = new TextField(() => password, written => password = written)
        {
            kind = TextKind.Password, most = 64, entered = Confirm,
        }, () => dialogState != LoginDialogState.Reset),
        Buttons());

    static Column Named(Words name, TextField field, Func<bool>? visible = null) =>
        new() { gap = 2, visible = visible, children = { new Label(name) { style = Letters.Second }, field } };

    Column Buttons()
    {
        bool isSigningIn() => dialogState == LoginDialogState.SignIn;
        bool mayPress() => !isWaiting;
        return new Column
        {
            gap = 10, padding = new(0, 8, 0, 0), children =
            {
                new Row
                {
                    gap = 14, children =
                    {
                        new Button(() => new Words($"t.login.button.{Name}"), Confirm) { grow = 1, style = Look.Main, enabled = mayPress },
                        new Button("t.login.button.offline", PlayOffline) { grow = 1, isFirst = true },
                    },
                },
                new Row
                {
                    gap = 14, visible = isSigningIn, children =
                    {
                        new Button("t.login.create", () => SetState(LoginDialogState.Create)) { grow = 1, enabled = mayPress },
                        new Button("t.login.forgot", () => SetState(LoginDialogState.Reset)) { grow = 1, enabled = mayPress },
                    },
                },
                new Button("t.button.back", () => SetState(LoginDialogState.SignIn)) { style = Look.Back, visible = () => !isSigningIn(), enabled = mayPress },
            },
        };
    }

    protected override void Opened()
    {
        base.Opened();
        SetState(LoginDialogState.SignIn);
    }

    void SetState(LoginDialogState state)
    {
        dialogState = state;
        isWaiting = false;
        if (state == LoginDialogState.SignIn)
            (email, password) = (GameSettings.GetString("email", ""), GameSettings.GetString("password", ""));
        emailField?.Activate();
    }

    void AfterEmail()
    {
        if (dialogState == LoginDialogState.Reset) Confirm();
        else passwordField?.Activate();
    }

    void Confirm()
    {
        if (isWaiting || IsClosing) return;
        isWaiting = true;
        bool isReset = dialogState == LoginDialogState.Reset;
        if (email.Trim() == "" || password == "" && !isReset)
            Tell("t.dialog.title.error", isReset ? "t.login.dialog.invalid.reset" : "t.login.dialog.invalid.signin");
        else if (isReset) PortalPlatform.Instance.ResetPassword(email, HandleResetResult);
        else if (dialogState == LoginDialogState.Create) PortalPlatform.Instance.Register(email, password, HandlePlatformResult);
        else PortalPlatform.Instance.SignIn(email, password, HandlePlatformResult);
    }

    void PlayOffline()
    {
        if (IsClosing) return;
        Close();
        PortalPlatform.Instance.PlayOffline();
    }

    protected override bool Cancel()
    {
        World.Part<Interface>().Tell("back");
        if (dialogState == LoginDialogState.SignIn) PlayOffline();
        else if (!isWaiting) SetState(LoginDialogState.SignIn);
        return true;
    }

    void HandlePlatformResult(ApiError? error, int status)
    {
        if (!this.Exists() || IsClosing) return; // the player has gone on without it
        if (error == null && status > 0) Close();
        else Refuse(error, status);
    }

    void HandleResetResult(ApiError? error, int status)
    {
        if (!this.Exists() || IsClosing) return;
        if (error != null || status != LoginStatus.NoPassword)
        {
            Refuse(error, status);
            return;
        }
        dialogState = LoginDialogState.SignIn;
        Tell("t.dialog.title.info", "t.login.dialog.reset");
    }

    void Refuse(ApiError? error, int status)
    {
        if (error == null) Log.Error($"LoginError: {status}");
        Tell("t.dialog.title.error", error != null ? OnlineText.Of(error) : TextFor(status));
    }

    /// <summary>After a message the player is where it was, and can try again.</summary>
    void Tell(Words title, Words text) =>
        DialogBox.Tell(title, text, () => SetState(dialogState));

    Words TextFor(int status) => status switch
    {
        LoginStatus.UnknownAccount when dialogState == LoginDialogState.SignIn => "t.login.error.unrecognised",
        LoginStatus.UnknownAccount or LoginStatus.NewAccount => "t.login.error.unrecognised.reset",
        LoginStatus.WrongPassword or LoginStatus.NoPassword => "t.login.error.invalid",
        LoginStatus.InvalidEmail => "t.login.error.address",
        LoginStatus.SetPassword => "t.login.error.set",
        LoginStatus.SiteFull => "t.login.error.full",
        LoginStatus.SiteRestricted => "t.login.error.restricted",
        _ => "t.login.error.unknown",
    };
}
