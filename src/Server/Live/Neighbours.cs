using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Orleans.Clustering.Redis;
using Orleans.Runtime;

namespace Korvessa.Server;

/// <summary>Tells when one of the other servers is gone, and closes this one when they can't find it any more.</summary>
sealed class Neighbours(ISiloStatusOracle servers, IMembershipTable register, IHostApplicationLifetime life, Complaints complaints, ILogger<Neighbours> log)
    : Chore(TimeProvider.System, complaints, log), ISiloStatusListener // Redis goes by the real clock, whichever a test gives the server
{
    readonly OnceAMinute troubles = new(TimeProvider.System);

    /// <summary>Redis came back without its data. Whoever starts now would meet nobody from here, and only a new start mends that.</summary>
    internal bool HaveForgottenUs { get; private set; }

    protected override TimeSpan Interval => TimeSpan.FromSeconds(5);

    public override Task StartAsync(CancellationToken stop)
    {
        servers.SubscribeToSiloStatusEvents(this);
        return base.StartAsync(stop);
    }

    protected override async Task<bool> Work(CancellationToken stop)
    {
        try { HaveForgottenUs = !await IsRegistered(stop); }
        catch (Exception) when (!stop.IsCancellationRequested)
        {
            if (troubles.IsDue(out _)) log.LogError("Redis doesn't answer. Until it does, servers that start don't find the others.");
        }
        if (HaveForgottenUs) life.StopApplication();
        return !HaveForgottenUs;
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
