namespace Korvessa;

/// <summary>The planned way of the active warrior.</summary>
public sealed class MoveLine : Component
{
    public Vector3[] Points { get; private set; } = [];

    /// <summary>Whether the warrior has to run to get there.</summary>
    public bool IsRun { get; private set; }

    /// <summary>Whether the place at its end gives cover, and nobody is attacked from there.</summary>
    public bool EndsInCover { get; private set; }

    /// <param name="move">How far the warrior can walk.</param>
    /// <param name="distance">How long the way is.</param>
    public void UpdateLine(Vector3[] points, int move, int distance, Character? target)
    {
        if (points.Length == 0) return;
        (Points, IsRun) = (points, move < distance);
        EndsInCover = target == null && Map.PointInCover(points[^1]) != CoverType.None;
    }

    public void ResetLine() => (Points, IsRun, EndsInCover) = ([], false, false);

    public static float GetLength(ReadOnlySpan<Vector3> points)
    {
        float length = 0;
        for (int i = 1; i < points.Length; i++) length += Vector3.Distance(points[i - 1], points[i]);
        return length;
    }
}
