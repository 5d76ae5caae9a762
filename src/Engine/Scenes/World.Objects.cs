/*
 * Keeps the world's objects in the order they were built and leads their components through life.
 * Enter numbers a tree of objects, files it by tag, then creates and settles its components.
 * Settle compares what should run with what does, and a first-time runner waits in fresh. Step
 * calls StartNewComponents early in a frame, which moves those to the update rolls, and
 * BuryDestroyed last, which carries out what Destroy queued. Hooks may add or destroy more on the
 * way, so a component's flags change before its hook is called, and lists that may grow are walked
 * by index.
 */
namespace Korvessa.Engine;

/// <summary>How objects come to life, run, are found and go.</summary>
public sealed partial class World
{
    /// <summary>
    /// A parent comes before its children, so Enter gives it the lower number.
    /// </summary>
    static IEnumerable<SceneObject> WithAllBelow(SceneObject thing) =>
        thing.children.SelectMany(WithAllBelow).Prepend(thing);

    /// <summary>The active objects with this tag, in the order in which the scene was built.</summary>
    public List<SceneObject> FindAllByTag(string tag) =>
        byTag.TryGetValue(tag, out var tagged) ? tagged.FindAll(thing => thing.IsActiveHere) : [];

    public SceneObject? FindByTag(string tag)
    {
        if (byTag.TryGetValue(tag, out var tagged))
            foreach (var thing in tagged.AsSpan())
                if (thing.IsActiveHere) return thing;
        return null;
    }

    public SceneObject? FindByName(string name)
    {
        foreach (var thing in objects.AsSpan())
            if (thing.name == name && thing.IsActiveHere) return thing;
        return null;
    }

    /// <summary>All components of this kind in the world, in the order in which their objects were built.</summary>
    public List<T> FindAll<T>(bool inactiveToo = false) where T : class
    {
        // A destroyed object stays in the list until the end of the frame, so inactiveToo has to
        // leave out those that are gone.
        var found = new List<T>();
        foreach (var thing in objects.AsSpan())
            if (thing.IsActiveHere || inactiveToo && !thing.IsGone) found.AddRange(thing.components.OfType<T>());
        return found;
    }

    public T? Find<T>(bool inactiveToo = false) where T : class
    {
        foreach (var thing in objects.AsSpan())
            if (thing.Get<T>() is { } found && (thing.IsActiveHere || inactiveToo && !thing.IsGone)) return found;
        return null;
    }

    /// <summary>
    /// Walks back from the end past higher numbers: among 3, 8 and 12, a thing numbered 5 lands
    /// between 3 and 8. A new object has the highest number and stays last. An empty tag is not
    /// filed.
    /// </summary>
    internal void EnterTag(SceneObject thing)
    {
        if (thing.Tag == "") return;
        if (!byTag.TryGetValue(thing.Tag, out var tagged)) byTag[thing.Tag] = tagged = [];
        int place = tagged.Count;
        while (place > 0 && tagged[place - 1].order > thing.order) place--;
        tagged.Insert(place, thing);
    }

    /// <summary>
    /// Looks under the tag that the thing has now, so it must run before that tag changes.
    /// </summary>
    internal void Untag(SceneObject thing)
    {
        if (thing.Tag != "" && byTag.TryGetValue(thing.Tag, out var tagged)) tagged.Remove(thing);
    }

    internal void Enter(SceneObject thing, Scene scene) => Enter([thing], scene);

    /// <summary>Every object is in its place before the first component hears of it.</summary>
    void Enter(IReadOnlyList<SceneObject> things, Scene scene)
    {
        var entered = things.SelectMany(WithAllBelow).ToList();
        foreach (var thing in entered)
        {
            // One that already stood in a scene only changes scenes; a second number or entry
            // would make searches find it twice.
            bool isNew = thing.Scene == null;
            thing.Scene = scene;
            if (!isNew) continue;
            thing.order = objectCount++;
            objects.Add(thing);
            EnterTag(thing);
        }
        foreach (var thing in entered)
            for (int i = 0; i < thing.components.Count; i++) CreateOnce(thing.components[i]);
        foreach (var thing in entered)
            for (int i = 0; i < thing.components.Count; i++) Settle(thing.components[i]);
    }

    internal void Create(Component component)
    {
        CreateOnce(component);
        Settle(component);
    }

    void CreateOnce(Component component)
    {
        // The mark is set before the hook, so a hook that leads back here can't create the
        // component twice.
        if (component.created || component.IsGone) return;
        component.created = true;
        Call(component, Hooks.Created);
    }

