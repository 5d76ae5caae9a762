namespace Korvessa.Server;

/// <summary>
/// Memory that the server gives to what comes from outside. Each has a little for himself; who needs more takes it from here, where
/// all share one store, so that a thousand greedy ones get no more than one. And one place gets no more than a quarter: whoever holds
/// on to it takes it from nobody elsewhere.
/// </summary>
sealed class Allowance(int megabytes)
{
    /// <summary>So much everybody may use without asking.</summary>
    internal const int Own = 16 << 10;

    readonly long most = (long)megabytes << 20;
    readonly Dictionary<Origin, long> taken = [];
    long total;

    /// <returns>Whether there was enough. Then it has to be given back.</returns>
    internal bool Take(Origin origin, long bytes)
    {
        lock (taken)
        {
            long own = taken.GetValueOrDefault(origin) + bytes;
            if (own > most / 4 || total + bytes > most) return false;
            taken[origin] = own;
            total += bytes;
            return true;
        }
    }

    internal void Return(Origin origin, long bytes)
    {
        if (bytes == 0) return;
        lock (taken)
        {
            total -= bytes;
            if ((taken[origin] -= bytes) == 0) taken.Remove(origin);
        }
    }
}

sealed class Allowances
{
    /// <summary>For what is said and not yet heard, either way.</summary>
    internal readonly Allowance talk = new(megabytes: 32);

    /// <summary>For live matches: some thousand.</summary>
    internal readonly Allowance matches = new(megabytes: 128);
}
