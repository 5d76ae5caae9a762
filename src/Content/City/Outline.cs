/*
 * Turns coordinates into paths that the cutter fills, strokes or clips with. Polygons go through
 * Points and Along, while curves are set down on a builder directly. Each method detaches the
 * finished path before its builder is disposed, and the caller then owns the path and disposes it.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>Lines for a woodcutter to follow. Places are written as x and y in turn.</summary>
static class Outline
{
    public static SKPoint[] Points(params ReadOnlySpan<float> places)
    {
        // A last number without a partner is dropped: five numbers give two points.
        var points = new SKPoint[places.Length / 2];
        for (int i = 0; i < points.Length; i++) points[i] = new(places[2 * i], places[2 * i + 1]);
        return points;
    }

    public static SKPath Closed(params ReadOnlySpan<float> places) => Along(Points(places), isClosed: true);

    public static SKPath Open(params ReadOnlySpan<float> places) => Along(Points(places), isClosed: false);

    public static SKPath Along(SKPoint[] points, bool isClosed)
    {
        using var line = new SKPathBuilder();
        line.AddPoly(points, isClosed);
        return line.Detach();
    }

    /// <summary>A soft line that leads through all points.</summary>
    public static SKPath Through(IReadOnlyList<SKPoint> points, bool isClosed)
    {
        using var line = new SKPathBuilder();
        line.MoveTo(points[0]);
        // A closed line needs one curve more, back to the start: four points give four curves, an
        // open line three. There must be at least one point.
        for (int i = 0; i < (isClosed ? points.Count : points.Count - 1); i++)
        {
            var (before, from, to, after) = (At(i - 1), At(i), At(i + 1), At(i + 2));
            // The line passes each point parallel to the way between its neighbours. For x at 0,
            // 6, 12 and 18, the curve from 6 to 12 gets its handles at 8 and 10.
            line.CubicTo(from.X + (to.X - before.X) / 6, from.Y + (to.Y - before.Y) / 6, to.X - (after.X - from.X) / 6,
                to.Y - (after.Y - from.Y) / 6, to.X, to.Y);
        }
        if (isClosed) line.Close();
        return line.Detach();

        // Closed lines wrap round at the ends; open ones repeat their end point as the missing
        // neighbour.
        SKPoint At(int i) => isClosed ? points[(i + points.Count) % points.Count] : points[Math.Clamp(i, 0, points.Count - 1)];
    }

    public static SKPath Circle(float x, float y, float radius) => Oval(x, y, radius, radius);

    /// <summary>
    /// Both measures are radii, so 4 and 2 give an oval 8 by 4.
    /// </summary>
    public static SKPath Oval(float x, float y, float wide, float high)
    {
        using var line = new SKPathBuilder();
        line.AddOval(new SKRect(x - wide, y - high, x + wide, y + high));
        return line.Detach();
    }

    /// <summary>
    /// The action runs before this returns, so it may use loop variables of the caller.
    /// </summary>
    public static SKPath Drawn(Action<SKPathBuilder> draw)
    {
        using var line = new SKPathBuilder();
        draw(line);
        return line.Detach();
    }

    /// <summary>Whether a place lies in a shape, and so far from its edge.</summary>
    public static bool Holds(this SKPath shape, float x, float y, float air) =>
        shape.Contains(x - air, y) && shape.Contains(x + air, y) && shape.Contains(x, y - air * 0.8f) && shape.Contains(x, y + air * 0.6f);

    /// <summary>Whether a place lies in a shape, or so close to it.</summary>
    public static bool Nears(this SKPath shape, float x, float y, float air) =>
        shape.Contains(x, y) || shape.Contains(x - air, y) || shape.Contains(x + air, y) || shape.Contains(x, y - air) || shape.Contains(x, y + air);
}
