namespace Korvessa.Server;

/// <summary>
/// Memory that the server gives to what comes from outside or isn't fetched there. Each has a little for himself; who needs more takes
/// it from here, where all share one store, so that a thousand greedy ones get no more than one.
/// </summary>
sealed class Allowance
{
    /// <summary>So much everybody may use without asking.</summary>
    internal const int Own = 16 << 10;

    const long Most = 48 << 20;

    long taken;

    /// <returns>Whether there was enough. Then it has to be given back.</returns>
    internal bool Take(long bytes)
    {
        if (Interlocked.Add(ref taken, bytes) <= Most) return true;
        Return(bytes);
        return false;
    }

    internal void Return(long bytes) => Interlocked.Add(ref taken, -bytes);
}
