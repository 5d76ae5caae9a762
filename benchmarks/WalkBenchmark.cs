using System.Diagnostics;

namespace Korvessa.Benchmarks;

/// <summary>What the movement grid and the computer ask at every turn.</summary>
[Kind("walk")]
public class WalkBenchmark : Benchmark
{
    public override void Run()
    {
        using var world = new World();
        var blocks = TestPlace.Blocks();
        var watch = Stopwatch.StartNew();
        var walking = world.Part<Walking>();
        walking.ground = new Ground(blocks);
        Console.WriteLine($"  ground made in {watch.ElapsedMilliseconds} ms, {walking.ground.CellCount} cells");

        var chance = new ChanceSource(5);
        var starts = Enumerable.Range(0, 64).Select(_ => walking.ground.Cell(chance.Range(0, walking.ground.CellCount))).ToArray();
        MeasureAll(walking, starts, "");
        for (int i = 0; i < 8; i++)
            world.Add(new WalkObstacle { radius = 0.85f, height = 3.2f, centre = new(0, 1.6f, 0), carves = true }).Host.Position =
                walking.ground.Cell(chance.Range(0, walking.ground.CellCount));
        MeasureAll(walking, starts, ", 8 obstacles");
        MeasureWalker(world, walking);
    }

    /// <summary>Each warrior has a body and a trigger around it, and ten chests lie about.</summary>
    static void MeasureWalker(World world, Walking walking)
    {
        const uint everybody = 1;
        for (int i = 0; i < 42; i++)
        {
            var thing = new SceneObject("thing") { new SphereCollider { Radius = 1, EnteredBy = everybody } };
            if (i < 32) thing.Add(new CapsuleCollider { Radius = 0.85f, Height = 3.2f, Centre = new(0, 1.6f, 0) });
            world.Add(thing).Position = walking.ground.Cell(40 * i);
        }
        var agent = new WalkAgent { speed = 14 };
        world.ActiveScene.Roots[^20].Add(agent);
        var path = new WalkPath();
        Measure("a frame of a walk among 32 warriors", 1, () =>
        {
            if (!agent.IsWalking)
            {
                agent.FindPath(walking.ground.Cell(world.clock.Frame * 97 % walking.ground.CellCount), path);
                agent.Follow(path);
            }
            world.Step(0.05);
        });
    }

    static void MeasureAll(Walking walking, Vector3[] starts, string among)
    {
        var reach = new Reach();
        var path = new WalkPath();
        foreach (int run in new[] { 16, 24 })
        {
            int found = 0;
            Measure($"ways to all cells within {run}{among}", starts.Length, () =>
            {
                found = 0;
                foreach (var start in starts)
                {
                    walking.FindReach(start, run, reach);
                    found += reach.Count;
                }
            });
            Console.WriteLine($"    {found / starts.Length} cells");
        }
        Measure($"way to one cell{among}", starts.Length, () =>
        {
            for (int i = 0; i < starts.Length; i++) walking.FindPath(starts[i], starts[^(i + 1)], path);
        });
    }
}
