namespace Korvessa.Engine;

/// <summary>Shows a built place where its object stands.</summary>
public sealed class StageView : Component
{
    public Stage? stage;
}

/// <summary>An eye in the scene. It looks along its object's forward.</summary>
public sealed class Camera : Component
{
    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    public float fieldOfView = 42;
    public float near = 2, far = 250;
    /// <summary>Cameras draw from the lowest depth to the highest.</summary>
    public int depth;
    /// <summary>One bit for each layer that it sees.</summary>
    public uint layers = uint.MaxValue;
}
