using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Triangles that are new in every frame.</summary>
/// <param name="attributes">For each, the place in the shader and the number of its parts; 0 parts are a colour of four bytes.</param>
sealed unsafe class FreshBuffer<T>(params (uint place, int parts)[] attributes) : IDisposable where T : unmanaged
{
    uint array, corners;
    int capacity, length;

    public void Draw(ReadOnlySpan<T> triangles)
    {
        Fill(triangles);
        Draw();
    }

    public void Fill(ReadOnlySpan<T> triangles)
    {
        length = triangles.Length;
        if (length == 0) return;
        if (length > capacity) Grow(length * 2);
        fixed (T* first = triangles) Rlgl.UpdateVertexBuffer(corners, first, length * sizeof(T), 0);
    }

    /// <summary>Draws once more what it holds.</summary>
    public void Draw()
    {
        if (length == 0) return;
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, length);
    }

    void Grow(int length)
    {
        Dispose();
        capacity = length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        corners = Rlgl.LoadVertexBuffer(null, length * sizeof(T), true);
        int offset = 0;
        foreach (var (place, parts) in attributes)
        {
            bool isColour = parts == 0;
            Rlgl.SetVertexAttribute(place, isColour ? 4 : parts, isColour ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT, isColour, sizeof(T), offset);
            Rlgl.EnableVertexAttribute(place);
            offset += (isColour ? 1 : parts) * 4;
        }
    }

    public void Dispose()
    {
        if (capacity == 0) return;
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(corners);
        capacity = 0;
    }
}
