using System.Collections.Concurrent;

namespace Korvessa.Tests.Battle;

/// <summary>
/// Whether the computer fights as if it wanted to win. <c>BATTLES=1296</c> looks at more of them than each run has time
/// for, and the test's output tells of each kind of battle. <c>MISSION=Breakthrough</c> looks at one kind alone.
/// </summary>
public class OpponentTests
{
    const int Workers = 4;

    static int Battles(int usual) => int.TryParse(Environment.GetEnvironmentVariable("BATTLES"), out int wished) ? wished : usual;

    static BattleSeries Series() => Enum.TryParse(Environment.GetEnvironmentVariable("MISSION"), out ScenarioType only) ? new() { scenarios = [only] } : new();

    static void Fight(int count, Action<World, Simulation> watch)
    {
        int next = -1;
        var workers = Enumerable.Range(0, Workers).Select(_ => Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning)).ToArray();
        Task.WaitAll(workers);

        void Work()
        {
            using var world = DataWorld.Make();
            DataWorld.Finish(world, Ruleset.LoadData());
            DataWorld.Finish(world, Scenario.Init());
            for (int seed = Interlocked.Increment(ref next); seed < count; seed = Interlocked.Increment(ref next))
            {
                Simulation battle = null!;
                DataWorld.Finish(world, Series().Prepare(seed, prepared => battle = prepared));
                watch(world, battle);
            }
        }
    }

    [Test]
    public void ItTakesAWinAtHandAndKnowsWhereItGoes()
    {
        var all = new ConcurrentBag<(ScenarioType scene, Onlooker seen)>();
        Fight(Battles(usual: 108), (world, battle) =>
        {
            var onlooker = new Onlooker(world);
            onlooker.End(battle, battle.Run(world, onlooker.Look));
            all.Add((Scenario.Instance.type, onlooker));
        });
        foreach (var scene in all.GroupBy(one => one.scene).OrderBy(scene => scene.Key)) Tell($"{scene.Key}", [.. scene.Select(one => one.seen)]);
        List<Onlooker> battles = [.. all.Select(one => one.seen)];
        Tell("all", battles);
        Assert.That(battles.Sum(seen => seen.WinsTaken), Is.GreaterThanOrEqualTo(0.95 * battles.Sum(seen => seen.WinsAtHand)).And.GreaterThan(0));
        Assert.That(Share(battles, seen => seen.MostTurnsBack >= 3), Is.LessThan(20), "they run to and fro");
        Assert.That(Share(battles, seen => seen.LongestIdle >= 3), Is.LessThan(20), "they loiter beside the melee");
    }

    static int Share(List<Onlooker> battles, Predicate<Onlooker> silly) => 100 * battles.FindAll(silly).Count / battles.Count;

    static void Tell(string name, List<Onlooker> battles) => TestContext.Out.WriteLine(
        $"{name}: {battles.Sum(seen => seen.WinsTaken)} of {battles.Sum(seen => seen.WinsAtHand)} wins taken, to and fro in {Share(battles, seen => seen.MostTurnsBack >= 3)} of 100, "
        + $"loitering in {Share(battles, seen => seen.LongestIdle >= 3)}, {battles.Sum(seen => seen.EmptyWalks)} walks with an empty weapon, {battles.Sum(seen => seen.Reloads)} reloads");

    /// <summary>Each battle is fought twice, so that the small player has had both sides.</summary>
    [TestCase("test_charger")]
    [TestCase("test_shooter")]
    [TestCase("test_runner")]
    public void ItBeatsWhoeverHasOneThought(string small)
    {
        var fought = new ConcurrentBag<(string mission, bool won)>();
        int count = Battles(usual: 27);
        for (int i = 0; i < 2; i++)
        {
            int side = i;
            Fight(count, (world, battle) =>
            {
                bool hasBegun = false;
                var report = battle.Run(world, () =>
                {
                    if (hasBegun) return;
                    hasBegun = true;
                    foreach (var warrior in BattleController.Current.GetPlayers()[side].characters) warrior.Behave(small, BattleController.Current);
                });
                if (report.IsDecided) fought.Add((report.MissionOf(side), report.WinningSide == side));
            });
        }
        foreach (var mission in fought.GroupBy(one => one.mission, one => one.won).OrderBy(mission => mission.Key))
            TestContext.Out.WriteLine($"{small} wins {100 * mission.Count(won => won) / mission.Count()} of 100 as {mission.Key}, {mission.Count()} battles");
        Assert.That(fought.Count(one => one.won), Is.LessThan(0.5 * fought.Count));
    }
}
