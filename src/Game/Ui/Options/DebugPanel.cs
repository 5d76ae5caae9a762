namespace Korvessa;

/// <summary>Room for whatever a developer has to see just now. Who has found his fault leaves it empty again.</summary>
public sealed class DebugPanel : Pile
{
    bool isShown;

    public DebugPanel() => (ground, height, visible) = (Look.Well, 64, () => isShown);

    public void Toggle() => isShown = !isShown;
}
