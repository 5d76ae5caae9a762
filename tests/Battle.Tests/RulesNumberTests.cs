using System.IO.Hashing;
using System.Text;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Games with the same rules meet, and judge each other's battles. Whether code has changed the rules nobody can tell by reading it.</summary>
public class RulesNumberTests
{
    /// <summary>The number of the rules, and the print of all that happens by them.</summary>
    const string Kept = "5 329f4e6c8fa30199";

    /// <summary>Worlds that fight side by side.</summary>
    static readonly int workers = Math.Min(Environment.ProcessorCount, 4);

    [Test]
    public void BattlesEndOtherwiseOnlyByOtherRules()
    {
        string[] tales = FightAll();
        string print = XxHash64.HashToUInt64(Encoding.UTF8.GetBytes(string.Join('\n', tales))).ToString("x16");
        int kept = int.Parse(Kept.Split(' ')[0]), due = Math.Max(RulesVersion.Number, Kept.Contains(print) ? kept : kept + 1);
        string raise = due > RulesVersion.Number ? $"raise the number in src/Battle/Match/RulesVersion.cs to {due}, and " : "";
        Assert.That($"{RulesVersion.Number} {print}", Is.EqualTo(Kept), $"""
            Battles end otherwise than before. If that is right, {raise}write this here, in RulesNumberTests.cs:
                const string Kept = "{due} {print}";
            """);
    }

    static string[] FightAll()
    {
        string[] tales = [];
        HashSet<string> missing = [];
        using (var world = Open())
        {
            var first = new TrialBattle(world, 0);
            (tales, missing) = (new string[first.Needed], [.. first.Expected]);
        }
        Task.WaitAll([.. Enumerable.Range(0, workers).Select(worker => Task.Run(() =>
        {
            using var world = Open();
            for (int seed = worker; seed < tales.Length; seed += workers)
            {
                var battle = new TrialBattle(world, seed);
                tales[seed] = battle.Fight();
                lock (missing) missing.ExceptWith(battle.Occurred);
            }
        }))]);
        Assert.That(missing, Is.Empty, "this never occurred, so nobody would notice if it worked otherwise: let there be more battles");
        return tales;
    }

    static World Open()
    {
        var world = new World { bundles = BundleSource.Shipped(), stepsPerSecond = Simulation.StepsPerSecond };
        FileSystem.Initialise(new GenericFS());
        foreach (var task in (IEnumerator<Wait>[])[GameData.Load(), Ruleset.LoadData(), Scenario.Init()])
        {
            var running = world.tasks.Start(task);
            Assert.That(world.RunUntil(() => running.IsDone));
        }
        return world;
    }
}
