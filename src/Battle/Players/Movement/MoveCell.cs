namespace Korvessa;

/// <summary>A place where the active warrior could stand.</summary>
public sealed class MoveCell
{
    public Vector3 position;
    /// <summary>1 if the warrior can end its move there, else 0.</summary>
    public float weight;
    /// <summary>The length of the way there; the largest number there is if none was found.</summary>
    public float length;
    public bool inCover;
    /// <summary>How well enemy marksmen would hit the warrior there, 0 to 1; not a number while nobody has asked.</summary>
    public float danger;

    public bool IsUsable => weight > 0;
}
