namespace Korvessa;

/// <summary>Why a blow or shot hits more or less easily, so that a player can do something about it.</summary>
/// <param name="Why">The end of its text's key.</param>
/// <param name="Points">What it adds to the chance.</param>
public readonly record struct Reason(string Why, int Points)
{
    internal static void Add(List<Reason>? reasons, string why, int points)
    {
        if (points != 0) reasons?.Add(new(why, points));
    }
}
