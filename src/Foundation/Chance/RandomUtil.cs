namespace Korvessa;

/// <summary>Chance for what decides no battle; those have a <see cref="GameRandom"/> each.</summary>
public static class RandomUtil
{
    static ChanceSource Source => World.Current.chance;

    /// <summary>Passes on a draw from 0 to 100 that is not above <paramref name="percent"/>.</summary>
    public static bool Chance(int percent) => Range(0, 101) <= percent;

    public static object ChanceFromTable(ChanceEntry[] table) =>
        ChanceEntry.At(table, Range(0, table.Sum(entry => entry.chance))).result;

    /// <summary>A whole number from <paramref name="min"/> up to, but never, <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => Source.Range(min, max);

    public static float Range(float min, float max) => Source.Range(min, max);

    /// <summary>Puts the list in another order, with one draw for each element but one.</summary>
    public static void ShuffleList<T>(GameRandom rng, List<T> list)
    {
        for (int left = list.Count; left > 1;)
        {
            int other = rng.Range(0, left--);
            (list[other], list[left]) = (list[left], list[other]);
        }
    }
}
