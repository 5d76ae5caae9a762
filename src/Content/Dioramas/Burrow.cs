/*
 * Furnishes an underground hall: Burrow overrides the floor, the walls and the furniture of Hall,
 * and hands its earth walls to EarthWall with the places of the tunnels. EarthWall covers a grid
 * with uneven earth, then strews stones and roots over it and sets a framed black disc at each
 * hole. Skin is the one source of the wall's surface, for the grid as well as for what sits on it.
 * Much of the detail is drawn from bench.Chance, so adding or reordering draws can change what is
 * built after them.
 */
namespace Korvessa.Content;

/// <summary>The family's cellar below all cellars, furnished with what was found: doors for tables, a street lamp, everybody's keys.</summary>
public sealed class Burrow : Hall
{
    protected override void Floor(Bench bench)
    {
        bench.Put(new Earth { width = Width, depth = Depth, bare = (_, _) => true }, 0, 0);
        // The sum of the two shares describes a diamond. A limit of 1.1 instead of 1 lets it run
        // past the patch of 8 by 4, so its four points are cut off blunt.
        bench.Put(new Cobbles { width = 8, depth = 4, covers = (x, z) => MathF.Abs(x - 4) / 4 + MathF.Abs(z - 2) / 2 < 1.1f }, Middle - 4, 2.6f);
        foreach (var (x, z) in new[] { (2.2f, 3), (14.6f, 3.6f), (4, 9.4f), (10, 9.6f) }) bench.Put(new Straw(), x, z);
    }

    protected override Piece Wall(float length, bool isBack) =>
        new EarthWall { length = length, height = Height, holes = isBack ? [3.1f, 8.2f, 13.7f] : [length * 0.45f] };

    protected override void Furnish(Bench bench)
    {
        // The props stand at x = 1.4, 6.1, 10.8 and 15.5, every second one 0.7 further back; the
        // street lamp below shares x = 6.1 with one of them.
        for (int i = 0; i < 4; i++) Prop(bench, 1.4f + i * 4.7f, 7.4f + i % 2 * 0.7f);
        bench.Put(new Cauldron(), 11, 7.6f, 20);
        bench.Put(new StreetLamp { height = 2.9f }, 6.1f, 8.4f, -14);
        Tables(bench);
        Keys(bench);
        foreach (var (x, z, size) in new[] { (0.9f, 5.6f, 1f), (1.6f, 6.2f, 0.85f), (15.9f, 7.8f, 1),
            (12.9f, 9.6f, 0.8f) }) bench.Put(new Barrel { size = size }, x, z);
        foreach (var (x, z, yaw, size) in new[] { (15.6f, 5.6f, 20f, 0.8f), (15.8f, 5.7f, 47, 0.55f), (4.6f, 9.5f, -12, 0.7f) })
            bench.Put(new Crate { size = size }, x, z, yaw, size < 0.6f ? 0.8f : 0);
        foreach (var (x, z) in new[] { (9.6f, 9.3f), (1.2f, 3.9f), (15.4f, 2.6f) }) bench.Put(new Basket(), x, z);
        bench.Put(new Quellite { size = 0.45f }, 15.9f, 9.7f);
        bench.Put(new Bones(), 12.4f, 6.4f);
        bench.Put(new RowOfBoots { pairs = 4 }, 2.6f, 8.9f, 15);
    }

    /// <summary>A pit prop under a beam, so that upstairs stays upstairs.</summary>
    static void Prop(Bench bench, float x, float z)
    {
        // The legs lean inwards, from 1.2 at the foot to 1.05 at the top, and end at 3.6, where
        // they meet the underside of the beam.
        foreach (int side in Sides) bench.Beam(new(x + side * 1.2f, 0, z), new(x + side * 1.05f, 3.6f, z), 0.2f, 0.2f,
            bench.Chance.Pick(Palette.Timber).Toned(1.2f));
        bench.Beam(new(x - 1.6f, 3.7f, z), new(x + 1.6f, 3.75f, z), 0.24f, 0.24f, bench.Chance.Pick(Palette.Planks));
    }

