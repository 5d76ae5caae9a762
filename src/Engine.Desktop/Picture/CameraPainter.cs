using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>
/// Draws what one camera shows. The town is drawn only when the camera has moved, and then smaller where no graphics
/// card helps; at rest each frame adds no more than the figures and their shadows.
/// </summary>
sealed class CameraPainter(Studio studio) : IDisposable
{
    enum Motion { Moving, JustStopped, Resting }

    readonly Town town = new(studio);
    readonly Water water = new(studio);
    readonly Figures figures = new(studio);
    readonly Overlay overlay = new(studio);
    readonly List<ShownFigure> seen = [];
    readonly List<Area> touched = [];
    readonly KeptTown kept = new();

    Canvas? canvas;
    Lens? lens;
    Shadows? shadows;
    Target? photograph;
    Motion motion;

    /// <summary>Frames since this camera was last drawn.</summary>
    public int idle;

    Target TownPicture => motion == Motion.Moving ? canvas!.movingTown : canvas!.town;
    Target Scene => motion == Motion.Moving ? canvas!.movingScene : canvas!.scene;

    /// <param name="size">Of the finished picture in pixels.</param>
    /// <param name="scale">How much finer, or coarser, the scene is drawn.</param>
    public void Draw(Shot shot, Vector2 size, float scale, float seconds)
    {
        idle = 0;
        bool isNewSize = Prepare(shot, (int)(size.X * scale), (int)(size.Y * scale), size);
        var changes = kept.Compare(shot);
        motion = isNewSize || changes == KeptTown.Change.Town ? Motion.JustStopped
            : changes == KeptTown.Change.Camera ? Motion.Moving
            : motion == Motion.Moving ? Motion.JustStopped : Motion.Resting;

        // Copies wait for all that is being drawn, so they come first.
        if (changes == KeptTown.Change.Town) shadows!.DrawTown(shot);
        shadows!.Restore();
        if (motion == Motion.Resting) Driver.CopyDepth(TownPicture, Scene, Scene.Whole);
        else town.Draw(shot, TownPicture);
        FindFigures(shot);
        shadows.DrawFigures(shot, seen.AsSpan());
        JoinTown(shot);
        DrawFigures(shot, seconds);
        if (motion != Motion.Resting) lens!.Glow(TownPicture);
        lens!.Soften(Scene, shot.camera);
    }

    /// <summary>Brings the finished picture to the window.</summary>
    public void Show(Shot shot, bool smooth) => lens!.Show(Scene, shot.camera, smooth, upsideDown: false);

    /// <summary>Brings the finished picture to a texture of its own.</summary>
    public Texture2D Develop(Shot shot, bool smooth)
    {
        var (width, height) = ((int)shot.camera.Size.X, (int)shot.camera.Size.Y);
        if (photograph == null || (photograph.Width, photograph.Height) != (width, height))
        {
            photograph?.Dispose();
            photograph = new Target(width, height, 1);
        }
        photograph.Begin();
        lens!.Show(Scene, shot.camera, smooth, upsideDown: true);
        return new Texture2D { Id = photograph.Colours[0], Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
    }

    bool Prepare(Shot shot, int width, int height, Vector2 size)
    {
        shadows ??= new Shadows(studio, shot.stages.Count > 0 ? 2048 : 512);
        if (canvas != null && canvas.Fits(width, height)) return false;
        canvas?.Dispose();
        lens?.Dispose();
        canvas = new Canvas(width, height);
        lens = new Lens(studio, (int)size.X, (int)size.Y);
        return true;
    }

    /// <summary>Keeps the figures that can be seen, or whose shadows can, and the parts of the picture that they touch.</summary>
    void FindFigures(Shot shot)
    {
        seen.Clear();
        touched.Clear();
        Span<Vector3> points = stackalloc Vector3[12];
        foreach (ref readonly var figure in shot.figures.AsSpan())
        {
            Shadows.Corners(figure.Low, figure.High, points);
            // The upper corners again, thrown along the light down to the lowest ground.
            var fall = shot.light.ToLight * ((figure.High.Y + 1.2f) / shot.light.ToLight.Y);
            for (int i = 0; i < 4; i++) points[8 + i] = points[4 + i] - fall;
            var area = Scene.Covering(shot.ToPicture, points);
            if (area.Size == 0) continue;
            seen.Add(figure);
            touched.Add(area);
        }
    }

    void JoinTown(Shot shot)
    {
        var shadows = this.shadows!;
        var scene = Scene;
        if (motion == Motion.JustStopped)
        {
            town.Join(shot, TownPicture, shadows.ToShadows, shadows.OfTown, canvas!.still, [scene.Whole]);
            Driver.CopyDepth(TownPicture, scene, scene.Whole);
        }
        int size = 0;
        foreach (var area in touched) size += area.Size;
        if (motion != Motion.Resting || size > scene.Whole.Size)
        {
            touched.Clear();
            touched.Add(scene.Whole);
        }
        else
        {
            scene.Begin();
            studio.BeginFlat();
            studio.copy.Use();
            Studio.Lay(Slot.Picture, canvas!.still.Colours[0]);
            studio.Fill(studio.copy);
        }
        town.Join(shot, TownPicture, shadows.ToShadows, shadows.OfAll, scene, touched.AsSpan());
    }

    void DrawFigures(Shot shot, float seconds)
    {
        Scene.Begin();
        studio.BeginSolids();
        water.Draw(shot, shadows!, seconds);
        figures.Draw(shot, seen.AsSpan(), shadows!, shot.Zoom * Scene.Height / shot.camera.Size.Y);
        overlay.Draw(shot);
    }

    public void Dispose()
    {
        canvas?.Dispose();
        lens?.Dispose();
        shadows?.Dispose();
        overlay.Dispose();
        photograph?.Dispose();
    }
}
