/*
 * Builds a square of ruined city cut in two by a canal, together with the table it stands on and
 * the marks for figures and cameras. Build goes from the ground and the canal to houses, broken
 * walls and loose things, then to the table and the marks. The steps share no state but the bench
 * and agree only through their coordinates, so a house, well or wall that moves must be followed
 * by the ground left open for it and by the marks near it.
 */
namespace Korvessa.Content;

/// <summary>
/// The corner of the ruined city behind the title. Its south-west corner is its place. Marked are "own 1" to "own 6"
/// and "foe 1" to "foe 6" for figures, "fire", "quellite", and the views "title", "wide", "crystal", "street",
/// "canal" and "loft", each with its target.
/// </summary>
public sealed class RoadToKorvessa : Piece
{
    /// <summary>
    /// The canal fills the strip between these two z values. Ground, water, quays and bridge are
    /// derived from them, but houses, walls, things and marks have fixed numbers and would stay
    /// where they are.
    /// </summary>
    const float Size = 26, CanalFrom = 6.4f, CanalTo = 9;

    public override void Build(Bench bench)
    {
        Ground(bench);
        Canal(bench);
        Houses(bench);
        Walls(bench);
        Things(bench);
        Table(bench);
        Marks(bench);
    }

    static void Ground(Bench bench)
    {
        // Here z counts from CanalTo, where the earth is put, not from the edge of the square:
        // 11.2 is 20.2 on the square and 13.2 is 22.2, where the walls round the two grass plots
        // stand.
        bool bare(float x, float z) => x is > 17.4f and < 20 && z > 11.2f || x < 6.4f && z > 13.2f;
        float north = Size - CanalTo;
        bench.Put(new Earth { width = Size, depth = north, bare = bare }, 0, CanalTo);
        bench.Put(new Earth { width = Size, depth = CanalFrom }, 0, 0);
        // Cobbles leave out what other pieces cover, again with z counted from CanalTo. In order:
        // the slab street, the bare earth, the ruin at (1, 15), the house at (11, 20), and circles
        // round the well and the quellite. The well's 4.3, for example, is 13.3 - 9.
        bench.Put(new Cobbles
        {
            width = Size, depth = north, covers = (x, z) => !(x is > 7.9f and < 10.55f) && !bare(x, z) && !(x is > 1 and < 7 && z is > 6 and < 12)
                && !(x > 11 && z > 11) && !Near(x, z, 6, 4.3f, 1.1f) && !Near(x, z, 17.6f, 3.8f, 1.3f),
        }, 0, CanalTo);
        bench.Put(new Cobbles { width = 13.5f, depth = CanalFrom - 0.4f }, 0, 0);
        bench.Put(new Slabs { width = 12.4f, depth = CanalFrom - 0.4f }, 13.6f, 0);
        // The middle lane starts 0.3 later and is 0.3 shorter, so its joints are offset from its
        // neighbours' while all three end at z = 25.8.
        for (int lane = 0; lane < 3; lane++)
            bench.Put(new Slabs { width = 0.86f, depth = 16.4f - lane % 2 * 0.3f, slab = 0.84f, worn = 0.75f }, 7.98f + lane * 0.86f,
                CanalTo + 0.4f + lane % 2 * 0.3f);
        foreach (float side in new[] { 7.86f, 10.66f }) bench.Put(new Kerb { length = 16.2f }, new Place(side, Size - 0.3f, 90));
        bench.Put(new Grass { width = 2.6f, depth = 5.5f }, 17.4f, 20.3f);
        bench.Put(new Grass { width = 5.8f, depth = 2.9f }, 0.4f, 22.7f);
    }

    static bool Near(float x, float z, float toX, float toZ, float distance) => Vector2.Distance(new(x, z), new(toX, toZ)) < distance;

    static void Canal(Bench bench)
    {
        bench.Put(new Water { width = Size, depth = CanalTo - CanalFrom - 0.2f }, 0, CanalFrom + 0.1f);
        bench.Put(new Quay { length = Size }, 0, CanalFrom);
        // Turned by 180, the second quay starts at the far corner and runs back to x = 0, so that
        // the two banks face each other.
        bench.Put(new Quay { length = Size }, new Place(Size, CanalTo, 180));
        bench.Put(new Bridge { fallen = 0.4f }, new Place(9.5f, CanalTo + 0.4f, 180));
        bench.Put(new Boat(), 14.9f, 7.8f, -3);
    }

