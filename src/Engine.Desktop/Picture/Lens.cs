namespace Korvessa.Engine.Desktop;

/// <summary>Looks at the finished scene as through a close-up lens: soft at top and bottom, with light around what glows.</summary>
sealed class Lens(Studio studio, int width, int height) : IDisposable
{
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
    }

    public void Soften(Target scene, Camera camera)
    {
        if (camera.softness <= 0) return;
        // The rows between are sharp.
        float focus = 1 - camera.focusHeight, low = Math.Max(0, focus - 0.21f), high = Math.Min(1, focus + 0.21f);
        studio.BeginFlat();
        Blur(studio.blur, scene.Colours[0], half, new(1f / width, 0), low, high);
        Blur(studio.blur, half.Colours[0], soft, new(0, 2f / height), low, high);
    }

    void Blur(Shader shader, uint from, Target to, Vector2 stride, float low = 1, float high = 1)
    {
        to.Begin();
        Studio.Lay(Slot.Picture, from);
        shader.Use();
        shader.Set("stride", stride);
        if (low > 0) studio.Fill(shader, new(0, 0, 1, low));
        if (high < 1) studio.Fill(shader, new(0, high, 1, 1 - high));
    }

    /// <summary>Brings the picture to whatever is drawn into now.</summary>
    /// <param name="smooth">Whether slanting edges are smoothed.</param>
    /// <param name="upsideDown">As images lie in memory.</param>
    public void Show(Target scene, Camera camera, bool smooth, bool upsideDown)
    {
        studio.BeginFlat();
        Studio.Lay(Slot.Picture, scene.Colours[0]);
        Studio.Lay(Slot.Soft, soft.Colours[0]);
        Studio.Lay(Slot.Glow, glow.Colours[0]);
        var shader = smooth ? studio.smoothFinal : studio.final;
        shader.Use();
        shader.Set("pixel", scene.PixelSize);
        shader.Set("focus", new Vector2(camera.softness, 1 - camera.focusHeight));
        shader.Set("upright", upsideDown ? -1f : 1f);
        studio.Fill(shader);
    }

    public void Dispose()
    {
        half.Dispose();
        soft.Dispose();
        quarter.Dispose();
        glow.Dispose();
    }
}
