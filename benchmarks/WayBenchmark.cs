using System.Diagnostics;
using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Benchmarks;

/// <summary>How long a player waits between the first pages: in a real window of 1280x720, and in tests without one.</summary>
[Kind("ways")]
sealed class WayBenchmark : Benchmark
{
    const int Rounds = 3, Settling = 30;

    static readonly string[] pages = ["menu", "load", "options", "credits", "history", "faction", "menu"];

    public override void Run()
    {
        for (int round = 0; round < Rounds; round++) WalkWithoutWindow();
        for (int round = 0; round < Rounds; round++) WalkInWindow();
    }

    static World NewWorld()
    {
        var world = new World { bundles = BundleSource.Shipped() };
        FileSystem.Initialise(new GenericFS());
        GameInterface.Prepare(world);
        Finish(world, GameData.Load());
        GameController.Instance.LoadPlayerData();
        foreach (var type in WarbandTemplate.GetWarbands().Take(SaveData.MAX_SAVE_SLOTS))
            GameController.Instance.CreateNewWarband(WarbandTemplate.GetWarbandStringFromType(type));
        return world;
    }

    static void WalkWithoutWindow()
    {
        using var world = NewWorld();
        long start = Stopwatch.GetTimestamp();
        world.LoadScene("entry");
        Arrive("start", () => world.Run(frames: 1));
        foreach (string page in pages) Open(page, () => world.Run(frames: 1));
        Console.WriteLine($"  without a window, the title and {pages.Length} pages: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
    }

    static void WalkInWindow()
    {
        using var world = NewWorld();
        using var window = Window.Open("Korvessa");
        world.Part<Display>().frameLimit = 1000;
        double frame = 0;
        world.LoadScene("entry");
        Arrive("start", Show);
        Settle();
        world.Part<Input>().ReportKey(Key.Enter, isDown: true);
        world.Part<Input>().ReportKey(Key.Enter, isDown: false);
        double first = Arrive("menu", Show);
        var ways = pages.Skip(1).Select(page =>
        {
            Settle();
            return $"{page} {Open(page, Show):0}";
        });
        Console.WriteLine($"  from the title to the menu, three full places: {first:0} ms; from there, each over the same backdrop: {string.Join(", ", ways)}; a frame at rest {frame:0} ms");

        void Show() => window.Frame(world);

        void Settle()
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < Settling; i++) Show();
            frame = Stopwatch.GetElapsedTime(start).TotalMilliseconds / Settling;
        }
    }

    static double Open(string page, Action step)
    {
        MenuSystem.LoadMenuScreen(page, record: false);
        return Arrive(page, step);
    }

    /// <returns>The milliseconds until the page is there, and a frame of it was seen.</returns>
    static double Arrive(string page, Action step)
    {
        long start = Stopwatch.GetTimestamp();
        do step();
        while (LevelManager.loading || MenuSystem.GetActiveMenuScreenName() != page || World.Current.Find<Page>() is not { IsReady: true });
        step();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
