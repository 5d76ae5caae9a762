using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Draws the world's picture: each camera onto its image, or into the window.</summary>
sealed class PicturePainter(Textures textures, uint[] grain) : IDisposable
{
    const int FramesToKeep = 300;

    readonly Studio studio = new(grain);
    readonly Dictionary<Camera, CameraPainter> painters = [];
    readonly List<Camera> left = [];

    /// <summary>Lays one picture over another.</summary>
    public Shader Copy => studio.copy;

    public void Draw(IReadOnlyList<Shot> shots, Display display)
    {
        for (int i = 0; i < shots.Count; i++) Draw(shots[i], display);
        studio.meshes.AfterFrame();
        DropUnused();
        studio.End();
    }

    void Draw(Shot shot, Display display)
    {
        var camera = shot.camera;
        if (!painters.TryGetValue(camera, out var painter)) painters[camera] = painter = new CameraPainter(studio);
        var finished = painter.Draw(shot, Math.Clamp(display.sceneScale, 0.25f, 2), display.smoothEdges);
        if (camera.target is { } image)
        {
            Develop(finished, image);
            if (camera.takesOne) camera.IsEnabled = false;
        }
        else Driver.Show(finished, new(0, 0, (int)display.Size.X, (int)display.Size.Y));
    }

    /// <summary>Gives the interface a picture like any other.</summary>
    void Develop(Target finished, Image image)
    {
        var photograph = textures.Photographs.Develop(image);
        photograph.Begin();
        studio.Copy(finished);
        if (!image.shrinks) return;
        photograph.Shrink();
    }

    void DropUnused()
    {
        foreach (var (camera, painter) in painters)
            if (++painter.idle > FramesToKeep || !camera.Exists()) left.Add(camera);
        foreach (var camera in left)
        {
            if (painters.Remove(camera, out var painter)) painter.Dispose();
        }
        left.Clear();
    }

    public void Dispose()
    {
        foreach (var painter in painters.Values) painter.Dispose();
        studio.Dispose();
    }
}
