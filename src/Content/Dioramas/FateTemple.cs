/*
 * Builds a temple around a stone hand whose fingers are a separate moving part. FateTemple gives
 * the fingers through Moving and the rest through Furnish, so hand and fingers meet only because
 * both use HandX, HandY and HandZ. AskingHand also lends its marble, its palm axes and its way of
 * making a finger to AskingFingers. The door and the lesson on the book are put, marked and viewed
 * under the same blessing names. The remaining pieces are built around their own origins and
 * placed by the temple.
 */
namespace Korvessa.Content;

/// <summary>
/// The temple that sews with fate: a pale hand of stone asks for something, and the thread of everybody's story runs through
/// its fingers. Each blessing has something that stands for it, and a view called like it; all leave the right side free.
/// </summary>
public sealed class FateTemple : Hall
{
    const float HandX = 6.4f, HandZ = 7.3f, HandY = 0.5f;

    static readonly Color thread = Color.Hex("7CC4B8");

    /// <summary>
    /// The place must be the same as that of the AskingHand in Furnish, or the fingers would part
    /// from the palm.
    /// </summary>
    public override IReadOnlyList<(string name, Piece piece)> Moving =>
        [("fingers", new Moved(new AskingFingers(), new Place(HandX, HandZ, Y: HandY)))];

    protected override void Floor(Bench bench)
    {
        bench.Put(new Earth { width = Width, depth = Depth }, 0, 0);
        bench.Put(new Slabs { width = Width, depth = Depth, slab = 1.2f, worn = 0.25f }, 0, 0);
    }

    protected override Piece Wall(float length, bool isBack) => new StoneWall
    {
        length = length, height = Height + 1, thickness = 0.34f, row = 0.46f, blind = true, wash = Color.Hex("8E9A98"),
        openings = [.. Enumerable.Range(0, 3).Select(i => new Opening(length * (0.17f + i * 0.33f), 0.8f, 2, 4.2f, Filling.LitGlass))],
    };

    protected override void Furnish(Bench bench)
    {
        const float x = HandX, z = HandZ;
        // Three round steps, each 0.17 high and 0.6 narrower than the one below. They end at 0.51,
        // so the hand at HandY = 0.5 sinks in slightly and shows no gap.
        for (int i = 0; i < 3; i++)
            bench.Add(Shape.Turned(24, new(0, 2.9f - i * 0.6f), new(0.17f, 2.85f - i * 0.6f)), new Vector3(x, i * 0.17f, z), Bench.Masonry(Palette.Stones[i]));
        bench.Put(new AskingHand(), x, z, y: HandY);
        foreach (var (blessing, piece, at, turn) in new (string, Piece, Vector3, float)[]
            { ("deathBlessing", new OpenDoor(), new(2.7f, 0, 8.1f), -14), ("xpBlessing", new HardLesson(), new(14.1f, 0, 7.5f), 12) })
        {
            bench.Put(piece, at.X, at.Z, turn);
            // The mark has the same name as the view set in Marks; a new blessing needs both.
            bench.Mark(blessing, at);
        }
        foreach (float column in new[] { 1.2f, 4.2f, 8.6f, 11.8f, 15.8f }) bench.Put(new Pillar { height = Height + 0.6f }, column, Depth - 0.9f);
        for (int i = 0; i < 44; i++)
        {
            // Neighbours in the count are 2.39 radians, about 137 degrees, apart, which spreads
            // the candles without visible rows. Their three distances of 1.95, 2.47 and 2.99 fall
            // on the middle step, the lowest step and the floor, and the heights 0.34, 0.17 and 0
            // follow from that. New step radii need new distances.
            float angle = i * 2.39f, away = 1.95f + i % 3 * 0.52f;
            var at = new Vector3(x + MathF.Cos(angle) * away, (2 - i % 3) * 0.17f, z + MathF.Sin(angle) * away);
            bench.Put(new Candle { height = 0.26f }, at.X, at.Z, y: at.Y);
        }
        foreach (int side in Sides) bench.Light(new(x + side * 1.9f, 1, z - 1.5f), 7, 2.6f);
        bench.Put(new Spindle { colour = thread }, 9.5f, 6.9f);
        // The second point is the top of the yarn on the spindle placed just before, so the two
        // have to move together.
        Threads(bench, new(x + 0.2f, 3.2f, z - 0.5f), new(9.5f, 2.05f, 6.9f));
        foreach (var (brazierX, brazierZ) in new[] { (1.2f, 4.6f), (12.1f, 8.6f) }) bench.Put(new Brazier(), brazierX, brazierZ);
        foreach (float banner in new[] { 10.2f, 13.8f }) bench.Put(new Banner { cloth = Color.Hex("34585A"), height = 2.8f }, banner, Depth - 0.36f, y: 4.6f);
        foreach (var (settle, row) in new[] { (15.2f, 3.4f), (15.2f, 2.1f) }) bench.Put(new Settle { length = 2.4f }, settle, row, 24);
        bench.Put(new Basket(), 4.3f, 5.6f);
        bench.Put(new Flowers(), 8.9f, 4.9f);
        bench.Put(new Flowers(), 4.2f, 4.6f);
    }

