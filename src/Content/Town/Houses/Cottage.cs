/*
 * Assembles a whole house out of wall, roof and chimney pieces. Build goes once round the four
 * places from Walls, has Openings divide each wall into doors and windows, and puts the wall
 * there, with a foundation and corner stones where they apply. Roof then closes the top, using the
 * same Run and Rise for slopes and gables so that they fit.
 */
namespace Korvessa.Content;

/// <summary>
/// A low house that nobody enters, from its place towards +x and +z: one storey of stone or frame under a steep roof
/// with its ridge along x. It is as high as a storey and four steps.
/// </summary>
public sealed class Cottage : Piece
{
    const float Overhang = 0.16f, Inset = 0.12f;

    public float width, depth;
    public bool ofStone;
    /// <summary>How far its foundation reaches down, on a slope.</summary>
    public float cellar;
    /// <summary>The share of windows behind which somebody has a light.</summary>
    public float lit = 0.35f;

    static float Eaves => Measures.Storey - 0.1f;
    /// <summary>
    /// From the roof's outer edge, Overhang before the front, to the ridge above the middle of the
    /// depth: 2.16 for a depth of 4.
    /// </summary>
    float Run => depth / 2 + Overhang;
    float Rise => Math.Min(4 * Measures.Step, Run * 1.25f);

    public override void Build(Bench bench)
    {
        int window = bench.Chance.Range(0, 3);
        int door = bench.Chance.Range(0, 4), number = 0;
        foreach (var (wall, length) in Walls())
        {
            // The window count passes by reference from wall to wall, so the pattern of lights
            // runs on round the house instead of starting anew on each side.
            var openings = Openings(bench, length, ref window, hasDoor: number++ == door);
            Piece piece = ofStone ? new StoneWall { length = length, height = Eaves, thickness = 0.26f, blind = true, openings = openings }
                : new FrameWall { length = length, height = Eaves, blind = true, openings = openings };
            bench.Put(piece, wall);
            if (cellar > 0) bench.Put(new StoneWall { length = length, height = cellar, thickness = 0.3f, blind = true }, wall with { Y = -cellar });
            // Every wall starts at a different corner, so one quoin at each start covers all four.
            // Yaw 0 drops the wall's own turn.
            if (ofStone) bench.Put(new Quoin { thickness = 0.26f, height = Eaves }, wall with { Yaw = 0 });
        }
        Roof(bench);
    }

    /// <summary>
    /// Each wall begins where the one before ends, which closes the ring. Width and depth must
    /// exceed twice Inset, or the lengths are no longer positive.
    /// </summary>
    IEnumerable<(Place wall, float length)> Walls()
    {
        float right = width - Inset, far = depth - Inset;
        yield return (new(Inset, Inset, 0), right - Inset);
        yield return (new(right, Inset, -90), far - Inset);
        yield return (new(right, far, 180), right - Inset);
        yield return (new(Inset, far, 90), far - Inset);
    }

    Opening[] Openings(Bench bench, float length, ref int window, bool hasDoor)
    {
        int count = Math.Max(1, (int)(length / 1.5f)), door = hasDoor ? bench.Chance.Range(0, count) : -1;
        var openings = new Opening[count];
        for (int i = 0; i < count; i++)
        {
            float middle = (i + 0.5f) * length / count + bench.Chance.Either(0.06f);
            // Lit when the running product passes a whole number, which spreads the share evenly
            // without chance. At 0.35, counts 3, 6, 9 and 12 are lit: for 3, 1.19 against 0.84. A
            // door uses up a count too.
            bool isLit = (int)((++window + 0.4f) * lit) > (int)((window - 0.6f) * lit);
            openings[i] = i == door ? new(middle, 0.84f, 0, 1.95f, Filling.Door)
                : Opening.Window(middle, isLit ? Filling.LitGlass : Filling.DarkGlass, 0.62f, 0.95f, 1.7f);
        }
        return openings;
    }

    void Roof(Bench bench)
    {
        float pitch = Rise / Run, length = width + 2 * Overhang;
        bench.Put(new RoofSlope { length = length, run = Run, rise = Rise }, new Place(-Overhang, -Overhang, 0, Eaves));
        bench.Put(new RoofSlope { length = length, run = Run, rise = Rise }, new Place(width + Overhang, depth + Overhang, 180, Eaves));
        // The gables stand Overhang + Inset in from the slopes' lower edges, where the roof has
        // already climbed 0.28 * pitch, so they are lower than Rise by that much.
        foreach (var gable in new Place[] { new(Inset, depth - Inset, 90, Eaves), new(width - Inset, Inset, -90, Eaves) })
            bench.Put(new GableWall { width = depth - 2 * Inset, height = Rise - (Overhang + Inset) * pitch }, gable);
        int tiles = (int)(length / 0.34f);
        for (int i = 0; i < tiles; i++)
            bench.Trim(Shape.Turned(5, new(-0.17f, 0.09f), new(0.19f, 0.105f)),
                TurnZ(90) * At((i + 0.5f) * length / tiles - Overhang, Eaves + Rise + 0.04f,
                    depth / 2),
                new(bench.Chance.Pick(Palette.Slates).Toned(1.05f), Finish.Stone));
        // Houses wider than 3 always get one. It stands just behind the ridge with its foot at 55
        // % of the rise, to come up through the slope.
        if (width > 3 || bench.Chance.Happens(0.6f))
            bench.Put(new Chimney { height = 2.1f }, new Place(width * bench.Chance.Range(0.2f, 0.8f), depth * 0.5f + 0.35f, 0, Eaves + Rise * 0.55f,
                0.8f));
    }
}
