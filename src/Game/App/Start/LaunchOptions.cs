namespace Korvessa;

/// <summary>What the program can be told when it is started: <c>--channel alpha --data ~/other-saves</c>.</summary>
public sealed class LaunchOptions : IOptions
{
    [Option("--data FOLDER", "keeps saves and settings there")]
    public string data = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Korvessa");

    /// <summary>Without one the channel's is asked.</summary>
    [Option("--server friends.example", "asks that computer for accounts, boards and opponents")]
    public string server = "";

    [Option("--bundles https://...", "fetches newer content from there")]
    public string bundles = "";

    [Option("--picture FILE", "takes a picture of the first page, and ends")]
    public string picture = "";

    [Option("--channel alpha", "passes for a build of this release channel")]
    public string? channel;

    [Option("--platform windows", "passes for a build for this platform")]
    public string? platform;

    [Option("--developer", "offers what only developers need")]
    public bool isDeveloper;

    public void Check()
    {
        if (channel != null) channel = Options.OneOf(CurrentBundleVersion.channels, channel, "channel");
        if (platform != null) platform = Options.OneOf(CurrentBundleVersion.platforms, platform, "platform");
        if (server + bundles != "") OpenSsl.Check();
        if (server != "") ServerAddress.Read(server);
        if (bundles != "") bundles = Address(bundles);
    }

    // Who can change what is fetched could change the game, so only this computer may do without encryption.
    static string Address(string text)
    {
        if (Uri.TryCreate(text, UriKind.Absolute, out var address)
            && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback)) return text.TrimEnd('/') + "/";
        throw new CommandException($"--bundles needs an address that begins with https://, not \"{text}\"");
    }

    /// <summary>A world for a player, with files and secrets that last.</summary>
    public World MakeWorld()
    {
        var world = new World { storage = new FolderStorage(data), bundles = BundleSource.Shipped(), waitsForOutside = false };
        world.clock.calendar = TimeProvider.System;
        world.credentials = new Credentials(CredentialStore.OfSystem($"Korvessa {world.storage.Folder}", world.storage.Folder));
        CurrentBundleVersion.Use(platform, channel, isDeveloper);
        if (server != "") ServerSettings.Use(ServerAddress.Read(server));
        else ServerSettings.UseChannel();
        Loader.RemoteAddress = bundles;
        return world;
    }
}
