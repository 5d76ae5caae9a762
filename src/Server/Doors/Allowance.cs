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
            Add(origin, bytes);
            if (!IsOverdrawnBy(origin)) return true;
            Add(origin, -bytes);
            return false;
        }
    }

    internal void Return(Origin origin, long bytes)
    {
        lock (taken) Add(origin, -bytes);
    }

    void Add(Origin origin, long bytes)
    {
        total += bytes;
        long left = taken[origin] = taken.GetValueOrDefault(origin) + bytes;
        if (left == 0) taken.Remove(origin);
    }

    bool IsOverdrawnBy(Origin origin) => total > most || taken.GetValueOrDefault(origin) > most / 4;

    /// <summary>
    /// What somebody has of it until he has said or heard all. He takes it as he needs it, and when there is no more, somebody has to go:
    /// at the place that has most of it, whoever is at it for longest. So nobody is kept out by those who never come to an end, and nobody
    /// who has a little pays for those who want a lot.
    /// </summary>
    /// <param name="line">Ends if he has to go.</param>
    internal sealed class Loan(Allowance allowance, Origin origin, CancellationTokenSource line) : IDisposable
    {
        readonly Origin origin = origin;
        long held;
        bool isOver;

        /// <returns>Whether there was enough for him. If not, it was he who had to go.</returns>
        internal bool Take(long bytes)
        {
            lock (allowance.taken)
            {
                if (isOver) return false;
                if (held == 0) allowance.loans.Add(this);
                held += bytes;
                allowance.Add(origin, bytes);
                while (allowance.IsOverdrawnBy(origin)) allowance.loans.MaxBy(loan => allowance.taken[loan.origin])!.End(); // the oldest of equals
                return !isOver;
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
                held -= bytes;
                allowance.Add(origin, -bytes);
                if (held == 0) allowance.loans.Remove(this);
            }
        }

        /// <summary>He has come to an end, and keeps it until he has his answer.</summary>
        internal void Settle()
        {
            lock (allowance.taken) allowance.loans.Remove(this);
        }

        internal void Return()
        {
            lock (allowance.taken) Return(held);
        }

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
