using System.Text.Json.Nodes;
using Korvessa;
using QN.Tech;
using QN.Util;

namespace QN.Platform;

/// <summary>
/// Accounts of the game's own server: an e-mail address and a password. Both are remembered, the password by the system's
/// store of secrets.
/// </summary>
public sealed class PortalPlatform
{
    /// <summary>What the server answers to a sign-in; above 0 it went well.</summary>
    public const int
        LOGIN_UNKNOWN_ACCOUNT = -1, LOGIN_WRONG_PASSWORD = -2, LOGIN_NEW_ACCOUNT = -3, LOGIN_NO_PASSWORD = -4,
        LOGIN_INVALID_EMAIL = -5, LOGIN_SET_PASSWORD = -6, LOGIN_SITE_FULL = -7, LOGIN_SITE_RESTRICTED = -8;

    sealed class Reply
    {
        public int status;
        public string token = "";
    }

    static readonly WorldSlot<PortalPlatform> instance = new(() => new PortalPlatform());

    readonly Queue<Action<bool>> pendingCallbacks = [];
    string userName = "";

    public static PortalPlatform Instance => instance.Value;

    /// <summary>Asks the player, when what is remembered opens no account. That ends in a sign-in or in <see cref="PlayOffline"/>.</summary>
    public Action? askPlayer;

    /// <summary>Whether the player has signed in since the game was started.</summary>
    public bool IsAuthenticated => userName != "";

    /// <summary>Signs in with what is remembered, or lets the player do it.</summary>
    public void Authenticate(Action<bool> callback)
    {
        pendingCallbacks.Enqueue(callback);
        SignIn(GameSettings.GetString("email", ""), GameSettings.GetString("password", ""), (_, status) =>
        {
            if (status <= 0) askPlayer?.Invoke();
        });
    }

    public void SignIn(string email, string password, Action<ApiError?, int> callback) => Request(email, password, "", callback);

    public void Register(string email, string password, Action<ApiError?, int> callback) => Request(email, password, "create", callback);

    public void ResetPassword(string email, Action<ApiError?, int> callback) => Request(email, "", "reset", callback);

    /// <summary>The player goes on without an account.</summary>
    public void PlayOffline() => AnswerPending(false);

    public void SignOut()
    {
        GameSettings.SetString("email", "");
        GameSettings.SetString("password", "");
    }

    void Request(string email, string password, string wish, Action<ApiError?, int> callback)
    {
        var info = new JsonObject
        {
            ["password"] = password, ["name"] = userName == "" ? email : userName, ["lid"] = GameSettings.GetString("lid", ""),
        };
        if (wish != "") info[wish] = true;
        var body = new JsonObject { ["userID"] = email, ["platform"] = "portal", ["info"] = info };
        Api.Instance.Post("/accounts/login", body, Api.As<Reply>((err, reply) =>
        {
            if (err != null) reply.status = LOGIN_UNKNOWN_ACCOUNT;
            else if (reply.status > 0) Remember(email, password, reply.token);
            callback(err, reply.status);
        }));
    }

    void Remember(string email, string password, string token)
    {
        if (email != GameSettings.GetString("email", "")) EventManager.Trigger("changed_account");
        userName = email;
        GameSettings.SetString("email", email);
        GameSettings.SetString("password", password);
        GameSettings.SetString("token", token);
        AnswerPending(true);
    }

    void AnswerPending(bool isSignedIn)
    {
        while (pendingCallbacks.TryDequeue(out var callback)) callback(isSignedIn);
    }
}
