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
    readonly List<Loan> loans = []; // the oldest first
    long total;

    /// <returns>Whether there was enough. Then it has to be given back.</returns>
    internal bool Take(Origin origin, long bytes)
    {
        lock (taken)
        {
            if (!HasShare(origin, bytes) || total + bytes > most) return false;
            taken[origin] = taken.GetValueOrDefault(origin) + bytes;
            total += bytes;
            return true;
        }
    }

    bool HasShare(Origin origin, long bytes) => taken.GetValueOrDefault(origin) + bytes <= most / 4;

    internal void Return(Origin origin, long bytes)
    {
        if (bytes == 0) return;
        lock (taken)
        {
            total -= bytes;
            if ((taken[origin] -= bytes) == 0) taken.Remove(origin);
        }
    }

    /// <summary>
    /// What somebody has of it until he has said or heard all. He takes it as he needs it, and when there is no more, whoever is at it for
    /// longest has to go. So nobody is kept out by those who never come to an end, from however many places they do it.
    /// </summary>
    /// <param name="line">Ends if he has to go.</param>
    internal sealed class Loan(Allowance allowance, Origin origin, CancellationTokenSource line) : IDisposable
    {
        readonly Origin origin = origin;
        long held;
        bool isOver;

        /// <returns>Whether there was enough for him. Nobody who came later has to go for that.</returns>
        internal bool Take(long bytes)
        {
            lock (allowance.taken)
            {
                while (!isOver && !allowance.Take(origin, bytes))
                {
                    bool isAmongNeighbours = !allowance.HasShare(origin, bytes);
                    var oldest = allowance.loans.Find(loan => !isAmongNeighbours || loan.origin == origin);
                    if (oldest == null || oldest == this) return false;
                    oldest.End();
                }
                if (isOver) return false;
                if (held == 0) allowance.loans.Add(this);
                held += bytes;
                return true;
            }
        }

        void End()
        {
            Return();
            isOver = true;
            _ = line.CancelAsync(); // what comes of it needn't be waited for here
        }

        internal void Return(long bytes)
        {
            lock (allowance.taken)
            {
                if (isOver) return;
                allowance.Return(origin, bytes);
                if ((held -= bytes) == 0) allowance.loans.Remove(this);
            }
        }

        /// <summary>He has come to an end, and keeps it until he has his answer.</summary>
        internal void Settle()
        {
            lock (allowance.taken) allowance.loans.Remove(this);
        }

        internal void Return() => Return(held);

        public void Dispose() => Return();
    }
}

sealed class Allowances
{
    /// <summary>For what is said and not yet heard, by games and by the server.</summary>
    internal readonly Allowance questions = new(megabytes: 32), answers = new(megabytes: 32);

    /// <summary>For live matches: some thousand.</summary>
    internal readonly Allowance matches = new(megabytes: 128);
}
