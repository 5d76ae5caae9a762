using System.Diagnostics;
using Korvessa.Engine.Desktop;
using QN.Platform;

namespace Korvessa.Benchmarks;

/// <summary>What pages of the menus cost a frame more than the bare scene behind them, in a real window at 1280x720.</summary>
[Kind("pages")]
sealed class PageBenchmark : Benchmark
{
    const int Recordings = 1000, Rounds = 3, Frames = 40, WarmUp = 30;

    public override void Run()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        FileSystem.Initialise(new GenericFS());
        GameInterface.Prepare(world);
        FileSystem.CreateDirectory(FileSystem.persistentDataPath + "/match");
        for (int day = 0; day < Recordings; day++)
            FileSystem.WriteFile($"{FileSystem.persistentDataPath}/match/{new DateTime(2026, 1, 1).AddDays(day).Ticks}.json", "");
        using var window = Window.Open("Korvessa");
        foreach (string name in new[] { "menu", "options", "history" })
        {
            var page = Open(world, window, name);
            Vector2 resting = new(float.PositiveInfinity), walking = resting;
            for (int round = 0; round < Rounds; round++)
            {
                var bare = Measure(world, window, page, isShown: false, _ => { });
                resting = Vector2.Min(resting, Measure(world, window, page, isShown: true, _ => { }) - bare);
                walking = Vector2.Min(walking, Measure(world, window, page, isShown: true, frame => world.Part<Input>().ReportKey(Key.Down, frame % 8 < 4)) - bare);
            }
            Console.WriteLine(FormattableString.Invariant(
                $"  {name}: {resting.X:0.0} ms more at rest ({resting.Y:0.0} of all processors), {walking.X:0.0} ms while the focus moves ({walking.Y:0.0})"));
        }
    }

    static Page Open(World world, Window window, string name)
    {
        MenuSystem.LoadMenuScreen(name, record: true);
        long start = Stopwatch.GetTimestamp();
        while (LevelManager.loading || world.Find<Page>() is not { IsReady: true }) window.Frame(world, 1 / 60f);
        window.Frame(world, 1 / 60f);
        Console.WriteLine(FormattableString.Invariant($"  {name}: there after {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms"));
        world.Part<Display>().frameLimit = 1000;
        return world.Find<Page>()!;
    }

    /// <returns>A frame's median time, and what it takes of all processors, both in ms. The second holds on a busy computer too.</returns>
    internal static Vector2 Measure(World world, Window window, Page page, bool isShown, Action<int> act)
    {
        page.IsEnabled = isShown;
        var times = new List<double>(Frames);
        TimeSpan before = default;
        for (int i = -WarmUp; i < Frames; i++)
        {
            if (i == 0) before = Environment.CpuUsage.TotalTime;
            act(i);
            long start = Stopwatch.GetTimestamp();
            window.Frame(world, 1 / 60f);
            if (i >= 0) times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        times.Sort();
        return new((float)times[Frames / 2], (float)(Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames);
    }
}
