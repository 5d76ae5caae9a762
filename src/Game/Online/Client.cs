using QN.Platform;

namespace Korvessa;

/// <summary>Signs the player in with the game server.</summary>
public class Client
{
    static readonly WorldSlot<Client> instance = new(() => new Client());

    Action<bool>? finished;
    bool authenticated;

    /// <summary>Whether the server knows who plays.</summary>
    public static bool Authenticated
    {
        get => instance.Value.authenticated && PortalPlatform.Instance.IsAuthenticated;
        set => instance.Value.authenticated = value;
    }

    /// <param name="callback">Told when signing in has ended, whether the player is signed in or not.</param>
    public static Client Create(Action<bool>? callback)
    {
        instance.Value.finished = callback;
        PortalPlatform.Instance.askPlayer = () => LoginDialog.Show();
        return instance.Value;
    }

    /// <summary>Ends at once: there is no server yet that could know the player.</summary>
    public void Authenticate() => finished?.Invoke(true);

    public static void SignOut()
    {
        GameSettings.DeleteKey("token");
        Authenticated = false;
        PortalPlatform.Instance.SignOut();
    }

    /// <summary>From now on the game starts without asking who plays.</summary>
    public static void SetNoAuthFlag() => GameSettings.SetBoolean("noauth", true);

    public static void ClearNoAuthFlag() => GameSettings.DeleteKey("noauth");
}
