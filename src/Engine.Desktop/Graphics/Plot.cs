namespace Korvessa.Engine.Desktop;

/// <summary>A part of a mesh that lies together: some of its indices, and the box around them.</summary>
readonly record struct Plot(int First, int Count, Vector3 Low, Vector3 High)
{
    const float Size = 12;

    /// <summary>Puts the triangles of a built place in order by squares of ground, so that what no camera sees can be left out.</summary>
    public static (ushort[] triangles, Plot[] plots) Divide(Mesh mesh)
    {
        int columns = 1 + (int)((mesh.high.X - mesh.low.X) / Size), rows = 1 + (int)((mesh.high.Z - mesh.low.Z) / Size);
        var plotOf = new int[mesh.triangles.Length / 3];
        var ends = new int[columns * rows];
        for (int i = 0; i < plotOf.Length; i++)
        {
            var corner = mesh.corners[mesh.triangles[3 * i]].position - mesh.low;
            plotOf[i] = (int)(corner.X / Size) + columns * (int)(corner.Z / Size);
            ends[plotOf[i]] += 3;
        }
        for (int plot = 1; plot < ends.Length; plot++) ends[plot] += ends[plot - 1];

        // From the last to the first, so that each plot keeps the order that it had.
        var sorted = new ushort[mesh.triangles.Length];
        var starts = ends.ToArray();
        for (int i = plotOf.Length - 1; i >= 0; i--) mesh.triangles.AsSpan(3 * i, 3).CopyTo(sorted.AsSpan(starts[plotOf[i]] -= 3));
        return (sorted, [.. Enumerable.Range(0, ends.Length).Where(i => ends[i] > starts[i]).Select(i => Around(mesh, sorted, starts[i], ends[i]))]);
    }

    static Plot Around(Mesh mesh, ushort[] triangles, int start, int end)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (ushort corner in triangles.AsSpan(start..end))
        {
            low = Vector3.Min(low, mesh.corners[corner].position);
            high = Vector3.Max(high, mesh.corners[corner].position);
        }
        return new(start, end - start, low, high);
    }
}
