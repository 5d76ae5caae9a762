using System.Collections;

namespace Korvessa.Engine;

/// <summary>
/// A thing in a scene: a name, a place, components and children. Build it whole with an initialiser, then add it:
/// <c>scene.Add(new SceneObject("gate") { new Gate(), new SceneObject("lock") })</c>.
/// </summary>
public sealed partial class SceneObject(string name = "") : IEnumerable
{
    internal readonly List<SceneObject> children = [];
    internal readonly List<Component> components = [];
    internal int order; // how many objects stood in the world before this one
    string tag = "";
    bool isActive = true;

    public string name = name;

    /// <summary>A number below 32: what physics and cameras pick by.</summary>
    public int layer;

    public SceneObject? Parent { get; private set; }

    public Scene? Scene { get; internal set; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    public World World => Scene?.World ?? throw new InvalidOperationException($"{name} stands in no world yet");

    /// <summary>True once the object was destroyed. Ask with <see cref="Existence.Exists(SceneObject?)"/>.</summary>
    public bool IsGone { get; internal set; }

    public string Tag
    {
        get => tag;
        set
        {
            if (tag == value) return;
            Scene?.World.Untag(this);
            tag = value;
            Scene?.World.EnterTag(this);
        }
    }

    /// <summary>The object's own switch.</summary>
    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value) return;
            isActive = value;
            if (Scene != null) World.Settle(this);
        }
    }

    /// <summary>Whether the object and all above it are switched on.</summary>
    public bool IsActiveHere => isActive && !IsGone && (Parent == null || Parent.IsActiveHere);

    public T Add<T>(T component) where T : Component
    {
        component.Host = this;
        components.Add(component);
        if (Scene != null) World.Create(component);
        return component;
    }

    public SceneObject Add(SceneObject child)
    {
        child.SetParent(this, keepPlace: false);
        return child;
    }

    /// <summary>Adds components where the initialiser is taken by settings.</summary>
    public SceneObject With(params ReadOnlySpan<Component> components)
    {
        foreach (var component in components) Add(component);
        return this;
    }

    /// <summary>Puts the object below another, or at the root of its scene.</summary>
    /// <param name="keepPlace">Whether it stays where it stands in the world rather than keep its local placement.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = true)
    {
        if (parent == Parent) return;
        var (position, rotation) = keepPlace ? (Position, Rotation) : default;
        (Parent?.children ?? Scene?.roots)?.Remove(this);
        Parent = parent;
        if (parent != null) parent.children.Add(this);
        else Scene?.roots.Add(this);
        PlaceChanged();
        if (keepPlace) (Position, Rotation) = (position, rotation);
        if (parent?.Scene is { } scene && scene != Scene) scene.Take(this);
        else if (Scene != null) World.Settle(this);
    }

    /// <summary>The first component of this kind on the object itself.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>All components of this kind on the object and below it, its own first, then depth first.</summary>
    public IEnumerable<T> GetAll<T>(bool inactiveToo = false) where T : class
    {
        if (!isActive && !inactiveToo) yield break;
        foreach (var component in components)
            if (component is T found) yield return found;
        foreach (var child in children)
            foreach (var found in child.GetAll<T>(inactiveToo)) yield return found;
    }

    public T? GetBelow<T>(bool inactiveToo = false) where T : class => GetAll<T>(inactiveToo).FirstOrDefault();

    /// <summary>The nearest component of this kind on the object or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    public SceneObject? Child(string childName) => children.Find(child => child.name == childName);

    /// <summary>Takes the object and all below it out of the world at the end of the frame.</summary>
    public void Destroy() => World.Destroy(this);

    /// <summary>The same, before this call returns.</summary>
    public void DestroyNow() => World.DestroyNow(this);

    /// <summary>Lets the object, with all that it hangs on, outlive the scenes around it.</summary>
    public void KeepAcrossScenes() => World.Keep(this);

    IEnumerator IEnumerable.GetEnumerator() => children.GetEnumerator();

    public override string ToString() => name;
}
