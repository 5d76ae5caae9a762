namespace Korvessa.Engine;

/// <summary>Where a ray, or a cast sphere or box, first touches something.</summary>
public struct Hit
{
    /// <summary>The touched point of the surface; for a box that was cast, where its centre had got to.</summary>
    public Vector3 point;
    /// <summary>Points out of what was hit.</summary>
    public Vector3 normal;
    /// <summary>How far the ray, or the centre of what was cast, had come.</summary>
    public float distance;
    /// <summary>The collider that was hit, or null if it was a block of the place.</summary>
    public Collider? collider;
    /// <summary>The number of the block that was hit, or -1 if it was a collider.</summary>
    public int block;
    public int layer;

    public readonly SceneObject? Thing => collider?.Host;
}

/// <summary>
/// Keeps the nearest hits in the order of their distance, as many as the span holds. Of equally distant ones blocks
/// come first, in the order of their place, then colliders, in the order in which the scene was built.
/// </summary>
ref struct HitList(Span<Hit> hits, float length)
{
    const float Farthest = 10_000; // so that a cast without an end comes to one

    readonly Span<Hit> hits = hits;

    public int Count { get; private set; }

    /// <summary>What lies farther can't enter any more.</summary>
    public float Limit { get; private set; } = MathF.Min(length, Farthest);

    public readonly bool IsFull => Count == hits.Length;

    /// <summary>Colliders have to be added last, in their order.</summary>
    public void Add(float distance, int block, Collider? collider)
    {
        int place = Count;
        while (place > 0 && IsBefore(distance, block, hits[place - 1])) place--;
        if (place == hits.Length || place > 0 && block >= 0 && hits[place - 1].block == block) return; // full, or asked twice
        if (!IsFull) Count++;
        for (int i = Count - 1; i > place; i--) hits[i] = hits[i - 1];
        ref var hit = ref hits[place];
        hit.distance = distance;
        hit.block = block;
        hit.collider = collider;
        if (IsFull) Limit = hits[Count - 1].distance;
    }

    static bool IsBefore(float distance, int block, in Hit other) =>
        distance < other.distance || distance == other.distance && block >= 0 && block < other.block;
}
