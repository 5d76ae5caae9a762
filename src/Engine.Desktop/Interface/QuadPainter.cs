using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Collects rectangles and draws them in their order, as many at once as look at the same texture.</summary>
sealed unsafe class QuadPainter : IDisposable
{
    const int Parts = 6;

    record struct Run(int First, Shader Shader, uint Texture);

    readonly Shader surfaces = new("interface.vert", "surfaces.frag"), plainSurfaces = new("interface.vert", "surfaces.frag", "PLAIN");
    readonly Shader prints = new("interface.vert", "prints.frag");
    readonly List<Quad> quads = [];
    readonly List<Run> runs = [];
    uint array, buffer;
    int capacity;

    public void AddSurface(in Quad quad, uint grain)
    {
        bool isRich = (SurfaceKind)quad.kind is SurfaceKind.Parchment or SurfaceKind.Oak or SurfaceKind.Disc or SurfaceKind.Emblem;
        Add(quad, new(quads.Count, isRich ? surfaces : plainSurfaces, grain));
    }

    public void AddPrint(in Quad quad, uint texture) => Add(quad, new(quads.Count, prints, texture));

    void Add(in Quad quad, in Run run)
    {
        if (runs.Count == 0 || runs[^1] with { First = run.First } != run) runs.Add(run);
        quads.Add(quad);
    }

    public void Clear()
    {
        quads.Clear();
        runs.Clear();
    }

    /// <summary>Draws what was collected into the target that is open, which has the window's size.</summary>
    /// <param name="scale">Pixels a unit.</param>
    public void Draw(Vector2 window, float scale)
    {
        if (quads.Count == 0) return;
        if (quads.Count > capacity) Grow(quads.Count * 2);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableVertexArray(array);
        fixed (Quad* first = quads.AsSpan()) Rlgl.UpdateVertexBuffer(buffer, first, quads.Count * sizeof(Quad), 0);
        Rlgl.EnableVertexBuffer(buffer);
        for (int i = 0; i < runs.Count; i++)
        {
            var (start, shader, texture) = runs[i];
            int end = i + 1 < runs.Count ? runs[i + 1].First : quads.Count;
            shader.Use();
            shader.Set("window", window);
            shader.Set("scale", scale);
            Rlgl.EnableTexture(texture);
            PointTo(start);
            Rlgl.DrawVertexArrayInstanced(0, 6, end - start);
        }
        Rlgl.DisableVertexBuffer();
        Clear();
    }

    void PointTo(int quad)
    {
        for (uint part = 0; part < Parts; part++)
            Rlgl.SetVertexAttribute(part, 4, Rlgl.FLOAT, false, sizeof(Quad), quad * sizeof(Quad) + (int)part * sizeof(Vector4));
    }

    void Grow(int length)
    {
        Dispose();
        capacity = length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        buffer = Rlgl.LoadVertexBuffer(null, length * sizeof(Quad), true);
        PointTo(0);
        for (uint part = 0; part < Parts; part++)
        {
            Rlgl.EnableVertexAttribute(part);
            Rlgl.SetVertexAttributeDivisor(part, 1); // the same for all corners of a rectangle
        }
    }

    public void Dispose()
    {
        if (capacity == 0) return;
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(buffer);
        capacity = 0;
    }
}
