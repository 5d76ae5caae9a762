using System.Collections.Concurrent;

namespace Korvessa.Server;

/// <summary>A rate limit: how much a player may ask of the server. A whole match may come again at once, but nobody goes on like that.</summary>
sealed class Credit(TimeProvider time, double most = 2000, double aSecond = 60)
{
    /// <summary>Most of what is done in a battle is no longer.</summary>
    const int UsualLength = 600;

    double used;
    long countedAt = time.GetTimestamp();

    /// <summary>Long ones cost much more: they are rare, and many of them would fill the memory.</summary>
    internal static int PriceOf(int length) => 1 + length / UsualLength * (length / UsualLength);

    /// <returns>Whether he may go on.</returns>
    internal bool Pay(int price)
    {
        lock (this)
        {
            Count();
            if (used + price > most) return false;
            used += price;
            return true;
        }
    }

    /// <summary>Takes it also from whoever hasn't so much left: he has to wait the longer.</summary>
    internal void Owe(long price)
    {
        if (price == 0) return;
        lock (this) used += price;
    }

    void Count()
    {
        long now = time.GetTimestamp();
        used = Math.Max(0, used - time.GetElapsedTime(countedAt, now).TotalSeconds * aSecond);
        countedAt = now;
    }

    /// <summary>Whether nothing of it is used up.</summary>
    internal bool IsWhole
    {
        get
        {
            lock (this)
            {
                Count();
                return used <= 0;
            }
        }
    }

    /// <summary>What each asker has left: nobody gets more by leaving and coming back.</summary>
    internal sealed class Book<T>(Func<T, Credit> open) where T : notnull
    {
        const int Many = 10_000;

        readonly ConcurrentDictionary<T, Credit> askers = [];
        int count, most = Many;

        internal Credit Of(T asker)
        {
            if (askers.TryGetValue(asker, out var known)) return known;
            if (Interlocked.Increment(ref count) >= Volatile.Read(ref most)) Forget();
            return askers.GetOrAdd(asker, open);
        }

        /// <summary>Whoever has all again need not be remembered. It is looked for them the more rarely, the more there are.</summary>
        void Forget()
        {
            lock (askers)
            {
                if (count < most) return; // somebody else has just done it
                foreach (var (asker, credit) in askers)
                    if (credit.IsWhole) askers.TryRemove(asker, out _);
                (count, most) = (askers.Count, Math.Max(Many, 2 * askers.Count));
            }
        }
    }
}
