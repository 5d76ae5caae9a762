namespace Korvessa;

/// <summary>A part of the map that the eye can be let through, so that nobody fights unseen behind or below it.</summary>
public sealed class MapGhost : Component
{
    public void Hide() => SetSeeThrough(true);

    public void Show() => SetSeeThrough(false);

    void SetSeeThrough(bool value)
    {
        if (IsEnabled && Get<StageView>() is { } view) view.isSeeThrough = value;
    }
}