    /// <summary>From the hand to the spindle, and from there up to where nobody sees the end.</summary>
    static void Threads(Bench bench, Vector3 hand, Vector3 spindle)
    {
        for (int i = 0; i < 7; i++)
        {
            var from = hand + new Vector3((i - 3) * 0.22f, bench.Chance.Either(0.3f), bench.Chance.Either(0.2f));
            // Threads with an even number, four of the seven, end at the spindle, a little above
            // one another; the odd ones go up and out of sight.
            Vector3 up = new(1.5f + i * 2.2f, 5.2f, 8 + i % 3 * 0.7f), end = i % 2 == 0 ? spindle + new Vector3(0, i * 0.05f, 0) : up;
            var before = from;
            for (int part = 1; part <= 8; part++)
            {
                float share = part / 8f;
                // A straight line lowered by half a sine wave: 0.5 in the middle and nothing at
                // either end, so the ends stay where they belong. Eight short boxes follow this
                // curve.
                var next = (from + (end - from) * share) - new Vector3(0, 0.5f * MathF.Sin(share * MathF.PI), 0);
                bench.Trim(Shape.Box(0.018f, Vector3.Distance(before, next), 0.018f), Between(before, next), new(thread, Finish.Fire, 0.002f, 0));
                before = next;
            }
        }
    }

    protected override void Marks(Bench bench)
    {
        // Each view aims at a larger x than that of its subject, by 0.8 to 2.1, so that the
        // subject stands to one side. The hand is at 6.4, for example, and "temple" looks at 8.5.
        View(bench, "temple", new(9.2f, 2.5f, -0.6f), new(8.5f, 1.75f, 7.3f));
        View(bench, "donate", new(8.5f, 2.5f, 0.9f), new(7.9f, 1.9f, 7.3f));
        View(bench, "deathBlessing", new(4.9f, 2, 2.6f), new(3.9f, 1.35f, 8.1f));
        View(bench, "xpBlessing", new(15.6f, 2.1f, 3), new(14.9f, 1.15f, 7.5f));
    }
}

/// <summary>Vethiss counts on it: a hand as large as a man, palm towards -z. Its four fingers are a piece of their own, for they take things.</summary>
public sealed class AskingHand : Piece
{
    internal static readonly Paint marble = new(Color.Hex("CFCBBE"), Finish.Stone, 0.03f, 0.015f);

