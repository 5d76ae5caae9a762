/*
 * Measures the campaign page for a founded warband: the wait for it, the frames while its map
 * moves, and the making of opponents. Opponents runs first, before there is a window, and steps
 * the World without drawing. Then Open and Flight draw frames with a fixed step of a sixtieth of a
 * second. Best repeats a measurement three times and keeps the smallest result.
 */
using System.Diagnostics;
using Korvessa.Engine.Desktop;
using QN.Platform;

namespace Korvessa.Benchmarks;

/// <summary>How long one waits for the crier's page, how smoothly his map moves, and what making opponents costs a frame.</summary>
[Kind("campaign")]
sealed class CampaignBenchmark : Benchmark
{
    const int Rounds = 3, FlightFrames = 60;
    const double Frame = 1 / 60.0;

    public override void Run()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        FileSystem.Initialise(new GenericFS());
        GameInterface.Prepare(world);
        Finish(world, GameController.Instance.Init());
        var founding = new Founding("vandmark", seed: 4) { power = 300 };
        Finish(world, founding.Run());
        var warband = GameController.Instance.activeWarband = founding.Warband!;
        warband.currentMission = 28;
        Opponents(world, warband);

        using var window = Window.Open("Korvessa");
        world.Part<Display>().frameLimit = 1000;
        // Not measured: it takes the first loading out of the figures and leaves the campaign page
        // open for the next line to start from.
        Open(world, window, "campaign");
        Tell("opened over the same diorama", Best(() => Open(world, window, "campaign")));
        Tell("opened over another", Best(() =>
        {
            Open(world, window, "warband");
            return Open(world, window, "campaign");
        }));
        Tell("a frame of a flight over the map", Best(() => Flight(world, window)));
    }

    static void Tell(string what, double milliseconds) => Console.WriteLine(FormattableString.Invariant($"  {what,-44} {milliseconds,7:0.0} ms"));

    static double Best(Func<double> measure) => Enumerable.Range(0, Rounds).Min(_ => measure());

    /// <summary>Until the first frame on which the page can be seen and used.</summary>
    static double Open(World world, Window window, string page)
    {
        long start = Stopwatch.GetTimestamp();
        MenuSystem.LoadMenuScreen(page, record: false);
        // At least one frame is drawn before the page is asked for, and that frame counts.
        do window.Frame(world, Frame); while (LevelManager.loading || world.Find<Page>() is not { IsReady: true });
        double passed = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // Ten frames outside the time let work left over from the opening run out before the next
        // measurement.
        for (int i = 0; i < 10; i++) window.Frame(world, Frame);
        return passed;
    }

    /// <returns>The median frame.</returns>
    static double Flight(World world, Window window)
    {
        var missions = GameController.ActiveWarband.Missions;
        var times = new List<double>();
        foreach (var mission in missions.Take(2))
        {
            world.Press($"t.location.name.{mission.locationId}");
            for (int i = 0; i < FlightFrames; i++) times.Add(Time(() => window.Frame(world, Frame)));
        }
        times.Sort();
        // Two missions give 120 frames, and index 60 is taken. There must be a mission, since an
        // empty list has no such index.
        return times[times.Count / 2];
    }

    /// <summary>Ten opponents are made while a page rests: the longest of those frames, less a frame without it.</summary>
    static void Opponents(World world, WarbandData warband)
    {
        int frames = 0;
        // The idle step is timed first, before opponents are asked for.
        double idle = Best(() => Time(() => world.Step(Frame))), longest = Best(() =>
        {
            // Starts both counts anew, so the number of frames printed is that of the last try,
            // while the longest frame is the smallest of three tries. The pool is emptied because
            // the loop ends as soon as anyone is in it.
            double most = frames = 0;
            warband.Pool.Clear();
            WarbandApi.FetchWarbands(warband);
            for (; warband.Pool.Count == 0; frames++) most = Math.Max(most, Time(() => world.Step(Frame)));
            return most;
        });
        Tell($"most that ten opponents add to one of {frames} frames", longest - idle);
    }

    static double Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
