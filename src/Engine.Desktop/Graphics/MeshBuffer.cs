using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>A mesh in the graphics card's own memory.</summary>
sealed unsafe class MeshBuffer : IDisposable
{
    // The graphics library's numbers, for which Raylib-cs has no names.
    const int SignedByte = 0x1400, UnsignedShort = 0x1403, HalfFloat = 0x140B;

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
        Describe(place: 0, parts: 3, Rlgl.FLOAT, size: 4);
        Describe(place: 1, parts: 4, SignedByte, size: 1);
        Describe(place: 2, parts: 2, UnsignedShort, size: 2);
        Describe(place: 5, parts: 4, Rlgl.UNSIGNED_BYTE, size: 1, areShares: true);
        Describe(place: 4, parts: 4, HalfFloat, size: 2);
        fixed (ushort* first = indices)
            triangles = Rlgl.LoadVertexBufferElement(first, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();

        void Describe(uint place, int parts, int kind, int size, bool areShares = false)
        {
            Rlgl.SetVertexAttribute(place, parts, kind, areShares, sizeof(MeshCorner), offset);
            Rlgl.EnableVertexAttribute(place);
            offset += parts * size;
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
