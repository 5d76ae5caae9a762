namespace Korvessa;

/// <summary>One line of a table that is drawn from by weight.</summary>
public class ChanceEntry(int chance, object result)
{
    public readonly int chance = chance;
    public readonly object result = result;

    /// <summary>The entry on which a roll falls when each is as long as its weight; the last one if it falls beyond.</summary>
    public static ChanceEntry At(ChanceEntry[] table, int roll)
    {
        int total = 0;
        foreach (var entry in table)
            if ((total += entry.chance) > roll) return entry;
        return table[^1];
    }
}
