using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>Tells the operator that the data can't be reached or kept: once a minute, however many players notice it.</summary>
sealed class Complaints(TimeProvider time, ILogger<Complaints> log)
{
    readonly OnceAMinute troubles = new(time);

    internal void Tell(StoreException trouble)
    {
        if (troubles.IsDue(out _)) log.LogError("The data can't be reached or kept, and players are told so: {message}", trouble.Message);
    }
}