    static void Houses(Bench bench)
    {
        bench.Put(new Ruin(), 1, 15);
        bench.Put(new House { width = 6, depth = 5, door = 3.9f, hole = new(0.7f, 0.52f) }, 11, 20);
        bench.Put(new House { width = 6.6f, depth = 5, door = 2.2f, lit = 0.5f }, 20.5f, 25.4f, 90);
    }

    static void Walls(Bench bench)
    {
        // The length comes from the two end points, so a wall always reaches exactly from one to
        // the other. Walls that form a corner start at the same point, such as (12, 12), and have
        // to be moved together.
        void Wall(float x, float z, float toX, float toZ, params float[] broken) => bench.Put(
            new StoneWall { length = Vector2.Distance(new(x, z), new(toX, toZ)), height = 2.4f, broken = broken }, Place.Along(new(x, 0, z), new(toX, 0, toZ)));
        Wall(17.3f, 20.4f, 20.2f, 20.4f, 0.9f, 0.6f, 0.1f, 0.3f, 0.8f);
        Wall(1, 22.2f, 6.5f, 22.2f, 1.6f, 1.2f, 1.5f, 0.8f, 0.6f);
        Wall(12, 12, 14.6f, 12, 1, 1.3f, 0.9f, 0.5f);
        Wall(12, 12, 12, 13.4f, 0.95f, 0.5f);
        Wall(22, 16.4f, 22, 13.4f, 1.6f, 1.3f, 1, 0.5f);
        Wall(22, 16.4f, 25, 16.4f, 1.6f, 1.9f, 1.2f, 1.4f);
        Wall(12.6f, 4.8f, 12.6f, 1.6f, 0.7f, 1.3f, 0.9f);
        Wall(22.5f, 4.5f, 22.5f, 1, 1.1f, 1.5f, 1.2f);
    }

    static void Things(Bench bench)
    {
        bench.Put(new Well(), 6, 13.3f);
        bench.Put(new StreetLamp(), 9.2f, 19.4f);
        bench.Put(new StreetLamp { height = 2.5f }, 6.6f, 10);
        bench.Put(new Brazier(), 15, 16.6f);
        bench.Put(new Quellite(), 17.6f, 12.8f);
        bench.Put(new Barrel(), 10.2f, 20.9f);
        bench.Put(new Barrel { size = 0.9f }, 10.35f, 21.65f);
        bench.Put(new Barrel { size = 0.95f, fallen = true }, 9.75f, 22.8f, 40);
        bench.Put(new Crate { size = 0.85f }, 19.3f, 18.9f, 9);
        bench.Put(new Crate { size = 0.7f }, 19.2f, 17.9f, -17);
        // Stands on the crate of size 0.85 two lines above, hence the height.
        bench.Put(new Crate { size = 0.6f }, 19.3f, 18.8f, 29, 0.85f);
        bench.Put(new Barrel { size = 0.85f }, 18.3f, 19.3f);
        bench.Put(new Barrel(), 21.3f, 13.9f);
        bench.Put(new Barrel { size = 0.9f }, 21.2f, 14.75f);
        bench.Put(new Crate { size = 0.95f }, 1.6f, 12.8f, 17);
        bench.Put(new Crate { size = 0.75f }, 1.5f, 11.6f, -11);
        bench.Put(new Barrel(), 2.7f, 13);
        bench.Put(new Barrel(), 13.6f, 3.4f);
        bench.Put(new Crate(), 13.7f, 2.3f, 20);
        bench.Put(new Barrel(), 1.2f, 5.2f);
        bench.Put(new Barrel { size = 0.9f }, 1.5f, 4.3f);
        bench.Put(new Cart(), 23.4f, 11, 160);
        bench.Put(new Stall(), 4.6f, 4.4f);
        bench.Put(new BareTree { size = 1.15f }, 18.9f, 23);
        // All within the bare strip between x = 17.4 and 20, behind the wall at z = 20.4.
        foreach (var (x, z) in new[] { (17.9f, 21.5f), (18.8f, 21.2f), (19.6f, 21.6f), (18, 23), (19.7f, 23.4f),
            (18.3f, 24.6f) }) bench.Put(new Gravestone(), x, z);
        bench.Put(new Rubble { radius = 0.9f }, 7.6f, 18);
        bench.Put(new Rubble { radius = 0.6f, height = 0.2f }, 14.9f, 11.5f);
        bench.Put(new Rubble { radius = 0.8f }, 21.9f, 12.8f);
    }

