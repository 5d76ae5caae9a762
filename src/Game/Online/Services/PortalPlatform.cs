using Korvessa;
using QN.Tech;
using QN.Util;

namespace QN.Platform;

/// <summary>
/// Accounts of the game's own server: an e-mail address and a password. Both are remembered, the password by the system's
/// store of secrets.
/// </summary>
public sealed class PortalPlatform : ISocialPlatform
{
    static readonly WorldSlot<PortalPlatform> instance = new(() => new PortalPlatform());

    readonly Queue<Action<bool>> pendingCallbacks = [];
    RunningTask? question;
    string userName = "";

    public static PortalPlatform Instance => instance.Value;

    /// <summary>Asks the player, when what is remembered opens no account. That ends in a sign-in or in <see cref="PlayOffline"/>.</summary>
    public Action? askPlayer;

    public bool IsAuthenticated => userName != "";

    public string UserId => userName;

    public string UserName => userName;

    /// <summary>Signs in with what is remembered, or lets the player do it. If no server answers, there is nothing to ask for.</summary>
    public void Authenticate(Action<bool> callback)
    {
        pendingCallbacks.Enqueue(callback);
        SignIn(GameSettings.GetString("email", ""), GameSettings.GetString("password", ""), (err, status) =>
        {
            if (err != null) AnswerPending(false);
            else if (status <= 0) askPlayer?.Invoke();
        });
    }

    public void SignIn(string email, string password, Action<ApiError?, int> callback) => Request(email, password, "", callback);

    public void Register(string email, string password, Action<ApiError?, int> callback) => Request(email, password, "create", callback);

    public void ResetPassword(string email, Action<ApiError?, int> callback) => Request(email, "", "reset", callback);

    /// <summary>The player goes on without an account, whatever the server may still say.</summary>
    public void PlayOffline()
    {
        question?.Stop();
        AnswerPending(false);
    }

    public void SignOut()
    {
        userName = "";
        GameSettings.SetString("email", "");
        GameSettings.SetString("password", "");
    }

    void Request(string written, string password, string wish, Action<ApiError?, int> callback)
    {
        string email = written.Trim(); // some keyboards end each word with a blank
        var info = new LoginInfo
        {
            password = password, name = userName == "" ? email : userName, lid = GameSettings.GetString("lid", ""),
            create = wish == "create", reset = wish == "reset",
        };
        var request = new LoginRequest { userID = email, platform = "portal", info = info };
        question = Api.Instance.Post(Api.LoginPath, request, Api.As<LoginResponse>((err, reply) =>
        {
            if (err != null) reply.status = LoginStatus.UnknownAccount;
            else if (reply.status > 0) Remember(email, password, reply);
            callback(err, reply.status);
        }));
    }

    void Remember(string email, string password, LoginResponse reply)
    {
        // For what a platform brings along. The game itself puts the warbands of others aside once the account has answered.
        if (email != GameSettings.GetString("email", "")) EventManager.Trigger("changed_account");
        userName = email;
        GameSettings.SetString("owner", email);
        GameSettings.SetString("email", email);
        GameSettings.SetString("password", password);
        if (reply.lid != "") GameSettings.SetString("lid", reply.lid);
        Api.SetToken(reply.token);
        AnswerPending(true);
    }

    void AnswerPending(bool isSignedIn)
    {
        while (pendingCallbacks.TryDequeue(out var callback)) callback(isSignedIn);
    }
}
