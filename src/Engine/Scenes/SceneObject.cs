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
    List<SceneObject>? siblings;
    string tag = "";
    bool isActive = true;
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Matrix4x4 toWorld = Matrix4x4.Identity;
    bool placeIsKnown;

    public string name = name;

    /// <summary>A number below 32: what physics and cameras pick by.</summary>
    public int layer;

    /// <summary>Told at once whenever the object moves in the world.</summary>
    internal Action? placeChanged;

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
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new ArgumentException($"{this} can't stand below itself, as it would below {parent}");
        var (position, rotation) = keepPlace ? (Position, Rotation) : default;
        Parent = parent;
        StandAmong(parent?.children ?? Scene?.roots);
        PlaceChanged();
        if (keepPlace) (Position, Rotation) = (position, rotation);
        if (parent?.Scene is { } scene && scene != Scene) scene.World.Enter(this, scene);
        else if (Scene != null) World.Settle(this);
    }

    internal void StandAmong(List<SceneObject>? others)
    {
        if (IsGone && others != null) throw new InvalidOperationException($"{this} was destroyed, so it can't be put anywhere");
        siblings?.Remove(this);
        siblings = others;
        others?.Add(this);
    }

    /// <summary>The first component of this kind on the object itself.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>The same, where the object is never without one.</summary>
    public T Need<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"{name} has no {typeof(T).Name}");

    /// <summary>All components of this kind on the object and below it, its own first, then depth first.</summary>
    public List<T> GetAll<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        Collect(this);
        return found;

        void Collect(SceneObject thing)
        {
            if (!thing.isActive && !inactiveToo) return;
            found.AddRange(thing.components.OfType<T>());
            foreach (var child in thing.children) Collect(child);
        }
    }

    /// <summary>The first of them.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!isActive && !inactiveToo) return null;
        var found = Get<T>();
        for (int i = 0; found == null && i < children.Count; i++) found = children[i].GetBelow<T>(inactiveToo);
        return found;
    }

    /// <summary>The nearest component of this kind on the object or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    public SceneObject? Child(string childName) => children.Find(child => child.name == childName);

    /// <summary>Takes the object and all below it out of the world at the end of the frame.</summary>
    public void Destroy() => World.Destroy(this);

    /// <summary>The same, but so many game seconds later.</summary>
    public void DestroyAfter(float seconds)
    {
        World.tasks.Start(Later());

        IEnumerator<Wait> Later()
        {
            yield return Wait.Seconds(seconds);
            Destroy();
        }
    }

    /// <summary>The same, before this call returns.</summary>
    public void DestroyNow() => World.DestroyNow(this);

    /// <summary>Lets the object, with all that it hangs on, outlive the scenes around it.</summary>
    public void KeepAcrossScenes() => World.Keep(this);

    IEnumerator IEnumerable.GetEnumerator() => children.GetEnumerator();

    public override string ToString() => name;
}
