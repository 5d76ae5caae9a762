namespace Korvessa.Engine;

/// <summary>
/// A whole running game: its scenes, clock, tasks and services. A window is one way to look at it;
/// a test steps it without one. Each thread has at most one current world.
/// </summary>
public sealed partial class World : IDisposable
{
    static int slotCount;
    [ThreadStatic] static World? current;

    internal object?[] slots = new object?[256];
    readonly List<WorldPart> parts = [];
    readonly World? below;

    readonly List<Scene> scenes = [];
    readonly List<Action> atEndOfFrame = [];
    Scene? keptScene;

    readonly Roll updating = new(Hooks.Update), lateUpdating = new(Hooks.LateUpdate);
    readonly List<Component> fresh = [];
    readonly List<object> condemned = [];
    readonly List<SceneObject> objects = []; // in the order in which they were built; the dead leave at the end of the frame
    readonly Dictionary<string, List<SceneObject>> byTag = [];
    int objectCount;
    bool hasDead;

    public readonly Clock clock = new();
    public readonly TaskRunner tasks;
    public readonly WorldLog log = new();

    /// <summary>Draws that decide nothing (a flicker, a glance). What decides a battle has streams of its own.</summary>
    public readonly ChanceSource chance = new(1);

    /// <summary>The files that this world keeps; in memory unless somebody says where.</summary>
    public Storage storage = new MemoryStorage();

    /// <summary>The player's secrets; in memory unless the program brings the system's store.</summary>
    public Credentials credentials = new();

    /// <summary>Where assets come from; worlds may share one source.</summary>
    public BundleSource bundles = new();

    /// <summary>
    /// Whether a frame waits for files and the web, so that a load is always done one frame after it began and a test
    /// goes alike each time. A window must not stand still, so it sets this off.
    /// </summary>
    public bool waitsForOutside = true;

    /// <summary>Frames a second while <see cref="Run"/> turns the clock; a window measures its own.</summary>
    public int stepsPerSecond = 20;

    public World()
    {
        tasks = new TaskRunner(this);
        below = current;
        current = this;
    }

    public static World Current =>
        current ?? throw new InvalidOperationException("no world runs on this thread: make one first");

    public static World? CurrentOrNull => current;

    internal static int NewSlot()
    {
        int index = Interlocked.Increment(ref slotCount) - 1;
        return index < 256 ? index : throw new InvalidOperationException("a world has 256 slots, and all are taken");
    }

    /// <summary>The world's own <typeparamref name="T"/>, made when first asked for.</summary>
    public T Part<T>() where T : WorldPart, new() => (T?)slots[PartSlot<T>.index] ?? OpenPart<T>();

    T OpenPart<T>() where T : WorldPart, new()
    {
        var part = new T { World = this };
        slots[PartSlot<T>.index] = part;
        part.Opened();
        parts.Add(part); // after those that it asked for, so that each frame they come before it
        return part;
    }

    static class PartSlot<T>
    {
        internal static readonly int index = NewSlot();
    }

    /// <summary>Lets one frame of the given length pass.</summary>
    public void Step(double realSeconds)
    {
        var before = current;
        current = this;
        try
        {
            clock.Advance(realSeconds);
            CallParts(isBefore: true);
            StartNewComponents();
            updating.CallAll();
            tasks.RunFrame();
            lateUpdating.CallAll();
            CallParts(isBefore: false);
            tasks.RunEndOfFrame();
            BuryDestroyed();
        }
        finally { current = before; }
    }

    void CallParts(bool isBefore)
    {
        foreach (var part in parts.AsSpan())
            try
            {
                if (isBefore) part.BeforeFrame();
                else part.AfterFrame();
            }
            catch (Exception error) { Log.Fault($"{part.GetType().Name} failed {(isBefore ? "before" : "after")} a frame", error); }
    }

    /// <summary>Turns the clock as fast as the machine allows.</summary>
    public void Run(double seconds = 0, int frames = 0)
    {
        frames += (int)Math.Ceiling(seconds * stepsPerSecond - 1e-6);
        for (int i = 0; i < frames; i++) Step(1.0 / stepsPerSecond);
    }

    /// <summary>Turns the clock until the condition holds; false if it did not within the given time.</summary>
    public bool RunUntil(Func<bool> condition, double seconds = 600)
    {
        for (double end = clock.RealTime + seconds; !condition(); Step(1.0 / stepsPerSecond))
            if (clock.RealTime >= end) return false;
        return true;
    }

    public void Dispose()
    {
        var before = current;
        current = this;
        DestroyEverything();
        tasks.StopAll();
        for (int i = parts.Count - 1; i >= 0; i--)
            try { parts[i].Closed(); }
            catch (Exception error) { Log.Fault($"{parts[i].GetType().Name} failed at the world's end", error); }
        current = before == this ? below : before;
    }
}
