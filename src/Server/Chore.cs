using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>
/// Something that the server does by itself, now and then. Whatever it needs may be away for a while: that is told, and the next time
/// it is tried again.
/// </summary>
abstract class Chore(TimeProvider time, Complaints complaints, ILogger log) : BackgroundService
{
    protected abstract TimeSpan Interval { get; }

    /// <returns>Whether there will be more to do later.</returns>
    protected abstract Task<bool> Work(CancellationToken stop);

    protected sealed override async Task ExecuteAsync(CancellationToken stop)
    {
        using var next = new PeriodicTimer(Interval, time);
        while (await Try(stop)) await next.WaitForNextTickAsync(stop);
    }

    async Task<bool> Try(CancellationToken stop)
    {
        try { return await Work(stop); }
        catch (StoreException error) { complaints.Tell(error); }
        catch (Exception error) when (!stop.IsCancellationRequested) { log.LogError("{chore} has to wait: {message}", GetType().Name, Log.ReasonOf(error)); }
        return true;
    }
}
