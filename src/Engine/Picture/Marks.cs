using System.Runtime.InteropServices;

namespace Korvessa.Engine;

[StructLayout(LayoutKind.Sequential)]
public record struct MarkCorner(Vector3 Position, uint Paint);

/// <summary>Flat shapes that lie over the ground: rings, dots, paths. Later ones cover earlier ones.</summary>
public sealed class Marks
{
    /// <summary>How far marks float above what they lie on, so that no cobble sticks through.</summary>
    public const float Lift = 0.14f;

    const float EdgeWidth = 0.07f;
    static readonly Color Edge = Color.Hex("0A080673");

    /// <summary>Three for each triangle.</summary>
    public readonly List<MarkCorner> corners = [];

    /// <summary>The box around each shape.</summary>
    public readonly List<(Vector3 low, Vector3 high)> boxes = [];

    public void Clear()
    {
        corners.Clear();
        boxes.Clear();
    }

    /// <summary>A ring with a dark edge, whole or in several arcs with gaps between them.</summary>
    public void Ring(Vector3 middle, float inner, float outer, Color color, int arcs = 1)
    {
        Band(middle, inner - EdgeWidth, outer + EdgeWidth, Edge, Edge);
        float gap = arcs > 1 ? 0.08f : 0;
        for (int arc = 0; arc < arcs; arc++)
            Band(middle, inner, outer, color, color, (arc + gap) / arcs, (arc + 1 - gap) / arcs);
    }

    /// <summary>A dot with a dark edge.</summary>
    public void Dot(Vector3 middle, float radius, Color color)
    {
        Band(middle, 0, radius + EdgeWidth, Edge, Edge);
        Band(middle, 0, radius, color, color);
    }

    /// <summary>A part of a ring, from one colour inside to another outside; 0 and 1 are the same place on it.</summary>
    public void Band(Vector3 middle, float inner, float outer, Color inside, Color outside, float from = 0, float to = 1)
    {
        middle.Y += Lift;
        inner = Math.Max(0, inner);
        var reach = new Vector3(outer, 0, outer);
        boxes.Add((middle - reach, middle + reach));
        int sides = Math.Clamp((int)((to - from) * (16 + outer * 24)), 3, 96);
        uint paintInside = Pack(inside), paintOutside = Pack(outside);
        var before = Around(from);
        for (int side = 1; side <= sides; side++)
        {
            var next = Around(from + (to - from) * side / sides);
            MarkCorner start = new(middle + before * outer, paintOutside), end = new(middle + next * inner, paintInside);
            if (inner > 0) Triangle(new(middle + before * inner, paintInside), start, end);
            Triangle(end, start, new(middle + next * outer, paintOutside));
            before = next;
        }

        static Vector3 Around(float part)
        {
            var (sin, cos) = MathF.SinCos(part * MathF.Tau);
            return new(sin, 0, cos);
        }
    }

    void Line(ReadOnlySpan<Vector3> points, float width, Color color)
    {
        uint paint = Pack(color);
        for (int i = 1; i < points.Length; i++)
        {
            Vector3 from = points[i - 1], to = points[i], way = to - from;
            float length = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
            if (length == 0) continue;
            var aside = new Vector3(way.Z, 0, -way.X) * (width / 2 / length);
            from.Y += Lift;
            to.Y += Lift;
            var reach = new Vector3(width / 2, 0, width / 2);
            boxes.Add((Vector3.Min(from, to) - reach, Vector3.Max(from, to) + reach));
            Triangle(new(from - aside, paint), new(to - aside, paint), new(from + aside, paint));
            Triangle(new(from + aside, paint), new(to - aside, paint), new(to + aside, paint));
        }
    }

    /// <summary>A flat line through points, with a dark edge.</summary>
    public void Stroke(ReadOnlySpan<Vector3> points, float width, Color color)
    {
        Line(points, width + 2 * EdgeWidth, Edge.Faded(color.a));
        Line(points, width, color);
    }

    /// <summary>A patch anywhere in the air, from one edge to the next, as a blade leaves it: clear where the blade begins.</summary>
    public void Patch(Vector3 foot, Vector3 tip, Vector3 nextTip, Vector3 nextFoot, Color color, Color next)
    {
        boxes.Add((Vector3.Min(Vector3.Min(foot, tip), Vector3.Min(nextTip, nextFoot)), Vector3.Max(Vector3.Max(foot, tip), Vector3.Max(nextTip, nextFoot))));
        uint from = Pack(color), to = Pack(next), clear = Pack(color.Faded(0.1f)), nextClear = Pack(next.Faded(0.1f));
        Triangle(new(foot, clear), new(tip, from), new(nextTip, to));
        Triangle(new(foot, clear), new(nextTip, to), new(nextFoot, nextClear));
    }

    void Triangle(MarkCorner a, MarkCorner b, MarkCorner c)
    {
        corners.Add(a);
        corners.Add(b);
        corners.Add(c);
    }

    static uint Pack(Color color) => MeshCorner.Paint(color, color.a);
}
