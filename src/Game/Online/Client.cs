using QN.Platform;

namespace Korvessa;

/// <summary>Signs the player in: first with the platform that knows him, then with the game server.</summary>
public sealed class Client
{
    /// <summary>A server that says nothing keeps nobody from his warband for longer, in seconds.</summary>
    const double Patience = 5;

    static readonly WorldSlot<Client> instance = new(() => new Client());

    readonly ISocialPlatform platform = GetSocialPlatform() switch
    {
        "discord" => new DesktopPlatform(),
        "nintendo" => new SwitchPlatform(),
        _ => PortalPlatform.Instance,
    };
    Action? onFinish;
    RunningTask? routine;
    bool authenticated, isAskingPlayer;
    double patientUntil;

    /// <summary>Whether the server knows who plays.</summary>
    public static bool Authenticated
    {
        get => instance.Value is { authenticated: true, platform.IsAuthenticated: true };
        set => instance.Value.authenticated = value;
    }

    /// <summary>The name by which the server knows where its players come from.</summary>
    public static string GetSocialPlatform() => CurrentBundleVersion.platform switch { "discord" => "discord", "switch" => "nintendo", _ => "portal" };

    /// <summary>Whether this player may meet others; only a console forbids it to some.</summary>
    public static void OnlineAllowed(Action<bool> callback)
    {
        if (instance.Value.platform is SwitchPlatform) SwitchPlatform.IsOnlineAllowed(callback);
        else callback(true);
    }

    /// <param name="callback">Told when signing in has ended, whether the player is signed in or not.</param>
    public static Client Create(Action? callback)
    {
        instance.Value.onFinish = callback;
        PortalPlatform.Instance.askPlayer = instance.Value.AskPlayer;
        return instance.Value;
    }

    /// <summary>Whoever has chosen to play offline isn't asked again, and where no server answers, nobody is.</summary>
    public void Authenticate()
    {
        routine?.Stop();
        routine = Scheduler.StartRoutine(SignIn());
    }

    void AskPlayer()
    {
        isAskingPlayer = true;
        Herald.Current.AskWhoPlays();
    }

    IEnumerator<Wait> SignIn()
    {
        isAskingPlayer = false;
        if (!WantsNoAccount)
        {
            Herald.Current.BeginWaiting();
            yield return Wait.For(AskPlatform());
            if (platform.IsAuthenticated)
            {
                AchievementManager.LoadSocialAchievements();
                yield return Wait.For(AskServer());
            }
            if (!Authenticated) Api.ClearToken(); // so that no page waits for a server that is silent
            Herald.Current.EndWaiting();
        }
        if (isAskingPlayer && !platform.IsAuthenticated) RemindOfAccount();
        else onFinish?.Invoke();
    }

    IEnumerator<Wait> AskPlatform()
    {
        BeginToWait();
        bool isAnswered = false;
        Api.ClearToken();
        platform.Authenticate(_ => isAnswered = true);
        while (!isAnswered && (isAskingPlayer || IsPatient)) yield return Wait.Frame;
        if (!isAnswered) platform.PlayOffline();
        if (isAskingPlayer) BeginToWait(); // he has taken his time, not the server
    }

    void BeginToWait() => patientUntil = World.Current.clock.RealTime + Patience;

    bool IsPatient => World.Current.clock.RealTime < patientUntil;

    IEnumerator<Wait> AskServer()
    {
        var status = AuthStatus.Login;
        if (Api.GetToken() != "") yield return Wait.For(Answer(Me)); // else only another platform knows the player yet
        if (status != AuthStatus.Login) yield break;
        yield return Wait.For(Answer(answered => AccountsApi.Login(platform.UserId, platform.UserName, (_, _) => answered())));
        if (Api.GetToken() != "") yield return Wait.For(Answer(Me));

        RunningTask Me(Action answered) => AccountsApi.Me(platform.UserName, (told, _, reply) =>
        {
            status = told;
            if (reply != null) Welcome(reply);
            answered();
        });
    }

    static void Welcome(UserInfoResponse reply)
    {
        Metrics.CustomEvent("login", ("serverID", $"{reply.account.account_id}"), ("returningUser", reply.account.total_warbands > 0));
        MatchesApi.ProcessPendingMatchRecords();
        GameSettings.Instance.Save(); // or a crash would forget who plays
        GameSocket.Begin();
    }

    /// <summary>Asks, and forgets the question if no answer comes.</summary>
    IEnumerator<Wait> Answer(Func<Action, RunningTask> ask)
    {
        bool isAnswered = false;
        var question = ask(() => isAnswered = true);
        while (!isAnswered && IsPatient) yield return Wait.Frame;
        Api.Instance.Cancel(question);
    }

    /// <summary>What it means to play without an account is told once.</summary>
    void RemindOfAccount() => Herald.Current.WarnOfNoAccount(reconsidered: Authenticate, confirmed: () =>
    {
        SetNoAuthFlag();
        onFinish?.Invoke();
    });

    public static void SignOut()
    {
        Api.ClearToken();
        AccountData.Account = new();
        AccountData.WarbandDevices = [];
        PlayerData.Permissions = 0;
        Authenticated = false;
        instance.Value.platform.SignOut();
    }

    /// <summary>Whether the player has chosen to play offline.</summary>
    public static bool WantsNoAccount => GameSettings.GetBoolean("noauth", false);

    /// <summary>From now on the game starts without asking who plays.</summary>
    public static void SetNoAuthFlag() => GameSettings.SetBoolean("noauth", true);

    public static void ClearNoAuthFlag() => GameSettings.DeleteKey("noauth");
}
