namespace Korvessa.Engine;

/// <summary>
/// Stands where other programs have a static field: each world has its own value, made on first use.
/// </summary>
/// <param name="make">Makes the value when a world first asks for it; without it the slot starts empty.</param>
public sealed class WorldSlot<T>(Func<T>? make = null) where T : class
{
    readonly int index = World.NewSlot();

    /// <summary>The current world's value. Throws while the slot is empty.</summary>
    public T Value
    {
        get => (T?)World.Current.slots[index] ?? Make();
        set => World.Current.slots[index] = value;
    }

    /// <summary>The current world's value, or null if nothing was put there yet.</summary>
    public T? ValueOrNull => (T?)World.Current.slots[index];

    public void Clear() => World.Current.slots[index] = null;

    T Make()
    {
        if (make == null) throw new InvalidOperationException($"this world has no {typeof(T).Name} yet");
        var made = make();
        // Making it may have asked for it already, as an Instance that registers itself does.
        return (T)(World.Current.slots[index] ??= made);
    }
}
