namespace Korvessa.Server;

/// <summary>Lets one of many messages through each minute, and counts the others: whatever strangers do, it fills no log.</summary>
sealed class OnceAMinute(TimeProvider time)
{
    readonly Lock door = new();
    long? toldAt;
    int untold;

    /// <param name="others">How many weren't told since the last one, as a part of the sentence.</param>
    internal bool IsDue(out string others)
    {
        lock (door)
        {
            others = untold == 0 ? "" : $" (as {untold} others since the last that was told of)";
            if (toldAt is { } last && time.GetElapsedTime(last) < TimeSpan.FromMinutes(1))
            {
                untold++;
                return false;
            }
            (toldAt, untold) = (time.GetTimestamp(), 0);
            return true;
        }
    }
}
