namespace QN.Platform;

/// <summary>Whether the network is there. Platforms that have to be asked before it is used answer here; all others always let it be used.</summary>
public static class NetworkManager
{
    sealed class Modes
    {
        internal bool isSilent, isLocal;
    }

    static readonly WorldSlot<Modes> modes = new(() => new());

    public static bool IsAvailable => true;

    /// <summary>Whether the coming attempt runs in the background, and nobody has asked for it.</summary>
    public static bool IsSilentNetworking
    {
        get => modes.Value.isSilent;
        set => modes.Value.isSilent = value;
    }

    /// <summary>Whether only those nearby are sought.</summary>
    public static bool IsLocalNetworking
    {
        get => modes.Value.isLocal;
        set => modes.Value.isLocal = value;
    }

    /// <summary>Finds out anew how it stands with the network.</summary>
    public static IEnumerator<Wait> Refresh()
    {
        yield return Wait.Frame;
    }
}
