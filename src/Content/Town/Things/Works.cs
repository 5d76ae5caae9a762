/*
 * Builds timber, cargo, rubble and workshop props out of simple shapes. A caller sets a piece's
 * public size fields first, because Build reads them and hands the finished shapes to the Bench,
 * with plain boxes for Cast and Stop in some pieces. Coordinates are local with y up; Barge
 * measures its heights from the water level, and IronRing hangs from its origin. Where
 * bench.Chance picks colours, sizes or tilts, equal fields can still give different pieces. Bale
 * and IronRing call neither Cast nor Stop.
 */
namespace Korvessa.Content;

/// <summary>Logs laid crosswise, as they hold up the roof of a mine; tall enough to hide behind.</summary>
public sealed class Crib : Piece
{
    public float width = 0.85f, depth = 0.85f, height = 2.8f;

    public override void Build(Bench bench)
    {
        const float log = 0.21f;
        int layers = Measures.Parts(height, log, least: 2);
        // Dividing by the whole number of layers makes them fill the height exactly, so a log's
        // height follows from this share and not from the nominal 0.21.
        float each = height / layers;
        for (int i = 0; i < layers; i++)
        {
            bool isAlongX = i % 2 == 0;
            // The outer logs lie at -away and +away. Half a log is about 0.11 thick and the inset
            // is 0.13, which keeps their outer faces 0.02 inside the footprint.
            float length = isAlongX ? width : depth, away = (isAlongX ? depth : width) / 2 - log * 0.62f;
            // At the default 0.85, 2 * away is 0.59, which rounds to one gap and gives two logs; a
            // side of 3 gives 2.74, four gaps and five logs. The minimum of two also keeps the
            // division by logs - 1 below from being one by zero.
            int logs = Math.Max(2, (int)MathF.Round(2 * away / 0.75f) + 1);
            for (int number = 0; number < logs; number++)
            {
                // The overhang lengthens a log by the same amount at both ends, up to 0.1 beyond
                // the footprint; the Stop box ignores it.
                float aside = -away + number * 2 * away / (logs - 1), over = bench.Chance.Range(0, 0.1f);
                var (half, middle) = (length / 2 + over, (i + 0.5f) * each);
                var (from, to) = isAlongX ? (new Vector3(-half, middle, aside), new Vector3(half, middle, aside))
                    : (new(aside, middle, -half), new(aside, middle, half));
                bench.Lath(from, to, log * 1.05f, each * 0.98f,
                    bench.Chance.Pick(bench.Chance.Happens(0.3f) ? Palette.Planks : Palette.Timber).Toned(1.12f), 0.04f, 0.016f);
            }
        }
        // Full of rubble, so that nobody shoots through.
        var fill = Shape.Box(width - 2 * log, height - 0.06f, depth - 2 * log);
        bench.Trim(fill, new Vector3(0, height / 2, 0), new(Color.Hex("40362B"), Finish.Stone, 0.05f));
        bench.Cast(Shape.Box(width - 0.1f, height, depth - 0.1f), new Vector3(0, height / 2, 0));
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}

/// <summary>A flat boat, its covered load as high as a warrior's breast on the quay. Put it at street height, its length along x.</summary>
public sealed class Barge : Piece
{
    static readonly Color[] cloths = [Color.Hex("6F6A55"), Color.Hex("7A5A45"), Color.Hex("55645F")];

    public float length = 1.1f, width = 1;

