/*
 * Builds a burial vault laid for dinner. DustedCrypt fills in the floor, walls and furniture of
 * Hall, and places the pieces defined after it: coffins between the pillars, the long table in the
 * middle and banners on the back wall. Each of those pieces is built around its own origin and
 * knows nothing of the room, so Furnish alone decides where they stand and how high they hang.
 */
namespace Korvessa.Content;

/// <summary>Where the Late Household keeps dinner warm: a table for twelve under the vault, coffins in their order of service, no dust.</summary>
public sealed class DustedCrypt : Hall
{
    static readonly Color madder = Color.Hex("6E2A26");

    protected override void Floor(Bench bench)
    {
        bench.Put(new Earth { width = Width, depth = Depth }, 0, 0);
        bench.Put(new Slabs { width = Width, depth = Depth, slab = 1.06f, worn = 0.35f }, 0, 0);
        bench.Trim(Shape.Box(2.2f, 0.03f, Depth - 0.6f), new Vector3(Middle, 0.045f, Depth / 2), new(madder, Finish.Plaster, 0.04f, 0));
        // The carpet's upper side is at 0.06 and that of the brass edging at 0.0645, so the edging
        // shows on top without sharing a surface with it.
        foreach (int side in Sides) bench.Trim(Shape.Box(0.08f, 0.035f, Depth - 0.6f), new Vector3(Middle + side * 0.95f, 0.047f, Depth / 2),
            new(Palette.Brass, Finish.Plaster, 0.02f, 0));
    }

    protected override Piece Wall(float length, bool isBack) => new StoneWall
    {
        length = length, height = Height, thickness = 0.3f, row = 0.5f, blind = true,
        openings = isBack ? [new(Middle, 1.1f, 2.1f, 3.6f, Filling.Bars)] : [Opening.Window(length / 2, Filling.Bars, 0.7f, 2.2f, 3.3f)],
    };

    protected override void Furnish(Bench bench)
    {
        // Each pillar carries a rib: its height of 3.3 is also where Rib begins, and both stand
        // 0.75 before the back. Change these numbers in both places.
        foreach (float x in new[] { 1.3f, 5.4f, 11.6f, 15.7f })
        {
            bench.Put(new Pillar { height = 3.3f }, x, Depth - 0.75f);
            Rib(bench, x);
        }
        // Two coffins in each of the outer gaps between the pillars, at 1.3 to 5.4 and 11.6 to
        // 15.7; the wide gap in the middle stays free for the table.
        foreach (float x in new[] { 2.7f, 4.1f, 12.9f, 14.3f }) bench.Put(new Coffin(), x, Depth - 0.55f);
        bench.Put(new LongTable { length = 6.4f }, Middle, 8.2f);
        foreach (var (x, z) in new[] { (1.1f, 6.6f), (15.9f, 6.6f), (4.7f, 9), (12.3f, 9) }) bench.Put(new Candelabrum(), x, z);
        foreach (var (x, z, yaw) in new[] { (1.4f, 3.9f, 90f), (15.6f, 3.9f, -90f) }) bench.Put(new Tomb { width = 1.9f, depth = 1 }, x, z, yaw);
        // A banner hangs down from its place, so a y of 3.9 and a height of 2.4 put its lowest
        // point at 1.5.
        foreach (float x in new[] { 6.7f, 10.3f }) bench.Put(new Banner { cloth = madder, height = 2.4f }, x, Depth - 0.32f, y: 3.9f);
        bench.Put(new Bucket(), 3.2f, 6.8f);
        bench.Lath(new(3.45f, 0, 6.9f), new(3.9f, 1.5f, 7.4f), 0.04f, 0.04f, Palette.Ladder); // the broom rests, never its owner
        bench.Trim(Shape.Loft(6, 0.6f, [new(0, 0.2f, 0.06f), new(0.3f, 0.1f, 0.05f)]), At(3.45f, 0, 6.9f), new(Color.Hex("A58E58"), Finish.WoodUp, 0.02f));
    }

