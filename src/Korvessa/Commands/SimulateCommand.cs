namespace Korvessa;

/// <summary>Lets the computer fight itself, as often as one likes, and tells how it went. No save or setting is touched.</summary>
[Kind("simulate")]
sealed class SimulateCommand : DataCommand
{
    public override string Help => "fights battles: --seed 7 --count 100 --size 8 --map map1 --scenario Occupy --factions undead,grivnak --magic all --workers 8 --record DIR";

    protected override int Run(string[] args, World world)
    {
        int seed = Number(args, "seed", 1), count = Number(args, "count", 1, least: 1, most: 1_000_000);
        var battles = new BattleWorkers(world.bundles, Series(args), FolderFor(Option(args, "record")));
        var summary = new SeriesSummary();
        foreach (var report in battles.Fight(seed, count, Number(args, "workers", Environment.ProcessorCount, least: 1, most: 64)))
        {
            Console.WriteLine(Json.Write(report));
            summary.Add(report);
        }
        Console.WriteLine(summary);
        return summary.AllDecided && battles.Errors == 0 ? 0 : 1;
    }

    internal static BattleSeries Series(string[] args)
    {
        var series = new BattleSeries { size = Number(args, "size", WarbandData.MaxWarriors, least: 1, most: WarbandData.MaxWarriors) };
        if (Option(args, "map") is { } map) series.maps = [OneOf(series.maps, map, "map")];
        if (Option(args, "scenario") is { } scenario)
            series.scenarios = [Enum.Parse<ScenarioType>(OneOf(Enum.GetNames<ScenarioType>(), scenario, "scenario"))];
        if (Option(args, "factions") is { } factions)
            series.factions = factions.Split(',') is { Length: > 1 } chosen ? [.. chosen.Select(faction => OneOf(series.factions, faction, "faction"))]
                : throw new CommandException($"--factions has to name two, such as {series.factions[0]},{series.factions[1]}");
        series.hasMasters = Option(args, "magic") is { } magic && OneOf(["some", "all"], magic, "measure of magic") == "all";
        return series;
    }

    static string? FolderFor(string? recordings)
    {
        try { return recordings == null ? null : Directory.CreateDirectory(recordings).FullName; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new CommandException($"the recordings can't be kept in {recordings}: {error.Message}");
        }
    }

    static string OneOf(string[] known, string given, string what) =>
        Array.Find(known, name => name.Equals(given, StringComparison.OrdinalIgnoreCase))
        ?? throw new CommandException($"there is no {what} \"{given}\", only {string.Join(", ", known)}");
}
