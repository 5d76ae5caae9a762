namespace Korvessa;

/// <summary>The way that a warrior would take.</summary>
/// <param name="EndsInCover">Whether the place at its end gives cover, and nobody is attacked from there.</param>
public sealed record MoveLine(Vector3[] Points, bool IsRun, bool EndsInCover)
{
    /// <summary>How it would go on in later turns, if it ends before the place that was meant.</summary>
    public Vector3[] Beyond { get; init; } = [];

    /// <summary>Where it leads in the end.</summary>
    public Vector3? Meant => Beyond is [.., var last] ? last : Points is [.., var end] ? end : null;

    /// <summary>Whether it leads far round something.</summary>
    public bool IsDetour => Meant is { } end && GetLength(Points) + GetLength(Beyond) > 2.5f * Exact.DistanceFromAbove(Points[0], end);

    /// <summary>How many turns it takes in all to whoever runs so far in each.</summary>
    public int TurnsFor(float run) => 1 + (int)MathF.Ceiling(GetLength(Beyond) / run);

    /// <summary>What is left of a way behind this length of it.</summary>
    public static Vector3[] After(ReadOnlySpan<Vector3> points, float length)
    {
        for (int i = 1; i < points.Length; i++)
        {
            float way = Exact.DistanceFromAbove(points[i - 1], points[i]);
            if (way > length) return [Exact.Between(points[i - 1], points[i], length / way), .. points[i..]];
            length -= way;
        }
        return [];
    }

    /// <summary>As seen from above.</summary>
    public static float GetLength(ReadOnlySpan<Vector3> points)
    {
        float length = 0;
        for (int i = 1; i < points.Length; i++) length += Exact.DistanceFromAbove(points[i - 1], points[i]);
        return length;
    }
}
