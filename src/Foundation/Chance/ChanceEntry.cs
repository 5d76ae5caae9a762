namespace Korvessa;

/// <summary>One line of a table that is drawn from by weight.</summary>
public class ChanceEntry
{
    public int chance;
    public object? result;

    public ChanceEntry() { }

    public ChanceEntry(int chance, object? result) => (this.chance, this.result) = (chance, result);

    /// <summary>The entry on which a roll falls when each is as long as its weight; the last one if it falls beyond.</summary>
    public static ChanceEntry At(ChanceEntry[] table, int roll)
    {
        int total = 0;
        foreach (var entry in table)
            if ((total += entry.chance) > roll) return entry;
        return table[^1];
    }
}
