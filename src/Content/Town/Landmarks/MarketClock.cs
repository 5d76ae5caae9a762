namespace Korvessa.Content;

/// <summary>A clock on four posts with a face for each market. No two ever agreed, and each market closed by its own.</summary>
public sealed class MarketClock : Landmark
{
    const float Post = Measures.Cell, Eaves = 2.75f, Half = 1.02f, Face = 0.8f;

    static readonly Color dial = Color.Hex("D9CDB0"), hand = Color.Hex("2B2622"), wash = Color.Hex("5D7074");

    /// <summary>The hour that each face shows, in degrees.</summary>
    static readonly int[] hours = [84, 101, 72, 317];

    public override (int columns, int rows) Cells => (2, 2);

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk => [(new(0, 4, 0), new(2.3f, 2.4f, 2.3f)), (new(0, 6, 0), new(1.4f, 1.8f, 1.4f))];

    public override bool HasPosts => true;

    public override void Build(Bench bench)
    {
        foreach (int x in Sides)
            foreach (int z in Sides)
            {
                bench.Post(new(x * Post, 0, z * Post), Eaves, 0.2f, Palette.Timber[0]);
                bench.Beam(new(x * Post, Eaves - 0.1f, z * Post), new(x * Half * 0.95f, Eaves + 0.62f, z * Half * 0.95f), 0.16f, 0.16f, Palette.Timber[1]);
            }
        foreach (int side in Sides)
        {
            bench.Beam(new(-Post - 0.2f, Eaves, side * Post), new(Post + 0.2f, Eaves, side * Post), 0.18f, 0.2f, Palette.Timber[1]);
            bench.Beam(new(side * Post, Eaves, -Post - 0.2f), new(side * Post, Eaves, Post + 0.2f), 0.18f, 0.2f, Palette.Timber[1]);
        }
        const float foot = Eaves + 0.5f, high = 2 * Half;
        bench.Add(Shape.Box(2 * Half, high, 2 * Half), new Vector3(0, foot + high / 2, 0), new(wash, Finish.Plaster, 0.04f, 0.02f));
        foreach (int x in Sides)
            foreach (int z in Sides) bench.Beam(new(x * Half, foot - 0.1f, z * Half), new(x * Half, foot + high, z * Half), 0.18f, 0.18f, Palette.Timber[0]);
        foreach (float at in new[] { foot, foot + high })
            bench.Trim(Shape.Box(2 * Half + 0.16f, 0.16f, 2 * Half + 0.16f), new Vector3(0, at, 0), new(Palette.Timber[1], Finish.WoodAlongX, 0.03f));
        for (int side = 0; side < 4; side++) Dial(bench, TurnY(side * 90), foot + high / 2, hours[side]);
        Roof(bench, foot + high + 0.06f);
        foreach (int side in Sides) bench.Put(new Lantern(), side * (Post - 0.35f), -side * (Post - 0.35f), y: Eaves - 0.5f);
    }

    static void Dial(Bench bench, Matrix4x4 turn, float height, float hour)
    {
        Matrix4x4 Out(float away) => TurnX(-90) * At(0, height, -Half - away) * turn;
        bench.Trim(Shape.Turned(20, new(0, Face), new(0.07f, Face), new(0.08f, Face - 0.07f)), Out(0), new(Palette.Brass, Finish.Steel, 0.02f));
        bench.Trim(Shape.Turned(20, new(0, Face - 0.07f), new(0.01f, Face - 0.08f)), Out(0.08f), new(dial, Finish.Plaster, 0.01f, 0.01f));
        for (int mark = 0; mark < 12; mark++)
            bench.Trim(Shape.Box(mark % 3 == 0 ? 0.09f : 0.05f, 0.13f, 0.03f), At(0, Face - 0.17f, 0) * TurnZ(mark * 30) * At(0, height, -Half - 0.1f) * turn,
                new(hand, Bevel: 0.01f));
        // The short hand, and the long one that follows from it.
        foreach (var (degrees, length, wide) in new[] { (hour, 0.36f, 0.1f), (hour * 12 % 360, 0.56f, 0.07f) })
            bench.Trim(Shape.Box(new(wide, length, 0.03f), topWidth: 0.4f), At(0, length / 2 - 0.08f, 0) * TurnZ(degrees) * At(0, height, -Half - 0.13f) * turn,
                new(hand, Finish.Steel, 0.01f));
    }

    static void Roof(Bench bench, float foot)
    {
        const float rise = 1.5f;
        bench.Put(new TentRoof { run = Half + 0.34f, rise = rise }, 0, 0, y: foot);
        bench.Add(Shape.Turned(8, new(0, 0.16f), new(0.16f, 0.2f), new(0.34f, 0.05f), new(1.1f, 0.02f)), new Vector3(0, foot + rise - 0.05f, 0),
            new(Palette.Brass, Finish.Steel, 0.03f));
    }
}
