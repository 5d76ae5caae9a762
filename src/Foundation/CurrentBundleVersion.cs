namespace Korvessa;

/// <summary>Which build of the game runs. Its channel decides about servers and about what is only for testers.</summary>
public class CurrentBundleVersion
{
    public const string version = "1.14.8", build = "5381";

    /// <summary>By this systems and stores know the game.</summary>
    public const string identifier = "com.korvessa";

    /// <summary>Tells the server which warbands have the same content.</summary>
    public const int content = 133;

    static readonly WorldSlot<CurrentBundleVersion> current = new(() => new("android", "local", false));

    readonly string platformName, channelName;
    readonly bool isOfDeveloper;

    CurrentBundleVersion(string platform, string channel, bool isOfDeveloper) =>
        (platformName, channelName, this.isOfDeveloper) = (platform, channel, isOfDeveloper);

    public static readonly string[] channels = ["local", "alpha", "beta", "prod"];

    public static readonly string[] platforms = ["android", "ios", "amazon", "switch", "webgl", "windows", "discord", "msstore"];

    public static string platform => current.Value.platformName;

    public static string channel => current.Value.channelName;

    /// <summary>Whether players rather than testers see this build.</summary>
    public static bool isPublic => channel is "prod" or "beta";

    /// <summary>Whether it was started by who makes it, and may show tools of theirs.</summary>
    public static bool isDevelopers => current.Value.isOfDeveloper;

    /// <summary>Sets another identity for this world, before anything else starts in it.</summary>
    public static void Use(string? platform = null, string? channel = null, bool? isDevelopers = null) =>
        current.Value = new(platform ?? current.Value.platformName, channel ?? current.Value.channelName, isDevelopers ?? current.Value.isOfDeveloper);
}
