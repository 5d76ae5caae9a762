using Korvessa.Server;

namespace Korvessa.Benchmarks;

/// <summary>How long a server takes to fight a recorded battle again, before it counts.</summary>
static class JudgedBattles
{
    const int Battles = 100, Rounds = 3;

    internal static void Measure()
    {
        using var worlds = new GameWorlds(BundleSource.Shipped(), most: 1);
        using var arena = new Arena(worlds);
        MatchRecord[] recordings;
        using (var world = BattleBenchmark.Open(BundleSource.Shipped()))
        {
            GameController.Instance.LoadPlayerData();
            recordings = [.. Enumerable.Range(0, Battles).Select(seed => Record(world, seed))];
        }
        for (int round = 0; round < Rounds; round++)
        {
            var before = Environment.CpuUsage.TotalTime;
            int refuted = recordings.Count(recording => arena.Fight(world => Referee.Judge(world, recording)).Result.Fault != "");
            Console.WriteLine(FormattableString.Invariant(
                $"  a battle is judged in {(Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Battles:0.0} ms of a processor, {refuted} refuted"));
        }
    }

    /// <summary>Fights a battle as a player does, whom the computer leads.</summary>
    static MatchRecord Record(World world, int seed)
    {
        GameWorlds.Finish(world, new BattleSeries().Prepare(seed, battle => battle.Begin(world, isPlayed: true)));
        var before = BattleController.CurrentOrNull;
        Until(() => BattleController.CurrentOrNull is { } now && now != before && now.GetState() == GameState.Intro);
        var battle = BattleController.Current;
        battle.GetLocalPlayer()!.isLedByComputer = true;
        battle.StartPlaying();
        Until(() => battle.GetState() == GameState.GameOver);
        battle.Host.IsActive = false;
        return Json.Read<MatchRecord>(Json.Write(MatchRecorder.CurrentRecord!));

        void Until(Func<bool> condition) => world.RunUntil(condition, seconds: 100_000);
    }
}
