namespace Korvessa;

/// <summary>Content can be kept out of some release channels.</summary>
public static class ReleaseChannel
{
    public static string Name => CurrentBundleVersion.channel is { Length: > 0 } channel ? channel : "alpha";

    public static bool Excludes(string excludeChannels) => excludeChannels.Contains(Name, StringComparison.Ordinal);
}
