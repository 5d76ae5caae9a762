namespace Korvessa.Engine;

/// <summary>
/// Steps the world's tasks. Those that wait for a time lie in a queue, so a thousand sleepers cost nothing;
/// they wake in the order in which they are due, at any length of frame.
/// </summary>
public sealed class TaskRunner(World world)
{
    const double PhysicsStepSeconds = 0.02;

    readonly PriorityQueue<RunningTask, (double due, long number)> sleeping = new(), reallySleeping = new();
    readonly List<RunningTask> endOfFrame = [];
    List<RunningTask> polled = [], spare = [];
    long number;
    double dueNow, realDueNow;
    bool wokeOnTime;

    /// <summary>Starts a task that lives until it ends or the world does; its first step runs now.</summary>
    public RunningTask Start(IEnumerator<Wait> task) => Start(task, null);

    internal RunningTask Start(IEnumerator<Wait> task, Component? owner)
    {
        var started = new RunningTask(this, task, owner);
        if (owner != null)
        {
            if (owner.IsGone || !owner.Host.IsActiveHere)
            {
                Log.Error($"{owner} can't start a task: {(owner.IsGone ? "it is gone" : "its object is switched off")}");
                started.Stop();
                return started;
            }
            (owner.tasks ??= []).Add(started);
        }
        bool outerWokeOnTime = wokeOnTime;
        wokeOnTime = false;
        Step(started);
        wokeOnTime = outerWokeOnTime;
        return started;
    }

    internal void StopAll(Component owner)
    {
        // From the last to the first: each leaves the list as it ends.
        if (owner.tasks is not { } tasks) return;
        for (int i = tasks.Count - 1; i >= 0; i--)
            if (i < tasks.Count) tasks[i].Stop();
    }

    /// <summary>Ends every task of the world. Who waited for another joins the sleepers when that ends.</summary>
    internal void StopAll()
    {
        foreach (var task in polled.Concat(endOfFrame).ToList()) task.Stop();
        while (reallySleeping.TryDequeue(out var task, out _)) task.Stop();
        while (sleeping.TryDequeue(out var task, out _)) task.Stop();
    }

    internal void Ended(RunningTask task)
    {
        task.owner?.tasks?.Remove(task);
        if (task.waiters == null) return;
        foreach (var waiter in task.waiters) sleeping.Enqueue(waiter, (world.clock.Time, number++));
        task.waiters = null;
    }

    internal void RunFrame()
    {
        WakeDue();
        (polled, spare) = (spare, polled);
        foreach (var task in spare)
        {
            if (task.IsDone) continue;
            if (task.wait.kind == Wait.Kind.Frame ? task.waitsSince < world.clock.Frame : Answers(task)) Step(task);
            else polled.Add(task);
        }
        spare.Clear();
        WakeDue();
    }

    internal void RunEndOfFrame()
    {
        // What waits again for the end of a frame gets the next one.
        int count = endOfFrame.Count;
        for (int i = 0; i < count; i++) Step(endOfFrame[i]);
        endOfFrame.RemoveRange(0, count);
    }

    void WakeDue()
    {
        while (sleeping.TryPeek(out _, out var at) && at.due <= world.clock.Time)
        {
            var task = sleeping.Dequeue();
            (dueNow, realDueNow, wokeOnTime) = (at.due, world.clock.RealTime, true);
            Step(task);
            wokeOnTime = false;
        }
        while (reallySleeping.TryPeek(out _, out var at) && at.due <= world.clock.RealTime)
        {
            var task = reallySleeping.Dequeue();
            (dueNow, realDueNow, wokeOnTime) = (world.clock.Time, at.due, true);
            Step(task);
            wokeOnTime = false;
        }
    }

    static bool Answers(RunningTask task)
    {
        try { return RunningTask.IsOver(task.wait); }
        catch (Exception error)
        {
            Log.Fault($"a task of {task.Owner} waits for something that failed", error);
            task.Stop();
            return false;
        }
    }

    void Step(RunningTask task)
    {
        if (task.IsDone || !task.Step()) return;
        double now = wokeOnTime ? dueNow : world.clock.Time;
        double realNow = wokeOnTime ? realDueNow : world.clock.RealTime;
        switch (task.wait.kind)
        {
            case Wait.Kind.Seconds:
                sleeping.Enqueue(task, (now + task.wait.seconds, number++));
                break;
            case Wait.Kind.RealSeconds:
                reallySleeping.Enqueue(task, (realNow + task.wait.seconds, number++));
                break;
            case Wait.Kind.PhysicsStep:
                sleeping.Enqueue(task, ((Math.Floor(now / PhysicsStepSeconds + 1e-6) + 1) * PhysicsStepSeconds, number++));
                break;
            case Wait.Kind.EndOfFrame:
                endOfFrame.Add(task);
                break;
            case Wait.Kind.Other when task.wait.thing is RunningTask other:
                (other.waiters ??= []).Add(task);
                break;
            default:
                task.waitsSince = world.clock.Frame;
                polled.Add(task);
                break;
        }
    }
}
