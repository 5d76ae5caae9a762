using System.Collections.Concurrent;

namespace Korvessa.Server;

/// <summary>How much a player may ask of the server. A whole match may come again at once, but nobody goes on like that.</summary>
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

    /// <summary>What each account has left: it doesn't get more by leaving and coming back.</summary>
    internal sealed class Book(TimeProvider time)
    {
        const int Many = 10_000;

        readonly ConcurrentDictionary<int, Credit> accounts = [];

        internal Credit Of(int account)
        {
            if (accounts.Count >= Many)
                foreach (var (known, credit) in accounts)
                    if (credit.IsWhole) accounts.TryRemove(known, out _);
            return accounts.GetOrAdd(account, _ => new Credit(time));
        }
    }
}
