using System.Buffers;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>A mesh in the graphics card's own memory.</summary>
sealed unsafe class MeshBuffer : IDisposable
{
    // The graphics library's numbers, for which Raylib-cs has no names.
    const int SignedByte = 0x1400, UnsignedShort = 0x1403, HalfFloat = 0x140B;

    readonly uint array, corners, triangles;
    readonly Plots? plots;

    /// <summary>Keeps the mesh's own corners in their place, if the driver reads those.</summary>
    PinnedGCHandle<MeshCorner[]> lent;

    /// <summary>The number of its indices, three for each triangle.</summary>
    public int Length { get; }

    /// <summary>Frames since somebody drew it.</summary>
    public int idle;

    public MeshBuffer(Mesh mesh, bool inPlots)
    {
        if (inPlots) plots = new(mesh);
        Length = mesh.triangles.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        corners = Load(mesh.corners);
        // In the order of MeshCorner.
        int offset = 0;
        Describe(place: 0, parts: 3, Rlgl.FLOAT, size: 4);
        Describe(place: 1, parts: 4, SignedByte, size: 1);
        Describe(place: 2, parts: 2, UnsignedShort, size: 2);
        Describe(place: 5, parts: 4, Rlgl.UNSIGNED_BYTE, size: 1, areShares: true);
        Describe(place: 4, parts: 4, HalfFloat, size: 2);
        fixed (ushort* first = mesh.triangles)
            triangles = Rlgl.LoadVertexBufferElement(first, Length * sizeof(ushort), inPlots);
        Rlgl.DisableVertexArray();

        void Describe(uint place, int parts, int kind, int size, bool areShares = false)
        {
            Rlgl.SetVertexAttribute(place, parts, kind, areShares, sizeof(MeshCorner), offset);
            Rlgl.EnableVertexAttribute(place);
            offset += parts * size;
        }
    }

    uint Load(MeshCorner[] corners)
    {
        int size = corners.Length * sizeof(MeshCorner);
        if (size > 0 && Driver.ReadsOurs)
        {
            lent = new(corners);
            return Driver.LoadOurs(lent.GetAddressOfArrayData(), size);
        }
        fixed (MeshCorner* first = corners) return Rlgl.LoadVertexBuffer(first, size, false);
    }

    public void Draw() => Draw(Length);

    void Draw(int count)
    {
        Rlgl.EnableVertexArray(array);
        for (int first = 0; first < count; first += Driver.Handful)
        {
            int some = Math.Min(Driver.Handful, count - first);
            Rlgl.DrawVertexArrayElements(first, some, null);
            Driver.AfterDrawing(some);
        }
    }

    /// <summary>Draws no more than a camera can see of it, if it was divided into plots.</summary>
    /// <inheritdoc cref="Plots.Find"/>
    public void Draw(in Matrix4x4 toPicture, Vector3 eye, bool bothSides)
    {
        int count = Length;
        if (plots != null)
        {
            var seen = ArrayPool<ushort>.Shared.Rent(Length);
            count = plots.Find(toPicture, eye, bothSides, seen);
            Rlgl.EnableVertexArray(array);
            fixed (ushort* first = seen) Rlgl.UpdateVertexBufferElements(triangles, first, count * sizeof(ushort), 0);
            ArrayPool<ushort>.Shared.Return(seen);
        }
        Draw(count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(corners);
        Rlgl.UnloadVertexBuffer(triangles);
        lent.Dispose();
    }
}
