using System.Diagnostics;
using Korvessa.Engine.Desktop;

namespace Korvessa.Benchmarks;

/// <summary>
/// A battle of 8 against 8 as its player sees it, with all panels: its frames while he chooses and while warriors act, what a
/// tap costs, and how long he waits for the computer. <c>MAP=map3</c> asks for another map.
/// </summary>
[Kind("played battle")]
sealed class PlayedBattleBenchmark : Benchmark
{
    const int Seed = 7, Rounds = 3, Frames = 300;
    const double Step = 1 / 30.0;

    readonly string map = Environment.GetEnvironmentVariable("MAP") ?? "map1";
    readonly List<double> choosing = [], acting = [], work = [], taps = [], turns = [], unseen = [];
    Character? active; // whose turn it is
    double since;
    bool isSeen;
    World world = null!;
    Window window = null!;

    static BattleController? Battle => BattleController.CurrentOrNull;

    static LocalPlayer Side => (LocalPlayer)Battle!.GetLocalPlayer()!;

    static bool MayChoose => Side.Buttons.Count > 0;

    public override void Run()
    {
        using (world = BattleBenchmark.Open(BundleSource.Shipped()))
        {
            GameInterface.Prepare(world);
            Finish(world, Localisation.Load());
            using (window = Window.Open("Korvessa"))
            {
                Begin();
                for (int round = 0; round < Rounds; round++) Measure();
                PlayOn();
                Tell("a tap", taps, "ms");
                Tell("a turn of the computer's warriors", turns, "s of game time");
                Tell("the same where nobody sees them", unseen, "s of game time");
            }
        }
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"  memory {process.WorkingSet64 >> 20} MB");
    }

    void Begin()
    {
        window.Frame(world, Step);
        Finish(world, new BattleSeries { maps = [map], scenarios = [ScenarioType.Skirmish] }.Prepare(Seed, battle => battle.Begin(world, isPlayed: true)));
        while (Battle?.GetState() != GameState.Playing)
        {
            BattleController.CurrentOrNull?.StartPlaying();
            window.Frame(world, Step);
        }
    }

    void Measure()
    {
        choosing.Clear();
        acting.Clear();
        work.Clear();
        while (acting.Count < Frames && Battle!.GetState() == GameState.Playing)
        {
            if (MayChoose) Choose();
            else Show(Battle.IsShowing ? acting : null);
        }
        Tell("a frame while the player chooses", choosing, "ms");
        Tell("a frame while warriors act", acting, "ms");
        Console.WriteLine(FormattableString.Invariant($"  processor time of all cores: {work.Average():0.0} ms a frame"));
    }

    /// <summary>Fights on without drawing, to the end.</summary>
    void PlayOn()
    {
        for (; Battle!.GetState() == GameState.Playing; world.Step(Step))
        {
            if (MayChoose) Choose(frames: 0);
            Follow();
        }
    }

    /// <summary>Notes how long each turn of the computer lasts, and whether there was anything to see.</summary>
    void Follow()
    {
        isSeen |= active is { IsSeen: true };
        if (Battle!.GetRuleset().ActiveCharacter is var next && next == active) return;
        if (active is { player.IsLocal: false }) (isSeen ? turns : unseen).Add(world.clock.Time - since);
        (active, since, isSeen) = (next, world.clock.Time, false);
    }

    /// <summary>Looks for a while at what is offered for a tap on the nearest enemy, then does it.</summary>
    void Choose(int frames = 30)
    {
        var warrior = Side.ActiveCharacter;
        var foe = Battle!.GetPlayers()[1].GetCharacters().Where(foe => !foe.isOutOfAction()).MinBy(foe => Vector3.Distance(foe.Position, warrior.Position))!;
        for (int frame = 0; frame < frames; frame++) Show(choosing);
        long start = Stopwatch.GetTimestamp();
        Side.Pick(foe, foe.Position);
        taps.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        for (int frame = 0; frame < frames; frame++) Show(choosing);
        var wish = Side.Buttons.FirstOrDefault(button => button.Action is RadialActions.Attack or RadialActions.Move) ?? Side.Buttons[0];
        if (wish.IsDescribed) wish.Press(); // which only tells what it does
        wish.Press();
    }

    void Show(List<double>? times)
    {
        var before = Environment.CpuUsage.TotalTime;
        long start = Stopwatch.GetTimestamp();
        window.Frame(world, Step);
        Follow();
        if (times == null) return;
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        work.Add((Environment.CpuUsage.TotalTime - before).TotalMilliseconds);
    }

    static void Tell(string what, List<double> values, string unit)
    {
        values.Sort();
        if (values.Count > 0) Console.WriteLine(FormattableString.Invariant(
            $"  {what}: median {values[values.Count / 2]:0.0} {unit}, 95 of 100 within {values[values.Count * 95 / 100]:0.0}, {values.Count} measured"));
    }
}
