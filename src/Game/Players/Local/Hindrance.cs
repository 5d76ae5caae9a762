namespace Korvessa;

/// <summary>Why something can't be done just now, and because of whom, if of one alone.</summary>
public sealed record Hindrance(string Why, Character? Who = null)
{
    public Words Told => Who == null ? Why : new Words(Why, ("name", Who.Name));

    /// <summary>Lets it rise from a place.</summary>
    internal void Float(Vector3 place) => BattleView.Float(Why, place, ("name", Who?.Name ?? ""));
}
