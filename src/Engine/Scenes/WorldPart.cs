namespace Korvessa.Engine;

/// <summary>
/// A service that every world has one of (physics, sound, input ...), made when it is first asked for
/// with <see cref="World.Part{T}"/>.
/// </summary>
public abstract class WorldPart
{
    public World World { get; internal set; } = null!;

    /// <summary>Called once, as soon as <see cref="World"/> is set.</summary>
    protected internal virtual void Opened() { }

    /// <summary>Called each frame before any component is updated: the place to take in what came from outside.</summary>
    protected internal virtual void BeforeFrame() { }

    /// <summary>Called each frame after all components and tasks: the place to settle what they changed.</summary>
    protected internal virtual void AfterFrame() { }

    /// <summary>Called when the world is disposed.</summary>
    protected internal virtual void Closed() { }
}
