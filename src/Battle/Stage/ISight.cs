namespace Korvessa;

/// <summary>Knows what stands between the eye and whom it looks at.</summary>
public interface ISight
{
    /// <summary>How much of whoever stands there is hidden: 0 to 1.</summary>
    /// <param name="first">Whoever matters most. The floor there stays closed.</param>
    float HiddenShare(Vector3 eye, Vector3 feet, Vector3 first);
}
