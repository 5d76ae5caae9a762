using System.Diagnostics;
using Korvessa.Engine.Desktop;

namespace Korvessa.Benchmarks;

/// <summary>Frames of a battle of 8 against 8 as its player sees it, with all panels: while he chooses, and while warriors act.</summary>
[Kind("played battle")]
sealed class PlayedBattleBenchmark : Benchmark
{
    const string Map = "map1";
    const int Seed = 7, Rounds = 3, Frames = 300;
    const double Step = 1 / 30.0;

    readonly List<double> choosing = [], acting = [];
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
            }
        }
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"  memory {process.WorkingSet64 >> 20} MB");
    }

    void Begin()
    {
        window.Frame(world, Step);
        Finish(world, new BattleSeries { maps = [Map], scenarios = [ScenarioType.Skirmish] }.Prepare(Seed, battle => battle.Begin(world, isPlayed: true)));
        while (Battle?.GetState() != GameState.Playing)
        {
            GameUI.Current?.ActionContinue();
            window.Frame(world, Step);
        }
    }

    void Measure()
    {
        choosing.Clear();
        acting.Clear();
        while (acting.Count < Frames && Battle!.GetState() == GameState.Playing)
        {
            if (MayChoose) Choose();
            else Show(Battle.IsShowing ? acting : null);
        }
        Tell("while the player chooses", choosing);
        Tell("while warriors act", acting);
    }

    /// <summary>Looks for a while at what is offered for a tap on the nearest enemy, then does it.</summary>
    void Choose()
    {
        var warrior = Side.ActiveCharacter;
        var foe = Battle!.GetPlayers()[1].GetCharacters().Where(foe => !foe.isOutOfAction()).MinBy(foe => Vector3.Distance(foe.Position, warrior.Position))!;
        for (int frame = 0; frame < 30; frame++) Show(choosing);
        Side.Pick(foe.Collider, foe.Position);
        for (int frame = 0; frame < 30; frame++) Show(choosing);
        var wish = Side.Buttons.FirstOrDefault(button => button.Action is RadialActions.Attack or RadialActions.Move) ?? Side.Buttons[0];
        wish.Press();
    }

    void Show(List<double>? times)
    {
        long start = Stopwatch.GetTimestamp();
        window.Frame(world, Step);
        times?.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    static void Tell(string what, List<double> times)
    {
        times.Sort();
        if (times.Count > 0) Console.WriteLine(FormattableString.Invariant(
            $"  {what}: median {times[times.Count / 2]:0.0} ms, 95 of 100 within {times[times.Count * 95 / 100]:0.0} ms, {times.Count} frames"));
    }
}
