namespace Korvessa;

/// <summary>The way that a warrior would take.</summary>
/// <param name="EndsInCover">Whether the place at its end gives cover, and nobody is attacked from there.</param>
public sealed record MoveLine(Vector3[] Points, bool IsRun, bool EndsInCover)
{
    /// <summary>As seen from above.</summary>
    public static float GetLength(ReadOnlySpan<Vector3> points)
    {
        float length = 0;
        for (int i = 1; i < points.Length; i++) length += Exact.DistanceFromAbove(points[i - 1], points[i]);
        return length;
    }
}
