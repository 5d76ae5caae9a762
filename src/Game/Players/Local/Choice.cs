namespace Korvessa;

/// <summary>
/// What the player has in mind: whom or where to, by which way, and with what. The ring, the words and the marks on the street
/// only read it; <see cref="LocalPlayer.Confirm"/> does it.
/// </summary>
public sealed record Choice
{
    readonly object thought = new();

    /// <summary>Nobody whom the player can't see.</summary>
    public Character? Whom { get; init; }

    /// <summary>Where the active warrior would go, perhaps to strike there.</summary>
    public MoveLine? Way { get; init; }

    /// <summary>Another one whenever the player points anew, but the same while he opens cards; null while he means nothing.</summary>
    public object? Subject => Whom == null && Way == null ? null : thought;

    /// <summary>How likely the blow or shot hits, in 100; none while nobody strikes or shoots.</summary>
    public int? Chance { get; init; }

    /// <summary>What adds to the chance or takes from it.</summary>
    public IReadOnlyList<Reason> Reasons { get; init; } = [];

    /// <summary>Others stand everywhere from where he could be struck.</summary>
    public bool HasNoRoom { get; init; }

    /// <summary>Why a marksman who has only moved yet can't shoot him, or else anybody in sight; null if that isn't so.</summary>
    public Hindrance? WhyNoShot { get; init; }

    /// <summary>What follows from whom or what was pointed at.</summary>
    public RadialButton? Next { get; init; }

    /// <summary>Whose card the player has opened to read it.</summary>
    public RadialButton? Opened { get; init; }

    /// <summary>With what: pointing there once more, or the main key, does it.</summary>
    public RadialButton? Deed => Opened is { Spell: not null, CanBeUsed: true, IsForNobody: false } ? Opened : Next;

    /// <summary>Whose card lies there: whatever was opened, or else the spell that comes next.</summary>
    public RadialButton? Card => Opened ?? (Next is { Spell: not null } ? Next : null);
}
