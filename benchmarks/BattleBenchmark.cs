/*
 * Fights battles without a window and prints what they cost in processor time, garbage and memory.
 * Open makes a loaded World, Prepare makes a battle from a seed, and Fight runs and times a row of
 * such battles; both benchmarks here build on these. BattleBenchmark warms up, takes the best of
 * three rounds in one thread, times single choices, then sets eight threads with a World each
 * against the one. MemoryBenchmark compares the heap early and late in a single World.
 */
using System.Diagnostics;
using QN.Platform;

namespace Korvessa.Benchmarks;

/// <summary>Whole battles of 8 against 8 without a window, each round of them on all maps and for all goals.</summary>
[Kind("battles")]
sealed class BattleBenchmark : Benchmark
{
    const int Battles = 108, WarmUp = 27, Rounds = 3, Workers = 8;

    public override void Run()
    {
        var bundles = BundleSource.Shipped();
        double alone = double.MaxValue;
        using (var world = Open(bundles))
        {
            // Seeds -27 to -1 warm up, so the measured seeds 0 to 107 are new to the first round;
            // later rounds fight the same ones again, and the lowest mean stands.
            Fight(world, -WarmUp, WarmUp);
            for (int round = 0; round < Rounds; round++) alone = Math.Min(alone, RunRound(world));
            MeasureChoices(world);
        }
        double together = Enumerable.Range(0, Rounds).Min(_ => SideBySide(bundles));
        Console.WriteLine(FormattableString.Invariant($"  processor time with {Workers} workers against one: {together / alone:0.00} times"));
    }

    /// <returns>The processor time of a battle in milliseconds.</returns>
    static double RunRound(World world)
    {
        // Counts this thread alone and spans the whole of Fight, so the garbage of preparing a
        // battle is in it, though the time of preparing is not.
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        var times = Fight(world, 0, Battles);
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / Battles;
        double mean = times.Average();
        times.Sort();
        Console.WriteLine(FormattableString.Invariant(
            $"  a battle: median {Share(times, 50):0} ms, 95 of 100 within {Share(times, 95):0} ms, {garbage / 1048576.0:0.0} MB of garbage"));
        return mean;
    }

    /// <summary>What the active warrior's way and choice cost, asked once more at the beginning of each turn.</summary>
    static void MeasureChoices(World world)
    {
        List<double> grids = [], choices = [];
        for (int seed = 0; seed < WarmUp; seed++)
        {
            // The sum of all sides' turns at the last measurement; -1 lets a first sum of 0
            // through.
            int turns = -1;
            Prepare(world, seed).Run(world, () =>
            {
                var battle = BattleController.CurrentOrNull;
                if (battle?.GetState() != GameState.Playing || battle.GetPlayers().Sum(side => side.CurrentTurn) == turns) return;
                var (side, grid) = (battle.GetRuleset().ActivePlayer, world.FindByTag("MoveGrid")!.Get<MoveGrid>()!);
                if (!side.ActivePlayer || !side.ActiveCharacter.Ready || !side.ActiveCharacter.HasActions()) return;
                // Noted after the checks above, so a turn whose warrior isn't ready yet is tried
                // again at a later call.
                turns = battle.GetPlayers().Sum(other => other.CurrentTurn);
                grids.Add(Time(() => grid.BuildMoveList(side.ActiveCharacter)));
                choices.Add(Time(side.ActiveCharacter.GetBehaviour()!.CalcActions));
            });
        }
        Tell("where a warrior can go, with cover", grids);
        Tell("what the computer does with it", choices);
    }

    static double Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static void Tell(string what, List<double> times)
    {
        times.Sort();
        Console.WriteLine(FormattableString.Invariant($"  {what}: median {Share(times, 50):0.00} ms, 95 of 100 within {Share(times, 95):0.00} ms"));
    }

    static double SideBySide(BundleSource bundles)
    {
        using Barrier warm = new(Workers + 1), done = new(Workers + 1);
        for (int i = 0; i < Workers; i++)
            new Thread(() =>
            {
                using var world = Open(bundles);
                Fight(world, -WarmUp, WarmUp);
                warm.SignalAndWait();
                // The list of times is dropped here, since CpuUsage counts the whole process and
                // each entry would hold other threads' work.
                Fight(world, 0, Battles);
                done.SignalAndWait();
            }).Start();
        warm.SignalAndWait();
        // This thread is the ninth at both barriers: it reads the clock once all workers are warm
        // and again once all have fought, so opening the worlds stays out. The difference is
        // shared among 8 * 108 = 864 battles.
        var before = Environment.CpuUsage.TotalTime;
        done.SignalAndWait();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / (Workers * Battles);
    }

    internal static World Open(BundleSource bundles)
    {
        var world = new World { bundles = bundles };
        FileSystem.Initialise(new GenericFS());
        Localisation.Init();
        foreach (var task in (IEnumerable<IEnumerator<Wait>>)[Localisation.Load(), GameData.Load(), Ruleset.LoadData(), Scenario.Init()]) Finish(world, task);
        return world;
    }

    /// <returns>The processor time of each battle in milliseconds, without that of founding the warbands.</returns>
    internal static List<double> Fight(World world, int seed, int count)
    {
        var times = new List<double>();
        for (int i = 0; i < count; i++)
        {
            var battle = Prepare(world, seed + i);
            var before = Environment.CpuUsage.TotalTime;
            battle.Run(world);
            times.Add((Environment.CpuUsage.TotalTime - before).TotalMilliseconds);
        }
        return times;
    }

    static Simulation Prepare(World world, int seed)
    {
        Simulation battle = null!;
        // The battle comes through the callback, so it is null until Finish has run the task to
        // its end.
        Finish(world, new BattleSeries().Prepare(seed, prepared => battle = prepared));
        return battle;
    }

    /// <summary>
    /// Needs an ascending list that isn't empty and a percent below 100: of 108 times, 50 takes
    /// index 54 and 95 takes index 102.
    /// </summary>
    static double Share(List<double> sorted, int percent) => sorted[sorted.Count * percent / 100];
}

/// <summary>Whether anything of a battle stays behind.</summary>
[Kind("memory")]
sealed class MemoryBenchmark : Benchmark
{
    public override void Run()
    {
        using var world = BattleBenchmark.Open(BundleSource.Shipped());
        // What the first battles load and keep is in the heap before the first reading, so the
        // difference shows what 980 more leave.
        BattleBenchmark.Fight(world, 0, 20);
        long before = GC.GetTotalMemory(forceFullCollection: true);
        BattleBenchmark.Fight(world, 20, 980);
        long after = GC.GetTotalMemory(forceFullCollection: true);
        Console.WriteLine(FormattableString.Invariant($"  in use after 20 battles {before / 1048576.0:0.0} MB, after 1,000 {after / 1048576.0:0.0} MB"));
    }
}
