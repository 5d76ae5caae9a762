namespace Korvessa.Engine.Desktop;

/// <summary>
/// Draws what one camera shows. The town is drawn only when the camera has moved; at rest each frame renews no more
/// than the patches where something may have stirred.
/// </summary>
sealed class CameraPainter : IDisposable
{
    /// <summary>So long the pictures for a resting camera outlast its rest, and those for a moving one its way.</summary>
    const long MillisecondsToKeep = 500;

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
    Canvas? resting, moving, last;
    Target? finished;
    Vector2 size;
    float scale, flow;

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
        SetSize(shot.camera.Size, scale);
        var change = kept.Compare(shot);
        // While the camera moves, nobody sees that the picture is smaller; without a graphics card it has to be.
        var canvas = kept.HasCameraMoved && last != null && Driver.IsSoftware ? Moving : Resting;
        bool isNew = change != KeptTown.Change.None || canvas != last;
        last = canvas;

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
        if (canvas.KeepsTown) Driver.CopyDepth(canvas.town, canvas.scene, canvas.scene.Whole);

        canvas.patches.Begin(all: isNew);
        if (isNew) refinement.Restart();
        else if (shot.stages.Count > 0 && !refinement.IsDone) canvas.patches.Add(refinement.Improve(shot, canvas.town, Moving.town));
        Traces.Find(shot, canvas.scene, canvas.patches, seen);
        keptMarks.Follow(shot, canvas.scene, canvas.patches);
        gleams.Follow(shot, canvas.scene, canvas.patches, isNew);
        if (isNew) Traces.FindWater(shot, canvas.scene, canvas.water);
        LetFlow(shot, canvas);
        canvas.patches.End();
        canvas.lively.Clear();
        canvas.lively.Add(canvas.water);
        Gleams.Find(shot, canvas.scene, canvas.lively);
        shadows.DrawFigures(shot, seen.AsSpan());
        town.Join(shot, flow, canvas, shadows);
        if (isNew) canvas.lens.Glow(canvas.town); // before the figures, so that other cores have work while those are prepared
        DrawFigures(shot, canvas, shadows);
        // The lens spreads what has changed a little.
        var areas = canvas.patches.around.Areas();
        canvas.lens.Soften(canvas.scene, shot.camera, areas);
        finished ??= new Target((int)size.X, (int)size.Y, 1, asScreen: true);
        canvas.lens.Develop(canvas.scene, shot.camera, smooth, canvas.small ?? finished, areas);
        if (canvas.small != null) Enlarge(canvas.small, finished);
        if (canvas == resting && refinement.IsDone) Drop(ref moving); // nothing is left for which a resting camera needs it
        DropUnused(ref resting);
        DropUnused(ref moving);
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
        canvas.patches.Add(canvas.water);
    }

    Canvas Resting => Use(resting ??= new Canvas(studio, size * scale, size, isSmall: false));

    Canvas Moving => Use(moving ??= new Canvas(studio, Refinement.PartOf(size * scale), Refinement.PartOf(size), isSmall: true));

    static Canvas Use(Canvas canvas)
    {
        canvas.usedAt = Environment.TickCount64;
        return canvas;
    }

    static void DropUnused(ref Canvas? canvas)
    {
        if (Environment.TickCount64 - canvas?.usedAt >= MillisecondsToKeep) Drop(ref canvas);
    }

    static void Drop(ref Canvas? canvas)
    {
        canvas?.Dispose();
        canvas = null;
    }

    void SetSize(Vector2 size, float scale)
    {
        if (this.size == size && this.scale == scale) return;
        (this.size, this.scale) = (size, scale);
        DropCanvases();
    }

    void DrawFigures(Shot shot, Canvas canvas, Shadows shadows)
    {
        canvas.scene.Begin();
        studio.BeginSolids();
        overlay.DrawHidden(shot);
        figures.Draw(shot, seen.AsSpan(), shadows, shot.Zoom * canvas.scene.Height / size.Y);
        overlay.Draw(shot, canvas.patches.all.Areas());
    }

    void DropCanvases()
    {
        resting?.Dispose();
        moving?.Dispose();
        resting = moving = last = null;
        finished?.Dispose();
        finished = null;
    }

    public void Dispose()
    {
        DropCanvases();
        shadows?.Dispose();
        overlay.Dispose();
    }
}
