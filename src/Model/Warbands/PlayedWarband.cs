namespace Korvessa;

/// <summary>The warband that is being played on this device.</summary>
public static class PlayedWarband
{
    static readonly WorldSlot<WarbandData> current = new();

    public static WarbandData? CurrentOrNull => current.ValueOrNull;

    public static WarbandData Current => CurrentOrNull ?? throw new InvalidOperationException("no warband is being played");

    public static void Set(WarbandData? warband)
    {
        if (warband == null) current.Clear();
        else current.Value = warband;
    }
}