    /// <summary>From the palm's own axes to those of the hand.</summary>
    internal static readonly Matrix4x4 palm = TurnX(14) * At(0, 0.95f, 0);

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Turned(14, new(0, 0.62f), new(0.16f, 0.56f), new(0.26f, 0.4f)), Vector3.Zero, Bench.Masonry(Palette.Stones[2]));
        // With three numbers the profile is oval: the distance along the axis, then the half
        // widths in x and z.
        bench.Add(Shape.Turned(12, new(0.2f, 0.34f, 0.28f), new(0.7f, 0.29f, 0.23f), new(1, 0.33f, 0.24f)), Vector3.Zero, marble);
        bench.Add(Shape.Turned(12, new(0.66f, 0.34f, 0.28f), new(0.78f, 0.34f, 0.28f)), Vector3.Zero, new(Palette.Brass, Finish.Steel, 0.02f));
        bench.Add(Shape.Loft(12, 0.45f, [new(0, 0.32f, 0.2f), new(0.3f, 0.5f, 0.24f), new(0.72f, 0.56f, 0.2f), new(0.9f, 0.53f, 0.16f),
            new(1, 0.46f, 0.1f)]), palm, marble);
        // The thumb, made like the other fingers but part of this piece, so it stays still when
        // they move.
        Finger(bench, Vector3.Transform(new(0.44f, 0.32f, -0.04f), palm), new(1, 0.85f, -0.3f), 0.9f, 0.145f);
        // What somebody gave today.
        for (int i = 0; i < 3; i++)
            bench.Trim(Shape.Turned(10, new(0, 0.12f), new(0.025f, 0.12f)), TurnY(i * 40) * At(-0.35f + i * 0.34f, 0.265f, -0.47f + i % 2 * 0.05f),
                new(Palette.Brass, Finish.Steel, 0.01f));
    }

    /// <summary>Three bones, each bent a little more towards whoever stands before it.</summary>
    internal static void Finger(Bench bench, Vector3 from, Vector3 way, float length, float thick)
    {
        for (int bone = 0; bone < 3; bone++)
        {
            // The bend towards -z is 0.04, 0.34 and 0.64, each added to the way the last bone
            // took, so the finger curls more and more. Normalizing keeps the bones' lengths
            // independent of it.
            way = Vector3.Normalize(way + new Vector3(0, 0, -0.3f * bone - 0.04f));
            // The bones take 0.42, 0.34 and 0.26 of the length, together 1.02 of it. A fourth or
            // fifth would still shrink in the same steps.
            var to = from + way * length * (0.42f - bone * 0.08f);
            float thin = thick * (1 - bone * 0.1f);
            if (bone == 0) bench.Add(Shape.Ball(8, 5, new(thick * 1.12f)), from, marble);
            // The bone starts a little before its joint and ends in a narrower cap beyond it, so
            // that no gap opens where the next one bends away.
            bench.Add(Shape.Turned(8, new(-0.03f, thin * 0.96f), new(0.06f, thin), new(Vector3.Distance(from, to), thin * 0.9f),
                new(Vector3.Distance(from, to) + thin * 0.45f, thin * 0.5f)), From(from, to), marble);
            from = to;
        }
    }
}

/// <summary>The fingers of <see cref="AskingHand"/>, which bend at the point "knuckles".</summary>
public sealed class AskingFingers : Piece
{
    const float Knuckles = 0.9f; // above the wrist

    public override void Build(Bench bench)
    {
        for (int i = 0; i < 4; i++)
        {
            // The fingers stand 0.27 apart, evenly about the middle, and the same x tilts each one
            // outwards. The third is the longest.
            float x = (i - 1.5f) * 0.27f, length = i switch { 0 => 0.86f, 1 => 1.08f, 2 => 1.14f, _ => 1.02f };
            AskingHand.Finger(bench, Vector3.Transform(new(x, Knuckles, 0), AskingHand.palm), new(x * 0.5f, 1, 0.12f), length, 0.125f);
        }
        // In the middle of the row and through the same matrix as the fingers' roots, so that
        // whoever bends them turns them about their real joints.
        bench.Mark("knuckles", Vector3.Transform(new(0, Knuckles, 0), AskingHand.palm));
    }
}

/// <summary>A door without a house. It stands ajar, and what shines through it is no lamp.</summary>
public sealed class OpenDoor : Piece
{
    const float Width = 1.15f, High = 2.3f, Post = 0.2f;

