namespace Korvessa.Content;

/// <summary>The roof of a weigh-house on four posts, and above it the scales that every merchant swore by.</summary>
public sealed class GreatScales : Landmark
{
    public override (int columns, int rows) Cells => (2, 2);

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk =>
    [
        (new(0, 3.4f, 0), new(3.2f, 1.4f, 3.2f)), (new(0, 5.2f, 0), new(7, 0.5f, 0.4f)),
        .. Sides.Select(side => (new Vector3(side * 2.9f, 3.9f, 0), new Vector3(1.3f, 0.6f, 1.3f))),
    ];

    public override bool HasPosts => true;

    public override void Build(Bench bench)
    {
        const float post = Measures.Cell, eaves = 2.75f, overhang = 0.45f, rise = 1.25f, beam = eaves + rise + 1.35f, reach = 2.9f;
        foreach (int x in Sides)
            foreach (int z in Sides)
            {
                bench.Post(new(x * post, 0, z * post), eaves + 0.1f, 0.2f, Palette.Timber[0]);
                bench.Beam(new(x * post, eaves - 0.62f, z * post), new(x * (post - 0.6f), eaves, z * post), 0.1f, 0.1f, Palette.Timber[1]);
            }
        foreach (int side in Sides)
        {
            bench.Beam(new(-post - 0.2f, eaves, side * post), new(post + 0.2f, eaves, side * post), 0.2f, 0.2f, Palette.Timber[1]);
            bench.Beam(new(side * post, eaves, -post - 0.2f), new(side * post, eaves, post + 0.2f), 0.2f, 0.2f, Palette.Timber[1]);
        }
        bench.Put(new TentRoof { run = post + overhang, rise = rise }, 0, 0, y: eaves);
        var brass = new Paint(Palette.Brass, Finish.Steel, 0.03f);
        bench.Add(Shape.Turned(8, new(0, 0.34f), new(0.2f, 0.3f), new(0.3f, 0.14f), new(1.6f, 0.1f), new(1.75f, 0.16f), new(1.95f, 0.02f)),
            new Vector3(0, eaves + rise - 0.15f, 0), brass);
        // It leans: something was always a little heavier.
        foreach (int side in Sides)
        {
            var end = new Vector3(side * reach, beam + side * 0.22f, 0);
            bench.Add(Shape.Box(new(0.2f, reach, 0.12f), topWidth: 0.5f), Between(new(0, beam, 0), end), brass);
            Pan(bench, end, brass);
        }
    }

    static void Pan(Bench bench, Vector3 hook, Paint brass)
    {
        const float drop = 1.5f, radius = 0.62f;
        var pan = hook with { Y = hook.Y - drop };
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            bench.Trim(Shape.Box(0.03f, drop, 0.03f), Between(pan + new Vector3(cos * radius, 0.05f, sin * radius), hook), Bench.Iron(0.005f));
        }
        bench.Add(Shape.Turned(12, new(-0.16f, 0.3f), new(-0.08f, 0.52f), new(0.04f, 0.68f), new(0.05f, 0.62f), new(-0.05f, 0.46f)), pan, brass);
    }
}
