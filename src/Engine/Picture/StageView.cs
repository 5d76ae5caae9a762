namespace Korvessa.Engine;

/// <summary>Shows a built place where its object stands.</summary>
public sealed class StageView : View
{
    public Stage? stage;

    /// <summary>All above this height is lifted off, like the upper part of a model house, for whoever looks at what is inside or behind.</summary>
    public float liftedAbove = Whole;

    public const float Whole = float.PositiveInfinity;

    /// <summary>Places that have to be seen, and how far round each. If there are any, only what hides them is lifted off.</summary>
    public Vector4[] openings = [];

    /// <summary>No more than these are heeded.</summary>
    public const int MostOpenings = 16;

    /// <summary>Whether a point hides such a place, or what is round it, from an eye.</summary>
    public static bool IsBefore(Vector3 point, Vector4 place, Vector3 eye)
    {
        var (off, way) = (point - place.AsVector3(), Vector3.Normalize(eye - place.AsVector3()));
        return Vector3.Dot(off, way) > 0 && Vector3.Cross(off, way).Length() < place.W;
    }

    protected internal override void Describe(Shot shot)
    {
        if (stage != null) shot.stages.Add(new(this, stage, Host.ToWorld));
    }
}
