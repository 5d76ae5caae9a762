namespace QN.Util;

public delegate void EventAction(object[] arguments);

/// <summary>Lets rooms that must not know each other meet: one tells of an event by name, others listen.</summary>
public static class EventManager
{
    static readonly WorldSlot<Dictionary<string, EventAction[]>> events = new(() => []);

    public static void Register(string name) => events.Value.TryAdd(name, []);

    /// <summary>Calls the listener at each event of this name, after those that came before it.</summary>
    public static EventAction Subscribe(string name, EventAction action)
    {
        events.Value[name] = [.. events.Value.GetValueOrDefault(name, []), action];
        return action;
    }

    public static void Unsubscribe(string name, EventAction action)
    {
        if (!events.Value.TryGetValue(name, out var actions)) return;
        int place = Array.IndexOf(actions, action);
        if (place >= 0) events.Value[name] = [.. actions[..place], .. actions[(place + 1)..]];
    }

    /// <summary>Calls all who listen now; who comes or goes meanwhile is minded from the next event on.</summary>
    public static void Trigger(string name, params object[] arguments)
    {
        if (!events.Value.TryGetValue(name, out var actions)) return;
        foreach (var action in actions) action(arguments);
    }
}
