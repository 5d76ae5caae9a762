namespace Korvessa.Server;

/// <summary>
/// Tells how late it is at least, where something would be lost for good by a wrong clock. Somebody may set the computer's wrongly, and it often
/// learns the right time only after it has started.
/// </summary>
sealed class ClockWatch(TimeProvider time)
{
    /// <summary>When this was written. A clock that shows less hasn't learned the time yet.</summary>
    const int FirstYear = 2025;

    /// <summary>So long somebody has to notice his mistake. While the computer sleeps he doesn't look.</summary>
    static readonly TimeSpan probation = TimeSpan.FromDays(1);

    readonly long startedAt = time.GetTimestamp();
    readonly Queue<(TimeSpan running, DateTimeOffset start)> seen = [];

    /// <summary>Of all that the clock has said within a day, the earliest counts. Has to be asked now and then, or a jump counts at once.</summary>
    internal DateTimeOffset LeastNow()
    {
        var (now, running) = (time.GetUtcNow(), time.GetElapsedTime(startedAt));
        if (now.Year >= FirstYear) seen.Enqueue((running, now - running)); // the same start as ever, unless the clock was set or the computer slept
        while (seen.TryPeek(out var first) && running - first.running > probation) seen.Dequeue();
        return running < TimeSpan.FromHours(1) || seen.Count == 0 ? DateTimeOffset.UnixEpoch : seen.Min(moment => moment.start) + running;
    }
}
