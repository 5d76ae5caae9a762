namespace Korvessa;

/// <summary>Which battles shall be fought, as far as somebody has a wish.</summary>
sealed class BattleChoice
{
    [Option("--seed 7", "the first battle's number, which always gives the same battle")]
    public int seed = 1;

    [Option("--size 8", "how many fight on each side", least: 1, most: WarbandData.MaxWarriors)]
    public int size = WarbandData.MaxWarriors;

    [Option("--power 400", "what each warband is worth, in place of two new ones", least: 0, most: 2000)]
    public int power = 0;

    [Option("--map map1", "where")]
    public string map = "";

    [Option("--scenario Occupy", "what for")]
    public string scenario = "";

    [Option("--factions undead,grivnak", "who; if you play, you lead the first")]
    public string factions = "";

    [Option("--magic all", "masters of spells on both sides, not only some")]
    public string magic = "some";

    /// <param name="isPlayed">The player leads whoever is named first. Where nobody plays, the sides change.</param>
    /// <exception cref="CommandException">There is no such thing.</exception>
    internal BattleSeries Series(bool isPlayed = false)
    {
        var series = new BattleSeries { size = size, power = power, hasMasters = Options.OneOf(["some", "all"], magic, "measure of magic") == "all" };
        if (map != "") series.maps = [Options.OneOf(series.maps, map, "map")];
        if (scenario != "") series.scenarios = [Enum.Parse<ScenarioType>(Options.OneOf(Enum.GetNames<ScenarioType>(), scenario, "scenario"))];
        if (factions != "")
            series.factions = factions.Split(',') is { Length: > 1 } chosen ? [.. chosen.Select(faction => Options.OneOf(series.factions, faction, "faction"))]
                : throw new CommandException($"--factions has to name two, such as {series.factions[0]},{series.factions[1]}");
        if (isPlayed && factions != "") series.firstFaction = series.factions[0];
        return series;
    }
}
