using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>A mesh in the graphics card's own memory.</summary>
sealed unsafe class MeshBuffer : IDisposable
{
    readonly uint array, corners, triangles;

    /// <summary>The number of its indices, three for each triangle.</summary>
    public int Length { get; }

    /// <summary>Its parts, if it was divided into such.</summary>
    public Plot[] Plots { get; } = [];

    /// <summary>Frames since somebody drew it.</summary>
    public int idle;

    public MeshBuffer(Mesh mesh, bool inPlots)
    {
        var indices = mesh.triangles;
        if (inPlots) (indices, Plots) = Plot.Divide(mesh);
        Length = mesh.triangles.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (MeshCorner* first = mesh.corners)
            corners = Rlgl.LoadVertexBuffer(first, mesh.corners.Length * sizeof(MeshCorner), false);
        // In the order of MeshCorner.
        int offset = 0;
        for (uint place = 0; place < 5; place++) Describe(place, place switch { 0 or 1 => 3, 4 => 4, _ => 2 }, ref offset);
        Rlgl.SetVertexAttribute(5, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(MeshCorner), offset);
        Rlgl.EnableVertexAttribute(5);
        fixed (ushort* first = indices)
            triangles = Rlgl.LoadVertexBufferElement(first, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();

        static void Describe(uint place, int parts, ref int offset)
        {
            Rlgl.SetVertexAttribute(place, parts, Rlgl.FLOAT, false, sizeof(MeshCorner), offset);
            Rlgl.EnableVertexAttribute(place);
            offset += parts * sizeof(float);
        }
    }

    public void Draw() => Draw(0, Length);

    public void Draw(int first, int count)
    {
        if (count == 0) return;
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(first, count, null);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(corners);
        Rlgl.UnloadVertexBuffer(triangles);
    }
}
