namespace Korvessa.Content;

/// <summary>A room in small cells, of which those that hold a surface are marked: quick to look through in any direction.</summary>
public sealed class Voxels
{
    public readonly float cell;
    readonly Vector3 low;
    readonly int width, height, depth;
    readonly bool[] filled;

    public Voxels(Vector3 low, Vector3 high, float cell)
    {
        this.cell = cell;
        this.low = low;
        var size = (high - low) / cell;
        (width, height, depth) = ((int)size.X + 2, (int)size.Y + 2, (int)size.Z + 2);
        filled = new bool[width * height * depth];
    }

    /// <summary>Cells around one carving, with room beside it.</summary>
    /// <param name="pose">For a figure: where each bone carries its parts.</param>
    public static Voxels Around(Carving carving, float cell, Matrix4x4[]? pose = null) => Around([carving], cell, pose);

    public static Voxels Around(Carving[] carvings, float cell, Matrix4x4[]? pose = null)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var carving in carvings)
            foreach (ref readonly var corner in carving.corners.AsSpan())
            {
                var at = Posed(corner, pose);
                low = Vector3.Min(low, at);
                high = Vector3.Max(high, at);
            }
        if (low.X > high.X) low = high = default;
        var voxels = new Voxels(low - new Vector3(2 * cell), high + new Vector3(2 * cell), cell);
        foreach (var carving in carvings) voxels.Mark(carving, pose);
        return voxels;
    }

    public static Vector3 Posed(in CarvedCorner corner, Matrix4x4[]? pose) =>
        pose == null ? corner.position : Vector3.Transform(corner.position, pose[corner.bone]);

    public void Mark(Carving carving, Matrix4x4[]? pose = null)
    {
        var corners = carving.corners.AsSpan();
        for (int i = 0; i < carving.triangles.Count; i += 3)
            Mark(Posed(corners[carving.triangles[i]], pose), Posed(corners[carving.triangles[i + 1]], pose),
                Posed(corners[carving.triangles[i + 2]], pose));
    }

    void Mark(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 toB = b - a, toC = c - a;
        float longest = Math.Max(toB.Length(), Math.Max(toC.Length(), (c - b).Length()));
        int steps = (int)(longest / (cell * 0.6f)) + 1;
        toB /= steps;
        toC /= steps;
        for (int i = 0; i <= steps; i++)
            for (int j = 0; j <= steps - i; j++)
            {
                int at = Index(a + toB * i + toC * j);
                if (at >= 0) filled[at] = true;
            }
    }

    /// <summary>The number of the cell at this place, or -1 outside.</summary>
    int Index(Vector3 place)
    {
        var at = (place - low) / cell;
        if (!(at.X >= 0 && at.Y >= 0 && at.Z >= 0 && at.X < width && at.Y < height && at.Z < depth)) return -1;
        return ((int)at.Y * depth + (int)at.Z) * width + (int)at.X;
    }

    /// <summary>After how many cells something is met, or 0 if nothing is within that many.</summary>
    public int StepsToFilled(Vector3 from, Vector3 direction, int most)
    {
        for (int step = 1; step <= most; step++)
        {
            int at = Index(from + direction * (step * cell));
            if (at < 0) return 0;
            if (filled[at]) return step;
        }
        return 0;
    }

    /// <summary>How clearly one point sees another, from 0 to 1; what is nearer to the other than <paramref name="stop"/> hides nothing.</summary>
    public float Clearness(Vector3 from, Vector3 to, float stop)
    {
        var way = to - from;
        float length = way.Length(), hidden = 0;
        way /= length;
        for (float at = cell; at < length - stop && hidden < 1; at += cell * 0.8f)
            if (Index(from + way * at) is >= 0 and var index && filled[index]) hidden += 0.5f;
        return 1 - hidden;
    }
}