    static void Table(Bench bench)
    {
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        // From here on x is negative: these lie beside the square, on the table, and need its
        // level as their height.
        bench.Put(new Die(), -3.6f, 16.4f, -29, Tray.TableLevel);
        bench.Put(new Die { up = 2 }, -5.9f, 18, -63, Tray.TableLevel);
        bench.Put(new Coins(), -4.4f, 14, y: Tray.TableLevel);
        bench.Put(new Coins { coins = 1 }, -6.1f, 13.1f, y: Tray.TableLevel);
        bench.Put(new PaintPot(), -7.2f, 21, y: Tray.TableLevel);
        bench.Put(new Brush(), -3.9f, 10.5f, 200, Tray.TableLevel);
    }

    /// <summary>One side stands before the crystal, the other behind it: whoever blinks first.</summary>
    static void Marks(Bench bench)
    {
        // A figure is turned to look at a point. A yaw of 0 looks along +z and 90 along +x, so
        // Atan2 takes the x difference first. "own 1" has 0.8 in x and 3.6 in z to go, which gives
        // about 12.5 degrees; "foe 1", with 0.4 and -4.2, gets about 174.6.
        void Figure(string name, float x, float z, float toX, float toZ, float y = 0) =>
            bench.Mark(name, new(x, y, z), float.RadiansToDegrees(MathF.Atan2(toX - x, toZ - z)));
        Figure("own 1", 16.6f, 10.4f, 17.4f, 14);
        Figure("own 2", 14.4f, 11, 16, 14.5f);
        Figure("own 3", 20.4f, 10.9f, 18.8f, 16);
        Figure("own 4", 10.6f, 12.4f, 14, 15.5f);
        Figure("own 5", 12.9f, 10.3f, 15, 14.6f);
        // One storey up in the ruin, where the view "loft" looks.
        Figure("own 6", 4.9f, 19.3f, 14, 14.6f, Measures.Storey);
        Figure("foe 1", 16.2f, 16.2f, 16.6f, 12);
        Figure("foe 2", 18.8f, 15.6f, 18, 12);
        Figure("foe 3", 20.6f, 16.4f, 18, 12);
        Figure("foe 4", 13.4f, 15.6f, 14.4f, 11);
        Figure("foe 5", 17.4f, 18.4f, 17, 12);
        Figure("foe 6", 9.4f, 17.6f, 10.6f, 12.4f);

        // Alone on the near side of the canal and turned to the front. The views "figure" and
        // "warrior" both look at it from beyond the edge, at negative z, so moving it means moving
        // both.
        Figure("figure", 17.5f, 4.1f, 18.1f, -2);

        // Each view is a pair of marks, the eye under the name and what it looks at under the same
        // name with "target" added.
        void View(string name, Vector3 eye, Vector3 target)
        {
            bench.Mark($"view {name}", eye);
            bench.Mark($"view {name} target", target);
        }
        View("title", new(19.6f, 4.4f, 1.2f), new(14.7f, 0.1f, 13));
        View("figure", new(18.6f, 1.75f, -0.8f), new(18.4f, 0.66f, 4.1f));
        View("warrior", new(17.9f, 1.9f, -1.2f), new(17.55f, 1.05f, 4.1f));
        View("wide", new(26.2f, 25.3f, -4.2f), new(12, 0.6f, 16.1f));
        View("crystal", new(20.8f, 2.6f, 8.6f), new(17, 1, 13.4f));
        View("street", new(9.3f, 2.6f, 5.4f), new(11, 1.2f, 15));
        View("canal", new(21, 2.2f, 4.6f), new(11, 0, 9));
        View("loft", new(12, 5, 13), new(4.6f, 2.6f, 18.6f));
    }
}
