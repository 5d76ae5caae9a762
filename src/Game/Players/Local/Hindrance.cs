namespace Korvessa;

/// <summary>Why something can't be done just now, and because of whom, if of one alone.</summary>
public sealed record Hindrance(string Why, Character? Who = null)
{
    public Words Told => Who == null ? Why : new Words(Why, ("name", Who.Name));

    /// <summary>Says why a warrior's turn is over, also for whoever looked elsewhere.</summary>
    internal void Tell(Character warrior)
    {
        Float(warrior.Position);
        BattleView.Show(new("__warrior__. " + Localisation.GetString(Why), ("warrior", warrior), ("name", Who?.Name ?? "")));
    }

    /// <summary>Lets it rise from a place.</summary>
    internal void Float(Vector3 place) => BattleView.Float(Why, place, ("name", Who?.Name ?? ""));
}
