using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.Extensions.Hosting;
using Orleans.Configuration;
using Orleans.Runtime;
using Orleans.Serialization;
using StackExchange.Redis;

namespace Korvessa.Server;

/// <summary>
/// The servers among which lobby and matches are shared: one alone, without any set-up, or all that find each other through
/// the same Redis.
/// </summary>
static class Cluster
{
    /// <summary>A server that says nothing for three times as long is gone, and its matches move to the others.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    /// <summary>Of so many matches it is remembered where they are, which takes up room from the start.</summary>
    const int MostPlaces = 50_000;

    const int FirstPort = 12_000, LastPort = 32_000;

    /// <summary>Only grains live by the server's clock, which a test turns; how long a message takes is told by the real one.</summary>
    static readonly string[] realClocks =
    [
        TimeProviderNames.Membership, TimeProviderNames.Messaging, TimeProviderNames.SystemTimers, TimeProviderNames.GrainDirectory,
    ];

    /// <summary>
    /// By it old matches are found and let go. It never jumps when the computer's clock is set: while one of them seems to have been used
    /// later than now, no other match can begin.
    /// </summary>
    sealed class SteadyClock : TimeProvider
    {
        readonly DateTimeOffset start = System.GetUtcNow();
        readonly long startedAt = System.GetTimestamp();

        public override DateTimeOffset GetUtcNow() => start + GetElapsedTime(startedAt);
    }

    internal static void Join(ISiloBuilder silo, ServeOptions options)
    {
        foreach (string name in realClocks) silo.Services.AddKeyedSingleton(name, TimeProvider.System);
        silo.Services.AddKeyedSingleton<TimeProvider>(TimeProviderNames.ActivationManagement, new SteadyClock());
        // Or one that holds a match couldn't tell the others that the database is away.
        silo.Configure<ExceptionSerializationOptions>(errors => errors.SupportedNamespacePrefixes.UnionWith(["Korvessa", "Npgsql"]));
        silo.Configure<GrainDirectoryOptions>(directory => directory.CacheSize = MostPlaces);
        if (options.redis == "")
        {
            silo.UseLocalhostClustering(siloPort: FreePort(IPAddress.Loopback), gatewayPort: 0);
            return;
        }
        var redis = Connect(options.redis);
        var own = AddressTowards(redis.GetEndPoints()[0]);
        silo.UseRedisClustering(table => (table.ConfigurationOptions, table.CreateMultiplexer) = (new(), _ => Task.FromResult((redis, false))));
        silo.Configure<ClusterOptions>(cluster => cluster.ClusterId = cluster.ServiceId = options.cluster);
        silo.Configure<ClusterMembershipOptions>(members => members.ProbeTimeout = members.IAmAliveTablePublishTimeout = patience);
        silo.ConfigureEndpoints(own, FreePort(own), gatewayPort: 0);
    }

    static IConnectionMultiplexer Connect(string redis)
    {
        try { return ConnectionMultiplexer.Connect(redis); }
        catch (Exception error) when (error is RedisConnectionException or ArgumentException)
        {
            throw new IOException($"No Redis answers at {redis.Split(',')[0]}.", error);
        }
    }

    /// <summary>Where the other servers can reach this one: by the way on which it reaches Redis.</summary>
    static IPAddress AddressTowards(EndPoint redis)
    {
        if (redis is UnixDomainSocketEndPoint) return IPAddress.Loopback;
        using var probe = new Socket(SocketType.Dgram, ProtocolType.Udp);
        probe.Connect(redis);
        var own = ((IPEndPoint)probe.LocalEndPoint!).Address;
        return own.IsIPv4MappedToIPv6 ? own.MapToIPv4() : own;
    }

    /// <summary>One that no system gives to a line which goes out: another program's could take it before the silo does.</summary>
    static int FreePort(IPAddress address)
    {
        while (true)
        {
            int port = RandomNumberGenerator.GetInt32(FirstPort, LastPort);
            using var probe = new TcpListener(address, port);
            try
            {
                probe.Start();
                return port;
            }
            catch (SocketException error) when (error.SocketErrorCode is SocketError.AddressAlreadyInUse or SocketError.AccessDenied) { } // the next, then
        }
    }
}
