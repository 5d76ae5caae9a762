using SkiaSharp;

namespace Korvessa.Content;

/// <summary>
/// The hand that cuts and prints a painted woodcut: each line is shaken a little, each colour lies a little beside its line,
/// and light comes from the upper left. Lengths are units of the page.
/// </summary>
sealed partial class Cutter(SKCanvas canvas, int seed)
{
    public static readonly SKColor Ink = SKColor.Parse("211811"), Paper = SKColor.Parse("F1E4C6"), Stone = SKColor.Parse("E2D2B0"),
        Water = SKColor.Parse("8FB1B3"), Gold = SKColor.Parse("C9A14E"), Violet = SKColor.Parse("A48CFF"), Glow = SKColor.Parse("E9E4FF"),
            Candle = SKColor.Parse("FFD36B");

    const float Smallest = 7; // what is smaller keeps its corners

    public readonly ChanceSource chance = new((ulong)seed);

    /// <summary>What lines are printed with: bone instead of ink where the ground is black.</summary>
    public SKColor pen = Ink;

    public SKCanvas Canvas => canvas;

    public static SKColor Mix(SKColor from, SKColor to, float share) => new(
        (byte)(from.Red + (to.Red - from.Red) * share), (byte)(from.Green + (to.Green - from.Green) * share),
            (byte)(from.Blue + (to.Blue - from.Blue) * share));

    public void Line(SKPath way, float width, SKColor? colour = null, float shake = 0.22f)
    {
        if (MathF.Max(way.Bounds.Width, way.Bounds.Height) < Smallest) shake = 0;
        using var hand = shake > 0 ? SKPathEffect.CreateDiscrete(3.2f, shake, (uint)chance.Range(0, int.MaxValue)) : null;
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = colour ?? pen, IsAntialias = true,
            PathEffect = hand, StrokeJoin = SKStrokeJoin.Miter };
        canvas.DrawPath(way, paint);
    }

    public void Line(float width, SKColor? colour, params ReadOnlySpan<float> places)
    {
        using var way = Outline.Open(places);
        Line(way, width, colour, shake: 0);
    }

    public void Fill(SKPath shape, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    public void Fill(SKColor colour, params ReadOnlySpan<float> corners)
    {
        using var shape = Outline.Closed(corners);
        Fill(shape, colour);
    }

    /// <summary>A painted shape within its line.</summary>
    /// <param name="beside">How far the colour lies beside the line.</param>
    public void Shape(SKPath shape, SKColor colour, float line = 0.8f, float beside = 0.5f)
    {
        Fill(shape, Mix(colour, Paper, 0.45f));
        canvas.Save();
        canvas.Translate(beside, beside * 0.8f);
        Fill(shape, colour);
        canvas.Restore();
        if (line > 0) Line(shape, line);
    }

    public void Shape(SKColor colour, float line, params ReadOnlySpan<float> corners)
    {
        using var shape = Outline.Closed(corners);
        Shape(shape, colour, line);
    }

    /// <summary>Draws only where a shape lies.</summary>
    public void Within(SKPath shape, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        draw();
        canvas.Restore();
    }

    /// <summary>Draws something about its own foot, larger or smaller.</summary>
    public void At(float x, float y, float size, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        draw();
        canvas.Restore();
    }

    /// <summary>What falls on the ground at the right of something that stands.</summary>
    public void Shadow(byte depth, params ReadOnlySpan<float> corners) => Fill(Ink.WithAlpha(depth), corners);

    public void Light(float x, float y, float radius, SKColor colour, float strength)
    {
        using var glow = SKShader.CreateRadialGradient(new(x, y), radius,
            [colour.WithAlpha((byte)(255 * strength)), colour.WithAlpha((byte)(90 * strength)), colour.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow, BlendMode = SKBlendMode.Screen };
        canvas.DrawCircle(x, y, radius, paint);
    }
}