    /// <summary>Front doors on barrels, each with its number and a meal.</summary>
    static void Tables(Bench bench)
    {
        foreach (var (x, z, yaw) in new[] { (3.2f, 6.5f, 8f), (14, 6.9f, -12f) })
        {
            // Door, panels and knob are given in the door's own axes and then carried along by
            // this matrix. The barrels, mugs and candle are set out along the hall's axes instead,
            // so the yaw has to stay small: at 8 degrees a barrel is about 0.1 off the door's
            // middle line.
            var at = TurnY(yaw) * At(x, 0.86f, z);
            foreach (int side in Sides) bench.Put(new Barrel { size = 0.85f }, new Place(x + side * 0.7f, z, yaw));
            bench.Add(Shape.Box(2.3f, 0.08f, 1), at, new(Palette.Door, Finish.WoodAlongX, 0.03f));
            foreach (int side in Sides) bench.Trim(Shape.Box(0.8f, 0.03f, 0.66f), At(side * 0.5f, 0.05f, 0) * at,
                new(Palette.Door.Toned(1.25f), Finish.WoodAlongX, 0.03f));
            bench.Trim(Shape.Ball(7, 4, new(0.06f, 0.06f, 0.06f)), At(1.02f, 0.09f, -0.1f) * at, new(Palette.Brass, Finish.Steel));
            // The door's top is at 0.9 and its raised panels reach 0.925, hence the heights of
            // mugs and candle.
            for (int i = 0; i < 3; i++) bench.Put(new Mug(), x - 0.7f + i * 0.5f, z + bench.Chance.Either(0.25f), y: 0.92f);
            bench.Put(new Candle(), x + 0.3f, z + 0.1f, y: 0.94f);
            bench.Light(new(x, 1.5f, z - 0.4f), 4.5f, 1.6f);
        }
    }

    /// <summary>Nobody has counted them, and nobody has asked for them back.</summary>
    static void Keys(Bench bench)
    {
        for (int i = 0; i < 16; i++)
        {
            // Two groups of eight: the first runs from x = 0.6 to 3.12, the second from 13.2 to
            // 15.72 and 0.8 deeper in, which leaves the middle of the hall free.
            float x = 0.6f + i % 8 * 0.36f + (i >= 8 ? 12.6f : 0), drop = bench.Chance.Range(0.5f, 1.1f), z = i < 8 ? 7.3f : 8.1f,
                size = bench.Chance.Range(0.8f, 1.5f);
            bench.Lath(new(x, 3.65f, z), new(x, 3.65f - drop, z), 0.015f, 0.015f, Palette.Rope);
            var brass = new Paint(i % 3 == 0 ? Palette.Brass : Color.Hex("7E8388"), Finish.Steel, 0.008f);
            // Scaled before it is moved, so that a larger key still hangs from the end of its
            // cord.
            var at = Grown(size) * At(x, 3.62f - drop, z);
            bench.Trim(Shape.Turned(8, new(-0.015f, 0.06f), new(0.015f, 0.06f)), TurnX(90) * at, brass);
            bench.Trim(Shape.Box(0.028f, 0.22f, 0.025f), At(0, -0.15f, 0) * at, brass);
            bench.Trim(Shape.Box(0.08f, 0.05f, 0.02f), At(0.04f, -0.23f, 0) * at, brass);
        }
    }
}

/// <summary>Dug earth with roots, stones and round ways out; its inside looks towards -z.</summary>
public sealed class EarthWall : Piece
{
    const float Radius = 0.95f;

    public float length, height;
    /// <summary>Where a tunnel begins.</summary>
    public float[] holes = [];

