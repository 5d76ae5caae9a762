namespace Korvessa;

/// <summary>What the program can be told when it is started: <c>--channel alpha --data ~/other-saves</c>.</summary>
public sealed class LaunchOptions
{
    /// <summary>The release channel and platform that the build shall pass for.</summary>
    public string? channel, platform;

    /// <summary>Whether the pages offer what only developers need.</summary>
    public bool isDeveloper;

    /// <summary>The folder for saves and settings.</summary>
    public string data = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Korvessa");

    /// <summary>The address of a server that offers bundles; without one the game has all it needs.</summary>
    public string bundles = "";

    /// <summary>The game server; without one the channel's is asked.</summary>
    public ServerAddress? server;

    /// <summary>A file for a picture of the first page, after which the program ends.</summary>
    public string? picture;

    /// <exception cref="FormatException">Something can't be understood; the message says what.</exception>
    public static LaunchOptions Read(string[] args)
    {
        var options = new LaunchOptions();
        for (int i = 0; i < args.Length; i++)
            if (args[i] == "--developer") options.isDeveloper = true;
            else options.Set(args[i], ++i < args.Length ? args[i] : "");
        return options;
    }

    void Set(string name, string value)
    {
        switch (name)
        {
            case "--channel":
                if (!CurrentBundleVersion.channels.Contains(value))
                    throw new FormatException($"there is no channel \"{value}\", only {string.Join(", ", CurrentBundleVersion.channels)}");
                channel = value;
                break;
            case "--platform": platform = value; break;
            case "--data": data = value; break;
            case "--bundles": bundles = Address(value); break;
            case "--server" when value != "": server = ServerAddress.Read(value); break;
            case "--server": break;
            case "--picture": picture = value; break;
            default: throw new FormatException($"there is no option {name}, only --channel, --platform, --data, --server, --bundles, --picture and --developer");
        }
        if (value == "") throw new FormatException($"{name} needs a value behind it");
    }

    // Who can change what is fetched could change the game, so only this computer may do without encryption.
    static string Address(string text)
    {
        if (Uri.TryCreate(text, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback))
            return text.TrimEnd('/') + "/";
        throw new FormatException($"--bundles needs an address that begins with https://, not \"{text}\"");
    }

    /// <summary>A world for a player, with files and secrets that last.</summary>
    public World MakeWorld()
    {
        var shipped = BundleSource.ShippedFolder();
        var world = new World
        {
            storage = new FolderStorage(data),
            bundles = bundles == "" ? new BundleSource(shipped) : new BundleSource(BundleDownloads.CacheIn(data), shipped),
            waitsForOutside = false,
        };
        world.clock.calendar = TimeProvider.System;
        world.credentials = new Credentials(CredentialStore.OfSystem($"Korvessa {world.storage.Folder}", world.storage.Folder));
        CurrentBundleVersion.Use(platform, channel, isDeveloper);
        if (server != null) ServerSettings.Use(server);
        else ServerSettings.UseChannel();
        Loader.RemoteAddress = bundles;
        return world;
    }
}
