namespace Korvessa.Engine;

/// <summary>A started task: ask whether it is done, or stop it.</summary>
public sealed class RunningTask : IWaitable
{
    readonly TaskRunner runner;
    readonly Stack<IEnumerator<Wait>> outer = new(0);
    IEnumerator<Wait>? step;
    bool isStepping;

    internal readonly Component? owner;
    internal List<RunningTask>? waiters;
    internal Wait wait;
    internal int waitsSince; // a task that began in an update of this frame goes on in the next one

    internal RunningTask(TaskRunner runner, IEnumerator<Wait> task, Component? owner) =>
        (this.runner, step, this.owner) = (runner, task, owner);

    public bool IsDone { get; private set; }

    /// <summary>Whether it ended by a fault, which stands in the log.</summary>
    public bool HasFailed { get; private set; }

    internal string Owner => owner?.ToString() ?? "the world";

    /// <summary>Ends the task where it waits; its <c>finally</c> blocks run. A task that stops itself finishes its step first.</summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        if (!isStepping) End();
    }

    /// <summary>Runs up to the next wait, through as many inner tasks as begin or end on the way.</summary>
    /// <returns>False when the whole task has ended.</returns>
    internal bool Step()
    {
        isStepping = true;
        try
        {
            while (!IsDone && step != null)
            {
                if (!step.MoveNext())
                {
                    step.Dispose();
                    if (!outer.TryPop(out step)) break;
                }
                else if (step.Current is { kind: Wait.Kind.Inner, thing: IEnumerator<Wait> inner })
                {
                    outer.Push(step);
                    step = inner;
                }
                else if (!IsDone)
                {
                    wait = step.Current;
                    if (!IsOver(wait)) return true;
                }
            }
        }
        catch (Exception error)
        {
            HasFailed = true;
            Log.Fault($"a task of {Owner} failed", error);
        }
        finally { isStepping = false; }
        IsDone = true;
        End();
        return false;
    }

    /// <summary>Whether there is nothing left to wait for, so that the task goes on without losing a frame.</summary>
    internal static bool IsOver(in Wait wait) => wait.kind switch
    {
        Wait.Kind.Other or Wait.Kind.Waitable => wait.thing is IWaitable { IsDone: true },
        Wait.Kind.Condition => wait.thing is Func<bool> condition && condition(),
        _ => false,
    };

    void End()
    {
        try
        {
            step?.Dispose();
            while (outer.TryPop(out var below)) below.Dispose();
        }
        catch (Exception error)
        {
            Log.Fault($"cleaning up after a task of {Owner} failed", error);
        }
        step = null;
        runner.Ended(this);
    }
}