    public override void Build(Bench bench)
    {
        float water = Measures.WaterLevel, half = length / 2, side = width / 2;
        // Hull also makes the barge's Cast box, so only Stop is left to do here.
        Hull(bench, water, half, side);
        // Its load lies under one oiled cloth, drawn tight over hoops.
        float foot = water + 0.3f, top = Measures.Low - 0.06f, back = -half * 0.82f, front = half * 0.62f;
        var cloth = bench.Chance.Pick(cloths);
        // Lays a loft on its side: its width runs along z, its rising axis along x and its depth
        // along y. The axes are swapped in cyclic order, which turns the shape without mirroring
        // it.
        Matrix4x4 Along(float x) => Axes(new(0, 0, 1), new(1, 0, 0), new(0, 1, 0), new(x, foot, 0));
        // The sections hold half sizes measured from the loft's axis, which lies at foot. The
        // cloth therefore reaches up to top, and its lower half hangs down into the hull.
        bench.Add(Shape.Loft(10, 0.35f, [new(0, side * 0.86f, top - foot), new(0.06f, side * 0.9f, top - foot),
            new(front - back - 0.06f, side * 0.88f, top - foot), new(front - back, side * 0.7f, (top - foot) * 0.85f)], turn: 0),
            Along(back), new(cloth, Finish.Plaster, 0.05f));
        int hoops = Measures.Parts(front - back, 0.4f, least: 2);
        // Starts at 1 and stops before hoops, since a hoop at 0 or at the last step would sit on
        // an end of the load. Three parts give two hoops.
        for (int i = 1; i < hoops; i++)
            bench.Trim(Shape.Loft(10, 0.35f, [new(0, side * 0.93f, top - foot + 0.02f), new(0.05f, side * 0.93f, top - foot + 0.02f)], turn: 0),
                Along(back + i * (front - back) / hoops), new(Palette.Rope.Toned(0.85f), Finish.Plaster));
        // The lamp post stands 0.1 before the load and rises 0.5 above Measures.Low, higher than
        // the Stop box, which ends at Measures.Low.
        bench.Beam(new(front + 0.1f, water + 0.1f, 0), new(front + 0.1f, Measures.Low + 0.5f, 0), 0.09f, 0.09f, Palette.Timber[0]);
        bench.Trim(Shape.Turned(6, new(0, 0.07f), new(0.16f, 0.08f)), new Vector3(front + 0.1f, Measures.Low + 0.3f, 0.1f),
            new(Color.Hex("FFC070"), Finish.Fire, 0.01f));
        bench.Stop(new(0, (water + Measures.Low) / 2, 0), new(length, Measures.Low - water, width));
    }

    /// <summary>Three strakes that bend together at the bow.</summary>
    static void Hull(Bench bench, float water, float half, float side)
    {
        for (int strake = 0; strake < 3; strake++)
        {
            // Higher strakes lie further out, from 0.84 to the full half width. They rise by 0.15
            // but are 0.17 high, so each overlaps the one below by 0.02 and no gap opens.
            float wide = side * (0.84f + 0.08f * strake), foot = water - 0.04f + strake * 0.15f;
            var color = bench.Chance.Pick(Palette.Planks).Toned(strake == 2 ? 0.75f : 1);
            foreach (int z in Sides)
            {
                // At the bow z is 0, which makes both sides meet in one point; the 0.06 per strake
                // lets the bow lean forward as it rises.
                Vector3 stern = new(-half, foot, z * wide * 0.84f), waist = new(-half * 0.7f, foot, z * wide), bend = new(half * 0.55f, foot, z * wide),
                    bow = new(half + 0.06f * strake, foot + 0.1f, 0);
                foreach (var (from, to) in new[] { (stern, waist), (waist, bend), (bend, bow) }) bench.Lath(from, to, 0.07f, 0.17f, color);
            }
            // Closes the stern between the two ends that the side planks left open.
            bench.Lath(new(-half, foot, -wide * 0.84f), new(-half, foot, wide * 0.84f), 0.07f, 0.17f, color);
        }
        // The floor's outline is drawn upright and then laid flat by the quarter turn. It is
        // symmetric about its long axis, so the turn cannot swap port and starboard. The turn must
        // come before the shift, or it would swing the floor away from its height.
        bench.Trim(Shape.Prism(0.05f, new(-half, -side * 0.8f), new(half * 0.55f, -side * 0.9f), new(half, 0), new(half * 0.55f, side * 0.9f),
            new(-half, side * 0.8f)),
            TurnX(-90) * At(0, water + 0.08f, 0), new(Palette.Planks[3], Finish.WoodAlongX, 0.02f));
        bench.Cast(Shape.Box(2 * half - 0.1f, 1.4f, 1.6f * side), new Vector3(0, water + 0.9f, 0));
    }
}

/// <summary>Cloth or straw, tied with rope.</summary>
public sealed class Bale : Piece
{
    static readonly Color[] cloths = [Color.Hex("8F7D5C"), Color.Hex("75664D"), Color.Hex("6B5B4A"), Color.Hex("7A6A55")];