    /// <summary>Half an arch of the vault, from its pillar towards the viewer.</summary>
    static void Rib(Bench bench, float x)
    {
        var from = new Vector3(x, 3.3f, Depth - 0.75f);
        for (int i = 1; i <= 7; i++)
        {
            // Steps of 12 degrees up to 84, a little short of the crown. The arch rises by 1.5 and
            // comes forward by 4.6, so it is a flattened quarter and no circle.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 15);
            var to = new Vector3(x, 3.3f + 1.5f * sin, Depth - 0.75f - 4.6f * (1 - cos));
            // The stones are not turned, so each is made large enough to span its step, with some
            // over for the joint. The first is about 0.61 high and 0.16 deep, the last 0.37 high
            // and 1 deep.
            bench.Stone((from + to) / 2, new(0.34f, 0.3f + Math.Abs(to.Y - from.Y), 0.06f + Math.Abs(to.Z - from.Z)), bench.Chance.Pick(Palette.Stones));
            from = to;
        }
    }
}

/// <summary>A coffin that stands against a wall, its lid ajar and its brass polished.</summary>
public sealed class Coffin : Piece
{
    public override void Build(Bench bench)
    {
        // From the foot up one side and down the other, widest at the shoulders at 1.45. Body and
        // lid share it, so they keep the same shape.
        Vector2[] outline = [new(-0.27f, 0), new(0.27f, 0), new(0.42f, 1.45f), new(0.26f, 2), new(-0.26f, 2), new(-0.42f, 1.45f)];
        bench.Add(Shape.Prism(0.36f, outline), TurnX(4) * At(0, 0.03f, 0), new(Palette.Timber[0].Toned(0.9f), Finish.WoodUp, 0.03f));
        // The lid turns about its own upright axis, then leans back by the same 4 degrees as the
        // coffin, and only then moves forward. In any other order it would swing away from the
        // body. Its brass is placed through this matrix and follows it.
        var lid = TurnY(bench.Chance.Range(5f, 16f)) * TurnX(4) * At(bench.Chance.Either(0.08f), 0.03f, -0.26f);
        bench.Add(Shape.Prism(0.07f, outline), lid, new(Palette.Planks[1], Finish.WoodUp, 0.04f));
        bench.Trim(Shape.Box(0.28f, 0.16f, 0.03f), At(0, 1.4f, -0.05f) * lid, new(Palette.Brass, Finish.Steel, 0.015f));
        foreach (float y in new[] { 0.4f, 1.75f }) bench.Trim(Shape.Box(0.5f, 0.06f, 0.03f), At(0, y, -0.045f) * lid,
            new(Palette.Brass.Toned(0.8f), Finish.Steel, 0.01f));
    }
}

/// <summary>A dinner under way for three hundred years: white cloth, plates, cups, tall-backed chairs and the service bell.</summary>
public sealed class LongTable : Piece
{
    public float length = 5;

