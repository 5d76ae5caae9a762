namespace Korvessa;

/// <summary>Runs tasks of code that has no object of its own. They go on through all changes of scenes.</summary>
public class Scheduler : Component
{
    static readonly WorldSlot<Scheduler> instance = new();

    public static void Init()
    {
        if (instance.ValueOrNull != null) return;
        instance.Value = new Scheduler();
        var host = World.Current.Add(new SceneObject("Scheduler") { instance.Value });
        host.KeepAcrossScenes();
    }

    /// <summary>Starts a task; its first step runs now.</summary>
    public static RunningTask StartRoutine(IEnumerator<Wait> task)
    {
        Init();
        return instance.Value.Start(task);
    }

    public static void CancelRoutine(RunningTask? task) => task?.Stop();
}
