namespace Korvessa.Engine.Desktop;

/// <summary>
/// The triangles of a built place by squares of ground, among which those are found that a camera can see: hardly half of
/// them, and a processor that draws takes as long for the others.
/// </summary>
sealed class Plots
{
    /// <param name="First">The first of its triangles.</param>
    readonly record struct Plot(int First, int Count, Vector3 Low, Vector3 High);

    const float Size = 4;

    /// <summary>Three corners for each triangle.</summary>
    readonly ushort[] corners;

    /// <summary>The plane of each triangle: above 0 is who can see it.</summary>
    readonly Vector4[] planes;

    readonly Plot[] plots;
    readonly List<(float distance, int plot)> inSight = [];

    public Plots(Mesh mesh)
    {
        int columns = 1 + (int)((mesh.high.X - mesh.low.X) / Size);
        corners = new ushort[mesh.triangles.Length];
        planes = new Vector4[corners.Length / 3];
        // Each plot keeps the order that it had.
        int end = 0;
        var found = new List<Plot>();
        foreach (var plot in Enumerable.Range(0, planes.Length).GroupBy(PlotOf))
        {
            int first = end;
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (int triangle in plot)
            {
                var (a, b, c) = (Corner(triangle, 0), Corner(triangle, 1), Corner(triangle, 2));
                low = Vector3.Min(low, Vector3.Min(a, Vector3.Min(b, c)));
                high = Vector3.Max(high, Vector3.Max(a, Vector3.Max(b, c)));
                var normal = Vector3.Cross(b - a, c - a);
                planes[end] = new(normal, -Vector3.Dot(normal, a));
                mesh.triangles.AsSpan(3 * triangle, 3).CopyTo(corners.AsSpan(3 * end++));
            }
            found.Add(new(first, end - first, low, high));
        }
        plots = [.. found];

        Vector3 Corner(int triangle, int which) => mesh.corners[mesh.triangles[3 * triangle + which]].position;

        int PlotOf(int triangle)
        {
            var place = (Corner(triangle, 0) - mesh.low) / Size;
            return (int)place.X + columns * (int)place.Z;
        }
    }

    /// <summary>Finds what can be seen, the nearest plots first, for what lies behind others costs less when they are there already.</summary>
    /// <param name="eye">Where the camera is, as this place counts it.</param>
    /// <param name="bothSides">Whether triangles are seen from behind too.</param>
    /// <param name="seen">Gets three corners for each triangle, and needs room for all of them.</param>
    /// <returns>How many corners these are.</returns>
    public int Find(in Matrix4x4 toPicture, Vector3 eye, bool bothSides, Span<ushort> seen)
    {
        inSight.Clear();
        for (int i = 0; i < plots.Length; i++)
            if (Shot.Sees(plots[i].Low, plots[i].High, toPicture))
                inSight.Add((Vector3.DistanceSquared(eye, Vector3.Clamp(eye, plots[i].Low, plots[i].High)), i));
        inSight.Sort();
        int count = 0;
        var from = new Vector4(eye, 1);
        foreach (var (_, plot) in inSight.AsSpan())
        {
            int first = plots[plot].First, end = first + plots[plot].Count;
            for (int i = first; i < end; i++)
            {
                // Without a branch, for nobody can guess which way each triangle faces.
                corners.AsSpan(3 * i, 3).CopyTo(seen[count..]);
                count += bothSides || Vector4.Dot(planes[i], from) > 0 ? 3 : 0;
            }
        }
        return count;
    }
}
