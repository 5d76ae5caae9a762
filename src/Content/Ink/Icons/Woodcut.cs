using SkiaSharp;

namespace Korvessa.Content;

/// <summary>
/// A block of 64 by 64 units in which an icon is cut. Solid parts clear a gap around themselves, so that each shows
/// before those below; inner detail is cut out of them. Shapes are written as SVG paths.
/// </summary>
sealed class Woodcut : IDisposable
{
    public const int Size = 64;
    const int PixelsPerUnit = 8, Pixels = Size * PixelsPerUnit;
    const float Gap = 2, Wobble = 0.45f;

    static readonly Gouge gouge = new(Spacing: 4.3f, Rim: 2.3f, Width: 1.75f, Longest: 17);

    static readonly int[] hand = Hand();

    readonly SKBitmap block = new(Pixels, Pixels, SKColorType.Alpha8, SKAlphaType.Premul);
    readonly SKCanvas canvas;
    readonly bool bold;
    bool plain;

    /// <param name="bold">For the smallest sizes: wider cuts and no gouges.</param>
    public Woodcut(bool bold)
    {
        this.bold = bold;
        canvas = new SKCanvas(block);
        canvas.Clear();
        canvas.Scale(PixelsPerUnit);
    }

    /// <summary>A part that lies over those before it.</summary>
    public Woodcut Solid(string path) => Draw(path, clear: true, 2 * Gap).Joined(path);

    /// <summary>A part that grows together with those before it.</summary>
    public Woodcut Joined(string path) => Draw(path, clear: false, 0);

    /// <summary>Takes wood away.</summary>
    public Woodcut Hole(string path) => Draw(path, clear: true, 0);

    /// <summary>A line cut out of the parts: a seam, a ridge, writing.</summary>
    public Woodcut Cut(float width, string path) => Draw(path, clear: true, bold ? width * 1.25f : width, SKPaintStyle.Stroke, round: true);

    public Woodcut Stroke(float width, string path, bool round = false) =>
        Draw(path, clear: true, width + 2 * Gap, SKPaintStyle.Stroke, round).JoinedStroke(width, path, round);

    public Woodcut JoinedStroke(float width, string path, bool round = false) =>
        Draw(path, clear: false, width, SKPaintStyle.Stroke, round);

    public Woodcut Disc(float x, float y, float radius) => Solid(Circle(x, y, radius));

    public Woodcut JoinedDisc(float x, float y, float radius) => Joined(Circle(x, y, radius));

    public Woodcut Ring(float x, float y, float radius, float width) => Stroke(width, Circle(x, y, radius));

    public Woodcut JoinedRing(float x, float y, float radius, float width) => JoinedStroke(width, Circle(x, y, radius));

    public Woodcut RoundHole(float x, float y, float radius) => Hole(Circle(x, y, radius));

    /// <summary>Parts drawn around (0, 0), put at a place, turned clockwise and scaled.</summary>
    public Woodcut At(float x, float y, float degrees, float scale, Func<Woodcut, Woodcut> parts)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        parts(this);
        canvas.Restore();
        return this;
    }

    /// <summary>The same parts as in a mirror that stands upright at their middle.</summary>
    public Woodcut Mirrored(Func<Woodcut, Woodcut> parts)
    {
        canvas.Save();
        canvas.Scale(-1, 1);
        parts(this);
        canvas.Restore();
        return this;
    }

    /// <summary>The same parts at several angles around a point.</summary>
    public Woodcut Around(float x, float y, IEnumerable<float> degrees, Func<Woodcut, Woodcut> parts)
    {
        foreach (float angle in degrees) At(x, y, angle, 1, parts);
        return this;
    }

    /// <summary>Without gouges, where they would fight with lines that carry the meaning.</summary>
    public Woodcut Plain()
    {
        plain = true;
        return this;
    }

    static string Circle(float x, float y, float radius) =>
        FormattableString.Invariant($"M{x - radius} {y} a{radius} {radius} 0 1 0 {2 * radius} 0 a{radius} {radius} 0 1 0 {-2 * radius} 0 Z");

    Woodcut Draw(string path, bool clear, float width, SKPaintStyle style = SKPaintStyle.StrokeAndFill, bool round = false)
    {
        using var shape = SKPath.ParseSvgPathData(path) ?? throw new ArgumentException($"no path can be read from \"{path}\"");
        using var knife = new SKPaint
        {
            IsAntialias = true, BlendMode = clear ? SKBlendMode.Clear : SKBlendMode.SrcOver,
            Style = width == 0 ? SKPaintStyle.Fill : style, StrokeWidth = width,
            StrokeCap = round ? SKStrokeCap.Round : SKStrokeCap.Butt, StrokeJoin = SKStrokeJoin.Miter,
        };
        canvas.DrawPath(shape, knife);
        return this;
    }

    /// <summary>The finished print, white where the ink goes.</summary>
    public byte[] Print(int size)
    {
        if (!bold && !plain) CutGouges();
        byte[] wood = block.Bytes, print = new byte[size * size * 4];
        Array.Fill(print, byte.MaxValue);
        int step = Pixels / size;
        for (int y = 0; y < size; y++)
            for (int x = 0; x < size; x++)
            {
                int sum = 0;
                for (int row = y * step; row < (y + 1) * step; row++)
                    for (int column = x * step; column < (x + 1) * step; column++) sum += wood[hand[row * Pixels + column]];
                print[4 * (y * size + x) + 3] = (byte)(sum / (step * step));
            }
        return Png.Encode(print, size);
    }

    void CutGouges()
    {
        byte[] wood = block.Bytes;
        using var cuts = gouge.Cuts(new(Size), point =>
            point.X >= 0 && point.Y >= 0 && point.X < Size && point.Y < Size &&
            wood[(int)(point.Y * PixelsPerUnit) * Pixels + (int)(point.X * PixelsPerUnit)] > 127);
        using var knife = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Clear };
        canvas.DrawPath(cuts, knife);
    }

    /// <summary>For each pixel of the print the one of the block that it shows: the cutter's hand is never quite steady.</summary>
    static int[] Hand()
    {
        const float cell = 6 * PixelsPerUnit, far = 2 * Wobble * PixelsPerUnit;
        var hand = new int[Pixels * Pixels];
        for (int y = 0; y < Pixels; y++)
            for (int x = 0; x < Pixels; x++)
            {
                float right = (Noise.At(x / cell, y / cell) - 0.5f) * far, down = (Noise.At(x / cell + 40, y / cell + 40) - 0.5f) * far;
                hand[y * Pixels + x] = Near(y + down) * Pixels + Near(x + right);
            }
        return hand;

        static int Near(float place) => Math.Clamp((int)MathF.Round(place), 0, Pixels - 1);
    }

    public void Dispose()
    {
        canvas.Dispose();
        block.Dispose();
    }
}
