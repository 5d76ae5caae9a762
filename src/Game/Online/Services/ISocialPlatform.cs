namespace QN.Platform;

/// <summary>Whoever knows the player before the game server does.</summary>
public interface ISocialPlatform
{
    /// <summary>Whether the player has signed in there since the game was started.</summary>
    bool IsAuthenticated { get; }

    string UserId { get; }

    string UserName { get; }

    /// <param name="callback">Told whether it went well. Until then the platform may ask the player.</param>
    void Authenticate(Action<bool> callback);

    /// <summary>Ends what <see cref="Authenticate"/> has begun: the callback is told no.</summary>
    void PlayOffline();

    void SignOut();
}
