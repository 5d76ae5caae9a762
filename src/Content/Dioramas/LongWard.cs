/*
 * Supplies Hall.Build with a slab floor, stone walls with lit windows, and the furniture of a
 * ward. Furnish sets the beds along the side walls, each a WardBed, which is built round its own
 * origin so that it can be turned to either wall. The tray and the marked places come from Hall.
 */
namespace Korvessa.Content;

/// <summary>The last open hospital of the city: made beds along both walls, a forge at the end, and an anvil where others have an altar.</summary>
public sealed class LongWard : Hall
{
    static readonly Color madder = Color.Hex("8C2F27");

    protected override void Floor(Bench bench)
    {
        bench.Put(new Earth { width = Width, depth = Depth }, 0, 0);
        bench.Put(new Slabs { width = Width, depth = Depth, slab = 0.72f, worn = 0.2f }, 0, 0);
    }

    /// <summary>
    /// Side windows sit at 0.32 and 0.68 of the length, 3.52 and 7.48 of 11. The fractions add up
    /// to 1, so the windows face each other although the two side walls run in opposite directions.
    /// </summary>
    protected override Piece Wall(float length, bool isBack) => new StoneWall
    {
        length = length, height = Height, thickness = 0.34f, blind = true, wash = Color.Hex("B9AC92"),
        openings = isBack ? [.. new[] { 3.2f, 13.8f }.Select(x => new Opening(x, 0.8f, 1.4f, 3.6f, Filling.LitGlass))]
            : [new(length * 0.32f, 0.8f, 1.4f, 3.4f, Filling.LitGlass), new(length * 0.68f, 0.8f, 1.4f, 3.4f, Filling.LitGlass)],
    };

    protected override void Furnish(Bench bench)
    {
        bench.Put(new Hearth { height = Height }, Middle, Depth - 0.3f);
        bench.Put(new GreatHammer(), Middle + 2.9f, 8.9f, -12);
        bench.Put(new Banner { cloth = madder, height = 2.6f }, Middle - 2.7f, Depth - 0.34f, y: 4.1f);
        bench.Put(new Banner { cloth = madder, height = 2.6f }, Middle + 2.7f, Depth - 0.34f, y: 4.1f);
        // A turn of -90 brings the pillow to the left wall, 90 to the right. Beds stand 2.2 apart,
        // so a bucket at z - 1.05 falls about halfway between neighbours.
        foreach (var (x, z, yaw) in new[] { (1.5f, 3.1f, -90f), (1.5f, 5.3f, -90f), (1.5f, 7.5f, -90f), (15.5f, 3.1f, 90f), (15.5f, 5.3f, 90f),
            (15.5f, 7.5f, 90f) })
        {
            bench.Put(new WardBed(), x, z, yaw);
            bench.Put(new Bucket(), x < Middle ? 0.7f : 16.3f, z - 1.05f);
        }
        bench.Put(new Dresser { width = 2.2f }, 3.3f, Depth - 0.3f);
        bench.Put(new Dresser { width = 2.2f }, 13.8f, Depth - 0.3f);
        bench.Put(new WashingLine { length = 4.2f }, 4.1f, 8.6f, y: 3.1f);
        foreach (int side in Sides) bench.Put(new Candelabrum(), Middle + side * 4.1f, 6.9f);
        bench.Put(new Bucket(), 6.4f, 9.2f);
        // Both lanterns need a beam at z = 6.2: Hang ends the rope at 4, and the beam's line lies
        // at 4.05.
        Hang(bench, new Lantern(), 5, 6.2f, 2.9f);
        Hang(bench, new Lantern(), 12, 6.2f, 2.9f);
        Beams(bench, 6.2f, 9);
    }

    /// <summary>An iron bed with its pillow towards +z. The sheet is tight enough to ring.</summary>
    sealed class WardBed : Piece
    {
        const float Half = 0.52f, Long = 1.02f;

        public override void Build(Bench bench)
        {
            var iron = Bench.Iron(0.02f).Toned(0.8f);
            foreach (int end in Sides)
            {
                float high = end > 0 ? 1.15f : 0.8f;
                foreach (int side in Sides) bench.Trim(Shape.Turned(7, new(0, 0.04f), new(high, 0.035f), new(high + 0.05f, 0.06f),
                    new(high + 0.1f, 0.01f)), At(side * Half, 0, end * Long), iron);
                bench.Trim(Shape.Box(2 * Half, 0.05f, 0.05f), new Vector3(0, high - 0.08f, end * Long), iron);
                // The bars reach from 0.32 up to the rail at high - 0.08. At the head, where high
                // is 1.15, that is a length of 0.75 round a centre of 0.695.
                for (int i = -1; i <= 1; i++) bench.Trim(Shape.Box(0.03f, high - 0.4f, 0.03f),
                    new Vector3(i * 0.26f, (high + 0.4f) / 2 - 0.08f, end * Long), iron);
            }
            bench.Add(Shape.Box(2 * Half, 0.24f, 2 * Long - 0.06f), new Vector3(0, 0.46f, 0), new(Color.Hex("E6DCC6"), Finish.Plaster, 0.05f));
            bench.Trim(Shape.Box(2 * Half + 0.06f, 0.2f, 1.2f), new Vector3(0, 0.5f, -0.3f), new(madder, Finish.Plaster, 0.05f));
            // The turned-down sheet is slightly wider and higher than the blanket, as the blanket
            // is than the mattress, because faces in the same plane would flicker.
            bench.Trim(Shape.Box(2 * Half + 0.07f, 0.205f, 0.2f), new Vector3(0, 0.502f, 0.34f), new(Color.Hex("EFE7D6"), Finish.Plaster, 0.03f));
            bench.Trim(Shape.Box(0.74f, 0.18f, 0.4f), TurnX(-8) * At(0, 0.66f, 0.72f), new(Color.Hex("F2ECDE"), Finish.Plaster, 0.07f));
        }
    }
}
