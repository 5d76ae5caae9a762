using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>Tells the operator that the data can't be reached or kept: once a minute, however many players notice it.</summary>
sealed class Complaints(TimeProvider time, ILogger<Complaints> log)
{
    long nextAt;

    internal void Tell(StoreException trouble)
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds(), next = Volatile.Read(ref nextAt);
        if (now >= next && Interlocked.CompareExchange(ref nextAt, now + 60, next) == next)
            log.LogError("The data can't be reached or kept, and players are told so: {message}", trouble.Message);
    }
}
