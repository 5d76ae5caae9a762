using System.Collections.Concurrent;
using System.Reflection;

namespace Korvessa.Engine;

[Flags]
enum Hooks { Created = 1, Enabled = 2, Started = 4, Update = 8, LateUpdate = 16, Disabled = 32, Destroyed = 64 }

/// <summary>Which life calls each class overrides; worked out once a class.</summary>
static class HookTable
{
    static readonly ConcurrentDictionary<Type, Hooks> byType = new();

    internal static Hooks Of(Type type) => byType.GetOrAdd(type, Overridden);

    static Hooks Overridden(Type type)
    {
        Hooks found = 0;
        foreach (var hook in Enum.GetValues<Hooks>())
        {
            var method = type.GetMethod(hook.ToString(), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
            if (method?.DeclaringType != typeof(Component)) found |= hook;
        }
        return found;
    }
}

/// <summary>The components that want one kind of call each frame, in the order in which they were switched on.</summary>
sealed class Roll(Hooks hook)
{
    readonly List<Component?> called = [];
    int gaps;

    internal void Enter(Component component)
    {
        if ((component.hooks & hook) != 0) called.Add(component);
    }

    internal void Leave(Component component)
    {
        int place = (component.hooks & hook) == 0 ? -1 : called.IndexOf(component);
        if (place < 0) return;
        called[place] = null; // the list may be walked just now
        gaps++;
    }

    internal void CallAll()
    {
        int count = called.Count; // who is switched on meanwhile starts next frame
        for (int i = 0; i < count; i++)
            if (called[i] is { } component) World.Call(component, hook);
        if (gaps == 0) return;
        called.RemoveAll(component => component == null);
        gaps = 0;
    }
}
