namespace Korvessa;

/// <summary>Draws by chance, but nothing again before half of what could be drawn has had its turn.</summary>
public sealed class FreshDraw<T> where T : notnull
{
    readonly Dictionary<T, int> turns = [];
    int turn;

    /// <param name="among">At least one.</param>
    public T From(IReadOnlyCollection<T> among)
    {
        var rested = among.OrderBy(one => turns.GetValueOrDefault(one)).Take((among.Count + 1) / 2).ToList();
        var drawn = rested[RandomUtil.Range(0, rested.Count)];
        turns[drawn] = ++turn;
        return drawn;
    }
}