    internal void Settle(SceneObject thing)
    {
        for (int i = 0; i < thing.components.Count; i++) Settle(thing.components[i]);
        for (int i = 0; i < thing.children.Count; i++) Settle(thing.children[i]);
    }

    /// <summary>Switches a component on or off, as its own switch and those of its objects say.</summary>
    internal void Settle(Component component)
    {
        if (!component.created || component.IsGone) return;
        bool isActive = component.Host.IsActiveHere;
        // Tasks stop when the object is inactive; a component that is merely switched off itself
        // keeps them.
        if (!isActive) tasks.StopAll(component);
        bool runs = isActive && component.IsEnabled;
        if (runs == component.running) return;
        component.running = runs;
        if (runs)
        {
            // One that has started goes straight back to the rolls. Switched on, off and on again
            // before its start, it stands in fresh twice, and StartNewComponents skips the second
            // entry.
            if (component.started) EnterRolls(component);
            else fresh.Add(component);
            Call(component, Hooks.Enabled);
        }
        else
        {
            LeaveRolls(component);
            Call(component, Hooks.Disabled);
        }
    }

    void EnterRolls(Component component)
    {
        updating.Enter(component);
        lateUpdating.Enter(component);
    }

    void LeaveRolls(Component component)
    {
        updating.Leave(component);
        lateUpdating.Leave(component);
    }

    void StartNewComponents()
    {
        // One that starts may bring others, which start in the same frame.
        for (int i = 0; i < fresh.Count; i++)
        {
            var component = fresh[i];
            // One switched off before its start is dropped here unstarted; Settle adds it again
            // when it next runs.
            if (component.started || !component.running) continue;
            component.started = true;
            EnterRolls(component);
            Call(component, Hooks.Started);
        }
        fresh.Clear();
    }

    /// <summary>
    /// Only queues, so the thing lives on until the end of the frame. Queued twice, it is still
    /// destroyed once, as IsGone is checked.
    /// </summary>
    internal void Destroy(object thing) => condemned.Add(thing);

    void BuryDestroyed()
    {
        for (int i = 0; i < atEndOfFrame.Count; i++) atEndOfFrame[i]();
        atEndOfFrame.Clear();
        for (int i = 0; i < condemned.Count; i++)
        {
            if (condemned[i] is SceneObject thing) DestroyNow(thing);
            else if (condemned[i] is Component { IsGone: false } component)
            {
                component.Host.components.Remove(component);
                Remove(component);
            }
        }
        condemned.Clear();
        // One sweep for all the dead of the frame, left out when there are none.
        if (hasDead) objects.RemoveAll(thing => thing.IsGone);
        hasDead = false;
    }

    /// <summary>
    /// Children go first, the last one foremost, and the loop relies on each leaving its parent's
    /// list. Components hear their last hooks while the object still has its tag and place.
    /// </summary>
    internal void DestroyNow(SceneObject thing)
    {
        if (thing.IsGone) return;
        while (thing.children.Count > 0) DestroyNow(thing.children[^1]);
        for (int i = thing.components.Count - 1; i >= 0; i--) Remove(thing.components[i]);
        Untag(thing);
        thing.StandAmong(null);
        thing.IsGone = hasDead = true;
    }

    void Remove(Component component)
    {
        if (component.IsGone) return;
        component.IsGone = true; // at once, for its last calls may destroy more
        tasks.StopAll(component);
        if (component.running)
        {
            component.running = false;
            LeaveRolls(component);
            Call(component, Hooks.Disabled);
        }
        // One that was never created hears nothing of its end.
        if (component.created) Call(component, Hooks.Destroyed);
    }

    /// <summary>A fault in one component is told with its name and stops no other.</summary>
    internal static void Call(Component component, Hooks hook)
    {
        // Takes one hook at a time, as a combination would match no case below.
        if ((component.hooks & hook) == 0) return;
        try
        {
            switch (hook)
            {
                case Hooks.Created: component.Created(); break;
                case Hooks.Enabled: component.Enabled(); break;
                case Hooks.Started: component.Started(); break;
                case Hooks.Update: component.Update(); break;
                case Hooks.LateUpdate: component.LateUpdate(); break;
                case Hooks.Disabled: component.Disabled(); break;
                case Hooks.Destroyed: component.Destroyed(); break;
            }
        }
        catch (Exception error)
        {
            // The error ends here and the flags stay as set: a component whose Created failed
            // still counts as created and can be enabled.
            Log.Fault($"{component} failed in {hook}", error);
        }
    }
}
