namespace Korvessa.Engine;

/// <summary>
/// A set of objects that come and go together. A scene that is loaded by name is a class marked with
/// <see cref="KindAttribute"/>, which adds its objects in <see cref="Build"/>.
/// </summary>
public class Scene
{
    internal readonly List<SceneObject> roots = [];
    internal bool isOpen;

    /// <summary>How much of the scene is built, 0 to 1; set by <see cref="Build"/>.</summary>
    public float progress;

    public string Name { get; internal set; } = "";

    public World World { get; internal set; } = null!;

    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Adds the scene's objects. They come to life together, when this has ended.</summary>
    protected internal virtual IEnumerator<Wait> Build() { yield break; }

    public SceneObject Add(SceneObject thing)
    {
        thing.SetParent(null, keepPlace: false);
        thing.StandAmong(roots);
        if (isOpen) World.Enter(thing, this);
        return thing;
    }

    /// <summary>Adds a component on a new object of its own.</summary>
    public T Add<T>(T component) where T : Component
    {
        Add(new SceneObject(typeof(T).Name) { component });
        return component;
    }
}

/// <summary>A screen that is marked with a name is a scene by itself.</summary>
sealed class SceneOfScreen(Screen screen) : Scene
{
    internal static Scene? Make(string name) => Kinds.Make<Screen>(name) is { } screen ? new SceneOfScreen(screen) : null;

    protected internal override IEnumerator<Wait> Build()
    {
        Add(screen);
        yield break;
    }
}

/// <summary>A scene on its way in or out: a task can wait for it, a bar can show its progress.</summary>
public sealed class SceneWork : IWaitable
{
    internal SceneWork(Scene scene) => Scene = scene;

    public Scene Scene { get; }
    public bool IsDone { get; internal set; }

    /// <summary>Whether the scene could not be built. Those that it was to replace are still there.</summary>
    public bool HasFailed { get; internal set; }

    public float Progress => IsDone ? 1 : Math.Clamp(Scene.progress, 0, 1);
}
