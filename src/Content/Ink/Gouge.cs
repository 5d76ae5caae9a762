using SkiaSharp;

namespace Korvessa.Content;

/// <summary>
/// Lights a dark shape from the upper left as a woodcutter does: by wedges that start at the lit rim and taper into
/// the shape. Lengths are in units of the drawing.
/// </summary>
sealed record Gouge(float Spacing, float Rim, float Width, float Longest)
{
    const float Slope = 0.42f, Step = 0.125f;

    static readonly Vector2 along = Vector2.Normalize(new(1, Slope));

    /// <summary>All wedges for a shape that lies between (0, 0) and <paramref name="size"/>.</summary>
    public SKPath Cuts(Vector2 size, Func<Vector2, bool> inside)
    {
        using var cuts = new SKPathBuilder();
        int line = 0;
        for (float y = -size.X * Slope; y < size.Y; y += Spacing * MathF.Sqrt(1 + Slope * Slope), line++)
        {
            var start = new Vector2(0, y);
            float? entry = null;
            for (float way = 0; way * along.X <= size.X + 1; way += Step)
            {
                bool now = inside(start + along * way);
                if (now) entry ??= way;
                else if (entry is { } from)
                {
                    AddWedge(cuts, start + along * from, way - from, line);
                    entry = null;
                }
            }
        }
        return cuts.Detach();
    }

    void AddWedge(SKPathBuilder cuts, Vector2 entry, float chord, int line)
    {
        if (chord < 4.1f * Rim) return; // too narrow: the rim would break
        float length = (chord - 2 * Rim) * (line % 2 == 0 ? 0.62f : 0.36f) * (0.85f + 0.3f * Noise.Speck(line, (int)chord));
        length = MathF.Min(length, Longest);
        const int steps = 12;
        var edge = new SKPoint[2 * steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float share = i / (float)steps;
            float half = Width / 2 * MathF.Pow(1 - share, 0.75f) * MathF.Min(1, 0.25f + share * length / (0.74f * Width));
            var middle = entry + along * (Rim + share * length) + new Vector2(0, 0.4f * Width * MathF.Sin(2.2f * share));
            edge[i] = new(middle.X, middle.Y - half);
            edge[^(i + 1)] = new(middle.X, middle.Y + half);
        }
        cuts.AddPoly(edge, true);
    }
}
