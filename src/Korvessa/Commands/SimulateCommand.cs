using System.Runtime;
using QN.Tech;

namespace Korvessa;

/// <summary>Lets the computer fight itself, as often as one likes, and tells how it went. No save or setting is touched.</summary>
[Kind("simulate")]
sealed class SimulateCommand : DataCommand
{
    readonly BattleChoice choice = new();

    [Option("--count 100", "how many battles", least: 1, most: 1_000_000)]
    public int count = 1;

    [Option("--workers 8", "how many at a time", least: 1, most: 64)]
    public int workers = Math.Min(Environment.ProcessorCount, 64);

    [Option("--record FOLDER", "keeps a recording of each battle there")]
    public string recordings = "";

    [Option("--compare FILE", "lets the warbands of this file fight each other, such as pool0.dat beside the saves")]
    public string compared = "";

    public override string Help => "lets the computer fight itself: a line for each battle, and then who won how";

    protected override object[] OptionOwners => [choice, this];

    protected override int Run(World world)
    {
        // Nobody watches, so all may halt for a moment. Only then the gaps between old things are closed, and a long series stays small.
        GCSettings.LatencyMode = GCLatencyMode.Batch;
        var series = choice.Series();
        if (compared != "") series.compared = Read(compared);
        var battles = new BattleWorkers(world.bundles, series, FolderFor(recordings));
        var summary = new SeriesSummary(hasNames: compared != "");
        foreach (var report in battles.Fight(choice.seed, count, workers))
        {
            Console.WriteLine(Json.Write(report));
            summary.Add(report);
        }
        Console.Error.WriteLine(summary);
        return summary.AllDecided && battles.Errors == 0 ? 0 : 1;
    }

    /// <summary>Through the world's own files, for some are packed.</summary>
    static List<WarbandApiData> Read(string file)
    {
        string copy = $"{FileSystem.persistentDataPath}/{Path.GetFileName(file)}";
        try { FileSystem.WriteFile(copy, File.ReadAllText(file)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new CommandException($"the warbands to compare can't be read: {error.Message}");
        }
        var found = PoolData.Load(copy).list.FindAll(warband => warband.Valid && warband.GetActiveCount() > 0);
        return found.Count > 0 ? found : throw new CommandException($"{file} holds no warband that could fight");
    }

    static string? FolderFor(string recordings)
    {
        try { return recordings == "" ? null : Directory.CreateDirectory(recordings).FullName; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new CommandException($"the recordings can't be kept in {recordings}: {error.Message}");
        }
    }
}