    public override void Build(Bench bench)
    {
        for (int i = 0; i < 2; i++)
            bench.Add(Shape.Turned(20, new(0, 1.35f - i * 0.3f), new(0.13f, 1.32f - i * 0.3f)), new Vector3(0, i * 0.13f, 0), Bench.Masonry(Palette.Stones[i]));
        // Half a post is added to half the width, which leaves an opening of exactly Width between
        // the posts.
        foreach (int side in Sides)
            bench.Beam(new(side * (Width + Post) / 2, 0.2f, 0), new(side * (Width + Post) / 2, High + 0.2f, 0), Post, Post, Palette.Timber[1]);
        bench.Beam(new(-Width / 2 - 0.35f, High + 0.3f, 0), new(Width / 2 + 0.35f, High + 0.3f, 0), Post, 0.24f, Palette.Timber[0]);
        // Put turns the leaf about its origin, which is the hinge, so 52 degrees open the door
        // without moving it off its post.
        bench.Put(new Leaf(), -Width / 2, -0.02f, 52, 0.24f);
        var light = new Paint(Color.Hex("E4ECEA"), Finish.Fire, 0.002f, 0.02f);
        // Behind the leaf and as large as the opening; its upper edge at 2.52 is covered by the
        // lintel, which begins at 2.48.
        bench.Trim(Shape.Box(Width, High, 0.02f), new Vector3(0, High / 2 + 0.22f, 0.08f), light);
        bench.Light(new(0, 1.3f, -0.9f), 5, 2.2f);
        foreach (var (x, z, high) in new[] { (-0.95f, -0.55f, 0.34f), (0.98f, -0.45f, 0.24f), (0.8f, -0.75f, 0.18f) })
            bench.Put(new Candle { height = high }, x, z, y: 0.13f);
    }

    /// <summary>The door itself, hung at its left edge.</summary>
    sealed class Leaf : Piece
    {
        /// <summary>
        /// The door is placed by its middle, so half the width brings its left edge to the origin,
        /// less 0.03 of play.
        /// </summary>
        public override void Build(Bench bench) => bench.Put(new Door { width = Width - 0.06f, height = High - 0.08f }, Width / 2, 0);
    }
}

