namespace Korvessa.Server;

/// <summary>Few places for long work. Whoever is known gets the next that is free, before all strangers.</summary>
sealed class Desks(int free)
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
