namespace Korvessa;

public class MultiKeyDictionary<K1, K2, V> : Dictionary<K1, Dictionary<K2, V>> where K1 : notnull where K2 : notnull
{
    /// <summary>The inner table of a key, made when it is first asked for.</summary>
    public new Dictionary<K2, V> this[K1 key]
    {
        get => TryGetValue(key, out var inner) ? inner : base[key] = [];
        set => base[key] = value;
    }

    public bool ContainsKey(K1 key, K2 innerKey) => TryGetValue(key, out var inner) && inner.ContainsKey(innerKey);
}
