/*
 * Holds a copy of its owner's health, which changes only on Refresh, so Init must come first to
 * set the owner.
 */
namespace Korvessa;

/// <summary>The ring under a warrior, with its health.</summary>
public sealed class CharacterMarker : Component
{
    Character character = null!;

    public float Health { get; private set; }

    public void Init(Character owner, int team)
    {
        character = owner;
        Refresh();
    }

    public void Refresh() => Health = character.GetHealth();

    public void Show() => Host.IsActive = true;

    public void Hide() => Host.IsActive = false;
}