/// <summary>What Ismara teaches with: a book on its stand, a candle that has burnt down over it, and an arrow right through the page.</summary>
public sealed class HardLesson : Piece
{
    public override void Build(Bench bench)
    {
        var page = new Paint(Color.Hex("E8DCBC"), Finish.Plaster, 0.01f, 0.03f);
        bench.Add(Shape.Turned(18, new(0, 0.95f), new(0.14f, 0.92f)), Vector3.Zero, Bench.Masonry(Palette.Stones[1]));
        bench.Add(Shape.Turned(8, new(0.12f, 0.34f), new(0.2f, 0.3f), new(0.26f, 0.09f), new(0.7f, 0.07f), new(0.78f, 0.13f), new(0.84f, 0.07f),
            new(1.15f, 0.07f)), Vector3.Zero,
            new(Palette.Timber[1], Finish.WoodUp, 0.02f));
        // The slope of the desk. What is multiplied by it from the left is given in the desk's own
        // axes, so book, writing and arrow tilt with it when the angle changes.
        var desk = TurnX(-32) * At(0, 1.22f, 0);
        bench.Add(Shape.Box(1.1f, 0.06f, 0.74f), desk, new(Palette.Planks[1], Finish.WoodAlongX, 0.02f));
        bench.Trim(Shape.Box(1.1f, 0.1f, 0.05f), At(0, 0.06f, -0.36f) * desk, new(Palette.Planks[0], Finish.WoodAlongX, 0.015f));
        bench.Trim(Shape.Box(0.98f, 0.035f, 0.64f), At(0, 0.045f, 0) * desk, new(Color.Hex("6E2A22"), Finish.Varnish, 0.012f));
        foreach (int side in Sides)
        {
            // The opposite turns make the two halves of the open book mirror each other.
            bench.Add(Shape.Box(0.44f, 0.07f, 0.58f), TurnZ(side * 7) * At(side * 0.23f, 0.1f, 0) * desk, page);
            for (int line = 0; line < 7; line++)
                bench.Trim(Shape.Box(0.3f - line * 5 % 3 * 0.03f, 0.006f, 0.018f), TurnZ(side * 7) * At(side * 0.23f, 0.14f, 0.2f - line * 0.065f) * desk,
                    new(Color.Hex("3A2C22"), Finish.Paint, 0.001f));
        }
        // The arrow's own slant comes first, then its place on the page, then the desk. It starts
        // at its lower end and is 0.72 long.
        var shot = TurnX(24) * TurnZ(-16) * At(0.2f, 0.12f, 0.04f) * desk;
        bench.Add(Shape.Turned(6, new(0, 0.016f), new(0.72f, 0.016f)), shot, new(Palette.Planks[2], Finish.WoodUp, 0.004f));
        for (int feather = 0; feather < 3; feather++)
            bench.Trim(Shape.Box(0.07f, 0.17f, 0.008f), At(0.045f, 0.62f, 0) * TurnY(feather * 120) * shot, new(Color.Hex("B4472F"), Finish.Plaster, 0.002f));
        bench.Put(new Candle { height = 0.3f }, 0.44f, 0.22f, y: 1.3f);
        bench.Put(new Candle { height = 0.2f }, -0.62f, -0.45f, y: 0.14f);
        bench.Put(new Candle { height = 0.34f }, 0.66f, -0.35f, y: 0.14f);
        bench.Light(new(0.4f, 1.9f, -0.5f), 5, 2.2f);
    }
}

/// <summary>A tall spindle full of thread, in a stand of three legs.</summary>
public sealed class Spindle : Piece
{
    public Color colour;

    public override void Build(Bench bench)
    {
        for (int i = 0; i < 3; i++)
        {
            // The legs are a third of a circle apart and lean in from 0.5 to 0.08, where they meet
            // the shaft.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
            bench.Beam(new(cos * 0.5f, 0, sin * 0.5f), new(cos * 0.08f, 0.75f, sin * 0.08f), 0.08f, 0.08f, Palette.Timber[1]);
        }
        bench.Add(Shape.Turned(10, new(0.6f, 0.05f), new(0.72f, 0.3f), new(0.8f, 0.3f), new(0.84f, 0.06f), new(2.3f, 0.04f), new(2.42f, 0.015f)),
            Vector3.Zero, new(Palette.Planks[2], Finish.WoodUp, 0.02f));
        var yarn = Shape.Turned(12, new(0.86f, 0.1f), new(1.15f, 0.34f), new(1.3f, 0.37f), new(1.45f, 0.35f), new(1.65f, 0.27f), new(2.05f, 0.09f));
        // Sixty is twelve sides times the five bands between six profile points, so a change to
        // the yarn's shape changes this number. The tones follow one another as 0.75, 1.11, 0.99
        // and 0.87, so that neighbouring faces differ.
        for (int face = 0; face < 60; face++) yarn.Tint(face, colour.Toned(0.75f + 0.12f * (face * 7 % 4)));
        bench.Add(yarn, Vector3.Zero, new(colour, Finish.Plaster, 0.02f));
        // Nine rings of thread, widest at the fourth, close to where the yarn is thickest. They
        // tilt 8 degrees to one side and the other in turn, so the thread looks wound crosswise.
        for (int i = 0; i < 9; i++)
            bench.Trim(Shape.Turned(12, new(0, 0.35f - MathF.Abs(i - 3) * 0.026f), new(0.025f, 0.35f - MathF.Abs(i - 3) * 0.026f)),
                TurnZ(8 * (i % 2 * 2 - 1)) * At(0, 1 + i * 0.095f, 0), new(colour.Toned(1.1f), Finish.Plaster, 0.008f));
    }
}
