/*
 * Works out the geometry of the city from a few hand-set points. The river is a band along a
 * measured curve; the land inside the wall is split by it into two banks, and each bank among its
 * districts by nearness to their middles. Division happens on unbent shapes, then Bend distorts
 * the results, and CityLandmarks uses the same Bend so that its drawings fit. The constructor's
 * order matters: the flow feeds the band and the banks, and the finished areas are needed to lay
 * the places.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>How the city lies on its sheet: wall, river, the borders of its districts, and all places that can be won.</summary>
sealed class CityPlan
{
    public const float Width = 1232, Height = 556;

    static readonly SKPoint[] wall = Outline.Points(148, 335, 158, 250, 215, 170, 310, 112, 430, 76, 570, 58, 710, 62, 830, 88, 925, 140, 985, 215,
        1050, 290, 1072, 370, 1020, 440, 900, 486, 760, 510, 610, 518, 460, 510, 320, 484, 215, 430);
    /// <summary>
    /// Begins left of the sheet and ends right of it, so that the blunt ends of the river stay out
    /// of sight.
    /// </summary>
    static readonly SKPoint[] stream = Outline.Points(-30, 250, 70, 285, 170, 318, 290, 334, 420, 316, 540, 318, 660, 346, 790, 360, 900, 352,
        1010, 372, 1120, 424, 1270, 456);
    /// <summary>
    /// Spread evenly over the length of the river, not tied to the points of the stream: entry i
    /// holds at i/11 of the way.
    /// </summary>
    static readonly float[] halfWidths = [13, 14, 14, 15, 15, 15, 16, 19, 28, 26, 28, 40];

    /// <summary>The famous places stand beside what they are famous for.</summary>
    static readonly (int id, float x, float y)[] famous =
    [
        (0, 640, 496), (5, 790, 458), (6, 552, 324), (9, 592, 138), (11, 238, 440), (20, 306, 160), (28, 262, 246), (41, 762, 172),
        (45, 262, 308), (46, 866, 276), (49, 578, 276), (51, 484, 276),
    ];

    readonly SKPathMeasure flow;

    public SKPath City { get; }
    public SKPath River { get; }

    /// <summary>The ground of each district, in the order of <see cref="District.All"/>.</summary>
    public SKPath[] Areas { get; }

    /// <summary>Where each place lies, by its id.</summary>
    public SKPoint[] Places { get; }

    /// <param name="districts">To which district each place belongs, by its id.</param>
    public CityPlan(IReadOnlyList<MapAreaType> districts)
    {
        flow = new(Outline.Through(stream, isClosed: false));
        // Joined to both the river and the wider banks, so that the dock is water and no district
        // reaches into it.
        using var dock = Outline.Closed(872, 372, 968, 380, 962, 420, 876, 412);
        using var city = Outline.Through(wall, isClosed: true);
        using var river = Band(0).Op(dock, SKPathOp.Union);
        // Three wider than the river on both sides, which leaves a strip between the water and the
        // districts.
        using var banks = Band(3).Op(dock, SKPathOp.Union);
        using var land = city.Op(banks, SKPathOp.Difference);
        using var north = North();
        // Areas are stored in the order of District.All but read in FindRoom by the number of a
        // MapAreaType, so the two orders must agree.
        Areas = [.. District.All.Select(district => Bend(Border(district, land.Op(north, district.IsNorth ? SKPathOp.Intersect : SKPathOp.Difference))))];
        (City, River) = (Bend(city), Bend(river));
        Places = Lay(districts);
    }

    /// <summary>Nothing in an old city is straight: one slow field bends all borders alike.</summary>
    public static SKPoint Bend(SKPoint place) => new(
        place.X + 7 * MathF.Sin(place.Y / 31 + 1) + 4 * MathF.Sin(place.X / 23 + place.Y / 40),
        place.Y + 6 * MathF.Sin(place.X / 47 + 2) + 3.5f * MathF.Sin(place.X / 19 - place.Y / 33));

    /// <summary>
    /// Walks one closed contour and bends a point every 4 units; bending just the corners would
    /// leave long edges straight.
    /// </summary>
    static SKPath Bend(SKPath line)
    {
        using var measure = new SKPathMeasure(line, forceClosed: true);
        List<SKPoint> points = [];
        for (float way = 0; way < measure.Length; way += 4) points.Add(Bend(measure.GetPosition(way)));
        return Outline.Along([.. points], isClosed: true);
    }

    /// <summary>The middle of the river at a share of its way, before anything is bent.</summary>
    public SKPoint FlowAt(float share, out float half, out SKPoint across)
    {
        flow.GetPositionAndTangent(Math.Clamp(share, 0, 1) * flow.Length, out var place, out var along);
        // The direction of flow turned by a quarter: for a river running right, (1, 0), this is
        // (0, 1), down the sheet. Subtracting it therefore leads to the northern bank.
        across = new(-along.Y, along.X);
        float at = Math.Clamp(share, 0, 1) * (halfWidths.Length - 1);
        // Capped so that a next entry exists even at the very end, where at is 11: before becomes
        // 10 and the result is the last width, 40. Halfway, at is 5.5, which gives 15.5, between
        // 15 and 16.
        int before = Math.Min((int)at, halfWidths.Length - 2);
        half = halfWidths[before] + (halfWidths[before + 1] - halfWidths[before]) * (at - before);
        return place;
    }

    SKPath Band(float wider)
    {
        List<SKPoint> left = [], right = [];
        for (int i = 0; i <= 60; i++)
        {
            var place = FlowAt(i / 60f, out float half, out var across);
            // A ripple of up to 1.2 roughens the banks. It depends on i alone, so bands of
            // different width ripple together and keep their distance.
            half += wider + MathF.Sin(i / 60f * 43) * 1.2f;
            left.Add(new(place.X - across.X * half, place.Y - across.Y * half));
            right.Add(new(place.X + across.X * half, place.Y + across.Y * half));
        }
        // One bank is followed downstream and the other back, or the outline would cross itself.
        right.Reverse();
        return Outline.Along([.. left, .. right], isClosed: true);
    }

    /// <summary>
    /// Everything above the middle line of the river, closed far outside the sheet. Intersecting
    /// with it yields the northern bank, subtracting it the southern.
    /// </summary>
    SKPath North()
    {
        List<SKPoint> edge = [new(-50, -50)];
        for (int i = 0; i <= 50; i++) edge.Add(FlowAt(i / 50f, out _, out _));
        edge.Add(new(Width + 80, -50));
        return Outline.Along([.. edge], isClosed: true);
    }

    /// <summary>Leaves of a bank what is nearer to this district's middle than to its neighbours'.</summary>
    static SKPath Border(District district, SKPath bank)
    {
        foreach (var other in District.All)
        {
            // Districts across the river are skipped, since the river already parts them.
            if (other == district || other.IsNorth != district.IsNorth) continue;
            var (from, to) = (other.Middle, district.Middle);
            float length = SKPoint.Distance(from, to), x = (to.X - from.X) / length * 2000, y = (to.Y - from.Y) / length * 2000;
            var middle = new SKPoint((from.X + to.X) / 2, (from.Y + to.Y) / 2);
            // A square of 4000 whose near edge halves the way between the two middles at a right
            // angle. From (0, 0) to (10, 0) it starts at x 5 and keeps what lies to the right. The
            // middles must differ, as their distance is a divisor.
            using var half = Outline.Closed(middle.X - y, middle.Y + x, middle.X - y + 2 * x, middle.Y + x + 2 * y,
                middle.X + y + 2 * x, middle.Y - x + 2 * y, middle.X + y, middle.Y - x);
            bank = bank.Op(half, SKPathOp.Intersect);
        }
        return bank;
    }

    /// <summary>After the famous ones, each place gets the best of many tries: where its district has most room.</summary>
    SKPoint[] Lay(IReadOnlyList<MapAreaType> districts)
    {
        // A fixed seed, so that the same districts give the same places.
        var chance = new ChanceSource(11);
        var places = new SKPoint[districts.Count];
        List<SKPoint> taken = [];
        if (famous.Max(place => place.id) is var last && last >= places.Length)
            throw new InvalidDataException($"there are {places.Length} places, and the map of the city needs one with the id {last}");
        // These go first, so the others keep their distance from them, and the search for the
        // nearest taken place never meets an empty list.
        foreach (var (id, x, y) in famous) taken.Add(places[id] = Bend(new SKPoint(x, y)));
        // The order of ids counts: each place found is an obstacle for those after it.
        for (int id = 0; id < places.Length; id++)
        {
            if (Array.Exists(famous, place => place.id == id)) continue;
            taken.Add(places[id] = FindRoom((int)districts[id], taken, chance));
        }
        return places;
    }

    SKPoint FindRoom(int district, List<SKPoint> taken, ChanceSource chance)
    {
        const int Tries = 400;
        var (area, name) = (Areas[district], Bend(District.All[district].Name));
        // A refused spot scores -1, which does not beat this start. If all tries fail, the upper
        // left corner of the area's bounds is returned.
        var (best, furthest) = (area.Bounds.Location, -1f);
        for (int i = 0; i < Tries; i++)
        {
            var spot = new SKPoint(chance.Range(area.Bounds.Left, area.Bounds.Right), chance.Range(area.Bounds.Top, area.Bounds.Bottom));
            // Free means inside the area, off the name of the district, and not on a landmark:
            // within 34 to its sides, from 60 above its foot to 8 below. Feet come unbent and are
            // bent here to match.
            bool isFree = area.Holds(spot.X, spot.Y, 13) && !LiesBelow(spot, name, 58, -15, 34)
                && !CityLandmarks.Feet.Any(foot => LiesBelow(spot, Bend(foot), 34, -60, 8));
            // A spot is worth its distance to the nearest taken place, and the greatest such
            // distance wins.
            float room = isFree ? taken.Min(other => SKPoint.Distance(other, spot)) : -1;
            if (room > furthest) (best, furthest) = (spot, room);
        }
        return best;
    }

    /// <summary>
    /// Tests a box around the thing, edges excluded; a negative from lets it begin above.
    /// </summary>
    static bool LiesBelow(SKPoint spot, SKPoint thing, float half, float from, float to) =>
        MathF.Abs(spot.X - thing.X) < half && spot.Y > thing.Y + from && spot.Y < thing.Y + to;
}
