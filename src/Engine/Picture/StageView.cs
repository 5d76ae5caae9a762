namespace Korvessa.Engine;

/// <summary>Shows a built place where its object stands.</summary>
public sealed class StageView : View
{
    public Stage? stage;

    /// <summary>Lets the eye through, for a house that hides what is behind it.</summary>
    public bool isSeeThrough;

    protected internal override void Describe(Shot shot)
    {
        if (stage != null) shot.stages.Add(new(this, stage, Host.ToWorld));
    }
}
