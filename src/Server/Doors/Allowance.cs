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
    /// What one line has of it, taken bit by bit until all is said or heard. When there is no more, a line is cut: the oldest at the place
    /// that has most of it. So those who never come to an end keep nobody out, and whoever needs little doesn't pay for those who take much.
    /// </summary>
    /// <param name="line">Is cancelled to cut it.</param>
    internal sealed class Loan(Allowance allowance, Origin origin, CancellationTokenSource line) : IDisposable
    {
        readonly Origin origin = origin;
        long held;
        bool isOver;

        /// <returns>Whether there was enough. If not, it is this line that was cut.</returns>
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

        /// <summary>All is said. The line keeps it until the answer, and isn't cut any more.</summary>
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
