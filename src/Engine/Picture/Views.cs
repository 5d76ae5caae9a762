namespace Korvessa.Engine;

/// <summary>Shows a built place where its object stands.</summary>
public sealed class StageView : Component
{
    public Stage? stage;
}

/// <summary>Shows a figure where its object stands, in the pose that its animator works out when somebody looks.</summary>
public sealed class FigureView : Component
{
    public Figure? figure;
    /// <summary>Three rows a bone, from its rest to its place in the object.</summary>
    public Vector4[] bones = [];
    /// <summary>The rim of the base, and one cloth item.</summary>
    public Color team = Color.Hex("23697A");
    /// <summary>Paint of the parts that are carved in <see cref="Finish.FirstColour"/> and the next two.</summary>
    public Color first = Color.White, second = Color.White, third = Color.White;
    /// <summary>0 shows the paint, 1 only its shades.</summary>
    public float greyness;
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
