namespace Korvessa;

/// <summary>What the people of a faction say when they flee, rally, rout or hear something in the dark.</summary>
[Kind("dialogue")]
public sealed class DialogueTable : Asset, IShown
{
    public List<string> flee = [], rally = [], rally_multi = [], rout = [], rout_multi = [], hidden = [];

    /// <summary>The key of one line; all are equally likely.</summary>
    /// <param name="rand">Without one, the world's own chance.</param>
    public string? Draw(string occasion, GameRandom? rand)
    {
        var lines = LinesFor(occasion);
        if (lines.Count == 0) return null;
        ChanceEntry[] table = [.. lines.Select(line => new ChanceEntry(100 / lines.Count, line))];
        return (string)(rand != null ? rand.ChanceFromTable(table, 0) : RandomUtil.ChanceFromTable(table));
    }

    public List<string> LinesFor(string occasion) => occasion switch
    {
        "flee" => flee, "rally" => rally, "rally_multi" => rally_multi,
        "rout" => rout, "rout_multi" => rout_multi, "hidden" => hidden,
        _ => throw new ArgumentException($"nobody has lines for \"{occasion}\""),
    };
}
