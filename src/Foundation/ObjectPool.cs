namespace Korvessa;

public class PoolItem<T> where T : new()
{
    public T item = new();
    /// <summary>Free to hand out.</summary>
    public bool valid = true;
}

/// <summary>Hands out things that are all given back at once, and makes more when there are not enough.</summary>
public class ObjectPool<T> where T : new()
{
    readonly List<PoolItem<T>> elements = [];
    int next; // all before it are in use, for nothing comes back alone

    public ObjectPool(int capacity)
    {
        for (int i = 0; i < capacity; i++) elements.Add(new());
    }

    public T Get()
    {
        while (next < elements.Count && !elements[next].valid) next++;
        if (next == elements.Count) return Expand();
        var slot = elements[next++];
        slot.valid = false;
        return slot.item;
    }

    public T Expand()
    {
        elements.Add(new PoolItem<T> { valid = false });
        return elements[^1].item;
    }

    /// <summary>Takes everything back, as it is.</summary>
    public void Reset()
    {
        foreach (var slot in elements) slot.valid = true;
        next = 0;
    }
}
