using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;

namespace Korvessa.Server;

/// <summary>Nobody keeps the server so busy that others have to wait.</summary>
[Kind("limits")]
sealed class Limits : ServerPart
{
    Tokens tokens = null!;
    TimeProvider time = null!;
    int most;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddRateLimiter(limits =>
    {
        limits.RejectionStatusCode = 429;
        limits.GlobalLimiter = PartitionedRateLimiter.Create<HttpContext, string>(http => http.Request.Path.StartsWithSegments(Questions.Root)
            ? RateLimitPartition.Get<string>(Asker(http), _ => new Pace(time, most))
            : RateLimitPartition.GetNoLimiter(""));
    });

    /// <summary>An account, on however many devices. Whoever only claims to have one is known by his place.</summary>
    string Asker(HttpContext http)
    {
        try { return tokens.Find(http) is { } caller ? $"account {caller.Account}" : PlaceOf(http); }
        catch (StoreException) { return PlaceOf(http); } // the question itself will find out
    }

    /// <summary>From where somebody asks. Who has one IPv6 address has a whole network of them.</summary>
    internal static string PlaceOf(HttpContext http)
    {
        const int NetworkBytes = 8;
        var address = http.Connection.RemoteIpAddress ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? Convert.ToHexString(address.GetAddressBytes(), 0, NetworkBytes) : $"{address}";
    }

    public override void Open(WebApplication server)
    {
        (tokens, time) = (server.Services.GetRequiredService<Tokens>(), server.Services.GetRequiredService<TimeProvider>());
        most = server.Services.GetRequiredService<ServeOptions>().questionsASecond;
        server.UseRateLimiter();
    }
}
