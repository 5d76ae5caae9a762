namespace Korvessa.Engine.Desktop;

/// <summary>
/// Draws what one camera shows. The town is drawn only when the camera has moved; at rest each frame renews no more
/// than the patches where something may have stirred.
/// </summary>
sealed class CameraPainter : IDisposable
{
    /// <summary>Who moves for so many frames, as on the first page, needs no room for a resting picture.</summary>
    const int FramesToRoam = 200;

    readonly Studio studio;
    readonly Town town;
    readonly Refinement refinement;
    readonly Figures figures;
    readonly Overlay overlay;
    readonly List<ShownFigure> seen = [];
    readonly KeptTown kept = new();
    readonly KeptMarks keptMarks = new();
    readonly Gleams gleams = new();

    Shadows? shadows;
    Canvas? canvas;
    Target? finished;
    Vector2 size;
    float scale, flow;
    bool smooth;
    int moved;

    /// <summary>Frames since this camera was last drawn.</summary>
    public int idle;

    public CameraPainter(Studio studio)
    {
        (this.studio, town, figures, overlay) = (studio, new(studio), new(studio), new(studio));
        refinement = new(studio, town);
    }

    /// <param name="scale">How much finer, or coarser, than the finished picture the scene is drawn.</param>
    /// <param name="smooth">Whether slanting edges are smoothed.</param>
    /// <returns>The finished picture, its first row uppermost.</returns>
    public Target Draw(Shot shot, float scale, bool smooth)
    {
        idle = 0;
        Suit(shot.camera.Size, scale, smooth);
        var change = kept.Compare(shot);
        // While the camera moves, nobody sees that the picture is smaller; without a graphics card it has to be.
        bool isSmall = kept.HasCameraMoved && canvas != null && Driver.IsSoftware;
        bool isNew = change != KeptTown.Change.None || canvas == null || isSmall != (canvas.Small != null);
        moved = isSmall ? moved + 1 : 0;
        if (canvas == null || canvas.IsTight != moved >= FramesToRoam)
        {
            canvas?.Dispose();
            canvas = new Canvas(studio, size * scale, size, isTight: moved >= FramesToRoam);
            isNew = true;
        }
        canvas.Fit(isSmall);

        // Copies wait for all that is being drawn, so they come first.
        if (shadows == null || change == KeptTown.Change.Town || shot.stages.Count == 0)
        {
            int detail = shot.stages.Count == 0 ? 512 : Driver.IsSoftware ? 1536 : 2048;
            if (shadows?.Size != detail)
            {
                shadows?.Dispose();
                shadows = new Shadows(studio, detail);
            }
            shadows.DrawTown(shot);
        }
        shadows.Restore();
        if (isNew) town.Draw(shot, shot.ToPicture, canvas.town);
        else town.Keep(shot);
        if (!isSmall) Driver.CopyDepth(canvas.town, canvas.scene, canvas.scene.Whole);

        canvas.Patches.Begin(all: isNew);
        if (isNew) refinement.Restart();
        else if (shot.stages.Count > 0 && !refinement.IsDone) canvas.Patches.Add(refinement.Improve(shot, canvas.town));
        Traces.Find(shot, canvas.scene, canvas.Patches, seen);
        keptMarks.Follow(shot, canvas.scene, canvas.Patches);
        gleams.Follow(shot, canvas.scene, canvas.Patches, isNew);
        if (isNew) Traces.FindWater(shot, canvas.scene, canvas.Water);
        LetFlow(shot, canvas);
        canvas.Patches.End();
        canvas.Lively.Clear();
        canvas.Lively.Add(canvas.Water);
        Gleams.Find(shot, canvas.scene, canvas.Lively);
        shadows.DrawFigures(shot, seen.AsSpan());
        town.Join(shot, flow, canvas, shadows);
        if (isNew) canvas.lens.Glow(canvas.town); // before the figures, so that other cores have work while those are prepared
        DrawFigures(shot, canvas, shadows);
        // The lens spreads what has changed a little.
        var areas = canvas.Patches.around.Areas();
        canvas.lens.Soften(canvas.scene, shot.camera, areas);
        finished ??= new Target((int)size.X, (int)size.Y, 1, asScreen: true);
        canvas.lens.Develop(canvas.scene, shot.camera, smooth, canvas.Small ?? finished, areas);
        if (canvas.Small != null) Enlarge(canvas.Small, finished);
        return finished;
    }

    void Enlarge(Target small, Target to)
    {
        to.Begin();
        studio.Copy(small);
    }

    /// <summary>Without a graphics card the ripples move a few times a second only: each time all water has to be finished anew.</summary>
    void LetFlow(Shot shot, Canvas canvas)
    {
        const float steps = 8;
        float now = Driver.IsSoftware ? MathF.Floor(shot.flow * steps) / steps : shot.flow;
        if (now == flow) return;
        flow = now;
        canvas.Patches.Add(canvas.Water);
    }

    /// <summary>Nothing of the last picture can be kept for one of another size, or with other edges.</summary>
    void Suit(Vector2 size, float scale, bool smooth)
    {
        if ((this.size, this.scale, this.smooth) == (size, scale, smooth)) return;
        (this.size, this.scale, this.smooth) = (size, scale, smooth);
        DropCanvas();
    }

    void DrawFigures(Shot shot, Canvas canvas, Shadows shadows)
    {
        canvas.scene.Begin();
        studio.BeginSolids();
        overlay.DrawHidden(shot);
        float pixelsAUnit = shot.Zoom * canvas.scene.Height / size.Y;
        figures.Draw(shot, seen.AsSpan(), shadows, pixelsAUnit);
        overlay.Draw(shot, canvas.Patches.all.Areas());
        figures.DrawRims(shot, seen.AsSpan(), pixelsAUnit);
    }

    void DropCanvas()
    {
        refinement.Restart();
        canvas?.Dispose();
        canvas = null;
        finished?.Dispose();
        finished = null;
    }

    public void Dispose()
    {
        DropCanvas();
        shadows?.Dispose();
        overlay.Dispose();
    }
}
