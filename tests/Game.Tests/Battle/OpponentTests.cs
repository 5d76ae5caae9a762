using System.Collections.Concurrent;

namespace Korvessa.Tests.Battle;

/// <summary>A small player: it charges the nearest foe, always.</summary>
[Kind("test_charger")]
public class Charger : BrawlerBehaviour
{
    protected virtual bool Shoots => false;

    protected override void AddFight(Character foe, List<WeightedAction> list)
    {
        if (character.HasAction("move")) list.Add(new(BehaviourActions.Move, 1 - 0.02f * Vector3.Distance(character.Position, foe.Position)));
        AddBlows(foe, list);
        if (Shoots && character.HasAction("range") && Side.CanShootOpponent(character, foe)) list.Add(new(BehaviourActions.Fire, 3.5f));
        if (Shoots && character.HasAction("reload")) list.Add(new(BehaviourActions.Reload, 2.5f));
    }

    protected override float Score(in WeightedAction candidate, MoveCell cell, in Aim aim) =>
        candidate.Action is not (BehaviourActions.Fire or BehaviourActions.Reload) ? base.Score(candidate, cell, aim)
        : cell == homeCell ? candidate.Weight : NoAction;
}

/// <summary>Another one, which shoots first where it can.</summary>
[Kind("test_shooter")]
public sealed class Shooter : Charger
{
    protected override bool Shoots => true;
}

/// <summary>
/// Whether the computer fights as if it wanted to win. <c>BATTLES=1296</c> looks at more of them than each run has time
/// for, and the test's output tells of each kind of battle.
/// </summary>
public class OpponentTests
{
    const int Workers = 4;

    static int Battles(int usual) => int.TryParse(Environment.GetEnvironmentVariable("BATTLES"), out int wished) ? wished : usual;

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
                DataWorld.Finish(world, new BattleSeries().Prepare(seed, prepared => battle = prepared));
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
    public void ItBeatsWhoeverOnlyCharges(string small)
    {
        int won = 0, lost = 0, count = Battles(usual: 27);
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
                if (report.WinningSide == side) Interlocked.Increment(ref lost);
                else if (report.IsDecided) Interlocked.Increment(ref won);
            });
        }
        TestContext.Out.WriteLine($"won {won} of {won + lost} against {small}");
        Assert.That(won, Is.GreaterThan(0.5 * (won + lost)));
    }
}
