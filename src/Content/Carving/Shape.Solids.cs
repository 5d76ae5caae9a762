namespace Korvessa.Content;

/// <summary>One ring of a loft: half width and half depth at a height, and how far it is shifted.</summary>
public record struct Ring(float Y, float Width, float Depth, float ShiftX = 0, float ShiftZ = 0)
{
    public Ring(float y, float radius) : this(y, radius, radius) { }
}

/// <summary>The sides of a box, in the order of its faces.</summary>
[Flags]
public enum BoxSides { None = 0, Below = 1, Above = 2, Front = 4, Back = 8, Left = 16, Right = 32 }

public sealed partial class Shape
{
    static readonly Topology boxFaces = new(8,
        [[0, 1, 5, 4], [2, 6, 7, 3], [0, 2, 3, 1], [4, 5, 7, 6], [0, 4, 6, 2], [1, 3, 7, 5]]);

    /// <summary>A box around the origin; its top may be smaller than its foot.</summary>
    public static Shape Box(Vector3 size, float topWidth = 1, float topDepth = 1)
    {
        var corners = new Vector3[8];
        for (int i = 0; i < 8; i++)
        {
            var side = new Vector3(i & 1, i >> 1 & 1, i >> 2) - new Vector3(0.5f);
            if (side.Y > 0) side *= new Vector3(topWidth, 1, topDepth);
            corners[i] = side * size;
        }
        return new(corners, boxFaces);
    }

    public static Shape Box(float width, float height, float depth) => Box(new(width, height, depth));

    /// <summary>A box without the sides that lie against others; -z is its front.</summary>
    public static Shape Box(Vector3 size, BoxSides hidden)
    {
        var box = Box(size);
        box.hiddenFaces = (uint)hidden;
        return box;
    }

    /// <summary>Rings with the same number of sides, one above the other, closed below and above.</summary>
    /// <param name="squareness">From 0, round, to 1, square.</param>
    /// <param name="turn">In sides: at 0 a corner points along x, at a half a flat side does.</param>
    public static Shape Loft(int sides, float squareness, ReadOnlySpan<Ring> rings, float turn = 0.5f)
    {
        var corners = new Vector3[rings.Length * sides];
        for (int i = 0; i < corners.Length; i++)
        {
            var ring = rings[i / sides];
            var (sin, cos) = MathF.SinCos((i % sides + turn) * MathF.Tau / sides);
            float toSquare = 1 / Math.Max(Math.Abs(cos), Math.Abs(sin));
            float reach = 1 + (toSquare - 1) * squareness;
            corners[i] = new(ring.ShiftX + cos * reach * ring.Width, ring.Y, ring.ShiftZ + sin * reach * ring.Depth);
        }
        return new(corners, LoftFaces(sides, rings.Length)) { grid = (Weave.Loft, sides, rings.Length) };
    }

    /// <summary>A round loft.</summary>
    public static Shape Turned(int sides, params ReadOnlySpan<Ring> rings) => Loft(sides, 0, rings);

    static int[][] LoftFaces(int sides, int rings)
    {
        var faces = new List<int[]>();
        for (int i = 0; i < (rings - 1) * sides; i++)
        {
            int next = i / sides * sides + (i + 1) % sides;
            faces.Add([i, next, next + sides, i + sides]);
        }
        faces.Add([.. Enumerable.Range(0, sides).Reverse()]);
        faces.Add([.. Enumerable.Range((rings - 1) * sides, sides)]);
        return [.. faces];
    }

    public static Shape Ball(int sides, int rings, Vector3 half)
    {
        var circles = new Ring[rings + 1];
        for (int i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * ((i + 0.35f) / (rings + 0.7f) - 0.5f));
            circles[i] = new(sin * half.Y, cos * half.X, cos * half.Z);
        }
        return Loft(sides, 0, circles);
    }

    /// <summary>A flat outline in x and y, as thick as stated along z.</summary>
    public static Shape Prism(float thickness, params ReadOnlySpan<Vector2> outline)
    {
        int sides = outline.Length;
        var corners = new Vector3[2 * sides];
        var faces = new int[sides + 2][];
        for (int i = 0; i < sides; i++)
        {
            corners[i] = new(outline[i], -thickness / 2);
            corners[i + sides] = new(outline[i], thickness / 2);
            int next = (i + 1) % sides;
            faces[i] = [i, next, next + sides, i + sides];
        }
        faces[sides] = [.. Enumerable.Range(0, sides).Reverse()];
        faces[sides + 1] = [.. Enumerable.Range(sides, sides)];
        return new(corners, faces);
    }
}
