namespace Korvessa.Server;

/// <summary>
/// Memory that the server gives to what comes from outside. Each has a little for himself; who needs more takes it from here, where
/// all share one store, so that a thousand greedy ones get no more than one.
/// </summary>
sealed class Allowance(int megabytes)
{
    /// <summary>So much everybody may use without asking.</summary>
    internal const int Own = 16 << 10;

    long left = (long)megabytes << 20;

    /// <returns>Whether there was enough. Then it has to be given back.</returns>
    internal bool Take(long bytes)
    {
        if (Interlocked.Add(ref left, -bytes) >= 0) return true;
        Return(bytes);
        return false;
    }

    internal void Return(long bytes) => Interlocked.Add(ref left, bytes);
}

sealed class Allowances
{
    /// <summary>For what is said and not yet heard, either way.</summary>
    internal readonly Allowance talk = new(megabytes: 32);

    /// <summary>For live matches: some thousand.</summary>
    internal readonly Allowance matches = new(megabytes: 128);
}
