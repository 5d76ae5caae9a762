namespace Korvessa.Engine.Desktop;

/// <summary>Looks at the finished scene as through a close-up lens: soft at top and bottom, with light around what glows.</summary>
sealed class Lens(Studio studio, int width, int height) : IDisposable
{
    /// <summary>So far from the sharpest height, as a share of the picture's, everything is still sharp. The last shader knows it too.</summary>
    const float SharpPart = 0.22f;

    /// <summary>Pixels from which the unsharp picture takes its colours.</summary>
    const int Spread = 8;

    readonly List<Area> unsharp = [];
    readonly Target half = new(width / 2, height / 2, 1), soft = new(width / 2, height / 2, 1);
    readonly Target quarter = new(width / 4, height / 4, 1), glow = new(width / 4, height / 4, 1);

    /// <summary>Nothing that moves glows, so this is kept as long as the town is.</summary>
    public void Glow(Target town)
    {
        studio.BeginFlat();
        Blur(studio.glow, town.Colours[0], quarter, new(3f / width, 0));
        Blur(studio.blur, quarter.Colours[0], glow, new(0, 6f / height));
        Blur(studio.blur, glow.Colours[0], quarter, new(7f / width, 0));
        Blur(studio.blur, quarter.Colours[0], glow, new(0, 7f / height));

        void Blur(Shader shader, uint from, Target to, Vector2 stride)
        {
            Begin(shader, from, to, stride);
            studio.Fill([to.Whole], to.Size);
        }
    }

    /// <summary>Makes the unsharp picture that <see cref="Develop"/> mixes in at top and bottom.</summary>
    /// <param name="areas">Parts of a picture of the size of <paramref name="scene"/>.</param>
    public void Soften(Target scene, Camera camera, ReadOnlySpan<Area> areas)
    {
        if (camera.softness <= 0) return;
        FindUnsharp(scene, 1 - camera.focusHeight, areas);
        studio.BeginFlat();
        Begin(studio.blur, scene.Colours[0], half, new(1f / width, 0));
        studio.Fill(unsharp.AsSpan(), scene.Size);
        Begin(studio.blur, half.Colours[0], soft, new(0, 2f / height));
        studio.Fill(unsharp.AsSpan(), scene.Size);
    }

    /// <summary>Leaves out what lies between the heights where the picture begins to lose its sharpness.</summary>
    void FindUnsharp(Target scene, float focus, ReadOnlySpan<Area> areas)
    {
        int low = (int)((focus - SharpPart) * scene.Height) + Spread, high = (int)((focus + SharpPart) * scene.Height) - Spread;
        unsharp.Clear();
        foreach (var area in areas)
        {
            int top = area.Y + area.Height;
            if (high <= low) unsharp.Add(area);
            else
            {
                if (area.Y < low) unsharp.Add(area with { Height = Math.Min(top, low) - area.Y });
                if (top > high) unsharp.Add(area with { Y = Math.Max(area.Y, high), Height = top - Math.Max(area.Y, high) });
            }
        }
    }

    static void Begin(Shader shader, uint from, Target to, Vector2 stride)
    {
        to.Begin();
        Studio.Lay(Slot.Picture, from);
        shader.Use();
        shader.Set("stride", stride);
    }

    /// <param name="smooth">Whether slanting edges are smoothed.</param>
    /// <param name="to">Gets its first row uppermost.</param>
    public void Develop(Target scene, Camera camera, bool smooth, Target to, ReadOnlySpan<Area> areas)
    {
        studio.BeginFlat();
        to.Begin();
        Studio.Lay(Slot.Picture, scene.Colours[0]);
        Studio.Lay(Slot.Soft, soft.Colours[0]);
        Studio.Lay(Slot.Glow, glow.Colours[0]);
        var shader = studio.Final(smooth);
        shader.Use();
        shader.Set("upright", -1f);
        shader.Set("pixel", scene.PixelSize);
        shader.Set("focus", new Vector2(camera.softness, 1 - camera.focusHeight));
        studio.Fill(areas, scene.Size);
    }

    public void Dispose()
    {
        half.Dispose();
        soft.Dispose();
        quarter.Dispose();
        glow.Dispose();
    }
}
