namespace Korvessa;

/// <summary>The planned way of the active warrior.</summary>
public sealed class MoveLine : Component
{
    public static float GetLength(ReadOnlySpan<Vector3> points)
    {
        float length = 0;
        for (int i = 1; i < points.Length; i++) length += Vector3.Distance(points[i - 1], points[i]);
        return length;
    }
}
