namespace Korvessa;

/// <summary>The small line that says which game this is.</summary>
public static class VersionText
{
    public static string GetVersionString() => $"{CurrentBundleVersion.version}.{CurrentBundleVersion.build}";

    /// <summary>As the title shows it; testers see the channel too.</summary>
    public static string Shown =>
        "v" + GetVersionString() + (CurrentBundleVersion.channel == "prod" ? "" : "_" + CurrentBundleVersion.channel);
}
