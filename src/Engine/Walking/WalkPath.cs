namespace Korvessa.Engine;

public enum PathStatus { Complete, Partial, Invalid }

/// <summary>A way over the ground. The same object can be filled again and again.</summary>
public sealed class WalkPath
{
    internal readonly List<Vector3> corners = [];
    internal readonly List<Leg> legs = [];

    /// <summary>Whether it leads to the goal, only near it, or nowhere.</summary>
    public PathStatus Status { get; internal set; } = PathStatus.Invalid;

    /// <summary>The sum of the distances between its corners, as seen from above.</summary>
    public float Length { get; internal set; }

    /// <summary>The points at which it turns, with the start and the end.</summary>
    public ReadOnlySpan<Vector3> Corners => corners.AsSpan();

    /// <summary>How a corner is come to: from which floor to which, or over which link.</summary>
    internal readonly record struct Leg(int From, int To, int Link);

    internal void Clear()
    {
        corners.Clear();
        legs.Clear();
        (Length, Status) = (0, PathStatus.Invalid);
    }
}
