namespace Korvessa.Server;

/// <summary>Lets one of many messages through each minute, and counts the others: whatever strangers do, it fills no log.</summary>
sealed class OnceAMinute(TimeProvider time)
{
    readonly Lock door = new();
    DateTimeOffset toldAt;
    int untold;

    /// <param name="others">How many weren't told since the last one, as a part of the sentence.</param>
    internal bool IsDue(out string others)
    {
        lock (door)
        {
            others = untold == 0 ? "" : $" (as {untold} others since the last that was told of)";
            var now = time.GetUtcNow();
            if (now - toldAt < TimeSpan.FromMinutes(1))
            {
                untold++;
                return false;
            }
            (toldAt, untold) = (now, 0);
            return true;
        }
    }
}
