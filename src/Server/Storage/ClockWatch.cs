namespace Korvessa.Server;

/// <summary>
/// Tells whether the computer's clock may be believed where something would be lost by it for good. Somebody may set it wrongly, and a
/// computer often learns the right time only after it has started.
/// </summary>
sealed class ClockWatch(TimeProvider time)
{
    /// <summary>While a computer sleeps, only its clock goes on. No match lasts for the rest of a day.</summary>
    static readonly TimeSpan mostAtOnce = TimeSpan.FromHours(20);

    /// <summary>So long somebody has to notice his mistake.</summary>
    static readonly TimeSpan probation = TimeSpan.FromDays(1);

    readonly long startedAt = time.GetTimestamp();
    DateTimeOffset start = time.GetUtcNow();
    TimeSpan doubtful = TimeSpan.FromHours(1);

    /// <summary>Has to be asked now and then, or it takes many small steps for a jump.</summary>
    internal bool IsRight()
    {
        var running = time.GetElapsedTime(startedAt);
        var before = start;
        start = time.GetUtcNow() - running; // the same as ever, unless the clock was set
        if ((start - before).Duration() > mostAtOnce) doubtful = running + probation;
        return running >= doubtful;
    }
}
