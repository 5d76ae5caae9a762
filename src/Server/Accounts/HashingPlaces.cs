namespace Korvessa.Server;

/// <summary>
/// A semaphore with priorities, for hashing passwords takes long: whoever is known gets the next free place, before all strangers.
/// </summary>
sealed class HashingPlaces(int free)
{
    readonly PriorityQueue<TaskCompletionSource, (Acquaintance, long)> waiting = new();
    int free = free;
    long number;

    internal Task Take(Acquaintance who)
    {
        lock (waiting)
        {
            if (free > 0)
            {
                free--;
                return Task.CompletedTask;
            }
            var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            waiting.Enqueue(turn, (who, number++));
            return turn.Task;
        }
    }

    internal void Leave()
    {
        lock (waiting)
            if (waiting.TryDequeue(out var next, out _)) next.SetResult();
            else free++;
    }
}
