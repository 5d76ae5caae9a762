namespace Korvessa;

/// <summary>
/// The active warrior as the player knows it. The rules are ahead of the picture, so its values are taken over
/// only when the picture has caught up.
/// </summary>
public sealed class ShownWarrior
{
    string speech = "";
    double speechEnd;

    public ShownWarrior(Character character)
    {
        Character = character;
        RefreshHealth();
        RefreshStatus();
        RefreshMind();
    }

    public Character Character { get; }

    public float Health { get; private set; }

    public bool IsHidden { get; private set; }

    public bool IsInCover { get; private set; }

    public MentalState Mind { get; private set; }

    /// <summary>What it says at the moment.</summary>
    public string Speech => Character.World.clock.Time < speechEnd ? speech : "";

    internal void RefreshHealth() => Health = Character.GetHealth();

    internal void RefreshStatus() => (IsHidden, IsInCover) = (Character.Hidden, Character.InCover);

    internal void ClearStatus() => (IsHidden, IsInCover) = (false, false);

    internal void RefreshMind() => Mind = Character.GetMentalState();

    internal void Say(string text, float seconds) => (speech, speechEnd) = (text, Character.World.clock.Time + seconds);
}
