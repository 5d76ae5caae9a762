/*
 * Furnishes a taproom by filling in the steps that Hall leaves open. Hall.Build asks for the
 * floor, then for the back wall and both side walls, then for the furniture, and adds the tray and
 * the four marked places itself. Positions are in the room's coordinates, with x along the back
 * wall and z from the open front at 0 to the back at Depth.
 */
namespace Korvessa.Content;

/// <summary>The taproom of the Haven's inn on a wet evening: a big fire, a long bar, and the boots of all who sleep upstairs.</summary>
public sealed class Inn : Hall
{
    /// <summary>
    /// The quarter turn swaps the axes, hence Width and Depth are exchanged: the deck's width of 11
    /// runs from z = 11 to the front, its depth of 17 along x.
    /// </summary>
    protected override void Floor(Bench bench) => 
        bench.Put(new Deck { width = Depth, depth = Width, worn = 0, raised = false, tone = 1.15f }, new Place(0, Depth, 90));

    protected override Piece Wall(float length, bool isBack) => new FrameWall
    {
        length = length, height = Height, blind = true, wash = Color.Hex("CDB78A"),
        openings = isBack ? [Opening.Window(2, Filling.DarkGlass, 1.1f, 1.3f, 2.6f), Opening.Window(15.2f, Filling.DarkGlass, 1.1f, 1.3f, 2.6f)]
            : [Opening.Window(length * 0.5f, Filling.DarkGlass, 1.1f, 1.3f, 2.6f)],
    };

    protected override void Furnish(Bench bench)
    {
        Beams(bench, 5.6f, 8.2f, 10.5f);
        bench.Put(new Hearth { height = Height }, 11.1f, Depth - 0.3f);
        bench.Put(new Bar { length = 4.6f }, 5.2f, 8.5f);
        bench.Put(new KegRack { kegs = 3 }, 4.5f, Depth - 0.75f);
        bench.Put(new Dresser { width = 2.2f }, 7.7f, Depth - 0.3f);
        Guests(bench);
        Hang(bench, new Chandelier(), 8.5f, 6.9f, 3.25f);
        Hang(bench, new Lantern(), 3.4f, 8.4f, 2.6f);
        Hang(bench, new Lantern(), 14.2f, 8.1f, 2.7f);
        bench.Put(new RowOfBoots { pairs = 6 }, 14.3f, Depth - 0.8f);
        bench.Put(new Settle { length = 3 }, 14.3f, Depth - 0.45f);
    }

    static void Guests(Bench bench)
    {
        // Tables keep to x up to 2.2 or from 14.6, clear of the marked places between 5.4 and
        // 11.6.
        foreach (var (x, z, yaw) in new[] { (2.2f, 5.8f, 12f), (14.6f, 6.4f, -9f), (1.9f, 2.4f, 80f),
            (15.3f, 2.9f, 95f) }) bench.Put(new LaidTable(), x, z, yaw);
        foreach (var (x, z, size) in new[] { (7.9f, 9.9f, 1f), (13, 9.9f, 0.9f), (0.8f, 8.6f, 1f) }) bench.Put(new Barrel { size = size }, x, z);
        bench.Put(new Crate { size = 0.6f }, 0.9f, 7.4f, 14);
        foreach (var (x, z, yaw) in new[] { (0.4f, 4.2f, -90f), (16.6f, 4.6f, 90f), (16.6f, 8.2f, 90f) }) bench.Put(new WallHanging(), x, z, yaw);
        bench.Put(new Bucket(), 9.6f, 9.6f);
        bench.Put(new Straw(), 6.6f, 6.6f);
    }
}