    /// <summary>
    /// There are no default sizes: whoever makes a bale must set all three, or it shrinks to
    /// nothing but its ropes' thin margins.
    /// </summary>
    public float width, depth, height;

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Loft(8, 0.7f, [new(0, width * 0.47f, depth * 0.47f), new(height * 0.2f, width / 2, depth / 2),
            new(height * 0.8f, width / 2, depth / 2), new(height, width * 0.44f, depth * 0.44f)]),
            Vector3.Zero, new(bench.Chance.Pick(cloths), Finish.Plaster, 0.05f));
        foreach (int side in Sides)
            bench.Trim(Shape.Box(0.035f, height + 0.03f, depth + 0.03f), new Vector3(side * width * 0.24f, height / 2, 0),
                new(Palette.Rope, Finish.WoodAlongZ, 0.01f));
    }
}

/// <summary>Fallen stones and beams, heaped breast-high.</summary>
public sealed class RubbleHeap : Piece
{
    public float width = 1, depth = 1, height = 1.1f;

    public override void Build(Bench bench)
    {
        // The core begins 0.05 below ground to leave no gap under its worn edge; the loose pieces
        // below hide its sides.
        bench.Add(Shape.Loft(7, 0.3f, [new(-0.05f, width * 0.5f, depth * 0.5f), new(height * 0.45f, width * 0.38f, depth * 0.38f),
            new(height * 0.85f, width * 0.15f, depth * 0.15f)]).Worn(bench.Chance, 0.06f),
            Vector3.Zero, new(Color.Hex("57503F"), Finish.Stone, 0.05f));
        // The count follows the footprint: 22 pieces for 1 by 1, none below about 0.045 square. It
        // runs down to 1, so i is never 0.
        for (int i = (int)(22 * width * depth); i > 0; i--)
        {
            // A step of 2.4 radians is close to the golden angle, which spreads successive pieces
            // around the heap without lining them up in spokes.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The square root spreads pieces evenly over the area; a plain share would crowd them
            // at the middle.
            float away = MathF.Sqrt(bench.Chance.Range(0f, 1f)), size = bench.Chance.Range(0.16f, 0.34f);
            var at = Matrix4x4.CreateFromYawPitchRoll(i, bench.Chance.Either(0.6f), bench.Chance.Either(0.6f))
                * At(cos * away * width * 0.42f, (1 - away) * height * 0.88f + 0.08f, sin * away * depth * 0.42f);
            // Of the default 22 pieces, 8 and 16 become beams and 5, 10, 15 and 20 bricks. The
            // beam test comes first, so piece 40 of a larger heap is a beam.
            if (i % 8 == 0) bench.Trim(Shape.Box(bench.Chance.Range(0.5f, 0.9f), 0.11f, 0.1f), at,
                new(bench.Chance.Pick(Palette.Timber), Finish.WoodAlongX));
            else bench.Trim(Shape.Box(size * 1.3f, size * 0.8f, size).Worn(bench.Chance, size * 0.14f), at,
                new(i % 5 == 0 ? Palette.Brick : bench.Chance.Pick(Palette.Stones), Finish.Stone, 0.03f));
        }
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}

/// <summary>A ring in the stone, for whoever brings a rope. It hangs at its place, outside towards -z.</summary>
public sealed class IronRing : Piece
{
    public override void Build(Bench bench)
    {
        const int parts = 8;
        bench.Trim(Shape.Box(0.16f, 0.16f, 0.06f), new Vector3(0, 0, 0), Bench.Iron(0.02f));
        for (int i = 0; i < parts; i++)
        {
            float angle = i * MathF.Tau / parts;
            // The circle's middle is 0.15 below the origin, equal to its radius, so the ring's top
            // meets the height of the plate.
            var at = new Vector3(MathF.Cos(angle) * 0.15f, MathF.Sin(angle) * 0.15f - 0.15f, -0.07f);
            // The extra quarter turn lays a link along the circle instead of pointing outwards.
            // Links are 0.13 long and about 0.115 apart, so they overlap and close the ring.
            bench.Trim(Shape.Box(0.13f, 0.05f, 0.05f), Matrix4x4.CreateRotationZ(angle + MathF.PI / 2) * At(at), Bench.Iron(0.015f));
        }
    }
}

/// <summary>A bench on which castings are cleaned, as high as a warrior's breast with what lies on it.</summary>
public sealed class CastersBench : Piece
{
    public float width = 1, depth = 0.9f;

