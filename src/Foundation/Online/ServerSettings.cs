namespace Korvessa;

/// <summary>Which game server this world asks.</summary>
public static class ServerSettings
{
    /// <summary>Which of its questions and answers the game knows.</summary>
    public const string ApiVersion = "v1.8";

    /// <summary>Where the builds of each channel ask unless they are told otherwise; no entry means that the game is played without a server.</summary>
    static readonly Dictionary<string, string> channels = new() { ["local"] = "127.0.0.1" };

    static readonly WorldSlot<ServerAddress> address = new();

    /// <summary>None until somebody names one: worlds of tests and tools are alone.</summary>
    public static ServerAddress? Address => address.ValueOrNull;

    public static void Use(ServerAddress server) => address.Value = server;

    /// <summary>Asks the server of the build's release channel.</summary>
    public static void UseChannel()
    {
        if (!OpenSsl.IsMissing && channels.TryGetValue(ReleaseChannel.Name, out string? known)) Use(ServerAddress.Read(known));
    }

    /// <summary>The beginning of all addresses of questions; empty without a server.</summary>
    public static string ApiUrl => Address?.Requests ?? "";

    /// <summary>Where live matches are played; empty without a server.</summary>
    public static string WebSocketUrl => Address?.Socket ?? "";
}
