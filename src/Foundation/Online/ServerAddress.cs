using System.Text.RegularExpressions;

namespace Korvessa;

/// <summary>
/// Where a game server is found, as a player types it: "friends.example", or "192.168.1.20:8888#" and the fingerprint of a
/// certificate that the server has made itself.
/// </summary>
public sealed partial record ServerAddress
{
    public const int DefaultPort = 8888;

    readonly Uri place;

    /// <summary>The SHA-256 digest of the one certificate that is trusted, in hexadecimal digits; empty to trust those of known authorities.</summary>
    public string Fingerprint { get; }

    /// <summary>For questions, without a slash at its end.</summary>
    public string Requests => $"{place.Scheme}://{Place}/api";

    /// <summary>For live matches.</summary>
    public string Socket => $"{(IsSecret ? "wss" : "ws")}://{Place}";

    public bool IsSecret => place.Scheme == Uri.UriSchemeHttps;

    string Place => $"{place.Host}:{place.Port}";

    ServerAddress(Uri place, string fingerprint) => (this.place, Fingerprint) = (place, fingerprint.ToLowerInvariant());

    /// <exception cref="FormatException">It is no address, or what is sent there could be read by others on the way.</exception>
    public static ServerAddress Read(string text)
    {
        var match = Parts().Match(text);
        if (!match.Success) throw new FormatException($"\"{text}\" is no server's address, such as friends.example:{DefaultPort}");
        string scheme = Part("scheme"), host = Part("host"), port = Part("port"), fingerprint = Part("print");
        string authority = $"{host}:{(port == "" ? DefaultPort : port)}";
        if (!Uri.TryCreate($"{Uri.UriSchemeHttps}://{authority}", UriKind.Absolute, out var place))
            throw new FormatException($"\"{host}\" can't be the name of a server");
        if (scheme == "http" && !place.IsLoopback) throw new FormatException($"passwords would travel to {host} for all to read: write https://{authority}");
        bool isOpen = scheme == "http" || scheme == "" && fingerprint == "" && place.IsLoopback;
        return new(isOpen ? new Uri($"{Uri.UriSchemeHttp}://{authority}") : place, fingerprint);

        string Part(string name) => match.Groups[name].Value;
    }

    [GeneratedRegex(@"^(?:(?<scheme>https?)://)?(?<host>\[[0-9a-fA-F:.]+\]|[^\s/:#@?\[\]]+)(?::(?<port>\d{1,5}))?/?(?:#(?<print>[0-9a-fA-F]{64}))?\z")]
    private static partial Regex Parts();

    /// <summary>As it can be typed behind <c>--server</c>.</summary>
    public override string ToString() => $"{place.Scheme}://{Place}{(Fingerprint == "" ? "" : "#" + Fingerprint)}";
}
