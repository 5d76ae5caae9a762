namespace Korvessa;

/// <summary>What an item that was used leaves to be seen on a warrior.</summary>
public sealed class ItemEffect : Component
{
    public void Show() => Host.IsActive = true;

    public void Hide() => Host.IsActive = false;
}
