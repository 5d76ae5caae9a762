using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Http;

namespace Korvessa.Server;

/// <summary>Somebody of whom only so much is heard at a time.</summary>
/// <param name="Share">How much more he may do than one alone, for many may be behind it.</param>
readonly record struct Origin(string Name, int Share = 1)
{
    /// <summary>What a line is usually given, by the bits that all its addresses begin with.</summary>
    static readonly (int bits, int share)[] networks = [(64, 1), (56, 2), (48, 4)];

    /// <summary>
    /// From where somebody asks, the closest first. Who has one IPv6 address has a whole network of them, and who has a line of his
    /// own often 256 or 65,536 such networks: so he counts as each of these.
    /// </summary>
    internal static Origin[] Of(HttpContext http)
    {
        var address = http.Connection.RemoteIpAddress ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6) return [new($"{address}")];
        string digits = Convert.ToHexString(address.GetAddressBytes());
        return [.. networks.Select(network => new Origin($"{digits[..(network.bits / 4)]}/{network.bits}", network.share))];
    }

    /// <summary>The whole place from which somebody asks, with all who may be behind it.</summary>
    internal static Origin PlaceOf(HttpContext http) => Of(http)[^1];
}
