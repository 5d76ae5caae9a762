/*
 * Builds things that burn, from a basin of coals to a lantern. Brazier's Coal and Flame are the
 * common parts: EmberBed and FurnaceMouth borrow Flame for their own fires. StreetLamp makes no
 * light itself but puts a Lantern on its arm, and the light comes from there. Sizes must be set
 * before Build, and the random draws follow the order of the code.
 */
namespace Korvessa.Content;

/// <summary>A basin of coals on three legs. Its flames flicker in the game; these are the ones that stay.</summary>
public sealed class Brazier : Piece
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.4f);
            bench.Beam(new(cos * 0.34f, 0, sin * 0.34f), new(cos * 0.12f, 0.95f, sin * 0.12f), 0.06f, 0.06f, Palette.Iron);
        }
        bench.Add(Shape.Turned(10, new(0.72f, 0.17f), new(0.86f, 0.33f), new(1.02f, 0.37f), new(1.03f, 0.31f)), Vector3.Zero,
            Bench.Iron(0.03f).Toned(0.9f));
        // The square root spreads the coals evenly over the disc, as a plain share would crowd the
        // middle: coal 4 lies at half the radius, 0.135. Every fourth coal is burnt, four in
        // total.
        for (int i = 0; i < 16; i++) Coal(bench, Spiral(i, MathF.Sqrt(i / 16f) * 0.27f, 1.06f), burnt: i % 4 == 3);
        for (int i = 0; i < 5; i++) Flame(bench, Spiral(i, 0.12f, 1.08f), 0.34f + 0.1f * (i % 3));
        bench.Light(new(0, 1.75f, 0), 6.5f, 3.6f);
        bench.Mark("fire", new(0, 1.1f, 0));
        bench.Stop(new(0, 0.52f, 0), new(0.74f, 1.04f, 0.74f));
    }

    /// <summary>
    /// A step of 2.4 radians is close to the golden angle, so successive points never line up in
    /// spokes.
    /// </summary>
    static Vector3 Spiral(int number, float radius, float height)
    {
        var (sin, cos) = MathF.SinCos(number * 2.4f);
        return new(cos * radius, height, sin * radius);
    }

    internal static void Coal(Bench bench, Vector3 at, bool burnt)
    {
        // The ember colour is drawn even for a burnt coal, so both kinds take the same number of
        // draws and what comes after does not shift.
        var ember = Color.Mix(Color.Hex("E8622A"), Color.Hex("FFC45E"), bench.Chance.Range(0f, 1f));
        bench.Trim(Shape.Box(0.13f, 0.11f, 0.12f).Worn(bench.Chance, 0.03f), TurnY(bench.Chance.Range(0f, 90f)) * At(at),
            burnt ? new(Color.Hex("3A2018"), Finish.Stone) : new(ember, Finish.Fire));
    }

    internal static void Flame(Bench bench, Vector3 at, float height) => bench.Trim(
        Shape.Turned(5, new(0, 0.08f), new(0.14f, 0.07f, 0.07f, 0.02f), new(height, 0.008f, 0.008f, -0.03f, 0.02f)).Tint(0, Color.Hex("FFD070")),
        at, new(Color.Hex("FFA040"), Finish.Fire));
}

/// <summary>What burns in a furnace, open to the sky: coals over the whole of it, and heat that one sees from afar.</summary>
public sealed class EmberBed : Piece
{
    static readonly Color dark = Color.Hex("571509"), hot = Color.Hex("C9451C"), bright = Color.Hex("FFB04A");

    /// <summary>
    /// Width and depth must be above zero, since Heat divides by them.
    /// </summary>
    public float width, depth, height = 1.1f;

