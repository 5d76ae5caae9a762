namespace Korvessa.Benchmarks;

/// <summary>What a frame costs when most objects sleep, and what it costs to read a value of the world.</summary>
[Kind("world")]
public class WorldBenchmark : Benchmark
{
    sealed class Busy : Component
    {
        public int frames;
        protected override void Update() => frames++;
    }

    sealed class Idle : Component;

    static IEnumerator<Wait> Patience(float seconds)
    {
        while (true) yield return Wait.Seconds(seconds);
    }

    static readonly WorldSlot<Busy> slot = new();

    public override void Run()
    {
        RunPatient();
        RunBusy();
    }

    static void RunPatient()
    {
        using var world = new World();
        for (int i = 0; i < 500; i++) world.Add(new Idle()).Start(Patience(1 + i % 7));
        Measure("a game second, 500 objects that all wait", 100, () => world.Run(seconds: 100));
    }

    static void RunBusy()
    {
        using var world = new World();
        for (int i = 0; i < 500; i++)
        {
            var thing = world.Add(new SceneObject($"thing {i}") { new Idle(), new Idle() });
            if (i < 30) thing.Add(new Busy());
        }
        slot.Value = new Busy();
        Measure("a frame, 500 objects of which 30 are busy", 1, () => world.Step(0.05));
        Measure("reading a slot", 1000, () => { for (int i = 0; i < 1000; i++) slot.Value.frames++; });
    }
}