    public override void Build(Bench bench)
    {
        const float top = 0.76f;
        foreach (int plank in new[] { -1, 0, 1 })
        {
            var end = new Vector3(-width / 2, top, plank * depth / 3);
            bench.Beam(end, end with { X = width / 2 }, depth / 3 - 0.02f, 0.09f, bench.Chance.Pick(Palette.Planks).Toned(0.85f));
        }
        foreach (int x in Sides)
            foreach (int z in Sides)
            {
                var foot = new Vector3(x * (width / 2 - 0.1f), 0, z * (depth / 2 - 0.1f));
                bench.Lath(foot, foot with { Y = top }, 0.13f, 0.13f, Palette.Timber[0]);
            }
        bench.Trim(Shape.Box(width - 0.1f, 0.05f, depth - 0.12f), new Vector3(0, 0.2f, 0), new(Palette.Timber[1], Finish.WoodAlongX));
        // Planks are 0.09 thick around top, so 0.045 more is their upper face. A width of 1 puts
        // castings at -0.26 and 0.16; the next, 0.58, fails the limit of 0.35.
        for (float x = 0.24f - width / 2; x < width / 2 - 0.15f; x += 0.42f) Casting(bench, new(x, top + 0.045f, bench.Chance.Either(depth * 0.16f)));
        // The tallest casting, 0.33 high on a face at 0.805, reaches 1.135, which this box just
        // covers. Change them together.
        bench.Stop(new(0, 0.57f, 0), new(width, 1.14f, depth));
    }

    /// <summary>A small bell, the clay mould of one, or bars that wait for the fire.</summary>
    static void Casting(Bench bench, Vector3 at)
    {
        switch (bench.Chance.Range(0, 3))
        {
            case 0:
                // The pairs are height and radius, from the wide mouth up to the narrow crown.
                bench.Add(Shape.Turned(9, new(0, 0.17f), new(0.03f, 0.155f), new(0.13f, 0.1f), new(0.24f, 0.085f), new(0.29f, 0.03f)), at,
                    new(Palette.Brass, Finish.Steel, 0.02f));
                break;
            case 1:
                bench.Add(Shape.Turned(8, new(0, 0.16f), new(0.2f, 0.15f), new(0.32f, 0.07f), new(0.33f, 0.03f)), at,
                    new(Color.Hex("8A5B42"), Finish.Plaster, 0.03f, 0.12f));
                break;
            default:
                for (int i = 0; i < 5; i++)
                {
                    // Two lie across the three below.
                    var bar = i < 3 ? At(0, 0.035f, (i - 1) * 0.11f) : TurnY(90) * At((i - 3.5f) * 0.12f, 0.11f, 0);
                    bench.Trim(Shape.Box(new Vector3(0.32f, 0.07f, 0.09f), topDepth: 0.7f), bar * At(at),
                        new(Palette.Brass.Toned(0.75f), Finish.Steel, 0.015f, 0.1f));
                }
                break;
        }
    }
}
