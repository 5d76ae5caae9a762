namespace Korvessa;

/// <summary>The face of a wall that gives cover, standing across one of the four directions.</summary>
public readonly record struct CoverPlane(Vector3 Point, Vector3 Across)
{
    /// <summary>Where a ray meets it, if it does so in front of its start.</summary>
    public bool IsMetBy(Vector3 from, Vector3 way, out float distance)
    {
        float along = Exact.Dot(way, Across);
        distance = along == 0 ? 0 : Exact.Dot(Point - from, Across) / along;
        return distance > 0;
    }
}
