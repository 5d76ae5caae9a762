using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Benchmarks;

/// <summary>Measures how much of a figure can be seen: its shape is drawn alone, and again behind all that stands before it.</summary>
sealed unsafe class Silhouettes : IDisposable
{
    const int Width = 640, Height = 360;

    readonly Studio studio = new(Engine.Desktop.Grain.Make());
    readonly Target town = new(Width, Height, 2, depth: true), scene = new(Width, Height, 1, depth: true);

    /// <returns>For each figure the seen part of its pixels, 0 to 1.</returns>
    public float[] SeenParts(Shot shot, params FigureView[] bodies) => SeenParts(shot, isAlone: false, bodies);

    /// <param name="isAlone">As if nobody else stood there.</param>
    public float[] SeenParts(Shot shot, bool isAlone, params FigureView[] bodies)
    {
        scene.Begin();
        scene.Clear(0, 0, 0, 0);
        new Town(studio).Draw(shot, shot.ToPicture, town);
        Driver.CopyDepth(town, scene, scene.Whole);
        scene.Begin();
        DrawFigures(shot, view => !isAlone || bodies.Contains(view), bodies);
        int[] seen = Count(bodies.Length);
        var parts = new float[bodies.Length];
        for (int i = 0; i < bodies.Length; i++)
        {
            scene.Begin();
            scene.Clear(0, 0, 0, 0);
            DrawFigures(shot, view => view == bodies[i], bodies);
            parts[i] = seen[i] / (float)Math.Max(1, Count(bodies.Length)[i]);
        }
        studio.End();
        return parts;
    }

    /// <summary>Each of the bodies gets a colour of its own, all others are black.</summary>
    void DrawFigures(Shot shot, Predicate<FigureView> isDrawn, FigureView[] bodies)
    {
        studio.BeginSolids();
        studio.hatch.Use();
        studio.hatch.Set("toPicture", shot.ToPicture);
        studio.hatch.Set("strokes", new Vector2(5, 1));
        foreach (var figure in shot.figures)
        {
            var body = figure.View.wearer ?? figure.View;
            if (!isDrawn(body)) continue;
            studio.hatch.Set("bones", shot.BonesOf(figure));
            studio.hatch.Set("ink", new Vector4((Array.IndexOf(bodies, body) + 1) / 255f, 0, 0, 0));
            studio.meshes.Of(figure.Figure.near).Draw();
        }
    }

    int[] Count(int bodies)
    {
        byte* pixels = (byte*)Rlgl.ReadTexturePixels(scene.Colours[0], Width, Height, PixelFormat.UncompressedR8G8B8A8);
        var counts = new int[bodies + 1];
        for (int i = 0; i < Width * Height; i++) counts[pixels[4 * i]]++;
        Raylib.MemFree(pixels);
        return counts[1..];
    }

    public void Dispose()
    {
        town.Dispose();
        scene.Dispose();
        studio.Dispose();
    }
}
