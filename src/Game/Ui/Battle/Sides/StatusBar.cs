namespace Korvessa;

/// <summary>How much of a side still stands, and below which part of it courage fails.</summary>
public sealed class StatusBar(Player side)
{
    public readonly Player side = side;

    /// <summary>The share of the side that still stands, 0 to 1.</summary>
    public float amount = 1;

    /// <summary>The part of the bar at which its mark stands.</summary>
    public static float Threshold => Ruleset.CurrentOrNull is { hpBasedRout: true } ? Ruleset.hpThreshold : 0.5f;

    /// <summary>Whether the bar has to be noticed.</summary>
    public bool IsLow => amount < (Ruleset.CurrentOrNull == null ? 0.5f : Ruleset.hpThreshold);

    internal void Refresh() => amount = side.StandingShare();
}
