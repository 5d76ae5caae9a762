using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Orleans.Clustering.Redis;
using Orleans.Runtime;
using StackExchange.Redis;

namespace Korvessa.Server;

/// <summary>Tells when one of the other servers is gone, and closes this one when they can't find it any more.</summary>
sealed class Neighbours(ISiloStatusOracle servers, IMembershipTable register, IHostApplicationLifetime life, TimeProvider time, ILogger<Neighbours> log)
    : BackgroundService, ISiloStatusListener
{
    static readonly TimeSpan interval = TimeSpan.FromSeconds(5);

    readonly OnceAMinute troubles = new(time);

    /// <summary>Redis came back without its data. Whoever starts now would meet nobody from here, and only a new start mends that.</summary>
    internal bool HaveForgottenUs { get; private set; }

    protected override async Task ExecuteAsync(CancellationToken stop)
    {
        servers.SubscribeToSiloStatusEvents(this);
        using var next = new PeriodicTimer(interval);
        while (!HaveForgottenUs && await next.WaitForNextTickAsync(stop)) await Look(stop);
        life.StopApplication();
    }

    async Task Look(CancellationToken stop)
    {
        try { HaveForgottenUs = !await IsRegistered(stop); }
        catch (Exception error) when (error is RedisException or TimeoutException)
        {
            if (troubles.IsDue(out _)) log.LogError("Redis doesn't answer. Until it does, servers that start don't find the others.");
        }
    }

    async Task<bool> IsRegistered(CancellationToken stop)
    {
        try { return (await register.ReadRowAsync(servers.SiloAddress, stop)).Members.Count > 0; }
        catch (RedisClusteringException) { return false; } // nobody is
    }

    public void SiloStatusChangeNotification(SiloAddress server, SiloStatus status)
    {
        if (status == SiloStatus.Dead && !server.Equals(servers.SiloAddress))
            log.LogWarning("The server at {address} is gone. The others go on with its matches.", server.Endpoint.Address);
    }
}
