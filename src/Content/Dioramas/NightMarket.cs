/*
 * Lays out a market square and holds two of the pieces that stand in it. NightMarket.Build puts
 * down the ground, then houses round the edge, stalls and wares in the middle, and ropes of
 * lanterns above, and ends with the tray and one view of the counter. ArmsRack and ArmourStand
 * build themselves round their own origin, and Wares decides where they stand and how they are
 * turned.
 */
namespace Korvessa.Content;

/// <summary>The Haven's market after dark: everything that came out of the city, on one counter, under lanterns on a line.</summary>
public sealed class NightMarket : Piece
{
    const float Size = 26, Middle = 13;

    public override void Build(Bench bench)
    {
        bench.Put(new Earth { width = Size, depth = Size }, 0, 0);
        bench.Put(new Cobbles { width = Size, depth = Size }, 0, 0);
        Houses(bench);
        Stalls(bench);
        Wares(bench);
        // The first two ropes meet at (12.4, 9.2) and look like one rope with a bend. Move that
        // point in both tuples, or the rope comes apart.
        foreach (var (x, z, toX, toZ) in new[] { (5.6f, 8.4f, 12.4f, 9.2f), (12.4f, 9.2f, 20.2f, 8.2f), (7.6f, 12.4f, 18.6f, 12.6f) }) Line(bench,
            new(x, 3.7f, z), new(toX, 3.7f, toZ));
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        bench.Mark("view market", new(Middle, 2.3f, 1.4f));
        bench.Mark("view market target", new(Middle, 1.75f, 8));
    }

    static void Houses(Bench bench)
    {
        bench.Put(new House { width = 8, depth = 5, door = 2.2f, lit = 0.7f }, 3.6f, 16.4f);
        bench.Put(new House { width = 8.6f, depth = 5, door = 5, lit = 0.5f }, 13, 17);
        // The side houses are turned to face each other across the square. Both take up z from 10
        // to 16, and their depth of 4.6 ends at the edges: 4.6 - 4.6 = 0 and 21.4 + 4.6 = 26.
        bench.Put(new House { width = 6, depth = 4.6f, lit = 0.6f }, new Place(4.6f, 10, -90));
        bench.Put(new House { width = 6, depth = 4.6f, lit = 0.6f }, new Place(21.4f, 16, 90));
    }

    static void Stalls(Bench bench)
    {
        bench.Put(new Stall(), 8.2f, 8.7f, 10);
        bench.Put(new Stall(), 17.8f, 8.6f, -12);
        bench.Put(new Booth { width = 2, depth = 1.8f, height = 3.3f }, 10.7f, 12.7f, 8);
        bench.Put(new Booth { width = 1.8f, depth = 1.8f, height = 3 }, 15.6f, 13.2f, -15);
        bench.Put(new Counter { width = 3.2f, depth = 1 }, 13, 8.4f);
        bench.Put(new Barrow(), 20.4f, 6.2f, 40);
        bench.Put(new Cart(), 5.6f, 6, 70);
    }

    /// <summary>Arms on a rack, armour on a stand, and whatever else its last owner has no use for.</summary>
    static void Wares(Bench bench)
    {
        bench.Put(new ArmsRack(), 10.5f, 6.9f, 14);
        bench.Put(new ArmourStand(), 15.4f, 6.9f, -10);
        bench.Put(new ArmourStand { cloth = Color.Hex("56695F") }, 16.3f, 6.5f, -22);
        // At least one tuple needs a float in every slot, for the array takes its type from that
        // one and converts the whole numbers in the others.
        foreach (var (x, z, size) in new[] { (7, 6.8f, 1f), (19.4f, 8.2f, 0.95f), (12.6f, 11.2f, 1),
            (13.4f, 11.3f, 0.9f) }) bench.Put(new Barrel { size = size }, x, z);
        // The last number is the height: the crate at 0.8 stands on the one before it, whose size
        // is 0.8.
        foreach (var (x, z, yaw, size, y) in new[] { (9.3f, 6.2f, 20f, 0.6f, 0f), (18.9f, 6.7f, -14, 0.8f, 0),
            (18.9f, 6.8f, 20, 0.5f, 0.8f) }) bench.Put(new Crate { size = size }, x, z, yaw, y);
        foreach (var (x, z) in new[] { (12, 7.3f), (14.1f, 7.2f), (8.4f, 7.2f) }) bench.Put(new Basket(), x, z);
        bench.Put(new RowOfBoots { pairs = 4 }, 13, 7.4f);
        bench.Put(new Brazier(), 6.6f, 9.8f);
        bench.Put(new StreetLamp(), 19.9f, 9.8f, 180);
    }

    /// <summary>Lanterns on a sagging rope.</summary>
    internal static void Line(Bench bench, Vector3 from, Vector3 to)
    {
        const int parts = 10;
        foreach (var end in new[] { from, to }) bench.Beam(end with { Y = 0 }, end with { Y = end.Y + 0.1f }, 0.11f, 0.11f, Palette.Timber[1]);
        var before = from;
        for (int i = 1; i <= parts; i++)
        {
            // A straight run from post to post, lowered by half a sine wave: nothing at the ends,
            // 0.7 in the middle, so a rope tied at 3.7 hangs at 3 there. The vector is multiplied
            // by i before it is divided, so no whole-number division cuts the fraction off.
            var next = (from + (to - from) * i / parts) - new Vector3(0, 0.7f * MathF.Sin(i * MathF.PI / parts), 0);
            bench.Lath(before, next, 0.03f, 0.03f, Palette.Rope);
            // True for i = 2, 5 and 8, which lie evenly about the middle and keep lanterns off the
            // posts.
            if (i % 3 == 2) bench.Put(new Lantern(), next.X, next.Z, y: next.Y - 0.44f);
            before = next;
        }
    }
}

