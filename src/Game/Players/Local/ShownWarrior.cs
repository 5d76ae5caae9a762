namespace Korvessa;

/// <summary>
/// The active warrior as the player knows it. The rules are ahead of the picture, so its values are taken over
/// only when the picture has caught up.
/// </summary>
public sealed class ShownWarrior
{
    string speech = "";
    double speechEnd;
    readonly double since;

    public ShownWarrior(Character character)
    {
        (Character, since) = (character, character.World.clock.Time);
        RefreshHealth();
        RefreshBlows();
        RefreshStatus();
        RefreshMind();
    }

    public Character Character { get; }

    /// <summary>Whether the player has had time to see whose turn it is.</summary>
    public bool IsNoticed => Age > 0.5;

    /// <summary>Whether nobody can take it for the warrior before any more.</summary>
    internal bool IsFamiliar => Age > 3;

    double Age => Character.World.clock.Time - since;

    public float Health { get; private set; }

    /// <summary>How often it can strike in a turn, and how often still in this one.</summary>
    public int Blows { get; private set; }

    public int BlowsLeft { get; private set; }

    public bool IsHidden { get; private set; }

    public bool IsInCover { get; private set; }

    public MentalState Mind { get; private set; }

    /// <summary>What it says at the moment.</summary>
    public string Speech => Character.World.clock.Time < speechEnd ? speech : "";

    internal void RefreshHealth() => Health = Character.GetHealth();

    internal void RefreshBlows()
    {
        Blows = Character.GetAttacks();
        BlowsLeft = Character.HasAction("attack") ? Blows - Character.UsedActionCount("attack") : 0;
    }

    internal void RefreshStatus() => (IsHidden, IsInCover) = (Character.Hidden, Character.InCover);

    /// <summary>That it has hidden shows only at the end of its turn, but it knows at once what it stands behind, and when it has given itself away.</summary>
    internal void RefreshCover() => (IsHidden, IsInCover) = (IsHidden && Character.Hidden, Character.InCover);

    internal void ClearStatus() => (IsHidden, IsInCover) = (false, false);

    internal void RefreshMind() => Mind = Character.GetMentalState();

    internal void Say(string text, float seconds) => (speech, speechEnd) = (text, Character.World.clock.Time + seconds);
}
