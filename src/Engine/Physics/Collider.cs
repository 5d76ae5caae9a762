namespace Korvessa.Engine;

/// <summary>
/// A simple body around an object, which rays and casts meet. It stands where its object stands at the moment of
/// the question, so one may put a warrior elsewhere, ask, and put him back.
/// </summary>
public abstract class Collider : Component
{
    Shape shape;
    uint enteredBy;
    bool isStale = true;
    internal bool hasMoved, isUnsettled;

    /// <summary>Who has entered this trigger and not left it.</summary>
    internal readonly List<Collider> inside = [];

    /// <summary>
    /// A bit for each layer whose colliders set this one off. A collider that any may enter is a trigger: it stops
    /// no ray and no cast, and is found by no search.
    /// </summary>
    public uint EnteredBy
    {
        get => enteredBy;
        set
        {
            if (running) Physics.Remove(this);
            enteredBy = value;
            if (running) Physics.Add(this);
        }
    }

    /// <summary>Something has entered this trigger. It is told once for each stay, in the order of the walk.</summary>
    public event Action<Collider>? Entered;

    /// <summary>The middle, seen from the object.</summary>
    public Vector3 Centre { get; set { field = value; Changed(); } }

    /// <summary>The upright box around the collider, in the world.</summary>
    public Bounds Bounds => Shape.Bounds;

    internal Shape Shape
    {
        get
        {
            if (isStale) shape = MakeShape(Host.Position + Exact.Turn(Centre, Host.Rotation));
            isStale = false;
            return shape;
        }
    }

    Physics Physics => World.Part<Physics>();

    private protected abstract Shape MakeShape(Vector3 centre);

    private protected void Changed()
    {
        isStale = true;
        if (running) Physics.Moved(this);
    }

    protected internal sealed override void Enabled()
    {
        Host.placeChanged += Changed;
        isStale = true;
        Physics.Add(this);
    }

    protected internal sealed override void Disabled()
    {
        Host.placeChanged -= Changed;
        Physics.Remove(this);
    }

    internal void TellEntered(Collider other) => Entered.Tell(other);
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set { field = value; Changed(); } } = 0.5f;

    private protected override Shape MakeShape(Vector3 centre) => Shape.Sphere(centre, Radius);
}

/// <summary>A pillar with round ends, which stays upright however its object is turned.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set { field = value; Changed(); } } = 0.5f;

    /// <summary>From end to end.</summary>
    public float Height { get; set { field = value; Changed(); } } = 2;

    private protected override Shape MakeShape(Vector3 centre) => Shape.Capsule(centre, Radius, Height);
}

/// <summary>A box that turns with its object.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set { field = value; Changed(); } } = Vector3.One;

    private protected override Shape MakeShape(Vector3 centre) => Shape.Box(centre, Size / 2, Host.Rotation);
}
