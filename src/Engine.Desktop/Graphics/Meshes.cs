namespace Korvessa.Engine.Desktop;

/// <summary>Keeps the meshes that are on show in the graphics card's memory, and lets go of those that no longer are.</summary>
sealed class Meshes : IDisposable
{
    const int FramesToKeep = 600;

    readonly Dictionary<Mesh, MeshBuffer> buffers = [];
    readonly List<Mesh> left = [];

    /// <param name="inPlots">Whether to look for the triangles that a camera can see. A graphics card has drawn the others before one has found out.</param>
    public MeshBuffer Of(Mesh mesh, bool inPlots = false)
    {
        if (!buffers.TryGetValue(mesh, out var buffer)) buffers[mesh] = buffer = new MeshBuffer(mesh, inPlots);
        buffer.idle = 0;
        return buffer;
    }

    /// <summary>It is on show without being drawn anew.</summary>
    public void Keep(Mesh mesh)
    {
        if (buffers.TryGetValue(mesh, out var buffer)) buffer.idle = 0;
    }

    public void AfterFrame()
    {
        foreach (var (mesh, buffer) in buffers)
            if (++buffer.idle > FramesToKeep) left.Add(mesh);
        foreach (var mesh in left)
            if (buffers.Remove(mesh, out var buffer)) buffer.Dispose();
        left.Clear();
    }

    public void Dispose()
    {
        foreach (var buffer in buffers.Values) buffer.Dispose();
        buffers.Clear();
    }
}
