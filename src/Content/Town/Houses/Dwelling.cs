/*
 * Holds the plan that the houses of all districts share and leaves their look to subclasses. Of
 * turns a map's name into a subclass, and any unknown name becomes a Townhouse. Build then goes
 * round the four walls, calling Openings, Wall and Corner for each, and calls Roof last. A
 * subclass's Roof can use GableRoof or HipRoof, which take Run, Rise and Eaves from here, so walls
 * must end at Eaves to meet them.
 */
namespace Korvessa.Content;

/// <summary>
/// A low house that nobody enters, from its place towards +x and +z: one storey under a roof with its ridge along x. It
/// is as high as a storey and four steps; each district builds its own.
/// </summary>
public abstract class Dwelling : Piece
{
    protected const float Overhang = 0.16f, Inset = 0.12f;

    public float width, depth;
    /// <summary>How far its foundation reaches down, on a slope.</summary>
    public float cellar;
    /// <summary>The share of windows behind which somebody has a light.</summary>
    protected float lit = 0.35f;

    protected static float Eaves => Measures.Storey - 0.1f;
    protected float Run => depth / 2 + Overhang;
    /// <summary>
    /// The first limit caps the height of deep houses, the second the steepness of shallow ones. An
    /// override changes slopes, gables and ridge together, since all of them read it.
    /// </summary>
    protected virtual float Rise => Math.Min(4 * Measures.Step, Run * 1.25f);

    /// <summary>How the houses of a district are built, by the name that maps call them.</summary>
    public static Dwelling Of(string look) => look switch
    {
        "manor" => new Manor(),
        "warehouse" => new Warehouse(),
        "crypt" => new Crypt(),
        "hut" => new Hut(),
        "burnt" => new BurntHouse(),
        _ => new Townhouse(),
    };

    public override void Build(Bench bench)
    {
        int window = bench.Chance.Range(0, 3);
        // Picks the wall with the door by its position in the order of Walls; number counts the
        // walls as they pass.
        int door = bench.Chance.Range(0, 4), number = 0;
        foreach (var (wall, length) in Walls())
        {
            bench.Put(Wall(length, Openings(bench, length, ref window, hasDoor: number++ == door)), wall);
            // Its foot is at -cellar and its height is cellar, so its top meets the house at 0.
            if (cellar > 0) bench.Put(new StoneWall { length = length, height = cellar, thickness = 0.3f, blind = true }, wall with { Y = -cellar });
            Corner(bench, wall with { Yaw = 0 });
        }
        Roof(bench);
    }

    protected abstract Piece Wall(float length, Opening[] openings);

    /// <summary>
    /// Called at the start of each wall with yaw 0, which visits every corner once. Without an
    /// override the corners stay bare.
    /// </summary>
    protected virtual void Corner(Bench bench, Place place) { }

    protected abstract void Roof(Bench bench);

    protected IEnumerable<(Place wall, float length)> Walls()
    {
        float right = width - Inset, far = depth - Inset;
        yield return (new(Inset, Inset, 0), right - Inset);
        yield return (new(right, Inset, -90), far - Inset);
        yield return (new(right, far, 180), right - Inset);
        yield return (new(Inset, far, 90), far - Inset);
    }

    protected virtual Opening[] Openings(Bench bench, float length, ref int window, bool hasDoor)
    {
        // A wall of 4.76 gets 3 bays of about 1.59, and even the shortest gets one. The -1 matches
        // no bay, so a wall without the door has only windows.
        int count = Math.Max(1, (int)(length / 1.5f)), door = hasDoor ? bench.Chance.Range(0, count) : -1;
        var openings = new Opening[count];
        for (int i = 0; i < count; i++)
        {
            float middle = (i + 0.5f) * length / count + bench.Chance.Either(0.06f);
            bool isLit = (int)((++window + 0.4f) * lit) > (int)((window - 0.6f) * lit);
            openings[i] = i == door ? new(middle, 0.84f, 0, 1.95f, Filling.Door)
                : Opening.Window(middle, isLit ? Filling.LitGlass : Filling.DarkGlass, 0.62f, 0.95f, 1.7f);
        }
        return openings;
    }

    /// <summary>Two slopes between two gables.</summary>
    protected void GableRoof(Bench bench, Roofing roofing, Func<Piece> gable, Func<float, float, bool>? hole = null)
    {
        float length = width + 2 * Overhang;
        // Only this front slope can have the hole. The back one is turned by 180 and starts from
        // the opposite corner, so both climb to the same ridge.
        bench.Put(new RoofSlope { length = length, run = Run, rise = Rise, roofing = roofing, hole = hole }, new Place(-Overhang, -Overhang, 0, Eaves));
        bench.Put(new RoofSlope { length = length, run = Run, rise = Rise, roofing = roofing }, new Place(width + Overhang, depth + Overhang, 180, Eaves));
        foreach (var place in new Place[] { new(Inset, depth - Inset, 90, Eaves), new(width - Inset, Inset, -90, Eaves) }) bench.Put(gable(), place);
        // A roof with a hole gets no ridge tiles, which could otherwise hang over the gap.
        if (hole == null) Ridge(bench, roofing, -Overhang, width + Overhang);
    }

    protected float GableWidth => depth - 2 * Inset;
    /// <summary>
    /// At the gable, Overhang + Inset in from the roof's edge, the slope has already risen by this
    /// difference. With depth 4, Run 2.16 and Rise 2.7 that is 0.35, which leaves 2.35.
    /// </summary>
    protected float GableHeight => Rise - (Overhang + Inset) * Rise / Run;

    /// <summary>Four slopes that lean towards each other.</summary>
    protected void HipRoof(Bench bench, Roofing roofing)
    {
        // The end slopes use the same Run as the long ones, so the ridge shortens by Run at both
        // ends: width 8 and depth 4 leave it from x = 2 to 6.
        float length = width + 2 * Overhang, across = 2 * Run, ridge = Eaves + Rise;
        foreach (var (place, wide) in new (Place, float)[]
        {
            (new(-Overhang, -Overhang, 0, Eaves), length), (new(width + Overhang, depth + Overhang, 180, Eaves), length),
            (new(-Overhang, depth + Overhang, 90, Eaves), across), (new(width + Overhang, -Overhang, -90, Eaves), across),
        })
            bench.Put(new RoofSlope { length = wide, run = Run, rise = Rise, roofing = roofing, hip = Run - 0.01f }, place);
        // Clamp moves each corner's x to the nearer end of the ridge, where the tiles then lead.
        // It throws if its lower bound is above the upper, so width must be at least depth.
        foreach (float x in new[] { -Overhang, width + Overhang })
            foreach (float z in new[] { -Overhang, depth + Overhang })
                bench.Put(new RidgeTiles(new(x, Eaves + 0.05f, z), new(Math.Clamp(x, Run - Overhang, width + Overhang - Run), ridge + 0.04f,
                    depth / 2), roofing),
                    Place.Origin);
        Ridge(bench, roofing, Run - Overhang, width + Overhang - Run);
    }

    void Ridge(Bench bench, Roofing roofing, float from, float to)
    {
        // On a square hip roof the four slopes meet in a point and from equals to, so there is no
        // ridge to lay.
        if (to - from > 0.2f)
            bench.Put(new RidgeTiles(new(from, Eaves + Rise + 0.04f, depth / 2), new(to, Eaves + Rise + 0.04f, depth / 2), roofing), Place.Origin);
    }
}
