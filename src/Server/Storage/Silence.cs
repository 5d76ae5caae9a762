namespace Korvessa.Server;

/// <summary>
/// A circuit breaker: remembers that a database didn't answer. Then only one at a time finds out whether it speaks again, and all others
/// are told at once: if each waited for himself, soon nobody would be left to serve those who need no data.
/// </summary>
sealed class Silence
{
    const long RestMilliseconds = 2000, MostMilliseconds = 15_000;

    /// <summary>Until when nobody asks, by the computer's own count; 0 while all is well.</summary>
    long until;

    /// <exception cref="StoreException">It was silent a moment ago.</exception>
    internal void Respect()
    {
        long end = Volatile.Read(ref until), now = Environment.TickCount64;
        if (end != 0 && (now < end || Interlocked.CompareExchange(ref until, now + MostMilliseconds, end) != end))
            throw new StoreException("the database was silent a moment ago");
    }

    internal void Begin() => Volatile.Write(ref until, Environment.TickCount64 + RestMilliseconds);

    internal void End()
    {
        if (Volatile.Read(ref until) != 0) Volatile.Write(ref until, 0);
    }
}
