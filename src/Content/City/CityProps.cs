/*
 * Draws the small pictures laid over the map and turns them into PNG images. All pairs a name and
 * a size in units with a drawing method; Print gives that method a fresh, scaled canvas and
 * encodes the result. Ring stands apart: it draws straight onto the cutter it is handed. The
 * drawing methods use fixed coordinates, so a size in All and the numbers in its method have to
 * change together.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>What is put on the map while one plays: flags, rings, and ribbons for names.</summary>
static class CityProps
{
    /// <summary>
    /// A picture of 32 units becomes 192 pixels.
    /// </summary>
    const int PixelsPerUnit = 6;

    public static readonly (string name, int width, int height, Action<Cutter> cut)[] All =
    [
        ("flag_won", 32, 32, Won), ("flag_next", 48, 56, Next), ("ribbon", 64, 28, Ribbon), ("seal", 64, 64, Seal),
    ];

    public static Engine.Image Print(int width, int height, Action<Cutter> cut)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width * PixelsPerUnit, height * PixelsPerUnit, SKColorType.Rgba8888, SKAlphaType.Premul));
        // From here on the drawing methods work in units and know nothing of pixels.
        surface.Canvas.Scale(PixelsPerUnit);
        // A new cutter with the same seed for each picture makes the uneven rim of the seal come
        // out alike on every print.
        cut(new Cutter(surface.Canvas, seed: 3));
        using var picture = surface.Snapshot();
        return new() { width = picture.Width, height = picture.Height, shrinks = true, png = Png.Encode(picture) };
    }

    /// <summary>Its foot stands at 10, 28.</summary>
    static void Won(Cutter cutter)
    {
        var cloth = SKColor.Parse("3E8E86");
        // The pole goes first, so that the cloth lies over its edge.
        Pole(cutter, 10, 28, 22, 1);
        using var flag = Flag(11, 7, 25, 22, 12, 17.4f);
        cutter.Shape(flag, cloth, 1.5f, 0);
        // The light strip is larger than the cloth and has to be clipped to its wavy outline.
        cutter.Within(flag, () =>
        {
            cutter.Fill(SKColor.Parse("7CC4B8"), 10, 5, 26, 5, 26, 9, 19, 9.6f, 16, 8, 10, 10);
            cutter.Fill(SKColor.Parse("F0E6D0"), 14.4f, 9.4f, 18.6f, 9.8f, 18.6f, 14.6f, 14.4f, 14.2f);
            cutter.Fill(cloth, 15.8f, 10.8f, 17.2f, 10.9f, 17.2f, 13.4f, 15.8f, 13.3f);
        });
        // Drawn again because the fills above have covered the inner half of the first outline.
        cutter.Line(flag, 1.3f, Cutter.Ink, 0);
    }

    /// <summary>Its foot stands at 16, 50.</summary>
    static void Next(Cutter cutter)
    {
        Pole(cutter, 16, 50, 42, 1.3f);
        using var flag = Flag(17, 10, 42, 37, 19, 30);
        cutter.Shape(flag, SKColor.Parse("B33A28"), 1.8f, 0);
        cutter.Within(flag, () =>
        {
            cutter.Fill(SKColor.Parse("D9684C"), 16, 6, 43, 6, 43, 12, 30, 14, 24, 11, 16, 14);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1]) // two crossed swords
            {
                // Side mirrors both strokes around x 27: for 1 the blade runs from 21.5, 25 up to
                // 32.5, 13.5, and the guard crosses it from 21.2, 21 to 24.6, 24.
                cutter.Line(2.2f, SKColor.Parse("F0E6D0"), 27 - 5.5f * side, 25, 27 + 5.5f * side, 13.5f);
                cutter.Line(1.6f, SKColor.Parse("F0E6D0"), 27 - 5.8f * side, 21, 27 - 2.4f * side, 24);
            }
        });
        cutter.Line(flag, 1.6f, Cutter.Ink, 0);
    }

    /// <summary>Cloth in the wind, with a notch at its free end.</summary>
    static SKPath Flag(float pole, float top, float end, float notch, float middle, float bottom) => Outline.Drawn(line =>
    {
        // A quarter of the height at the pole, 2.6 for the flag 7 to 17.4. One control point is
        // lifted by it and the other lowered, which gives an S. The lower edge is drawn backwards,
        // from the free end to the pole, so its signs come in the reverse order to make both edges
        // wave alike.
        float wave = (bottom - top) / 4;
        line.MoveTo(pole, top);
        line.CubicTo(pole + (end - pole) * 0.33f, top - wave, pole + (end - pole) * 0.55f, top + wave, end, top);
        line.LineTo(notch, middle);
        line.LineTo(end, bottom - 0.5f);
        line.CubicTo(pole + (end - pole) * 0.55f, bottom + wave, pole + (end - pole) * 0.33f, bottom - wave, pole, bottom);
        line.Close();
    });

    static void Pole(Cutter cutter, float x, float y, float high, float thick)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.5f);
        // Painted directly on the canvas for the sake of the blur. The shadow falls to the right
        // and slightly up: for a pole 22 high, 12.1 across and 4.84 up.
        using var shadow = new SKPaint { Color = Cutter.Ink.WithAlpha(150), MaskFilter = soft, StrokeWidth = 1.6f * thick,
            Style = SKPaintStyle.Stroke, IsAntialias = true };
        cutter.Canvas.DrawLine(x, y, x + high * 0.55f, y - high * 0.22f, shadow);
        // Ink first and a narrower gold line over it, which leaves a dark contour.
        cutter.Line(2.4f * thick, Cutter.Ink, x, y, x, y - high);
        cutter.Line(1.1f * thick, Cutter.Gold, x - 0.2f, y - 0.6f, x - 0.2f, y - high);
        using var knob = Outline.Circle(x, y - high, 1.7f * thick);
        cutter.Shape(knob, SKColor.Parse("F0D58C"), 0.8f, 0);
    }

    /// <summary>Marks a place on the sheet itself, whoever holds it.</summary>
    public static void Ring(Cutter cutter, SKPoint place)
    {
        // Expects a final position on the sheet, such as those in CityPlan.Places, which are bent
        // already.
        using var ring = Outline.Circle(place.X, place.Y, 4.4f);
        cutter.Shape(ring, Cutter.Paper, 1.5f, 0);
        using var middle = Outline.Circle(place.X, place.Y, 1.5f);
        cutter.Fill(middle, Cutter.Ink.WithAlpha(190));
    }

    /// <summary>Its ends are 20 wide; between them it stretches.</summary>
    static void Ribbon(Cutter cutter)
    {
        // The right end is the left one mirrored around x 32, so 2 becomes 62. Save and Restore
        // keep the mirroring from what follows.
        foreach (bool isRight in (ReadOnlySpan<bool>)[false, true])
        {
            cutter.Canvas.Save();
            if (isRight) cutter.Canvas.Scale(-1, 1, 32, 0);
            cutter.Shape(Cutter.Mix(Cutter.Paper, SKColor.Parse("8A6A42"), 0.55f), 1.1f, 2, 8, 18, 8, 18, 25, 2, 25, 7, 16.5f);
            cutter.Fill(Cutter.Ink, 12, 21.5f, 18, 21.5f, 18, 25);
            cutter.Canvas.Restore();
        }
        // Laid over the inner parts of both tails. Tails and folds end at 18 from either side, so
        // the stretch from 20 to 44 is the same all along and can be pulled without distortion.
        cutter.Fill(Cutter.Paper, 12, 4, 52, 4, 52, 21.5f, 12, 21.5f);
        cutter.Fill(SKColor.Parse("D9C49A"), 12, 18.6f, 52, 18.6f, 52, 21.5f, 12, 21.5f);
        using var edge = Outline.Closed(12, 4, 52, 4, 52, 21.5f, 12, 21.5f);
        cutter.Line(edge, 1.1f, Cutter.Ink, 0);
    }

    /// <summary>Wax, pressed by hand; the number in it is written by whoever shows it.</summary>
    static void Seal(Cutter cutter)
    {
        // Eighteen points, 20 degrees apart, at an uneven distance of about 27 from the middle.
        // ToList fixes them: a lazy sequence would take new random numbers each time it was read.
        var rim = Enumerable.Range(0, 18).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 9);
            float radius = 27 + cutter.chance.Either(1.9f);
            return new SKPoint(32 + radius * cos, 32 + radius * sin);
        }).ToList();
        using var wax = Outline.Through(rim, isClosed: true);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2);
        using var shadow = new SKPaint { Color = Cutter.Ink.WithAlpha(150), MaskFilter = soft };
        cutter.At(1.2f, 2.4f, 1, () => cutter.Canvas.DrawPath(wax, shadow));
        // The light sits up and left of the middle at 32, 32. Without given positions the three
        // colours are spaced evenly, and Clamp keeps the darkest beyond 42.
        using var light = SKShader.CreateRadialGradient(new(24, 20), 42, [SKColor.Parse("D5533C"), SKColor.Parse("A32C1D"), SKColor.Parse("6B170E")],
            null, SKShaderTileMode.Clamp);
        using var colour = new SKPaint { Shader = light, IsAntialias = true };
        cutter.Canvas.DrawPath(wax, colour);
        using var stamp = Outline.Circle(32, 32, 19.5f);
        cutter.Line(stamp, 2, SKColor.Parse("5E130B"), 0);
        // A thin bright ring, shifted down and right over the dark one, makes the stamp look
        // pressed in.
        cutter.At(0.7f, 0.9f, 1, () => cutter.Line(stamp, 1, SKColor.Parse("E8806A"), 0));
    }
}
