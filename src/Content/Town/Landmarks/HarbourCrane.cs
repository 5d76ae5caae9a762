namespace Korvessa.Content;

/// <summary>A crane that turned on its tower of logs. Two men walked in its wheel; its last load still hangs there.</summary>
public sealed class HarbourCrane : Landmark
{
    /// <summary>In a foundry it lifts what was cast.</summary>
    public bool liftsBell;

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk => [(new(-0.15f, 4.5f, 0), new(3.4f, 2.9f, 2.4f))];

    public override void Build(Bench bench)
    {
        const float foot = 2.86f, high = 1.7f, half = 0.95f;
        var timber = Palette.Timber[1];
        bench.Add(Shape.Turned(10, new(0, 0.62f), new(0.2f, 0.62f)), new Vector3(0, foot - 0.04f, 0), new(Palette.Planks[0], Finish.WoodAlongX, 0.04f));
        // The cabin over the pivot.
        bench.Put(new Deck { width = 2.9f, depth = 2 * half, worn = 0, tone = 0.95f }, -1.6f, -half, y: foot + 0.32f);
        foreach (float x in new[] { -1.55f, -0.1f, 1.25f })
            foreach (int z in Sides) bench.Beam(new(x, foot + 0.3f, z * (half - 0.08f)), new(x, foot + high + 0.3f, z * (half - 0.08f)), 0.15f, 0.15f, timber);
        foreach (int z in Sides)
        {
            bench.Beam(new(-1.7f, foot + high + 0.3f, z * (half - 0.08f)), new(1.4f, foot + high + 0.3f, z * (half - 0.08f)), 0.15f, 0.15f, timber);
            bench.Put(new RoofSlope { length = 3.2f, run = half + 0.25f, rise = 0.95f, roofing = Roofing.Shingles },
                z < 0 ? new Place(-1.75f, -half - 0.25f, 0, foot + high + 0.3f) : new Place(1.45f, half + 0.25f, 180, foot + high + 0.3f));
        }
        bench.Put(new BoardGable { width = 2 * half, height = 0.85f }, new Place(-1.6f, half, 90, foot + high + 0.35f));
        bench.Mark("turns tread_wheel", new(-0.85f, foot + 1.22f, -half - 0.24f));
        Jib(bench, foot + 0.5f, half);
    }

    void Jib(Bench bench, float foot, float half)
    {
        var tip = new Vector3(liftsBell ? 2.8f : 4.6f, foot + 4.6f, 0);
        foreach (int z in Sides) bench.Beam(new(1.1f, foot, z * half * 0.7f), tip, 0.17f, 0.2f, Palette.Timber[0]);
        for (int i = 1; i < 6; i++)
        {
            float share = i / 6.5f, wide = half * 0.7f * (1 - share);
            var at = new Vector3(1.1f + (tip.X - 1.1f) * share, foot + (tip.Y - foot) * share, 0);
            bench.Beam(at with { Z = -wide }, at with { Z = wide }, 0.1f, 0.1f, Palette.Planks[1]);
        }
        bench.Beam(new(-1.4f, foot + 1.5f, 0), tip, 0.04f, 0.04f, Palette.Rope);
        bench.Add(Shape.Turned(10, new(-0.07f, 0.3f), new(0.07f, 0.3f)), TurnX(90) * At(tip), Bench.Iron(0.03f));
        const float drop = 2.3f;
        var hook = tip + new Vector3(0.28f, -drop, 0);
        bench.Beam(hook, hook with { Y = tip.Y }, 0.045f, 0.045f, Palette.Rope);
        foreach (int x in Sides) bench.Beam(hook, hook + new Vector3(x * 0.42f, -0.55f, 0), 0.04f, 0.04f, Palette.Rope);
        if (liftsBell) bench.Put(new CastBell(), new Place(hook.X, 0, 24, hook.Y - 0.5f, Size: 1.5f));
        else bench.Put(new Crate { size = 0.72f }, new Place(hook.X, 0, 24, hook.Y - 1.24f));
    }
}