    public override void Build(Bench bench)
    {
        // The number of grid steps follows from a wanted size of about 0.28, so long and short
        // walls have the same grain.
        int across = Measures.Parts(length, 0.28f), up = Measures.Parts(height, 0.28f);
        bench.Cover(across, up, (u, v) => Skin(bench, u * length, v * height),
            at => Color.Mix(Color.Hex("4A3A2B"), Color.Hex("7A6046"), bench.Noise(at, 1.1f, shift: 5)).Toned(0.8f + 0.3f * bench.Noise(at, 3.1f)),
                Finish.Plaster);
        bench.Cast(Shape.Box(length, height, 0.3f), new Vector3(length / 2, height / 2, 0.3f));
        // About 2.2 tries for each unit of length. A try that falls too near a tunnel is dropped
        // and not repeated, so walls with holes get fewer stones.
        for (int i = (int)(length * 2.2f); i > 0; i--)
        {
            var at = Skin(bench, bench.Chance.Range(0.2f, length - 0.2f), bench.Chance.Range(0.1f, height - 0.3f));
            if (holes.Any(hole => Vector2.Distance(new(hole, 0.7f), new(at.X, at.Y)) < Radius + 0.3f)) continue;
            // One try in four is a root: a length of 10 gives 22 tries, of which 4, 8, 12, 16 and
            // 20 may become roots.
            if (i % 4 == 0) Root(bench, at);
            else bench.Trim(Shape.Ball(6, 3, new(bench.Chance.Range(0.12f, 0.32f), bench.Chance.Range(0.1f, 0.24f), 0.14f))
                .Worn(bench.Chance, 0.04f), at, Bench.Masonry(bench.Chance.Pick(Palette.Stones).Toned(0.8f)));
        }
        foreach (float hole in holes) Tunnel(bench, hole);
    }

    /// <summary>
    /// The last term grows with the square of the height and makes the wall lean into the room:
    /// 0.18 at a height of 3, 0.5 at 5.
    /// </summary>
    static Vector3 Skin(Bench bench, float x, float y) => new(x, y, -0.15f - 0.55f * bench.Noise(new(x, y, 0), 0.7f) - 0.12f * y * y / 6);

    static void Root(Bench bench, Vector3 from)
    {
        for (int i = 0; i < 3; i++)
        {
            var to = from + new Vector3(bench.Chance.Either(0.3f), -bench.Chance.Range(0.2f, 0.45f), bench.Chance.Range(-0.12f, 0.02f));
            // Each piece starts as thick as the one before it ended: 0.05 to 0.036, 0.036 to
            // 0.022, 0.022 to 0.008. A fourth would end below zero, so more pieces need a gentler
            // taper.
            bench.Trim(Shape.Turned(5, new(0, 0.05f - i * 0.014f), new(Vector3.Distance(from, to), 0.036f - i * 0.014f)), From(from, to),
                new(Color.Hex("8A6F4E"), Finish.WoodUp, 0.01f));
            from = to;
        }
    }

    /// <summary>A black hole in a frame of barrel staves.</summary>
    static void Tunnel(Bench bench, float x)
    {
        const int staves = 11;
        var middle = new Vector3(x, 0.72f, -0.62f);
        // Nothing is cut out of the wall; the tunnel is a dark disc laid at its surface. It
        // reaches 0.23 below the floor, which hides its lower edge.
        bench.Trim(Shape.Turned(14, new(0, Radius), new(0.05f, Radius)), TurnX(-90) * At(middle), new(Color.Hex("0C0907"), Finish.Plaster, 0.01f, 0));
        for (int i = 0; i < staves; i++)
        {
            // Eleven staves stand 22 degrees apart from -20 to 200, the sixth at the very top; the
            // foot of the ring stays open. The divisor must be a float, or the whole-number
            // division would put ten staves in one place.
            var (sin, cos) = MathF.SinCos((i / (staves - 1f) * 220 - 20) * MathF.PI / 180);
            bench.Trim(Shape.Box(0.3f, 0.42f, 0.34f).Worn(bench.Chance, 0.03f),
                TurnZ(i / (staves - 1f) * 220 - 20 + 90) * At(middle + new Vector3(cos, sin, 0) * Radius + new Vector3(0, 0, -0.08f)),
                    new(bench.Chance.Pick(Palette.Planks), Finish.WoodUp, 0.03f, 0.1f));
        }
    }
}
