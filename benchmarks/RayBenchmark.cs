namespace Korvessa.Benchmarks;

/// <summary>What the rules ask of a place thousands of times an action.</summary>
[Kind("rays")]
public class RayBenchmark : Benchmark
{
    const int Count = 4096;
    const int Player = 2;

    readonly Ray[] rays = new Ray[Count];
    readonly float[] lengths = new float[Count];
    readonly Hit[] hits = new Hit[64];
    int found;

    public override void Run()
    {
        using var world = new World();
        var physics = world.Part<Physics>();
        physics.place = new BlockIndex(TestPlace.Blocks());
        DrawEyes(new ChanceSource(3));
        MeasureRays(physics, "");
        Measure("sphere cast for cover, 2 long", Count, () =>
        {
            for (int i = 0; i < Count; i++)
                if (physics.CastSphere(new Ray(rays[i].Origin, i % 2 == 0 ? Vector3.UnitX : Vector3.UnitZ), 0.25f, 2, TestPlace.Solid, out _)) found++;
        });
        Measure("sphere cast as long as the sight rays", Count, () =>
        {
            for (int i = 0; i < Count; i++)
                if (physics.CastSphere(rays[i], 0.25f, lengths[i], TestPlace.Solid, out _)) found++;
        });
        Measure("ray from 50 down, all floors", Count, () =>
        {
            for (int i = 0; i < Count; i++)
                found += physics.CastRay(new Ray(rays[i].Origin with { Y = 50 }, -Vector3.UnitY), 50, 1 << TestPlace.Ground, hits);
        });

        for (int i = 0; i < 32; i++)
            world.Add(new SceneObject("warrior") { new CapsuleCollider { Radius = 0.85f, Height = 3.2f, Centre = new(0, 1.6f, 0) } })
                .Position = rays[i].Origin - new Vector3(0, 3, 0);
        foreach (var thing in world.ActiveScene.Roots) thing.layer = Player;
        MeasureRays(physics, ", 32 warriors");
    }

    void MeasureRays(Physics physics, string among)
    {
        const uint all = TestPlace.Solid | 1 << Player;
        Measure("sight ray, nearest hit" + among, Count, () =>
        {
            for (int i = 0; i < Count; i++)
                if (physics.CastRay(rays[i], lengths[i], all, out _)) found++;
        });
        Measure("sight ray, all hits in order" + among, Count, () =>
        {
            for (int i = 0; i < Count; i++) found += physics.CastRay(rays[i], lengths[i], all, hits);
        });
        Measure("clear line" + among, Count, () =>
        {
            for (int i = 0; i < Count; i++)
                if (physics.IsClear(rays[i].Origin, rays[i].At(lengths[i]), TestPlace.Solid)) found++;
        });
    }

    /// <summary>From cell to cell, as far as warriors see, on the same storey or another.</summary>
    void DrawEyes(ChanceSource chance)
    {
        for (int i = 0; i < Count; i++)
        {
            var from = Eye();
            var to = Eye();
            while (Vector3.Distance(from, to) > 30) to = Eye();
            rays[i] = Ray.Towards(from, to);
            lengths[i] = Vector3.Distance(from, to);
        }

        Vector3 Eye() => new(chance.Range(-16, 16) * 2 + 1.0137f, chance.Range(0, 3) * TestPlace.Storey + 3, chance.Range(-16, 16) * 2 + 1.0071f);
    }
}
