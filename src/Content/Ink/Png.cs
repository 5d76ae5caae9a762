using SkiaSharp;

namespace Korvessa.Content;

/// <summary>Makes pictures for bundles.</summary>
static class Png
{
    /// <param name="pixels">Red, green, blue and opacity of each pixel; the colour stays even where the opacity is 0.</param>
    public static byte[] Encode(byte[] pixels, int width)
    {
        var form = new SKImageInfo(width, pixels.Length / 4 / width, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var picture = SKImage.FromPixelCopy(form, pixels);
        return Encode(picture);
    }

    public static byte[] Encode(SKImage picture)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
