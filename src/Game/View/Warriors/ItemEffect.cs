namespace Korvessa;

/// <summary>What an item that was used leaves to be seen on a warrior.</summary>
public sealed class ItemEffect : Component
{
    public void Show() => Host.IsActive = true;

    public void Hide() => Host.IsActive = false;
}

/// <summary>Where a warrior's sounds come from.</summary>
public sealed class CharacterSound : Component;