/// <summary>Swords, axes and spears that lean in a frame; their edges look towards -z.</summary>
public sealed class ArmsRack : Piece
{
    public override void Build(Bench bench)
    {
        foreach (int side in Sides) bench.Beam(new(side * 0.95f, 0, 0.1f), new(side * 0.95f, 1.35f, 0.1f), 0.1f, 0.1f, Palette.Timber[1]);
        foreach (float y in new[] { 0.35f, 1.2f }) bench.Beam(new(-1.05f, y, 0.1f), new(1.05f, y, 0.1f), 0.09f, 0.09f, Palette.Planks[0]);
        var steel = new Paint(Color.Hex("9BA2A6"), Finish.Steel, 0.012f);
        // Seven weapons from x = -0.78 to 0.78, inside the posts at 0.95. The remainder of i by 3
        // picks the kind: 0 a sword, 1 an axe, 2 a spear.
        for (int i = 0; i < 7; i++)
        {
            // Turned about its foot first and moved afterwards. Leaning 7 degrees from z = -0.12,
            // a weapon is at about 0.03 when it reaches the upper rail at 1.2, just in front of
            // the wood.
            var at = TurnX(7) * TurnZ(bench.Chance.Either(3)) * At(-0.78f + i * 0.26f, 0.03f, -0.12f);
            if (i % 3 == 2)
            {
                bench.Add(Shape.Turned(6, new(0, 0.025f), new(1.75f, 0.025f)), at, new(Palette.Ladder, Finish.WoodUp, 0.01f));
                bench.Add(Shape.Prism(0.03f, new(-0.08f, 1.75f), new(0.08f, 1.75f), new(0, 2.15f)), at, steel);
            }
            else if (i % 3 == 1)
            {
                bench.Add(Shape.Turned(6, new(0, 0.025f), new(1.25f, 0.025f)), at, new(Palette.Planks[1], Finish.WoodUp, 0.01f));
                bench.Add(Shape.Prism(0.04f, new(0, 1), new(0.22f, 0.88f), new(0.26f, 1.12f), new(0.22f, 1.32f), new(0, 1.18f)), at, steel);
            }
            else
            {
                bench.Add(Shape.Prism(0.025f, new(0, 0), new(0.05f, 0.12f), new(0.05f, 0.95f), new(-0.05f, 0.95f), new(-0.05f, 0.12f)), at, steel);
                // The sword stands on its point, so the guard belongs at 0.97, above the blade. It
                // is raised before at is applied and thus shares the blade's lean; the other way
                // round it would rise straight up and miss the blade.
                bench.Trim(Shape.Box(0.28f, 0.05f, 0.06f), At(0, 0.97f, 0) * at, new(Palette.Brass, Finish.Steel, 0.01f));
                bench.Trim(Shape.Turned(6, new(0.97f, 0.028f), new(1.17f, 0.028f), new(1.18f, 0.05f), new(1.25f, 0.04f)), at,
                    new(Color.Hex("4A3226"), Finish.Varnish, 0.01f));
            }
        }
    }
}

/// <summary>A wooden cross that wears a cuirass and a helmet better than some.</summary>
public sealed class ArmourStand : Piece
{
    public Color cloth = Color.Hex("7E3B2C");

    public override void Build(Bench bench)
    {
        var steel = new Paint(Color.Hex("8F979C"), Finish.Steel, 0.02f);
        bench.Add(Shape.Turned(8, new(0, 0.3f), new(0.07f, 0.28f)), Vector3.Zero, new(Palette.Timber[0], Finish.WoodAlongX, 0.02f));
        bench.Beam(new(0, 0, 0), new(0, 1.6f, 0), 0.08f, 0.08f, Palette.Planks[1]);
        bench.Add(Shape.Loft(10, 0.28f, [new(0.8f, 0.2f, 0.15f), new(1.02f, 0.25f, 0.19f), new(1.24f, 0.27f, 0.2f), new(1.38f, 0.2f, 0.14f),
            new(1.42f, 0.1f, 0.09f)]), Vector3.Zero, steel);
        // The skirt ends at 0.82 and the cuirass begins at 0.8, so the overlap leaves no gap at
        // the waist.
        bench.Add(Shape.Loft(12, 0.2f, [new(0.42f, 0.34f, 0.27f), new(0.82f, 0.21f, 0.16f)]), Vector3.Zero, new(cloth, Finish.Plaster, 0.03f));
        foreach (int side in Sides) bench.Add(Shape.Ball(8, 4, new(0.14f, 0.11f, 0.14f)), new Vector3(side * 0.3f, 1.3f, 0), steel);
        // The helmet starts at 1.55 and hides the top of the post, which ends at 1.6.
        bench.Add(Shape.Turned(10, new(1.55f, 0.24f), new(1.59f, 0.25f), new(1.6f, 0.16f), new(1.76f, 0.15f), new(1.86f, 0.05f)), Vector3.Zero, steel);
    }
}
