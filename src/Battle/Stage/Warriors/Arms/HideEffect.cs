namespace Korvessa;

/// <summary>A weapon leaves the hand, until its owner has drawn the next.</summary>
[Kind("thrown")]
public sealed class HideEffect : WeaponEffect
{
    public override void Show() => Model.IsEnabled = false;

    public override void Hide() => Reset();

    public override void Reset() => Model.IsEnabled = IsSeen;
}
