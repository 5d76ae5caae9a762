using System.Diagnostics;
using System.Globalization;

namespace Korvessa.Benchmarks;

/// <summary>Loads the game's data in fresh processes, where nothing is compiled or read yet.</summary>
[Kind("data")]
sealed class StartBenchmark : Benchmark
{
    const int Rounds = 11;
    const string Child = "KORVESSA_BENCHMARK_CHILD";

    public override void Run()
    {
        if (Environment.GetEnvironmentVariable(Child) != null)
        {
            Console.WriteLine(Load().ToString(CultureInfo.InvariantCulture));
            return;
        }
        var times = Enumerable.Range(0, Rounds).Select(_ => InFreshProcess()).Order().ToArray();
        Console.WriteLine(FormattableString.Invariant($"  all lists and factions, in a fresh process   {times[Rounds / 2],9:0} ms (best {times[0]:0})"));
    }

    static double Load()
    {
        var watch = Stopwatch.StartNew();
        using var world = new World { bundles = BundleSource.Shipped() };
        Finish(world, GameData.Load());
        return watch.Elapsed.TotalMilliseconds;
    }

    static double InFreshProcess()
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, Environment = { [Child] = "yes" } };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet") start.ArgumentList.Add(typeof(StartBenchmark).Assembly.Location);
        start.ArgumentList.Add("data");
        using var process = Process.Start(start)!;
        string[] lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return double.Parse(lines[^1], CultureInfo.InvariantCulture);
    }
}
