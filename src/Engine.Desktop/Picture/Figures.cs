using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Draws the playing pieces, and where one is hidden behind a wall, its hatched shape on that wall.</summary>
sealed class Figures(Studio studio)
{
    /// <summary>Pixels a unit below which a figure is drawn more plainly, where there is no graphics card.</summary>
    const float FarZoom = 34;

    static readonly Vector4 ghost = new(0.72f, 0.78f, 0.80f, 0);

    public void Draw(Shot shot, ReadOnlySpan<ShownFigure> figures, Shadows shadows, float pixelsAUnit)
    {
        Studio.Lay(Slot.Shadows, shadows.Depth);
        Prepare(studio.near, shot, shadows);
        Prepare(studio.far, shot, shadows);
        DrawHidden(shot, figures, pixelsAUnit);
        Shader? inUse = null;
        int bones = -1;
        foreach (var figure in figures)
        {
            var place = (figure.Low + figure.High) / 2;
            bool isFar = IsFar(shot, place, pixelsAUnit);
            var shader = figure.View.isGhost || figure.View.isHatched ? studio.hatch : isFar ? studio.far : studio.near;
            if (shader != inUse)
            {
                shader.Use();
                bones = -1;
            }
            inUse = shader;
            if (figure.FirstBone != bones) SetPlace(shader, shot, figure, place);
            bones = figure.FirstBone;
            if (figure.View.isGhost) SetInk(ghost, 0.5f);
            else if (figure.View.isHatched) SetInk(TeamInk(figure.View), 0.28f); // thin, for others fight below
            else SetPaint(shader, figure.View);
            studio.meshes.Of(isFar ? figure.Figure.far : figure.Figure.near).Draw();
        }
    }

    static bool IsFar(Shot shot, Vector3 place, float pixelsAUnit) =>
        Driver.IsSoftware && pixelsAUnit / Vector3.Distance(shot.Eye, place) < FarZoom;

    static void Prepare(Shader shader, Shot shot, Shadows shadows)
    {
        // From behind the figures, as the eye sees them, and from above.
        var ahead = Vector3.Normalize(shot.Forward with { Y = 0 } + new Vector3(0, 1e-5f, 0));
        shader.Use();
        shader.SetLight(shot.light with { Colour = shot.light.Colour * shot.light.Lift, Around = shot.light.Around * shot.light.Lift });
        shader.Set("toPicture", shot.ToPicture);
        shader.Set("toShadows", shadows.ToShadows);
        shader.Set("eye", shot.Eye);
        shader.Set("toBack", Vector3.Normalize(ahead + new Vector3(0, 0.75f, 0)));
    }

    static void SetPlace(Shader shader, Shot shot, in ShownFigure figure, Vector3 place)
    {
        shader.Set("bones", shot.BonesOf(figure));
        var (flames, quellite) = Lamplight.At(shot, place);
        shader.Set("toFlames", flames);
        shader.Set("toQuellite", quellite);
        var (gleam, colour) = Gleams.At(shot, place);
        shader.Set("toGleam", gleam);
        shader.Set("gleamColour", colour);
    }

    static void SetPaint(Shader shader, FigureView view)
    {
        shader.Set("colours", [Paint(Finish.TeamColour), Paint(Finish.FirstColour), Paint(Finish.SecondColour), Paint(Finish.ThirdColour),
            Paint(Finish.SkinColour)]);
        shader.Set("greyness", view.greyness);
        shader.Set("shade", view.shade);

        Vector4 Paint(Finish finish)
        {
            var color = view.ColorOf(finish);
            return new(color.r, color.g, color.b, 0);
        }
    }

    /// <summary>The strokes go through everything; the figure then covers the part of them where it can be seen.</summary>
    void DrawHidden(Shot shot, ReadOnlySpan<ShownFigure> figures, float pixelsAUnit)
    {
        studio.hatch.Use();
        studio.hatch.Set("toPicture", shot.ToPicture); // ghosts need it too
        bool any = false;
        foreach (var figure in figures) any |= figure.View.showsThroughWalls;
        if (!any) return;
        Rlgl.DisableDepthTest();
        foreach (var figure in figures)
        {
            if (!figure.View.showsThroughWalls) continue;
            studio.hatch.Set("bones", shot.BonesOf(figure));
            SetInk(TeamInk(figure.View), 0.42f);
            // The very shape that will cover it, or strokes would stand round the figure like fur.
            bool isFar = IsFar(shot, (figure.Low + figure.High) / 2, pixelsAUnit);
            studio.meshes.Of(isFar ? figure.Figure.far : figure.Figure.near).Draw();
        }
        Rlgl.EnableDepthTest();
    }

    /// <summary>
    /// Draws a line round each figure that has one, over whoever stands before it. All else has to be drawn already, for its depths are
    /// lost: each figure cuts its shape out of a layer of its own, and what is left there of a slightly larger one is the line.
    /// </summary>
    public void DrawRims(Shot shot, ReadOnlySpan<ShownFigure> figures, float pixelsAUnit)
    {
        const float Pixels = 2.4f, Thickness = 0.005f;
        studio.rim.Use();
        studio.rim.Set("toPicture", shot.ToPicture);
        studio.rim.Set("strokes", Vector2.One);
        float layer = 0; // nobody is so near to the eye
        for (int first = 0, end; first < figures.Length; first = end)
        {
            for (end = first + 1; end < figures.Length && figures[end].FirstBone == figures[first].FirstBone;) end++;
            if (figures[first].View.rim is not { } ink) continue;
            var body = figures[first..end]; // with all that it wears and holds
            studio.rim.Set("bones", shot.BonesOf(body[0]));
            studio.rim.Set("ink", new Vector4(ink.r, ink.g, ink.b, 0));
            Rlgl.ColorMask(false, false, false, false);
            Draw(body, width: 0, layer -= Thickness);
            Rlgl.ColorMask(true, true, true, true);
            Draw(body, Pixels, layer + Thickness / 2);
            layer -= Thickness;
        }

        void Draw(ReadOnlySpan<ShownFigure> body, float width, float layer)
        {
            studio.rim.Set("layer", layer);
            foreach (var figure in body)
            {
                var place = (figure.Low + figure.High) / 2;
                studio.rim.Set("width", width * Vector3.Distance(shot.Eye, place) / pixelsAUnit);
                studio.meshes.Of(Driver.IsSoftware ? figure.Figure.far : figure.Figure.near).Draw(); // nobody sees more in a line
            }
        }
    }

    static Vector4 TeamInk(FigureView view) => new Vector4(view.team.r, view.team.g, view.team.b, 0) * 1.25f;

    void SetInk(Vector4 ink, float share)
    {
        studio.hatch.Set("ink", ink);
        studio.hatch.Set("strokes", new Vector2(5, share));
    }
}
