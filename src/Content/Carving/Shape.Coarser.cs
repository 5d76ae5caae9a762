namespace Korvessa.Content;

public sealed partial class Shape
{
    enum Weave { None, Loft, Sheet }

    /// <summary>For a loft: its sides and rings. For a sheet: its patches in both directions.</summary>
    (Weave weave, int u, int v) grid;

    /// <summary>The same part with fewer faces, for a view from afar or a shadow.</summary>
    /// <param name="tolerance">Rings this close to the line between their neighbours are left out.</param>
    /// <param name="sides">What remains of eight sides; rounder parts keep a few more.</param>
    public Shape Coarser(float tolerance, int sides) => grid.weave switch
    {
        Weave.Loft => CoarserLoft(tolerance, sides),
        Weave.Sheet => CoarserSheet(sides),
        _ => this,
    };

    Shape CoarserLoft(float tolerance, int fewest)
    {
        int sides = grid.u, fewer = Math.Min(sides, sides <= 8 ? fewest : fewest + (sides - 8) * (fewest - 3) / 3);
        var rings = RingsThatMatter(tolerance);
        var fewerCorners = new Vector3[rings.Count * fewer];
        for (int ring = 0; ring < rings.Count; ring++)
            Resample(corners.AsSpan(rings[ring] * sides, sides), fewerCorners.AsSpan(ring * fewer, fewer));
        var shape = new Shape(fewerCorners, LoftFaces(fewer, rings.Count)) { grid = (Weave.Loft, fewer, rings.Count) };
        for (int face = 0; face < (rings.Count - 1) * fewer && tints != null; face++)
        {
            int before = rings[face / fewer] * sides + (int)((face % fewer + 0.5f) * sides / fewer);
            if (tints.TryGetValue(before, out var paint)) shape.Tint(face, paint);
        }
        return shape;
    }

    List<int> RingsThatMatter(float tolerance)
    {
        int sides = grid.u, last = grid.v - 1;
        var kept = new List<int> { 0 };
        for (int ring = 1; ring < last; ring++)
        {
            bool paintChanges = tints != null && tints.ContainsKey(ring * sides) != tints.ContainsKey((ring - 1) * sides);
            if (paintChanges || Bulge(kept[^1], ring, ring + 1) > tolerance) kept.Add(ring);
        }
        kept.Add(last);
        return kept;
    }

    /// <summary>How far a ring lies off the straight way between two others.</summary>
    float Bulge(int below, int ring, int above)
    {
        int sides = grid.u;
        var foot = Middle(corners.AsSpan(below * sides, sides));
        float whole = Vector3.Distance(Middle(corners.AsSpan(above * sides, sides)), foot);
        float share = whole < 1e-5f ? 0.5f : Vector3.Distance(Middle(corners.AsSpan(ring * sides, sides)), foot) / whole;
        float worst = 0;
        for (int i = 0; i < sides; i++)
        {
            Vector3 from = corners[below * sides + i], to = corners[above * sides + i];
            worst = Math.Max(worst, Vector3.Distance(corners[ring * sides + i], from + (to - from) * share));
        }
        return worst;
    }

    /// <summary>Fewer corners round a ring that covers the same area.</summary>
    static void Resample(ReadOnlySpan<Vector3> ring, Span<Vector3> fewer)
    {
        for (int i = 0; i < fewer.Length; i++)
        {
            float at = i * ring.Length / (float)fewer.Length;
            var from = ring[(int)at];
            fewer[i] = from + (ring[((int)at + 1) % ring.Length] - from) * (at - (int)at);
        }
        var middle = Middle(ring);
        float grown = Math.Clamp(MathF.Sqrt(Area(ring) / Math.Max(Area(fewer), 1e-9f)), 0.8f, 1.3f);
        foreach (ref var corner in fewer) corner = middle + (corner - middle) * grown;
    }

    static Vector3 Middle(ReadOnlySpan<Vector3> ring)
    {
        var sum = Vector3.Zero;
        foreach (var corner in ring) sum += corner;
        return sum / ring.Length;
    }

    static float Area(ReadOnlySpan<Vector3> ring)
    {
        var sum = Vector3.Zero;
        for (int i = 0; i < ring.Length; i++)
            sum += Vector3.Cross(ring[i] - ring[0], ring[(i + 1) % ring.Length] - ring[0]);
        return sum.Length() / 2;
    }

    Shape CoarserSheet(int fewest)
    {
        int across = Math.Min(grid.u, fewest > 4 ? fewest + 1 : 3), along = Math.Min(grid.v, fewest > 4 ? 3 : 2);
        int side = (across + 1) * (along + 1);
        var fewer = new Vector3[2 * side];
        for (int i = 0; i < fewer.Length; i++)
        {
            int u = i % side / (along + 1) * grid.u / across, v = i % (along + 1) * grid.v / along;
            fewer[i] = corners[(i / side * (grid.u + 1) + u) * (grid.v + 1) + v];
        }
        var shape = new Shape(fewer, SheetFaces(across, along)) { grid = (Weave.Sheet, across, along) };
        for (int face = 0; face < 2 * across * along && tints != null; face++)
        {
            int u = face / 2 / along * grid.u / across, v = face / 2 % along * grid.v / along;
            if (tints.TryGetValue((u * grid.v + v) * 2 + face % 2, out var paint)) shape.Tint(face, paint);
        }
        return shape;
    }
}