    public override void Build(Bench bench)
    {
        float top = height * 0.42f;
        // It breathes: hot in its middle, and in veins that run to its sides.
        Color Heat(Vector3 at)
        {
            // Away is 0 in the middle and 1 at the sides. Vein peaks at 1 where the noise crosses
            // one half, which draws thin lines rather than blots.
            float away = Math.Max(Math.Abs(at.X) / width, Math.Abs(at.Z) / depth) * 2, vein = 1 - Math.Abs(2 * bench.Noise(at, 1.3f, shift: 7) - 1);
            float heat = vein * vein * 1.5f - 0.7f * away * away + 0.1f;
            // Two ramps meet at hot when heat is 0.5. In the middle of the bed a full vein gives
            // 1.6, clamped to bright; at a side it gives 0.9, and without a vein -0.6, clamped to
            // dark.
            return heat < 0.5f ? Color.Mix(dark, hot, Math.Max(0, heat * 2)) : Color.Mix(hot, bright, Math.Min(1, heat * 2 - 1));
        }
        // Turns shares of the bed, 0 to 1, into a point round its centre. It hides the matrix
        // helper of the same name, hence Places.At below.
        Vector3 At(float u, float v, float above) => new((u - 0.5f) * width, top + above, (v - 0.5f) * depth);
        bench.Cover(Measures.Parts(width, 0.3f), Measures.Parts(depth, 0.3f), (u, v) => At(u, v, 0.16f * bench.Noise(At(u, v, 0), 1.1f)), Heat, Finish.Fire);
        // The count follows the area and rounds down: a bed of 1 by 1 gets 13 lumps, but no flame
        // from the later loop, as 0.9 becomes 0.
        for (int i = (int)(width * depth * 13); i > 0; i--)
        {
            var at = At(bench.Chance.Range(0.02f, 0.98f), bench.Chance.Range(0.02f, 0.98f), 0.1f);
            float size = bench.Chance.Range(0.14f, 0.3f);
            bool isBurnt = bench.Chance.Happens(0.6f);
            bench.Trim(Shape.Box(size * 1.2f, size, size).Worn(bench.Chance, size * 0.18f), TurnY(bench.Chance.Range(0f, 90f)) * Places.At(at),
                isBurnt ? new(Color.Hex("35211B"), Finish.Stone, 0.03f, 0.2f) : new(Color.Mix(Heat(at), hot, 0.4f), Finish.Fire));
        }
        for (int i = (int)(width * depth * 0.9f); i > 0; i--)
            Brazier.Flame(bench, At(bench.Chance.Range(0.1f, 0.9f), bench.Chance.Range(0.1f, 0.9f), 0.15f), bench.Chance.Range(0.3f, 0.75f));
        bench.Light(new(0, height + 1.6f, 0), 4 + Math.Max(width, depth), 7);
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}

/// <summary>The arch in a furnace's wall through which the metal runs, with its iron door drawn up. It looks towards -z.</summary>
public sealed class FurnaceMouth : Piece
{
    public override void Build(Bench bench)
    {
        const float half = 0.46f, spring = 0.62f, front = -0.1f;
        const int stones = 7;
        // Seven stones share the half circle, with centres half a step in from its ends. The odd
        // number puts stone 3 at 90 degrees, as the keystone.
        for (int i = 0; i < stones; i++)
        {
            float angle = (i + 0.5f) * 180 / stones;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            bench.Trim(Shape.Box(0.26f, 0.24f, 0.2f), TurnZ(angle) * At(cos * (half + 0.12f), spring + sin * (half + 0.12f), front),
                Bench.Masonry(bench.Chance.Pick(Palette.Bricks)));
        }
        foreach (int side in Sides)
            for (int i = 0; i < 3; i++)
                bench.Course(new(side * (half + 0.12f), (i + 0.5f) * spring / 3, front), new(0.26f, spring / 3 - 0.02f, 0.2f),
                    bench.Chance.Pick(Palette.Bricks));
        // The glow is a flat plate whose corners trace the arch; 0.7 stands for the sine and
        // cosine of 45 degrees. It lies 0.1 behind the front of the stones, so they frame it.
        bench.Trim(Shape.Prism(0.06f, new(-half, 0.05f), new(half, 0.05f), new(half, spring), new(half * 0.7f, spring + half * 0.7f),
            new(0, spring + half), new(-half * 0.7f, spring + half * 0.7f), new(-half, spring)), new Vector3(0, 0, front + 0.03f),
            new(Color.Hex("E8622A"), Finish.Fire, 0.01f));
        for (int i = 0; i < 5; i++) Brazier.Flame(bench, new((i - 2) * 0.17f, 0.08f, front - 0.06f), 0.34f + 0.14f * (i % 3));
        // The door hangs before the stones and covers the top of the glow.
        bench.Trim(Shape.Box(2 * half, 0.34f, 0.05f), new Vector3(0, spring + half - 0.06f, front - 0.08f), Bench.Iron(0.03f).Toned(0.8f));
        bench.Light(new(0, 0.8f, -0.9f), 6, 3.6f);
    }
}

/// <summary>A post with a lantern that hangs out towards its x.</summary>
public sealed class StreetLamp : Piece
{
    public float height = 2.7f;

    public override void Build(Bench bench)
    {
        var wood = Palette.Timber[0];
        bench.Add(Shape.Turned(8, new(0, 0.2f), new(0.12f, 0.2f), new(0.2f, 0.1f)), Vector3.Zero, Bench.Masonry(Palette.Stones[3]));
        bench.Beam(new(0, 0.1f, 0), new(0, height, 0), 0.11f, 0.11f, wood);
        bench.Beam(new(0, height - 0.1f, 0), new(0.55f, height - 0.1f, 0), 0.08f, 0.08f, wood);
        bench.Beam(new(0, height - 0.55f, 0), new(0.4f, height - 0.12f, 0), 0.06f, 0.06f, wood);
        bench.Put(new Lantern(), 0.5f, 0, y: height - 0.62f);
        // Only the post stops anyone; the arm and lantern reach outside the box.
        bench.Stop(new(0, height / 2, 0), new(0.3f, height, 0.3f));
    }
}

/// <summary>Six panes round a flame. Its foot is its place.</summary>
public sealed class Lantern : Piece
{
    public override void Build(Bench bench)
    {
        bench.Trim(Shape.Turned(6, new(0, 0.1f), new(0.28f, 0.13f)), Vector3.Zero, new(Color.Hex("FFC070"), Finish.Fire, 0.01f));
        bench.Trim(Shape.Turned(6, new(0.27f, 0.19f), new(0.42f, 0.03f)), Vector3.Zero, Bench.Iron(0.02f));
        bench.Trim(Shape.Turned(6, new(-0.05f, 0.13f), new(0.01f, 0.13f)), Vector3.Zero, Bench.Iron(0.02f));
        for (int i = 0; i < 6; i++)
        {
            // The half step puts the bars at 30, 90 and so on up to 330 degrees. They run from the
            // foot plate into the hood.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 3);
            bench.Trim(Shape.Box(0.025f, 0.3f, 0.025f), new Vector3(cos * 0.125f, 0.14f, sin * 0.125f), Bench.Iron(0.004f));
        }
        bench.Light(new(0, 0.12f, 0), 6.5f, 3.4f);
    }
}