    public override void Build(Bench bench)
    {
        const float top = 0.8f, deep = 1.1f;
        bench.Add(Shape.Box(length, 0.06f, deep), new Vector3(0, top, 0), new(Palette.Plaster.Toned(1.05f), Finish.Plaster, 0.03f, 0));
        foreach (int side in Sides)
        {
            int folds = Measures.Parts(length, 0.16f);
            // The cloth hangs from the table's edge to 0.3 above the floor. Its u runs the other
            // way on the other side, so that both cloths turn the same face outwards, and the
            // factor 1 - v lets the folds grow from nothing at the edge to 0.035 at the hem.
            bench.Cover(folds, 2, (u, v) => new(side * (0.5f - u) * length * -1, 0.3f + v * (top - 0.3f),
                side * (deep / 2 + 0.02f + 0.035f * (1 - v) * MathF.Sin(u * folds * 1.3f))),
                _ => Palette.Plaster, Finish.Plaster);
            bench.Trim(Shape.Box(0.03f, 0.5f, deep), new Vector3(side * length / 2, top - 0.25f, 0), new(Palette.Plaster, Finish.Plaster, 0.03f, 0));
        }
        int guests = Measures.Parts(length, 1);
        for (int i = 0; i < guests; i++)
        {
            // The middle of the guest's equal share of the table: five guests at a length of 5 sit
            // at -2, -1, 0, 1 and 2.
            float x = (i + 0.5f) * length / guests - length / 2;
            foreach (int side in Sides)
            {
                // Half the table top's thickness, 0.03, is added to top, because top is the middle
                // of that board.
                bench.Trim(Shape.Turned(10, new(0, 0.1f), new(0.025f, 0.15f)), new Vector3(x, top + 0.03f, side * 0.34f),
                    new(Color.Hex("DCD2B8"), Finish.Varnish, 0.01f, 0));
                bench.Trim(Shape.Turned(7, new(0, 0.045f), new(0.015f, 0.012f), new(0.1f, 0.012f), new(0.13f, 0.045f), new(0.22f, 0.05f)),
                    new Vector3(x + 0.24f, top + 0.03f, side * 0.3f), new(Palette.Brass, Finish.Steel, 0.008f));
                // The far side has a chair for each guest, the near side only for the second of
                // every three, so that the chairs do not hide the table from the front.
                if (side > 0 || i % 3 == 1) Chair(bench, x, side * 0.95f, side);
            }
            // Moved back by half a share, so that the candelabrum stands between two guests and
            // not in a plate.
            if (i % 2 == 1) bench.Put(new Candelabrum { height = 0.55f }, x - length / guests / 2, 0, y: top);
        }
        bench.Trim(Shape.Turned(9, new(0, 0.09f), new(0.05f, 0.08f), new(0.12f, 0.03f), new(0.18f, 0.015f)),
            new Vector3(length / 2 - 0.2f, top + 0.03f, 0), new(Palette.Brass, Finish.Steel, 0.01f));
        bench.Cast(Shape.Box(length, top, deep), new Vector3(0, top / 2, 0));
    }

    static void Chair(Bench bench, float x, float z, int side)
    {
        var wood = Palette.Timber[1].Toned(1.1f);
        bench.Add(Shape.Box(0.5f, 0.07f, 0.46f), new Vector3(x, 0.47f, z), new(wood, Finish.WoodAlongX, 0.02f));
        // The chair's back is on the side away from the table, which is why the sign of side is
        // needed here too.
        bench.Add(Shape.Prism(0.06f, new(-0.24f, 0), new(0.24f, 0), new(0.25f, 0.85f), new(0, 1.12f), new(-0.25f, 0.85f)),
            new Vector3(x, 0.47f, z + side * 0.24f), new(wood, Finish.WoodUp, 0.03f));
        foreach (int left in Sides) bench.Lath(new(x + left * 0.2f, 0, z + side * 0.2f), new(x + left * 0.2f, 0.47f, z + side * 0.2f), 0.06f, 0.06f, wood);
    }
}

/// <summary>Cloth with a brass rod, hung up by its upper edge at its place and seen from -z.</summary>
public sealed class Banner : Piece
{
    public Color cloth = Color.Hex("7E3B2C");
    public float width = 0.9f, height = 2;

    public override void Build(Bench bench)
    {
        // The lower edge comes to a point: at a height of 2 the middle reaches down 2 and the
        // edges 1.65. The wave is multiplied by v, so the cloth lies still at the rod and swings
        // most at its hem.
        bench.Add(Shape.Sheet(6, 6, 0.03f, (u, v) => new((u - 0.5f) * width, -v * (height - 0.35f * MathF.Abs(u - 0.5f) * 2 * v),
            -0.08f - 0.05f * MathF.Sin(u * 9 + v * 2) * v)),
            Vector3.Zero, new(cloth, Finish.Plaster, 0.03f, 0.02f));
        bench.Lath(new(-width * 0.6f, 0, -0.08f), new(width * 0.6f, 0, -0.08f), 0.06f, 0.06f, Palette.Brass);
        // The folds come forward to -0.13 at most, so the ornament at -0.17 is not swallowed by
        // them.
        bench.Trim(Shape.Box(width * 0.34f, width * 0.34f, 0.02f), TurnZ(45) * At(0, -height * 0.42f, -0.17f), new(Palette.Brass, Finish.Plaster, 0.03f));
    }
}
