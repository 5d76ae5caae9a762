namespace QN.Platform;

/// <summary>Asks the platform for the network, for one attempt.</summary>
public sealed class NetworkUseRequest : IWaitable
{
    public bool IsDone => true;

    /// <summary>Known once <see cref="Submit"/> has ended.</summary>
    public bool Accepted => true;

    public IEnumerator<Wait> Submit()
    {
        yield return Wait.Frame;
    }
}
