/*
 * Queues the landmarks, bridges, harbour and camp as closures in a CityScenery, keyed by how far
 * down the sheet they stand. Build draws nothing itself: the closures run in CityScenery.Cut,
 * sorted by that key, while the areas to keep clear are registered at once, so Build has to come
 * before anyone asks MayBuild. The landmark methods draw around a local origin at the foot, with y
 * negative upwards, and Build supplies place and scale. The cutter, with its pen and its random
 * numbers, is shared by all these drawings.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>What the city is famous for, half as large again as its neighbours; and its bridges, ships and camp.</summary>
sealed class CityLandmarks(Cutter cutter, CityScenery scenery)
{
    static readonly SKColor red = SKColor.Parse("A8382A"), marble = SKColor.Parse("F7EED8"), sand = SKColor.Parse("D9C8A4"),
        beam = SKColor.Parse("B37C46"), straw = SKColor.Parse("E2C98F"), brick = SKColor.Parse("A8553B");

    /// <summary>
    /// X and Y are the foot before bending, Size is the scale, and Room is the radius of the disc
    /// kept clear of houses. Front is added to the sorting key alone, so it changes what covers
    /// what but moves nothing.
    /// </summary>
    sealed record Landmark(float X, float Y, float Size, float Room, Action<CityLandmarks, Cutter> Cut, float Front = 0);

    /// <summary>
    /// Moving an entry moves the picture and its clear disc and, through Feet, also changes which
    /// spots CityPlan accepts for places. The famous places in CityPlan have coordinates of their
    /// own and do not follow.
    /// </summary>
    static readonly Landmark[] all =
    [
        new(690, 522, 1.35f, 34, (_, cutter) => SouthGate(cutter), Front: 14),
        new(592, 116, 1.45f, 36, (_, cutter) => BurntTemple(cutter)),
        new(214, 236, 1.2f, 34, (_, cutter) => OverdueLibrary(cutter)),
        new(806, 150, 1.45f, 44, (_, cutter) => DeepWinch(cutter)),
        new(346, 150, 1.25f, 42, (_, cutter) => HillOfLateGuests(cutter)),
        new(300, 292, 1.25f, 34, (_, cutter) => PatientMaze(cutter)),
        new(892, 262, 1.4f, 34, (_, cutter) => Mint(cutter)),
        new(505, 262, 1.35f, 30, (_, cutter) => BargainHall(cutter)),
        new(610, 262, 1.5f, 40, (_, cutter) => FirstWell(cutter)),
        new(290, 440, 1.2f, 26, (_, cutter) => BorrowedRow(cutter)),
        new(768, 446, 1, 22, (_, cutter) => MissingStreet(cutter)),
    ];

    /// <summary>Where they stand, before anything is bent.</summary>
    public static IEnumerable<SKPoint> Feet => all.Select(landmark => new SKPoint(landmark.X, landmark.Y));

    public void Build()
    {
        foreach (var landmark in all)
        {
            // Bent once and captured, so that the clear disc and the later drawing agree.
            var foot = CityPlan.Bend(new SKPoint(landmark.X, landmark.Y));
            // The disc is centred above the foot because buildings rise from it. For Room 34 the
            // centre lies 10.2 higher, and MayBuild then refuses feet from 34 above the landmark's
            // foot to 31.8 below it.
            scenery.KeepFree(foot.X, foot.Y - landmark.Room * 0.3f, landmark.Room);
            // The gate's Front of 14 lets it cover things whose feet lie up to 14 lower than its
            // own.
            scenery.Put(foot.Y + landmark.Front, () => cutter.At(foot.X, foot.Y, landmark.Size, () => landmark.Cut(this, cutter)));
        }
        Bridges();
        Harbour();
        Camp();
    }

    static void SouthGate(Cutter cutter)
    {
        cutter.Shape(Cutter.Stone, 1.1f, -18, 0, 18, 0, 18, -25, -18, -25);
        // Five battlements, 3 wide and 5.4 apart: the first spans -12 to -9, the last 9.6 to 12.6.
        for (int i = 0; i < 5; i++) cutter.Shape(Cutter.Stone, 0.8f, -12 + i * 5.4f, -25, -9 + i * 5.4f, -25, -9 + i * 5.4f, -28, -12 + i * 5.4f, -28);
        using var arch = Outline.Drawn(line =>
        {
            line.MoveTo(-8, 0);
            line.LineTo(-8, -10);
            // Half an oval around (0, -10), from the left over the top at y -18 to the right. The
            // false joins it to the line before instead of starting a new contour.
            line.ArcTo(new SKRect(-8, -18, 8, -2), 180, 180, false);
            line.LineTo(8, 0);
            line.Close();
        });
        cutter.Fill(arch, Cutter.Ink);
        for (int bar = -2; bar < 3; bar++) cutter.Fill(Cutter.Stone, bar * 3 - 0.4f, -3, bar * 3 + 0.4f, -3, bar * 3 + 0.4f, -17, bar * 3 - 0.4f, -17);
        // Drawn last, so that the towers stand in front of the wall.
        foreach (float side in (ReadOnlySpan<float>)[-20, 20]) cutter.Tower(side, 2, 15, 33, Cutter.Stone, red, 16);
    }

    static void BurntTemple(Cutter cutter)
    {
        cutter.Shadow(90, 24, 0, 40, -2, 36, -6, 24, -5);
        cutter.Shape(marble, 1, -26, 0, 26, 0, 26, -3.4f, -26, -3.4f);
        cutter.Shape(marble, 1, -24, -3.4f, 24, -3.4f, 24, -6, -24, -6);
        // Six columns, 4 wide and 8 apart, from -21 to 23. Those 18 high end at y -24, where the
        // remains of the roof lie: the first two carry the large piece, the last the small one.
        // Change a height or the order and a piece hangs in the air.
        float x = -21;
        foreach (float high in (ReadOnlySpan<float>)[18, 18, 8, 13, 5, 18])
        {
            cutter.Shape(marble, 0.8f, x, -6, x + 4, -6, x + 4, -6 - high, x, -6 - high);
            // A dark strip of 1.4 along the right side gives the column its shaded face.
            cutter.Fill(Cutter.Ink, x + 2.6f, -6, x + 4, -6, x + 4, -6 - high, x + 2.6f, -6 - high);
            x += 8;
        }
        cutter.Shape(SKColor.Parse("4A3A30"), 1, -24, -24, -6, -24, -9, -32, -13, -30, -15, -33);
        cutter.Shape(marble, 0.8f, 17, -24, 25, -24, 25, -27, 17, -27);
        cutter.Smoke(4, -20, 5);
        cutter.Smoke(-4, -26, 3.6f);
    }

    static void OverdueLibrary(Cutter cutter)
    {
        cutter.House(-22, 0, 32, 17, 11, SKColor.Parse("7C3B2C"), Cutter.Paper);
        // Windows start at -18.6, -11.4, -4.2 and 3; the next would be at 10.2, past the limit.
        for (float window = -18.6f; window < 5; window += 7.2f) cutter.Fill(Cutter.Gold, window, -3, window + 2.6f, -3, window + 2.6f, -6, window, -6);
        cutter.Tower(24, 1, 11, 34, Cutter.Paper, Cutter.Gold, 13);
    }

    /// <summary>Over its pit, of which nobody has seen the ground.</summary>
    static void DeepWinch(Cutter cutter)
    {
        // Six ovals, each smaller and darker, laid on each other from the outside in. The
        // half-axes shrink from 34 by 16 to 7 by 3, and the last has 0.95 of the dark colour.
        for (int step = 0; step < 6; step++)
        {
            using var edge = Outline.Oval(0, -2 + step * 0.4f, 34 - step * 5.4f, 16 - step * 2.6f);
            cutter.Shape(edge, Cutter.Mix(SKColor.Parse("B3A288"), SKColor.Parse("0E0B0C"), step * 0.19f), 1, 0);
        }
        // The same line twice, 4 wide and then 2, leaves a contour of 1 on both sides of the beam.
        cutter.Line(4, null, -17, 8, 0, -34, 17, 8);
        cutter.Line(2, beam, -17, 8, 0, -34, 17, 8);
        cutter.Line(2.6f, null, -9, -12, 9, -12);
        cutter.Line(1, null, 0, -32, 0, 0);
        cutter.Shape(beam, 0.9f, -4, 0, 4, 0, 3, 5, -3, 5);
        // The wheel comes last and hides the upper end of the rope and the tip where the beams
        // meet.
        using var wheel = Outline.Circle(0, -32, 6.5f);
        cutter.Shape(wheel, Cutter.Gold, 1.3f, 0);
    }

    /// <summary>Rows of graves lead up to a chapel in which somebody has lit a candle.</summary>
    static void HillOfLateGuests(Cutter cutter)
    {
        cutter.Hill(0, 2, 84, 25, SKColor.Parse("A3AE86"));
        cutter.House(-11, -21, 15, 9, 10, SKColor.Parse("777D76"), sand);
        cutter.Tower(12, -20, 7, 19, sand, SKColor.Parse("8A8F86"), 12);
        cutter.Fill(Cutter.Candle, 10.8f, -30, 12.2f, -30, 12.2f, -34, 10.8f, -34);
        // Rows of 3, 4 and 5 graves at y -13, -7 and -1, starting at x -14, -20 and -30. The
        // middle row is pushed 2 to the right so that it does not line up. Going downwards lets
        // nearer stones cover farther ones.
        for (int row = 0; row < 3; row++)
            for (int grave = 0; grave < 3 + row; grave++) cutter.Gravestone(-14 - row * 8 + grave * 9 + row % 2 * 2, -13 + row * 6, 4.4f);
    }

    static void PatientMaze(Cutter cutter)
    {
        // The innermost ring still measures 4.6 by 3 from its centre; a sixth with these steps
        // would have negative sides.
        for (int ring = 0; ring < 5; ring++)
        {
            var room = new SKRect(-27 + ring * 5.6f, -17 + ring * 3.5f, 27 - ring * 5.6f, 17 - ring * 3.5f);
            // A sweep of 318 degrees leaves a gap of 42, and turning the start by 137 for each
            // ring keeps the gaps apart: the first opens at 318 degrees, the second at 95.
            using var hedge = Outline.Drawn(line => line.AddArc(room, ring * 137, 318));
            cutter.Line(hedge, 3.8f);
            // The thinner green stroke is shifted up and left, so more of the dark one shows below
            // and to the right.
            cutter.At(-0.3f, -0.7f, 1, () => cutter.Line(hedge, 2.2f, SKColor.Parse("7C9040"), 0));
        }
    }

    static void Mint(Cutter cutter)
    {
        cutter.Tower(0, 0, 32, 15, SKColor.Parse("DCC59A"), Cutter.Gold, 14);
        for (float window = -11; window < 8; window += 6) cutter.Fill(Cutter.Ink, window, -2, window + 2, -2, window + 2, -8, window, -8);
        cutter.Tower(21, -1, 5.5f, 32, brick);
        cutter.Smoke(21, -35, 5.5f);
    }

    static void BargainHall(Cutter cutter)
    {
        // A pale pen for a dark house. The pen belongs to the shared cutter, so it must go back to
        // ink or whatever is cut next would get pale lines.
        cutter.pen = SKColor.Parse("CFC6CF");
        cutter.House(-17, 0, 28, 15, 15, SKColor.Parse("3C3946"), SKColor.Parse("5A5663"));
        cutter.pen = Cutter.Ink;
        cutter.Fill(Cutter.Candle, -6, 0, 0, 0, 0, -8, -3, -10, -6, -8);
    }

    static void FirstWell(Cutter cutter)
    {
        // Three rings of paving, wider, denser and fainter outwards: 26 stones with a line of 0.9,
        // then 34 with 0.7, then 42 with 0.5.
        for (int ring = 0; ring < 3; ring++) Pavement(cutter, 27 + ring * 6, 12 + ring * 2.9f, 26 + ring * 8, 0.9f - ring * 0.2f);
        using var rim = Outline.Oval(0, 0, 22, 9);
        cutter.Shape(rim, SKColor.Parse("A7A1AE"), 1.2f, 0);
        using var water = Outline.Oval(0, 0, 16, 6);
        cutter.Fill(water, SKColor.Parse("0F0C16"));
        // Twelve joints, 30 degrees apart, run from the edge of the water (16 by 6) to that of the
        // rim (22 by 9); change an oval and these must follow.
        for (int joint = 0; joint < 12; joint++)
        {
            var (sin, cos) = MathF.SinCos(joint * MathF.PI / 6);
            cutter.Line(0.8f, null, 16 * cos, 6 * sin, 22 * cos, 9 * sin);
        }
        cutter.Shard(-9, 2, 7, 20, -7);
        cutter.Shard(10, 2, 7, 17, 7);
        cutter.Shard(-4, 3, 6, 27, -3);
        cutter.Shard(2, 4, 10, 40, 2);
    }

    static void Pavement(Cutter cutter, float wide, float high, int stones, float line)
    {
        for (int stone = 0; stone < stones; stone++)
        {
            // A stone always spans 0.15 radians, so the count decides the gap: 26 stones leave
            // about 0.09 between them, 34 about 0.035.
            float from = stone * MathF.Tau / stones, to = from + 0.15f;
            cutter.Line(line, SKColor.Parse("8F87A0"), wide * MathF.Cos(from), high * MathF.Sin(from), wide * MathF.Cos(to), high * MathF.Sin(to));
        }
    }

    /// <summary>The houses lean on each other.</summary>
    static void BorrowedRow(Cutter cutter)
    {
        // The first two lean by 5, the middle one stands straight, the last two lean by -5. Feet
        // alternate between 0 and 1, and heights run 15, 17, 19, 15, 17.
        for (int i = 0; i < 5; i++)
            cutter.House(-26 + i * 9.6f, i % 2, 8, 15 + i % 3 * 2, 9, SKColor.Parse(i % 2 == 0 ? "D2A944" : "A8742E"), Cutter.Paper,
                lean: i < 2 ? 5 : i == 2 ? 0 : -5);
    }

    /// <summary>Somebody has scraped it off.</summary>
    static void MissingStreet(Cutter cutter)
    {
        using var spot = Outline.Through(Outline.Points(-26, -4, -14, -12, 6, -10, 24, -15, 30, -3, 14, 4, -4, 3, -20, 7), isClosed: true);
        cutter.Fill(spot, SKColor.Parse("EFE2C4"));
        // The scratches start and end beyond the spot, so they are clipped to it. They take
        // numbers from the shared chance, so another count changes what is drawn at random
        // afterwards.
        cutter.Within(spot, () =>
        {
            for (int i = 0; i < 26; i++)
            {
                float x = cutter.chance.Either(28), y = cutter.chance.Range(-14f, 6f);
                cutter.Line(0.6f, SKColor.Parse("B79D72"), x, y, x + cutter.chance.Range(5f, 12f), y - cutter.chance.Range(2f, 4f));
            }
        });
    }

    /// <summary>Two, and what is left of the third.</summary>
    void Bridges()
    {
        // These crossings are set by hand on the unbent course of the river; if CityPlan's stream
        // moves, they must move too.
        foreach (var (x, y, isBroken) in ((float, float, bool)[])[(432, 318, false), (534, 318, true), (640, 342, false)])
        {
            var middle = CityPlan.Bend(new SKPoint(x, y));
            // Two small discs keep houses off both ends of the bridge. The sorting key below is
            // near its upper end, so things standing farther down are drawn over it.
            scenery.KeepFree(middle.X, middle.Y - 21, 11);
            scenery.KeepFree(middle.X, middle.Y + 25, 11);
            scenery.Put(middle.Y - 24, () => cutter.Bridge(middle.X, middle.Y, isBroken));
        }
    }

    void Harbour()
    {
        foreach (var (x, y, size, sail) in ((float, float, float, SKColor)[])
        [
            (905, 396, 10, Cutter.Paper), (940, 408, 8, SKColor.Parse("B4472F")), (1000, 378, 11, Cutter.Paper), (1128, 428, 13, Cutter.Paper),
            (780, 358, 7.5f, straw), (112, 298, 7.5f, Cutter.Paper), (330, 330, 6.5f, straw),
        ])
        {
            var place = CityPlan.Bend(new SKPoint(x, y));
            scenery.Put(place.Y, () => cutter.Ship(place.X, place.Y, size, sail));
        }
        // Before bending, the first two cranes stand just outside the left and right edges of the
        // dock in CityPlan.
        foreach (var (x, y) in ((float, float)[])[(868, 398), (972, 412), (1010, 402)])
        {
            var place = CityPlan.Bend(new SKPoint(x, y));
            scenery.Put(place.Y, () => cutter.Crane(place.X, place.Y, 17));
        }
    }

    /// <summary>Where the warbands sleep, and their road to the gate.</summary>
    void Camp()
    {
        // Key 0 puts the road beneath everything that stands lower on the sheet. Road and tents
        // are not bent: their numbers are final positions, and the road does not follow if the
        // gate is moved.
        scenery.Put(0, () =>
        {
            // Made inside the closure, because a path disposed at the end of Camp would be gone
            // before Cut runs.
            using var road = Outline.Drawn(line =>
            {
                line.MoveTo(150, 512);
                line.CubicTo(300, 556, 560, 546, 680, 542);
                line.QuadTo(694, 538, 692, 524);
            });
            cutter.Line(road, 7, Cutter.Mix(Cutter.Ink, Cutter.Paper, 0.3f), 0.4f);
            cutter.Line(road, 5, SKColor.Parse("EAD7AE"), 0.3f);
        });
        SKColor plain = SKColor.Parse("E9DCBB");
        SKColor[] cloths = [plain, SKColor.Parse("B4472F"), plain, Cutter.Gold, SKColor.Parse("3E8E86"), plain, SKColor.Parse("A8742E"), plain];
        for (int i = 0; i < cloths.Length; i++)
        {
            // Remainders scatter the tents without chance, within x 62 to 173 and y 470 to 519:
            // the fourth (i = 3) stands at 173, 489, the fifth at 98, 512. The closure captures
            // these locals, not i, which would have its last value by then.
            var (x, y, cloth) = (62 + i * 37 % 112, 470 + i * 23 % 50, cloths[i]);
            scenery.Put(y, () => cutter.Tent(x, y, 11, cloth));
        }
        scenery.Put(500, () => cutter.Smoke(120, 500, 6));
    }
}
