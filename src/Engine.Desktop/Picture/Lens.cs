namespace Korvessa.Engine.Desktop;

/// <summary>Looks at the finished scene as through a close-up lens: soft at top and bottom, with light around what glows.</summary>
sealed class Lens(Studio studio, Vector2 room) : IDisposable
{
    /// <summary>So far from the sharpest height, as a share of the picture's, everything is still sharp. The last shader knows it too.</summary>
    const float SharpPart = 0.22f;

    /// <summary>Pixels from which the unsharp picture takes its colours.</summary>
    const int Spread = 8;

    readonly List<Area> unsharp = [];
    readonly Target half = Make(room / 2), soft = Make(room / 2), quarter = Make(room / 4), glow = Make(room / 4);
    Vector2 size = room;

    static Target Make(Vector2 size) => new((int)size.X, (int)size.Y, 1);

    /// <summary>From now on it looks at a picture of this size, which may be smaller than its room.</summary>
    public void Use(Vector2 size)
    {
        this.size = size;
        half.Use(size / 2);
        soft.Use(size / 2);
        // Rounded up, for all are read by the same shares.
        quarter.Use(size / 4 + new Vector2(0.75f));
        glow.Use(size / 4 + new Vector2(0.75f));
    }

    /// <summary>Nothing that moves glows, so this is kept as long as the town is.</summary>
    public void Glow(Target town)
    {
        studio.BeginFlat();
        Blur(studio.glow, town, quarter, new(3, 0));
        Blur(studio.blur, quarter, glow, new(0, 6));
        Blur(studio.blur, glow, quarter, new(7, 0));
        Blur(studio.blur, quarter, glow, new(0, 7));

        void Blur(Shader shader, Target from, Target to, Vector2 stride)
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
        Begin(studio.blur, scene, half, new(1, 0));
        studio.Fill(unsharp.AsSpan(), scene.Size);
        Begin(studio.blur, half, soft, new(0, 2));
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

    /// <param name="stride">In pixels of the picture that is looked at.</param>
    void Begin(Shader shader, Target from, Target to, Vector2 stride)
    {
        to.Begin();
        Studio.Lay(Slot.Picture, from.Colours[0]);
        shader.Use();
        LookAt(from, shader);
        shader.Set("stride", stride / size * from.Used);
    }

    /// <summary>Beyond what is in use nothing may be read: something old lies there.</summary>
    static void LookAt(Target from, Shader shader)
    {
        shader.Set("used", from.Used);
        shader.Set("last", from.Used == Vector2.One ? new Vector2(2) : from.Used - 1.5f * from.PixelSize);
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
        LookAt(scene, shader);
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
