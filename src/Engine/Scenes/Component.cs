namespace Korvessa.Engine;

/// <summary>
/// A piece of behaviour on a scene object. The calls come in this order: Created and Enabled as soon as the
/// object stands in a world, Started before its first frame, then Update and LateUpdate each frame, and at
/// the end Disabled and Destroyed. Only what a class overrides is called.
/// </summary>
public abstract class Component
{
    internal readonly Hooks hooks;
    internal List<RunningTask>? tasks;
    internal bool created, started, running;
    bool isEnabled = true;

    protected Component() => hooks = HookTable.Of(GetType());

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject Host { get; internal set; } = null!;

    public World World => Host.World;

    /// <summary>True once the component, or its object, was destroyed. Ask with <see cref="Existence.Exists(Component?)"/>.</summary>
    public bool IsGone { get; internal set; }

    /// <summary>The component's own switch. It runs while this is on and its object is active.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value) return;
            isEnabled = value;
            if (created) World.Settle(this);
        }
    }

    protected internal virtual void Created() { }
    protected internal virtual void Enabled() { }
    protected internal virtual void Started() { }
    protected internal virtual void Update() { }
    protected internal virtual void LateUpdate() { }
    protected internal virtual void Disabled() { }
    protected internal virtual void Destroyed() { }

    /// <summary>Starts a task that ends with this component's object; its first step runs now.</summary>
    public RunningTask Start(IEnumerator<Wait> task) => World.tasks.Start(task, this);

    public void StopAllTasks() => World.tasks.StopAll(this);

    public T? Get<T>() where T : class => Host.Get<T>();

    public T Need<T>() where T : class => Host.Need<T>();

    /// <summary>Takes this component off its object at the end of the frame.</summary>
    public void Destroy() => World.Destroy(this);

    public override string ToString() => $"{GetType().Name} on {Host?.name}";
}

/// <summary>The one way to ask whether a thing is still there: <c>if (target.Exists())</c>.</summary>
public static class Existence
{
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? component) =>
        component is { IsGone: false };

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? thing) =>
        thing is { IsGone: false };
}
