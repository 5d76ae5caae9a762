namespace QN.Platform;

/// <summary>The same questions for whoever asks only once.</summary>
public static class NetworkUtil
{
    public static bool IsNetworkAvailable() => NetworkManager.IsAvailable;

    public static bool IsNetworkAccepted() => true;

    /// <param name="background">Whether the player hasn't asked for it.</param>
    public static bool RequestInternetAccess(bool background) => true;

    public static IEnumerator<Wait> RequestInternetAccessAsync(bool background)
    {
        yield return Wait.Frame;
    }

    /// <param name="all">Also what others have asked for.</param>
    public static void LeaveNetworkConnecting(bool all) { }
}
