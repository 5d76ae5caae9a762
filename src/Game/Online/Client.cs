using QN.Platform;

namespace Korvessa;

/// <summary>Signs the player in: first with the platform that knows him, then with the game server.</summary>
public sealed class Client
{
    /// <summary>A server that says nothing keeps nobody from his warband for longer, in seconds. It may still answer behind the menu.</summary>
    internal const double Patience = 5;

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
    double patientUntil = double.PositiveInfinity;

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

    /// <summary>Only who waits for it is asked who he is, and nobody in the middle of his evening.</summary>
    void AskPlayer()
    {
        if (!IsPatient)
        {
            platform.PlayOffline();
            return;
        }
        (isAskingPlayer, patientUntil) = (true, double.PositiveInfinity);
        Herald.Current.AskWhoPlays();
    }

    IEnumerator<Wait> SignIn()
    {
        isAskingPlayer = false;
        if (!WantsNoAccount)
        {
            Herald.Current.BeginWaiting();
            BeginToWait();
            var asking = Scheduler.StartRoutine(Ask());
            try
            {
                while (!asking.IsDone && IsPatient) yield return Wait.Frame;
                Herald.Current.EndWaiting();
                if (!asking.IsDone)
                {
                    onFinish?.Invoke();
                    yield return Wait.For(asking);
                    if (Authenticated) GameController.Instance.AskForWarband();
                    yield break;
                }
            }
            finally { asking.Stop(); }
        }
        if (isAskingPlayer && !platform.IsAuthenticated) RemindOfAccount();
        else onFinish?.Invoke();
    }

    void BeginToWait() => patientUntil = World.Current.clock.RealTime + Patience;

    bool IsPatient => World.Current.clock.RealTime < patientUntil;

    IEnumerator<Wait> Ask()
    {
        yield return Wait.For(AskPlatform());
        if (platform.IsAuthenticated)
        {
            AchievementManager.LoadSocialAchievements();
            yield return Wait.For(AskServer());
        }
        if (!Authenticated) Api.ClearToken(); // so that no page waits for a server that is silent
    }

    IEnumerator<Wait> AskPlatform()
    {
        bool isAnswered = false;
        Api.ClearToken();
        platform.Authenticate(_ => isAnswered = true);
        try { yield return Wait.Until(() => isAnswered); }
        finally
        {
            if (!isAnswered) platform.PlayOffline();
        }
        if (isAskingPlayer) BeginToWait(); // he has taken his time, not the server
    }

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

    /// <summary>Asks, and forgets the question if nobody waits any more.</summary>
    static IEnumerator<Wait> Answer(Func<Action, RunningTask> ask)
    {
        bool isAnswered = false;
        var question = ask(() => isAnswered = true);
        try { yield return Wait.Until(() => isAnswered); }
        finally { Api.Instance.Cancel(question); }
    }

    /// <summary>What it means to play without an account is told once.</summary>
    void RemindOfAccount() => Herald.Current.WarnOfNoAccount(reconsidered: Authenticate, confirmed: () =>
    {
        SetNoAuthFlag();
        onFinish?.Invoke();
    });

    public static void SignOut()
    {
        instance.Value.routine?.Stop();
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
