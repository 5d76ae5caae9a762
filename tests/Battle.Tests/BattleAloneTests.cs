using System.Diagnostics;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

public class BattleAloneTests
{
    /// <summary>Each mission and each map, two pairs of factions apart.</summary>
    const int Count = 18;

    /// <summary>The game around a battle pays, saves and advises, but nothing of that may reach into the fight.</summary>
    [Test]
    public void BattlesEndAlikeWithAndWithoutTheGame()
    {
        Assert.That(Kinds.Names<Witness>(), Is.Empty, "the game has come along");
        Assert.That(Fight(), Is.EqualTo(FightInTheGame()));
    }

    static List<string> Fight()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        FileSystem.Initialise(new GenericFS());
        Finish(world, BattleSeries.LoadData());
        var series = new BattleSeries();
        List<string> ends = [];
        for (int seed = 0; seed < Count; seed++)
        {
            Simulation battle = null!;
            Finish(world, series.Prepare(seed, prepared => battle = prepared));
            ends.Add(Tell(battle.Run(world)));
        }
        Assert.That(world.log.Errors, Is.Empty);
        return ends;
    }

    static void Finish(World world, IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Assert.That(world.RunUntil(() => running.IsDone));
    }

    static List<string> FightInTheGame()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "../../Korvessa/release/Korvessa.dll");
        using var game = Process.Start(new ProcessStartInfo("dotnet", [program, "simulate", "--seed", "0", "--count", $"{Count}"]) { RedirectStandardOutput = true })!;
        var reports = game.StandardOutput.ReadToEnd().Split('\n').Where(line => line.StartsWith('{')).Select(Json.Read<BattleReport>);
        return [.. reports.Select(Tell)];
    }

    static string Tell(BattleReport report) => $"{report.seed} on {report.map}: {report.how} after {report.rounds} rounds, {report.end}";
}
