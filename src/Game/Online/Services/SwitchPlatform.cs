using Korvessa;

namespace QN.Platform;

/// <summary>The accounts of a handheld console.</summary>
public interface IConsoleAccounts
{
    /// <param name="answered">Gets the proof of who plays, or why there is none.</param>
    void FetchToken(Action<string?, string> answered);
}

/// <summary>Knows the player from his console, whose proof the game server checks.</summary>
public sealed class SwitchPlatform : ISocialPlatform
{
    static readonly WorldSlot<IConsoleAccounts> accounts = new();

    Action<bool>? callback;

    public static void Use(IConsoleAccounts service) => accounts.Value = service;

    public bool IsAuthenticated { get; private set; }

    public string UserId => "";

    public string UserName => "";

    public void Authenticate(Action<bool> callback)
    {
        this.callback = callback;
        Ask(reply => Answer(reply != null));
    }

    /// <summary>Whether this player's account may meet others.</summary>
    public static void IsOnlineAllowed(Action<bool> callback) => Ask(reply => callback(reply is { online: true }));

    static void Ask(Action<TokenReponse?> answered)
    {
        if (accounts.ValueOrNull is { } service) service.FetchToken(Check);
        else Check(null, "not supported");

        void Check(string? token, string problem)
        {
            if (token == null)
            {
                Log.Error($"the console doesn't tell who plays: {problem}");
                answered(null);
            }
            else Api.Instance.Post(Api.ConsolePath, new TokenRequest { token = token }, Api.As<TokenReponse>((err, reply) =>
            {
                err?.ReportError();
                answered(err == null ? reply : null);
            }));
        }
    }

    void Answer(bool isKnown)
    {
        IsAuthenticated = isKnown;
        var told = callback;
        callback = null;
        told?.Invoke(isKnown);
    }

    public void PlayOffline() => Answer(false);

    public void SignOut() => IsAuthenticated = false;
}
