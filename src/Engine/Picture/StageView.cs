namespace Korvessa.Engine;

/// <summary>Shows a built place where its object stands.</summary>
public sealed class StageView : View
{
    public Stage? stage;

    /// <summary>All above this height is lifted off, like the upper part of a model house, for whoever looks at what is inside or behind.</summary>
    public float liftedAbove = Whole;

    public const float Whole = float.PositiveInfinity;

    /// <summary>Here its beams stay nevertheless, for whoever stands on them.</summary>
    public Bounds beams;

    protected internal override void Describe(Shot shot)
    {
        if (stage != null) shot.stages.Add(new(this, stage, Host.ToWorld));
    }
}
